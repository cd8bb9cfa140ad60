/*
 * Serves the events' fights at both ends: saving the shared formation beforehand, and showing
 * points and rewards afterwards. Heirs of EventEndWindow call ShowResult, and their callback runs
 * when the window closes.
 */
#include "modes/seasonal/event_fights.h"

#include "engine/base/log.h"
#include "formation/window/array_window.h"
#include "model/item/item_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/ui_manager.h"

namespace game {

// Index 0 counts as having no saved formation.
bool HasEventFormation() { return TeamManager::Instance->GetFormationIndex(FormationType::christmas) != 0; }

void OpenEventFormation(BattleType battle, int confirmText, std::function<void()> saved) {
    // The window's second argument is ignored, as the index sent is the formation's own.
    const auto save = [saved = std::move(saved)](const FormationInfo& formation, int) {
        const auto then = saved;  // this function goes with the window's rules
        TeamManager::Instance->requests->SendFormation(formation);
        TeamManager::Instance->requests->SendFormationIndex(FormationType::christmas, formation.index);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
        // Runs last, with both messages sent and the window closed, so it may open another window.
        if (then) then();
    };
    ArrayWindow::Open({.formationType = FormationType::christmas,
                       .battleType = battle,
                       .challengeLanId = confirmText,
                       .callbackOK = save});
}

void EventEndWindow::ShowResult(bool won, int points, const std::vector<NFMsg::MsgRewardItem>& rewards) {
    ShowOutcome(won);
    for (const auto& ground : mSprLabBks) ground->setSprite(won ? "js-zd1" : "js-zd2");
    // A negative score is shown as "+0".
    mLabPoint->setText(engine::join("+", std::max(points, 0)));
    std::vector<ItemPtr> items;
    // Rewards for which no item can be made are left out, and don't count for the panel's height
    // either.
    for (const NFMsg::MsgRewardItem& one : rewards)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(one.config, one.num)) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, finalItemList, 0.95f);

    constexpr int titleHeight = 130, lineHeight = 66, rewardsHeight = 104;
    // With three lines the panel is 130 + 3 * 66 = 328 high, or 432 with rewards.
    FitPanel(titleHeight + lineHeight * int(mSprLabBks.size()) + (items.empty() ? 0 : rewardsHeight));
}

void EventEndWindow::OnCloseWindow() {
    // Emptied before it is called, so closing again, even from within the callback, doesn't run it
    // twice.
    if (const auto closed = std::exchange(callback, {})) closed();
    if (RankManager::Instance) RankManager::Instance->ClearRankQueryTime();
}

}  // namespace game
