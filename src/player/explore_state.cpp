#include "player/explore_state.h"

#include <algorithm>

#include "core/game_time.h"
#include "doors/tavern.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "net/network_manager.h"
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
bool ExploreInfo::IsFinish() const { return GameTime::CurrentTime() > FinishTime(); }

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
    if (!loadexplore) return;
    int running = 0;
    bool rewardWaits = false;
    for (const auto& [index, one] : mDicExploreInfo)
        if (one->Ongoing()) {
            ++running;
            rewardWaits |= one->IsFinish();
        }
    const auto isFree = [](const PartnerInfo& hero) {
        return hero.ExploreTeam() <= 0 && hero.ExploreCount() < hero.ExploreHP();
    };
    const auto queues = std::ranges::count_if(
        LoaderManager::Instance->GetAllConfigData<ExploreQueueData>(),
        [this](const ExploreQueueData& queue) { return queue.partnerCount <= team.GetPartnerCount(); });
    team.OperaNewMsg(CityEventType::Explore, rewardWaits || (running < queues && !team.GetPartnerList(isFree).empty()));
}

// ---- requests

void ExploreState::ExploreQuery() { Send(NFMsg::ExploreQueryReq{}); }
void ExploreState::ExploreRefresh() { Send(NFMsg::ExploreRefreshReq{}); }
void ExploreState::ExploreSend(int index, const std::vector<PartnerPtr>& heroes) {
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
    return mDicExploreInfo[msg.index] =
               std::make_shared<ExploreInfo>(ExploreInfo{data, msg.index, msg.finish_time, msg.career, msg.reward});
}

void ExploreState::OnLoadExploreAck(const NFMsg::LoadExploreAck& ack) {
    loadexplore = true;
    team.SetTeamAttribute(AttributeName::explore_rate, ack.double_rate);
    team.SetExploreRefreshCount(ack.refresh_count);
    mDicExploreInfo.clear();
    for (const NFMsg::MsgExplore& one : ack.explores) add(one);
    mListExplorePartner = ack.partners;
    OnExpNotificastion();
    team.actionCaller.CallAction(actionExploreChange, 0, ExplorePtr());
}
void ExploreState::OnExploreAck(const NFMsg::ExploreAck& ack) {
    loadexplore = true;
    const ExplorePtr changed = add(*ack.explore);
    if (!changed) return;
    OnExpNotificastion();
    team.actionCaller.CallAction(actionExploreChange, changed->index, changed);
}
void ExploreState::OnSetExplorePartnerAck(const NFMsg::SetExplorePartnerAck& ack) {
    mListExplorePartner = ack.partners;
    team.actionCaller.CallAction(actionExplorePartnersUpdate);
}
void ExploreState::OnExploreAwardAck(const NFMsg::ExploreAwardAck& ack) {
    GameUtils::PlaySound("growsuccess");
    Door::OpenExplorePrize(ack);
}

}  // namespace game
