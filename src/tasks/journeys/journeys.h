// How far the player is on each journey.
#pragma once
#include <map>

#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "tasks/journeys/journey_info.h"

namespace NFMsg {
struct JourneyAck;
struct JourneySingleAck;
struct MsgJourney;
}  // namespace NFMsg

namespace game {

class Journeys {
public:
    void Init();
    void Clear();

    const JourneySubInfo* GetJourneyChild(int chain) const;
    const std::vector<JourneyMainInfo>& GetJourneyMainInfoList() const { return mListJourneyInfo; }
    // Where the player stands on each chain of the group: claimable steps, running ones, claimed ones.
    static std::vector<JourneyInfo> ListShowJourneyInfo(const JourneyMainInfo& group);

    void QueryJourney();
    void SendRewardJourney(int step);
    engine::Action<bool> actionRefreshJourney;  // true: all of them
    engine::Action<> actionAwardJourney;        // after a single one

private:
    void InitJourneySub(), InitJourneyMain();
    void RefreshJourney(const NFMsg::MsgJourney& msg, bool award);
    void OnJourneyAck(const NFMsg::JourneyAck& ack);
    void OnJourneySingleAck(const NFMsg::JourneySingleAck& ack);

    std::map<int, JourneySubInfo> mListJourneyChildInfo;
    std::vector<JourneyMainInfo> mListJourneyInfo;
    bool isQureyJourney = false;  // the whole list has come
    MsgListener messages_;
};

}  // namespace game
