#include "tasks/journeys/journeys.h"

#include "engine/base/log.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/bits.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"
#include "tasks/task_looks.h"

namespace game {

void Journeys::Init() {
    InitJourneySub();
    InitJourneyMain();
    messages_.Register(this, &Journeys::OnJourneyAck, &Journeys::OnJourneySingleAck);
}

void Journeys::Clear() {
    mListJourneyInfo.clear();
    mListJourneyChildInfo.clear();
    messages_.UnRegisterAll();
}

void Journeys::InitJourneySub() {
    for (const JourneySubData& data : LoaderManager::Instance->GetAllConfigData<JourneySubData>()) {
        JourneySubInfo& chain = mListJourneyChildInfo[data.id] = {&data};
        for (int id = data.id * 100 + 1; id <= data.id * 100 + data.count; ++id) {
            if (const auto* step = row<JourneyData>(id))
                chain.steps.push_back({step, &data});
            else
                engine::error("Can not find the JourneyData = ", id);
        }
    }
}

void Journeys::InitJourneyMain() {
    for (const JourneyMainData& data : LoaderManager::Instance->GetAllConfigData<JourneyMainData>()) {
        JourneyMainInfo group{&data};
        for (int number = 1; number <= data.count; ++number)
            if (const auto* chain = GetJourneyChild(data.id * 100 + number)) group.ChildsConfigID.push_back(chain);
        std::ranges::stable_sort(group.ChildsConfigID, {},
                                 [](const JourneySubInfo* chain) { return chain->mJourneySubData->sortindex; });
        mListJourneyInfo.push_back(std::move(group));
    }
}

const JourneySubInfo* Journeys::GetJourneyChild(int chain) const {
    const auto found = mListJourneyChildInfo.find(chain);
    return found == mListJourneyChildInfo.end() ? nullptr : &found->second;
}

std::vector<JourneyInfo> Journeys::ListShowJourneyInfo(const JourneyMainInfo& group) {
    std::vector<JourneyInfo> shown;
    for (const JourneySubInfo* chain : group.ChildsConfigID) {
        const auto& steps = chain->steps;
        const auto next =
            std::ranges::find_if(steps, [](const JourneyInfo& step) { return step.journey != JourneyType::reward; });
        const bool reached = next != steps.end() && next->journey == JourneyType::finish;
        if (!reached && next != steps.begin()) shown.push_back(*std::prev(next));
        if (next != steps.end()) shown.push_back(*next);
    }
    std::ranges::stable_sort(
        shown, {}, [](const JourneyInfo& step) { return std::pair(step.journey, step.mJourneyData->paramA); });
    return shown;
}

void Journeys::QueryJourney() { Send(NFMsg::QueryJourneyReq{}); }
void Journeys::SendRewardJourney(int step) { Send(NFMsg::RewardJourneyReq{step}); }

void Journeys::RefreshJourney(const NFMsg::MsgJourney& msg, bool award) {
    const auto chain = mListJourneyChildInfo.find(msg.configID);
    if (chain == mListJourneyChildInfo.end()) return;
    for (JourneyInfo& step : chain->second.steps) {
        const bool wasClaimed = step.journey == JourneyType::reward, claimed = HasBit(msg.flag, step.ConfigID() % 100);
        step.Value = msg.value;
        step.SetType = true;
        step.journey = claimed                                 ? JourneyType::reward
                       : msg.value < step.mJourneyData->paramA ? JourneyType::doing
                                                               : JourneyType::finish;
        if (step.CanClaim()) TeamManager::Instance->OperaNewMsg(CityEventType::Journey, true);
        if (award && isQureyJourney && claimed && !wasClaimed) ShowClaimedReward(step.mJourneyData->rewardID);
    }
}

void Journeys::OnJourneyAck(const NFMsg::JourneyAck& ack) {
    for (const NFMsg::MsgJourney& msg : ack.mJourney) RefreshJourney(msg, false);
    isQureyJourney = true;
    actionRefreshJourney(true);
}

void Journeys::OnJourneySingleAck(const NFMsg::JourneySingleAck& ack) {
    if (!ack.mJourney) return;
    RefreshJourney(*ack.mJourney, true);
    actionRefreshJourney(false);
    actionAwardJourney();
}

}  // namespace game
