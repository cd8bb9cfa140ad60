#include "modes/mercenary/run/results/mercenary_reward_window.h"

#include "core/game_setting.h"
#include "engine/base/log.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "modes/mercenary/run/results/closing_windows.h"
#include "player/team_manager.h"
#include "start/outside/ads_window.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryRewardWindow)

void MercenaryRewardWindow::OnRegisterEvent() {
    if (GetCurStageType() == StageType::TownStage) whileOpen += GameNotice::HoldNotices();  // after a sweep
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int old, int now) {
        if (name == AttributeName::ad_mercenary_flag) refreshAds();
        if (name != AttributeName::gold || now - old != msg.gold) return;
        labGold->setText(engine::join("+", 2 * msg.gold));
        labGold->setColor({0, 1, 0, 1});
    });
}

void MercenaryRewardWindow::OnOpenWindow() {
    ShowRewards(msg.gold, msg.gcoin, msg.money, msg.items);
    showFates();
    refreshAds();
}

void MercenaryRewardWindow::showFates() {
    const std::vector<FatePtr> fates = msg.win && RunEarnsFates() ? RaisedFates(msg) : std::vector<FatePtr>();
    const int height = 40 * std::max(1, int(fates.size())) + 20;
    mTrFate->setActive(!fates.empty());
    mSprFatebk->setHeight(height);
    if (!fates.empty()) FitPanel(height + 34);
    for (std::size_t i = 0; i < mFateTextGroups.size(); ++i) {
        mFateTextGroups[i]->object().setActive(i < fates.size());
        if (i < fates.size()) mFateTextGroups[i]->SetInfo(*fates[i]);
    }
    mLabBtn->setText(ClosingCaption(!fates.empty() || HasUnlocks(msg)));
}

void MercenaryRewardWindow::refreshAds() {
    mTrAds->setActive(GameSetting::ChannelShowAds && msg.win && RunEarnsFates() &&
                      !TeamManager::Instance->MercenaryAdsFlag());
}

void MercenaryRewardWindow::OnClickAds() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<AdsWindow>({AdRewardType::GOLD, msg.gold});
}

void MercenaryRewardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    const bool showsFates = !msg.fateid.empty() && RunEarnsFates();
    if (GetCurStageType() == StageType::TownStage && !showsFates) return closeInTown();
    GoOnAfter(ClosingWindow::Reward, msg);
}

// After a sweep. The lobby gives way to news of the city.
void MercenaryRewardWindow::closeInTown() {
    UIManager& windows = *UIManager::Instance();
    EndRunOnClient();
    Close();
    if (!TeamManager::Instance->CheckNewEvent()) return;
    windows.CloseWindow<MercenaryReadyWindow>(true);
    if (windows.IsOpen<MercenarySelectWindow>()) windows.CloseWindow<MercenarySelectWindow>(true);
}

}  // namespace game
