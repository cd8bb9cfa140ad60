#include "tasks/journeys/journey_page.h"

#include "doors/campaign.h"
#include "doors/team_dungeon.h"
#include "doors/trials.h"
#include "kit/entrances.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/task_looks.h"
#include "tasks/task_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(JourneyMainUI)
DEFINE_VIEW(JourneItemUI)
DEFINE_VIEW(JourneyPage)

// The notice that tells why a step's link leads nowhere yet; 0: it does.
static int limitClick(const JourneyInfo& step) {
    constexpr int notOpen = 35, eventNotOpen = 1022, firstHardLevel = 20000;
    if (step.journey == JourneyType::finish) return 0;
    const JourneyData& data = *step.mJourneyData;
    const TeamManager& team = *TeamManager::Instance;
    switch (LinkType(step.LinkType())) {
        case LinkType::Brave: return Door::HoldsTrial(data.paramB / 100) ? 0 : notOpen;
        case LinkType::Adeven: {
            const auto level = Door::FindLevelSource(data.paramA);
            const bool modeBegun = team.GetPassAdventure(data.paramA / 10000) % 10000 > 0;
            return (level && level->open) || modeBegun || data.paramA < firstHardLevel ? 0 : notOpen;
        }
        case LinkType::TeamCopy:
            return team.IsActivityOpen(CityEventType::Festival) && Door::HoldsTeamCopy(data.paramB) ? 0 : eventNotOpen;
        default: return 0;
    }
}

void JourneyMainUI::OnShow(const JourneyMainInfo* const& group) {
    const auto* page = object().getInParents<JourneyPage>();
    mLabName->setText(group->Name());
    mSprIcon->setSprite(group->mJourneyMainData->icon);
    mSprMark->setActive(group->FinishCount() > 0);
    mSprBJ->setSprite(page && page->IsSelect(*group) ? "rw-xzd2" : "rw-xzd1");
}

void JourneyMainUI::OnClickBack() {
    GameUtils::PlaySound("ui_toggle");
    object().getInParents<JourneyPage>()->Choose(*Data());
}

void JourneItemUI::OnShow(const std::optional<JourneyInfo>& step) {
    mTraNeedShow->setActive(step.has_value());
    if (!step) return;
    mLabDes->setText(step->Des());
    const SingleReward reward = SingleRewardOf(step->mJourneyData->rewardID);
    mLabRewardCount->setText(reward.count);
    mSprRewardIcon->setSprite(reward.icon);

    const bool running = step->journey == JourneyType::doing, linked = step->LinkType() != 0;
    mTraRewarded->setActive(step->journey == JourneyType::reward);
    mTraJinXingZhong->setActive(running && !linked);
    mSprBtn->object().setActive(step->CanClaim() || (running && linked));
    GameUtils::setGrey(&mSprBtn->object(), false);  // its caption is coloured anew
    ShowTaskButton(*mSprBtn, *mLabBtn, !running);
    GameUtils::setGrey(&mSprBtn->object(), limitClick(*step) != 0);
}

void JourneItemUI::OnClickReward() {
    GameUtils::PlaySound("click");
    if (!Data()) return;
    const JourneyInfo step = *Data();
    if (const int refusal = limitClick(step)) return GameNotice::ShowNotcie(refusal);
    if (step.journey != JourneyType::finish) return TaskManager::ToLink(step.LinkType(), step.mJourneyData->linkParam);
    TaskManager::Instance->journeys.SendRewardJourney(step.ConfigID());
    GameNotice::HoldToastsForAnswer();
}

// ---- the page

void JourneyPage::OnRegisterEvent() {
    Journeys& journeys = TaskManager::Instance->journeys;
    whileOpen += journeys.actionRefreshJourney.add([this](bool all) { OnRefreshJourney(all); });
    whileOpen += journeys.actionAwardJourney.add([this] { RefreshSteps(); });
    whileOpen += Door::OnBraveLoaded([this] { mBetterScrollJourney->RefreshCurrent(true); });  // links to trials
}

void JourneyPage::OnOpenPage() {
    OnRefreshJourney(true);
    TaskManager::Instance->journeys.QueryJourney();
    SlidingPage::OnOpenPage();
}

void JourneyPage::OnClosePage() {
    mNowOpenInfo = nullptr;
    SlidingPage::OnClosePage();
    mScrollJourneyMain->ClearData();  // the groups end with the sign-in
}

void JourneyPage::OnRefreshJourney(bool all) {
    std::vector<const JourneyMainInfo*> groups;
    for (const JourneyMainInfo& group : TaskManager::Instance->journeys.GetJourneyMainInfoList())
        groups.push_back(&group);
    if (all) {
        mNowOpenInfo = chosen_.In(groups, &JourneyMainInfo::ConfigID);
        mScrollJourneyMain->ShowList(groups, !IsRecovery());
        RefreshSteps();
    } else {
        mScrollJourneyMain->RefreshCurrent(true);
    }
    const auto claimable = [](const JourneyMainInfo* group) { return group->FinishCount() > 0; };
    TeamManager::Instance->OperaNewMsg(CityEventType::Journey, std::ranges::any_of(groups, claimable));
}

void JourneyPage::Choose(const JourneyMainInfo& group) {
    mNowOpenInfo = &group;
    chosen_ = group.ConfigID();
    if (group.ConfigID() == int(JourneyConditionType::yongzhe) && !Door::HoldsAnyTrial()) Door::QueryBrave();
    RefreshSteps();
    SlideX(mTrRight, 0);
}

void JourneyPage::RefreshSteps() {
    constexpr std::size_t leastRows = 5;
    mScrollJourneyMain->RefreshCurrent(true);
    if (!mNowOpenInfo) return;
    const auto steps = Journeys::ListShowJourneyInfo(*mNowOpenInfo);
    std::vector<std::optional<JourneyInfo>> rows(steps.begin(), steps.end());
    rows.resize(std::max(rows.size(), leastRows));
    mBetterScrollJourney->ShowList(rows);
}

}  // namespace game
