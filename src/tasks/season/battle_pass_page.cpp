#include "tasks/season/battle_pass_page.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "engine/base/clock.h"
#include "model/item/item_info.h"
#include "net/network_manager.h"
#include "player/battle_pass.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/season/battle_pass_windows.h"
#include "tasks/task_looks.h"
#include "tasks/task_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattlePassLvCell)
DEFINE_VIEW(BattlePassPage)

namespace {

BattlePass& season() { return *TeamManager::Instance->battlePass; }
int seasonExp() { return TeamManager::Instance->GetTeamAttribute(AttributeName::battle_pass_exp); }
int receivedFree() { return TeamManager::Instance->GetTeamAttribute(AttributeName::battle_pass_reward); }
int receivedAdvanced() { return TeamManager::Instance->GetTeamAttribute(AttributeName::battle_pass_brave_reward); }
bool atLastLevel() { return season().BattlePassLevel() >= BattlePassParamData::Instance.maxLevel; }
bool waitsBelow(int level) {
    return receivedFree() < level || (season().IsLegendBattlePass() && receivedAdvanced() < level);
}
void showTrackItem(FinalItemUI& cell, const ItemInfoPtr& item) { cell.SetFinalItemUI(item, item ? item->Count() : 0); }

}  // namespace

void BattlePassLvCell::OnInit() {
    mFree->actionClickInfo = [this](const IconPtr&) { AdoptFree(); };
    mPaid->actionClickInfo = mPaid2->actionClickInfo = [this](const IconPtr&) { AdoptPaid(); };
}

void BattlePassLvCell::OnShow(const BattlePassLvCellData* const& data) {
    mTrEnd->setActive(data->isEnd);
    mTrLevel->setActive(!data->isEnd);
    if (data->isEnd) return showTrackItem(*mExceed, season().exBattlePassReward());

    const int level = season().BattlePassLevel();
    const bool reached = level >= data->lv, paidOpen = reached && season().IsLegendBattlePass();
    mLabLevel->setText(data->lv);
    mSprLevelBk->setSprite(data->lv == level ? "zl-gqd07" : "");
    showTrackItem(*mFree, data->free);
    showTrackItem(*mPaid, data->paid);
    showTrackItem(*mPaid2, data->paid2);
    mTrMaskFree->setActive(!reached);
    mTrMaskPaid->setActive(!paidOpen);
    mTrMarkFree->setActive(reached && receivedFree() >= data->lv);
    mTrMarkPaid->setActive(paidOpen && receivedAdvanced() >= data->lv);
    mTrMarkPaid2->setActive(paidOpen && receivedAdvanced() >= data->lv && data->paid2);
}

bool BattlePassLvCell::CheckReached() const {
    constexpr int levelNotReached = 3348;
    if (season().BattlePassLevel() >= Data()->lv) return true;
    GameNotice::ShowNotcie(levelNotReached);
    return false;
}

bool BattlePassLvCell::CheckPaid() const {
    if (season().IsLegendBattlePass()) return CheckReached();
    UIManager::Instance()->OpenWindow<BattlePassLegendWindow>();
    return false;
}

void BattlePassLvCell::AdoptFree() {
    if (CheckReached()) season().ReqReceiveBattlePassReward(BattlePass::Receive::nextFree);
}

void BattlePassLvCell::AdoptPaid() {
    if (CheckPaid()) season().ReqReceiveBattlePassReward(BattlePass::Receive::nextAdvanced);
}

void BattlePassLvCell::OnClickFree() {
    GameUtils::PlaySound("click");
    AdoptFree();
}

void BattlePassLvCell::OnClickPaid() {
    GameUtils::PlaySound("click");
    AdoptPaid();
}

void BattlePassLvCell::OnClickMaskPaid() { CheckPaid(); }

// ---- the page

void BattlePassPage::OnInitPage() {
    SlidingPage::OnInitPage();
    cells_ = SeasonTrack::Levels();
    cells_.push_back({.isEnd = true});
}

void BattlePassPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add(
        [this](AttributeName name, int, int) { OnAttribute(name); });
}

void BattlePassPage::OnOpenPage() {
    constexpr int lastLeftEdge = 46;
    SlidingPage::OnOpenPage();
    nextCountdown_ = 0;
    ShowMilestone(9);
    std::vector<const BattlePassLvCellData*> strip;
    for (const BattlePassLvCellData& cell : cells_) strip.push_back(&cell);
    mScroll->ShowList(strip);
    mScroll->MoveTo(strip[std::size_t(
        std::clamp(season().BattlePassLevel() - 1, 0, std::min(lastLeftEdge, int(strip.size()) - 1)))]);
    RefreshUI();
}

void BattlePassPage::RefreshUI() {
    const int level = season().BattlePassLevel(), needed = SeasonTrack::NeedExp(level);
    const bool advanced = season().IsLegendBattlePass();
    mLabLevel->setText(level);
    mLabExp->setText(engine::join(seasonExp(), "/", needed));
    mSliderExp->setValue(BarShare(seasonExp(), needed));
    mTrLock->setActive(!advanced);
    mTrBuyPass->setActive(!advanced);
    PlaceX(mTrReceiveAll, advanced ? -31 : -225);
    mTrReceiveAll->setActive(waitsBelow(std::min(level, BattlePassParamData::Instance.maxLevel)));
    GameUtils::setGrey(mTrBuyLv, atLastLevel());
    mScroll->RefreshCurrent(true);
}

void BattlePassPage::OnAttribute(AttributeName name) {
    switch (name) {
        case AttributeName::flag:
            if (!season().IsLegendBattlePass()) return;
            TeamManager::Instance->RefreshBattlePassRedDot();
            [[fallthrough]];
        case AttributeName::battle_pass_exp:
        case AttributeName::battle_pass_level:
        case AttributeName::battle_pass_reward:
        case AttributeName::battle_pass_brave_reward: return RefreshUI();
        default: return;
    }
}

void BattlePassPage::OnUpdate() {
    FollowStrip();
    RefreshTime();
}

void BattlePassPage::FollowStrip() {
    constexpr int levelsWithMilestones = 50;
    const int edge = int((mScroll->BeginPosition.x - mScroll->object().localPosition().x) / mScroll->CellWidth);
    if (std::exchange(scrollLevel_, edge) == edge || edge < 0 || edge >= levelsWithMilestones) return;
    if (const int index = edge / 10 * 10 + 9; index != milestone_) ShowMilestone(index);
}

void BattlePassPage::ShowMilestone(int index) {
    constexpr int rewardsOfLevel = 65214;
    milestone_ = index;
    if (index >= int(cells_.size())) return;
    const BattlePassLvCellData& level = cells_[std::size_t(index)];
    showTrackItem(*mListMilestone[0], level.free);
    showTrackItem(*mListMilestone[1], level.paid);
    showTrackItem(*mListMilestone[2], level.paid2);
    mLabMilestone->setText(LanguageManager::GetLanguage(rewardsOfLevel, index + 1));
}

void BattlePassPage::RefreshTime() {
    constexpr float every = 60;
    if (engine::clock().time() < nextCountdown_) return;
    nextCountdown_ = engine::clock().time() + every;
    const std::int64_t left = season().BattlePassEndTime - GameTime::CurrentTime();
    if (left <= 0) return TaskWindow::Show(TaskPageType::EverydayTask);
    mLabTime->setText(GameUtils::GetShopTime(left));
}

void BattlePassPage::OnClickReceiveAll() {
    GameUtils::PlaySound("click");
    const int level = season().BattlePassLevel();
    const int free = receivedFree(), advanced = receivedAdvanced();
    if (!waitsBelow(int(cells_.size()) - 1) || level < std::max(free, 1)) return;
    if (IsUnderWay<NFMsg::ReceiveBattlePassReq>()) return;
    season().ReqReceiveBattlePassReward(BattlePass::Receive::all);
    // It is told though the page is closed by then.
    NetworkManager::Instance().KeepUntilAnswered(season().actionReceiveAllBattlePass.add([free, advanced] {
        ShowPrize(Prizes{.items = SeasonTrack::Prize({free, receivedFree()}, {advanced, receivedAdvanced()})});
    }));
}

void BattlePassPage::OnClickBuyLv() {
    constexpr int lastLevelReached = 3349;
    GameUtils::PlaySound("click");
    if (atLastLevel()) return GameNotice::ShowNotcie(lastLevelReached);
    UIManager::Instance()->OpenWindowByParam<BattlePassBuyLvWindow>(SeasonTrack::Now());
}

void BattlePassPage::OnClickBuyPass() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<BattlePassLegendWindow>();
}

void BattlePassPage::OnClickTask() {
    GameUtils::PlaySound("click");
    TaskWindow::Show(TaskPageType::WeekTask);
}

}  // namespace game
