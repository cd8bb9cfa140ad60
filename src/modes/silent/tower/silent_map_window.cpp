#include "modes/silent/tower/silent_map_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/base/log.h"
#include "kit/rewards/treasure_window.h"
#include "model/hero/stat_texts.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/run_checks.h"
#include "modes/silent/tower/run_results.h"
#include "modes/silent/tower/silent_event_window.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- SilentMapUI

DEFINE_VIEW(SilentMapUI)

void SilentMapUI::SetMapInfo(const SilentMapInfo* cell) {
    object().setActive(cell);
    mInfo = cell ? std::optional(*cell) : std::nullopt;
    if (!cell) return;
    draw(SilentManager::Instance->CanMove(*cell) ? cell->Icon() : fog, cell->Done,
         [cell](int dir) { return cell->HasDir(dir); });
}

void SilentMapUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (actionClickItem && mInfo) actionClickItem(*mInfo);
}

// ---- SilentMapWindow

DEFINE_VIEW(SilentMapWindow)

void SilentMapWindow::OnRegisterEvent() {
    SilentRunWindow::OnRegisterEvent();
    SilentManager& tower = *SilentManager::Instance;
    whileOpen += tower.actionNextFloor.add([this] { RefreshUI(); });
    whileOpen += tower.actionMapChange.add([this](const SilentMapInfo*) { RefreshUI(); });
    whileOpen += tower.actionEvent.add(
        [this](const SilentMapInfo& cell, const NFMsg::SilentEventAck& ack) { OnEvent(cell, ack); });
}

void SilentMapWindow::OnOpenWindow() {
    SilentRunWindow::OnOpenWindow();
    RefreshUI();
    if (std::exchange(showBoss, false)) OnBossOpened();
}

void SilentMapWindow::OnCloseWindow() { GameNotice::isPartnerMode = true; }

void SilentMapWindow::RefreshUI() {
    const SilentManager& tower = *SilentManager::Instance;
    mLabName->setText(SilentFloorTitle());
    RefreshCells();
    mTrNext->setActive(tower.BossDone());
    mTrNext2->setActive(tower.BossDone());
    mTogSkip->object().setActive(GameSetting::SkipSilentCombat && tower.MaySkip());
    mSprCost->setSprite(GameUtils::GetAttributeIcon(AttributeName::will));
    mLabCost->setText(SilentParamData::Instance.willCost);
    mLabBtn->setText(LanguageManager::GetLanguage(410640));
    mLabFloor->setText(engine::join("(", tower.FloorsClimbed(), "/", SilentParamData::Instance.maxFloor, ")"));
    ShowSilentItems(mFinalItemUIList);
}

void SilentMapWindow::RefreshCells() {
    const Vec2 step(140, 125), middle(1, 7);
    const std::vector<SilentMapInfo>& cells = SilentManager::Instance->MapList();
    if (mListMap.empty()) mListMap.push_back(mMapUI);
    while (mListMap.size() < cells.size())
        mListMap.emplace_back(engine::copy(mMapUI->object(), mTrMap).get<SilentMapUI>());
    ui::Box extent;
    for (std::size_t i = 0; i < mListMap.size(); ++i) {
        SilentMapUI& view = *mListMap[i];
        view.SetMapInfo(i < cells.size() ? &cells[i] : nullptr);
        if (!view.mInfo) continue;
        view.actionClickItem = [this](const SilentMapInfo& cell) { OnClickMap(cell); };
        view.object().setLocalPosition(Vec3(step * Vec2(cells[i].X, cells[i].Y), 0));
        extent.include(view.object().localPosition());
    }
    mTrMap->setLocalPosition(Vec3(middle, 0) - extent.center());
}

void SilentMapWindow::OnBossOpened() {
    for (SilentMapUI* view : mListMap)
        if (view->mInfo && view->mInfo->Type == SilentMapType::Boss && SilentManager::Instance->CanMove(*view->mInfo))
            view->ShowEffect();
}

// ---- opening a cell

void SilentMapWindow::OnClickMap(const SilentMapInfo& cell) {
    using enum SilentMapType;
    const SilentManager& tower = *SilentManager::Instance;
    if (cell.Done || !tower.CanMove(cell)) return;
    const auto offerChoice = [&cell] { UIManager::Instance()->OpenWindowByParam<SilentEventWindow>(cell); };
    switch (cell.Type) {
        case Reward: tower.SilentEvent(cell.ID, SilentManager::Choice::enter); return GameNotice::HoldToastsForAnswer();
        case None:
        case Birth: return tower.SilentEvent(cell.ID, SilentManager::Choice::enter);
        case Bonfire:
        case Event: return offerChoice();
        case Boss:
        case Elite:
        case Monster:
            if (!CheckSilentFighters()) return;
            if (cell.IsGuard() && tower.GetItemCount(SilentItem::settle) >= 1) return offerChoice();
            return FightSilentCell(cell.ID);
    }
}

void SilentMapWindow::OnEvent(const SilentMapInfo& cell, const NFMsg::SilentEventAck& ack) {
    RefreshUI();
    RefreshPartnerUI();
    if (cell.Type == SilentMapType::Reward)
        UIManager::Instance()->OpenWindowByParam<TreasureWindow>({SilentRewards(ack.reward)});
    if (cell.Type != SilentMapType::Bonfire) return;
    if (ack.addproperty > 0)
        ShowBonus(ack.addproperty);
    else if (!ack.partner.empty())
        ShowHealing(ack.partner);
}

void SilentMapWindow::ShowBonus(int property) {
    GameNotice::isPartnerMode = false;
    for (const auto& [stat, value] : GameUtils::GetPropertyAttributeSet(property)) {
        if (value <= 0) continue;
        BlinkProperty(PropertyType(stat));
        GameNotice::OnPartnerPropertyChange(ToString(PropertyType(stat)), 0, value);
    }
}

// ---- the buttons

void SilentMapWindow::OnClickNext() {
    constexpr int endOnLastFloor = 3271, leaveCellsBehind = 3275;
    GameUtils::PlaySound("click");
    const SilentManager& tower = *SilentManager::Instance;
    if (tower.FloorsClimbed() >= SilentParamData::Instance.maxFloor)
        GameNotice::ShowConfrimWindow(endOnLastFloor, SilentManager::End);
    else if (!CheckSilentWill(true))
        return;
    else if (tower.HasNotDoneMap())
        GameNotice::ShowConfrimWindow(leaveCellsBehind, SilentManager::NextFloor);
    else
        SilentManager::NextFloor();
}

void SilentMapWindow::OnChangeSkipSet() {
    constexpr int beatTheBossFirst = 3298;
    GameUtils::PlaySound("ui_toggle");
    if (!SilentManager::Instance->MaySkip()) return GameNotice::ShowNotcie(beatTheBossFirst);
    GameSetting::SkipSilentCombat = !GameSetting::SkipSilentCombat;
    mTogSkip->object().setActive(GameSetting::SkipSilentCombat);
}

void SilentMapWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
