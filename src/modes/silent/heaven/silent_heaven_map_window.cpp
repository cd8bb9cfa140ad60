#include "modes/silent/heaven/silent_heaven_map_window.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "engine/base/clock.h"
#include "kit/currency/currency_window.h"
#include "kit/heroes/fill_grid.h"
#include "model/item/item_info.h"
#include "modes/silent/heaven/heaven_combat_windows.h"
#include "modes/silent/heaven/heaven_explore_windows.h"
#include "modes/silent/silent_manager.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static void OnClickWayPoint(const SilentHeavenWayPoint& point) {
    UIManager& windows = *UIManager::Instance();
    if (!point.CanMove()) return;
    if (point.IsStart())
        SilentManager::ReqEndlessJourneyMove(point.ID());
    else if (point.IsCombat())
        windows.OpenWindowByParam<HeavenCombatInfoWindow>(point, true);
    else if (point.IsExplored() && point.state == HeavenState::untouched)
        windows.OpenWindowByParam<SilentHeavenExploreConfirmWindow>(point);
    else if (point.IsExplored())
        windows.OpenWindowByParam<SilentHeavenExploreWindow>({point}, true);
}

DEFINE_VIEW(SilentHeavenMapWindow)

void SilentHeavenMapWindow::OnSetWndParamList(const WndParam& param) {
    CurMapID = param.as<Param>();
    exploringPoints.clear();
    for (const HeavenGridData* data : HeavenRowsOf<HeavenGridData>(CurMapID))
        if (const SilentHeavenWayPoint point(*data); point.Dispatched()) exploringPoints.push_back(point);
}

void SilentHeavenMapWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Will); }

void SilentHeavenMapWindow::OnRegisterEvent() {
    SilentManager& heaven = *SilentManager::Instance;
    whileOpen +=
        heaven.OnEndlessMoveEnd.add([this](const NFMsg::MsgEndlessJourneyGird& moved) { OnEndlessMoved(moved); });
    whileOpen += heaven.OnAwardAllExplores.add([this](const std::vector<int>& points) { OnAwardAllExplores(points); });
}

static constexpr float heavenListHidden = -510, heavenDetailsHidden = 360;

void SilentHeavenMapWindow::OnCloseWindow() {
    trBlocker->setActive(false);
    PlaceX(trPageL, heavenListHidden);
    PlaceX(trRight, heavenDetailsHidden);
}

void SilentHeavenMapWindow::OnUpdate() {
    if (!Session::isUpdateFrame) return;
    ShowTimeLeft();
    const double now = engine::clock().time();
    if (now <= nextRefreshDot) return;
    nextRefreshDot = now + 1;
    for (SilentHeavenMapUI* cell : uis) cell->RefreshProcess();
    trReportDot->setActive(SilentManager::Instance->ShowMapReportDot(CurMapID));
}

void SilentHeavenMapWindow::OnClickClose() { UIManager::Instance()->CloseWindow(this, true); }

// ---- the map

SilentHeavenMapUI* SilentHeavenMapWindow::CellOf(int point) const {
    for (SilentHeavenMapUI* cell : uis)
        if (cell->mInfo && cell->mInfo->ID() == point) return cell;
    return nullptr;
}

void SilentHeavenMapWindow::RefreshMap() {
    const HeavenData* size = CurMapID == 0 ? nullptr : expectedRow<HeavenData>(CurMapID);
    if (!size || size->row < 1 || size->column < 1) return;
    for (SilentHeavenMapUI* cell : uis) cell->SetWayPoint(nullptr);
    bool anyEnded = false;
    gridMap->perLine = size->row;
    FillGrid(
        *gridMap, *mMapUI, uis, std::size_t(size->row * size->column), [&](SilentHeavenMapUI& cell, std::size_t i) {
            cell.actionClickItem = OnClickWayPoint;
            cell.SetWayPoint(SilentManager::Instance->GetHeavenPoint(CurMapID, int(i) / size->row, int(i) % size->row));
            anyEnded = anyEnded || (cell.mInfo && cell.mInfo->ExploreEnded());
        });
    trReportDot->setActive(anyEnded);
    ScrollToFocus(size->column);

    const auto map = SilentHeavenMapInfo::NewHeavenMapInfo(*size);
    labCurMapName->setText(LanguageManager::GetLanguage(410822) + " - " + map.MapNameWithNum());
    labItemCount->setText(map.Items.Text());
    labEventCount->setText(map.Events.Text());
    labBossCount->setText(map.Bosses.Text());
}

// The point that was fought last, or else the start.
void SilentHeavenMapWindow::ScrollToFocus(int columns) {
    constexpr int margin = 4;
    constexpr float step = -97.25f;
    scrollMap->reset();
    const SilentHeavenMapUI* focus = CellOf(SilentManager::Instance->LastMovedHeavenPoint);
    if (focus)
        SilentManager::Instance->OnHeavenPointShown();
    else
        for (const SilentHeavenMapUI* cell : uis)
            if (cell->mInfo && cell->mInfo->IsStart()) focus = cell;
    const int x = focus ? focus->mInfo->data->posx : 0;
    if (x < margin) return;
    scrollMap->moveBy({step * float(x < columns - margin ? x : columns), 0});
    scrollMap->restrict(true);
}

// ---- answers

void SilentHeavenMapWindow::forget(int point) {
    std::erase_if(exploringPoints, [point](const SilentHeavenWayPoint& one) { return one.ID() == point; });
}

void SilentHeavenMapWindow::OnEndlessMoved(const NFMsg::MsgEndlessJourneyGird& moved) {
    const SilentHeavenWayPoint point(*row<HeavenGridData>(moved.config));
    if (point.state <= HeavenState::untouched) {
        forget(point.ID());
        ChooseFirstExploration();
    } else if (point.Dispatched()) {
        if (const auto listed = std::ranges::find(exploringPoints, point.ID(), &SilentHeavenWayPoint::ID);
            listed != exploringPoints.end())
            *listed = point;
        else
            exploringPoints.push_back(point);
    }
    RefreshLeft();
    RefreshRight();
    if (!curExplorePoint()) ShowBoth(false);
    RefreshMap();
}

void SilentHeavenMapWindow::OnAwardAllExplores(const std::vector<int>& points) {
    for (const int id : points) forget(id);
    RefreshMap();
    RefreshLeft();
    RefreshRight();
    ShowBoth(false);
}

// ---- the report

const SilentHeavenWayPoint* SilentHeavenMapWindow::curExplorePoint() const {
    const auto found = std::ranges::find(exploringPoints, chosen_, &SilentHeavenWayPoint::ID);
    return found == exploringPoints.end() ? nullptr : &*found;
}

void SilentHeavenMapWindow::ChooseFirstExploration() {
    chosen_ = exploringPoints.empty() ? 0 : exploringPoints.front().ID();
}

// The details follow the list.
void SilentHeavenMapWindow::ShowBoth(bool open) {
    trBlocker->setActive(open);
    SlideX(trPageL, open ? 210 : heavenListHidden,
           [this, open] { SlideX(trRight, open && curExplorePoint() ? -580 : heavenDetailsHidden); });
}

void SilentHeavenMapWindow::RefreshLeft() {
    FillGrid(*gridReport, *exploreUI, eUIs, exploringPoints.size(), [this](HeavenExploreReportUI& cell, std::size_t i) {
        const int id = exploringPoints[i].ID();
        cell.SetUI(exploringPoints[i], id == chosen_, [this, id] {
            chosen_ = id;
            RefreshLeft();
            RefreshRight();
        });
    });
    trHas->setActive(!exploringPoints.empty());
    trHasNot->setActive(exploringPoints.empty());
    scrollLeft->restrict(true);
}

void SilentHeavenMapWindow::RefreshRight() {
    const SilentHeavenWayPoint* point = curExplorePoint();
    if (!point) return;
    labReward->setText(point->RewardCaption());
    labTimeToEnd->object().setActive(point->SecondsLeft() > 0);
    ShowTimeLeft();
    labBtnFinish->setText(point->FinishCaption());
    GameUtils::RefreshFinalItemUI(*this, gridReward, HeavenRewardItems(point->data->reward), rewardUIs, 1);
    ShowExplorers(exploringPartnerUIs, SilentManager::GetHeavenExplorePartners(point->ID()), *point);
    acrUI->SetUI(point->data->needCareer);
}

void SilentHeavenMapWindow::ShowTimeLeft() {
    const SilentHeavenWayPoint* point = curExplorePoint();
    if (!point || ShowCountdown(labTimeToEnd, point->SecondsLeft(), LanguageManager::GetLanguage(410118))) return;
    if (!labTimeToEnd->object().active()) return;
    RefreshLeft();
    RefreshRight();
}

void SilentHeavenMapWindow::OnClickExploreReport() {
    GameUtils::PlaySound("click");
    ChooseFirstExploration();
    ShowBoth(true);
    RefreshLeft();
    scrollLeft->reset();
    RefreshRight();
}

void SilentHeavenMapWindow::OnClickCloseExploreReport() {
    GameUtils::PlaySound("click");
    ShowBoth(false);
}

void SilentHeavenMapWindow::OnClickAdoptAllExplores() {
    constexpr int nothingToCollect = 3362;
    GameUtils::PlaySound("click");
    if (std::ranges::none_of(exploringPoints, [](const SilentHeavenWayPoint& one) { return one.SecondsLeft() < 0; }))
        return GameNotice::ShowNotcie(nothingToCollect);
    SilentManager::ReqEndlessJourneyAwardAllExplores(CurMapID);
}

void SilentHeavenMapWindow::OnClickFinishExplore() {
    GameUtils::PlaySound("click");
    if (const SilentHeavenWayPoint* point = curExplorePoint())
        SilentManager::EndHeavenExploration(point->ID(), {}, point->SecondsLeft() >= 0);
}

}  // namespace game
