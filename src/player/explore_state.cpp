/*
 * Mirrors the server's expedition slots and tells listeners when they change. Requests change
 * nothing here; the slots are filled by the answers, through add. Who is on an expedition isn't
 * stored in the slot but asked of the heroes, so Ongoing depends on their current data.
 * CheckExplore joins both with the rules in ExploreRules to set the red dot.
 */
#include "player/explore_state.h"

#include <algorithm>

#include "core/game_time.h"
#include "doors/tavern.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/explore_rules.h"
#include "player/team_manager.h"
#include "schema/tables/tavern_rows.wire.h"
#include "schema/tavern.wire.h"
#include "ui/widget_helpers.h"

namespace game {

int ExploreInfo::ConfigId() const { return data->id; }
std::vector<PartnerPtr> ExploreInfo::GetExplorePartners() const {
    return TeamManager::Instance->GetPartnerList(
        [this](const PartnerInfo& hero) { return hero.ExploreTeam() == index; });
}
int ExploreInfo::NeedTime() const { return data->needTime; }
std::int64_t ExploreInfo::SecondsLeft() const { return FinishTime() - GameTime::CurrentTime(); }
// FinishTime lies two seconds before the server's value, and the test is strict: with finish at
// 1000, SecondsLeft is 0 at 998 and the slot counts as finished from 999 on.
bool ExploreInfo::IsFinish() const { return SecondsLeft() < 0; }

int ExploreInfo::GetSeuccessRate(const std::vector<PartnerPtr>& heroes) const {
    int sum = 0;
    for (const PartnerPtr& hero : heroes)
        if (const auto* rates = expectedRow<ExploreQualityData>(hero->Quality())) sum += rates->successRate;
    return sum;
}
int ExploreInfo::GetDoubleRate(const std::vector<PartnerPtr>& heroes) const {
    int sum = 0;
    for (const PartnerPtr& hero : heroes) {
        const auto* rates = expectedRow<ExploreQualityData>(hero->Quality());
        // Only heroes of the favoured career or race add here, whereas every hero with a quality
        // row adds to the success rate.
        if (rates && hero->IsCareerRaces(career)) sum += rates->doubleRate;
    }
    return sum;
}

void ExploreState::Init() {
    messages_.Register(this, &ExploreState::OnLoadExploreAck, &ExploreState::OnExploreAck,
                       &ExploreState::OnSetExplorePartnerAck, &ExploreState::OnExploreAwardAck);
}
void ExploreState::Clear() {
    messages_.UnRegisterAll();
    loadexplore = false;
    mDicExploreInfo.clear();
    mListExplorePartner.clear();
}

void ExploreState::CheckExplore() {
    // Before the first answer the map is empty, which would look like free queues and light the
    // dot for no reason.
    if (!loadexplore) return;
    // An offer that nobody was sent on may also be past its time, so Ongoing has to hold as well.
    const bool rewardWaits = std::ranges::any_of(
        mDicExploreInfo, [](const auto& slot) { return slot.second->Ongoing() && slot.second->IsFinish(); });
    // Sending takes both a free queue and at least one hero who is neither busy nor tired.
    const bool canSend = ExploreRules::CountQueues().HasRoom() && !team.GetPartnerList(ExploreRules::MayGo).empty();
    team.OperaNewMsg(CityEventType::Explore, rewardWaits || canSend);
}

// ---- requests

void ExploreState::ExploreQuery() { Send(NFMsg::ExploreQueryReq{}); }
void ExploreState::ExploreRefresh() { Send(NFMsg::ExploreRefreshReq{}); }
void ExploreState::ExploreSend(int index, const std::vector<PartnerPtr>& heroes) {
    if (IsUnderWay<NFMsg::ExploreRefreshReq>()) return;  // another offer stands there already
    NFMsg::ExploreReq request{.index = index};
    for (const PartnerPtr& hero : heroes) request.partners.push_back(hero->id);
    Send(request);
}
void ExploreState::ExploreFinish(int index) { Send(NFMsg::ExploreFinishReq{.index = index}); }
void ExploreState::ExploreReward(int index) { Send(NFMsg::ExploreAwardReq{.index = index}); }
void ExploreState::ExploreCancel(int index) { Send(NFMsg::ExploreCannelReq{.index = index}); }
void ExploreState::ExploreSetPartner(const std::vector<int>& configs) {
    Send(NFMsg::SetExplorePartnerReq{.partners = configs});
}

// ---- answers

ExplorePtr ExploreState::add(const NFMsg::MsgExplore& msg) {
    const auto* data = row<ExploreData>(msg.config);
    if (!data) {
        engine::error("Can not find the explore = ", msg.config);
        return {};
    }
    // A new object takes the place of the old one, so whoever still holds the old pointer keeps
    // seeing the former state. With an unknown config the function has returned before this, and
    // the slot stays as it was.
    return mDicExploreInfo[msg.index] =
               std::make_shared<ExploreInfo>(ExploreInfo{data, msg.index, msg.finish_time, msg.career, msg.reward});
}

void ExploreState::OnLoadExploreAck(const NFMsg::LoadExploreAck& ack) {
    loadexplore = true;
    team.SetTeamAttribute(AttributeName::explore_rate, ack.double_rate);
    team.SetExploreRefreshCount(ack.refresh_count);
    // The full list replaces all slots, so those that the server no longer names disappear.
    // Listeners are called last, when slots and preferred kinds are both new.
    mDicExploreInfo.clear();
    for (const NFMsg::MsgExplore& one : ack.explores) add(one);
    mListExplorePartner = ack.partners;
    OnExpNotificastion();
    team.actionCaller.CallAction(actionExploreChange, 0, ExplorePtr());
}
void ExploreState::OnExploreAck(const NFMsg::ExploreAck& ack) {
    loadexplore = true;
    const ExplorePtr changed = add(*ack.explore);
    // Without a config row nothing was stored, so there is nothing to announce.
    if (!changed) return;
    OnExpNotificastion();
    team.actionCaller.CallAction(actionExploreChange, changed->index, changed);
}
void ExploreState::OnSetExplorePartnerAck(const NFMsg::SetExplorePartnerAck& ack) {
    mListExplorePartner = ack.partners;
    team.actionCaller.CallAction(actionExplorePartnersUpdate);
}
// Shows the prize only; the slots stay untouched here and change in the two handlers that call
// add.
void ExploreState::OnExploreAwardAck(const NFMsg::ExploreAwardAck& ack) {
    GameUtils::PlaySound("growsuccess");
    Door::OpenExplorePrize(ack);
}

}  // namespace game
