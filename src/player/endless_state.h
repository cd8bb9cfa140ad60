// Between mercenary runs: scores and rewards of the endless road, and the heroes that the player keeps out of a run.
#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "core/game_data.h"
#include "net/msg_listener.h"
#include "schema/mercenary.wire.h"

namespace game {

class TeamManager;

class EndlessState final : public IGameData {
public:
    explicit EndlessState(TeamManager& team) : team(team) {}

    std::int64_t EndLessTime = 0, OpenEndlessTime = 0;  // server seconds: its next refresh, and when it opens
    int EndlessPartnerIdx() const;
    int EndlessMaxScore() const, EndlessSumScore() const;  // the best one, and all together

    // ---- progress, by career
    int EndlessProgressLevel(int career) const;
    bool EndlessLevelRewardFlag(int level, int career) const;  // taken
    // The next reward. False: there is none (level stays as it was), or its level isn't reached.
    bool HasEndlessLevelReward(int& level, int career) const;

    void CheckEndless(bool show);  // the invitation in the city

    void QueryMercenary();
    void MercenaryQueryLimit(int difficulty);
    void MercenarySetLimit(int difficulty, const std::vector<int>& partnerConfigs);
    void MercenaryBuyKing();  // a larger choice of heroes

    engine::Action<const NFMsg::QueryMercemaryAck&> actionMercenaryRun;  // the run that the player is in
    engine::Action<> actionQueryMercenary, actionMercenaryReward;
    engine::Action<int, const std::vector<int>&> actionQueryMercenaryLimit;  // difficulty, kinds of heroes

    void Init() override;
    void Clear() override;

private:
    void OnQueryMercemaryAck(const NFMsg::QueryMercemaryAck& ack);
    void OnMercenaryProgressRewardAck(const NFMsg::MercenaryProgressRewardAck& ack);
    void OnEndlessRewardAck(const NFMsg::EndlessRewardAck& ack);
    void OnEndlessTimeAck(const NFMsg::EndlessTimeAck& ack) { OpenEndlessTime = ack.endless_time; }
    void OnMercenaryLimitAck(const NFMsg::MercenaryLimitAck& ack);

    TeamManager& team;
    std::map<int, NFMsg::MsgEndlessProgress> EndlessProgressRewardList;
    MsgListener messages_;
};

}  // namespace game
