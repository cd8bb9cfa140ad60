#include "modes/legend/finals/legend_finals_view.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/legend/legend_contest_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static constexpr int championGroup = 1;

std::string LegendGroupName(int group) {
    constexpr int champions = 65227, numberedGroup = 410595;
    return group == championGroup ? LanguageManager::GetLanguage(champions)
                                  : LanguageManager::GetLanguage(numberedGroup, group);
}

DEFINE_VIEW(LegendFinalsView)

void LegendFinalsView::Refresh() {
    constexpr int myGroup = 65218;
    const LegendContestManager& contest = *LegendContestManager::Instance;
    trDotGuess->setActive(contest.ShowBetDot);
    trLeftInRank->setActive(contest.IsInFinalRank());
    trLeftOutRank->setActive(!contest.IsInFinalRank());
    labMyFinalGroup->setText(LanguageManager::GetLanguage(myGroup, LegendGroupName(contest.MyGroupNum)));
    showRewards();
}

void LegendFinalsView::showRewards() {
    const std::vector<RewardPtr> rewards = LegendContestManager::Instance->GetMyGroupReward();
    for (std::size_t i = 0; i < std::min(labFinalRankRewards.size(), sprFinalRankRewards.size()); ++i) {
        const auto items = i < rewards.size() && rewards[i] ? rewards[i]->GetAwardItems() : std::vector<ItemInfoPtr>();
        labFinalRankRewards[i]->setText(items.empty() ? "" : std::to_string(items[0]->Count()));
        sprFinalRankRewards[i]->setSprite(items.empty() ? "" : items[0]->Icon());
    }
}

void LegendFinalsView::onUpdate() {
    constexpr int nextRound = 65219;
    LegendContestManager* contest = LegendContestManager::Instance;
    const std::int64_t seconds =
        contest ? round_.SecondsTo(contest->NextRoundTime, [contest] { contest->QueryLegendContest(); }) : 0;
    if (std::exchange(shownSeconds_, seconds) != seconds)
        labNextRound->setText(
            LanguageManager::GetLanguage(nextRound, "[FFFFFF]" + GameUtils::GetShopTime(seconds) + "[-]"));
}

// The contest, unless it has left the finals since they were shown.
static LegendContestManager* clickedInFinals() {
    GameUtils::PlaySound("click");
    return LegendContestManager::Instance->IsFinal ? LegendContestManager::Instance : nullptr;
}

void LegendFinalsView::OnClickFinalGroups() {
    if (auto* contest = clickedInFinals()) contest->ReqQueryLegendFinalGroup(championGroup);
}

void LegendFinalsView::OnClickMyCombat() {
    if (auto* contest = clickedInFinals()) contest->ReqQueryLegendFinalGroup(contest->MyGroupNum);
}

void LegendFinalsView::OnClickMyGuess() {
    if (auto* contest = clickedInFinals()) contest->QueryLegendBetGroups();
}

}  // namespace game
