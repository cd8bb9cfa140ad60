// Heroes on timed expeditions: what each slot offers and how far it is.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct ExploreAck;
struct ExploreAwardAck;
struct LoadExploreAck;
struct MsgExplore;
struct SetExplorePartnerAck;
}  // namespace NFMsg

namespace game {

class TeamManager;
struct ExploreData;

// One slot. It never changes: another state is another object.
struct ExploreInfo {
    const ExploreData* data;
    int index = 0, finish = 0, career = 0, reward = 0;  // slot, server seconds, favoured career or race, reward id

    int ConfigId() const;
    int Quality() const { return ConfigId() / 100; }
    int NeedTime() const;  // seconds
    std::int64_t SecondsLeft() const;
    std::int64_t FinishTime() const { return finish - 2; }
    std::vector<PartnerPtr> GetExplorePartners() const;  // who is on it
    bool Ongoing() const { return !GetExplorePartners().empty(); }
    bool IsFinish() const;  // by the clock alone: ask whether it is ongoing first
    // Percent that these heroes add to the chances: all to that of success, the favoured ones to that of a double
    // reward.
    int GetSeuccessRate(const std::vector<PartnerPtr>& heroes) const;
    int GetDoubleRate(const std::vector<PartnerPtr>& heroes) const;
};
using ExplorePtr = std::shared_ptr<const ExploreInfo>;

class ExploreState final : public IGameData {
public:
    explicit ExploreState(TeamManager& team) : team(team) {}

    const std::map<int, ExplorePtr>& GetExploreDic() const { return mDicExploreInfo; }  // by slot
    const std::vector<int>& ExplorePartnerList() const { return mListExplorePartner; }  // kinds the player prefers
    engine::Action<int, const ExplorePtr&> actionExploreChange;                         // 0 and none: all of them
    engine::Action<> actionExplorePartnersUpdate;

    void CheckExplore();        // the red dot
    void OnExpNotificastion();  // the device tells when they are back

    void ExploreQuery();
    void ExploreRefresh();
    void ExploreSend(int index, const std::vector<PartnerPtr>& heroes);
    void ExploreFinish(int index);  // at once, for money
    void ExploreReward(int index);
    void ExploreCancel(int index);
    void ExploreSetPartner(const std::vector<int>& configs);

    void Init() override;
    void Clear() override;

private:
    void OnLoadExploreAck(const NFMsg::LoadExploreAck& ack);
    void OnExploreAck(const NFMsg::ExploreAck& ack);
    void OnSetExplorePartnerAck(const NFMsg::SetExplorePartnerAck& ack);
    void OnExploreAwardAck(const NFMsg::ExploreAwardAck& ack);
    ExplorePtr add(const NFMsg::MsgExplore& msg);

    TeamManager& team;
    bool loadexplore = false;
    std::map<int, ExplorePtr> mDicExploreInfo;
    std::vector<int> mListExplorePartner;
    MsgListener messages_;
};

}  // namespace game
