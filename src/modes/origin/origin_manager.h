// The origin tree: levels of ten stages, each of which gives up to three stars. A level's stars open its chests, and
// the next level.
#pragma once
#include <map>

#include "core/game_data.h"
#include "model/formation/formation_set.h"
#include "net/msg_listener.h"
#include "schema/solo_dungeons.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"

namespace game {

class OriginManager final : public IGameData {
public:
    static inline OriginManager* Instance = nullptr;
    static constexpr int stagesInLevel = 10, starsInLevel = 30;
    static constexpr int StageId(int level, int index) { return level * 100 + index; }
    ~OriginManager() override;
    void Init() override;
    void Clear() override;

    void QueryOrigin();
    engine::Action<> actionQueryOrigin;  // the tree has come, or a fight's result

    // ---- what the player looks at
    int NowLevel() const;  // kept on the device, for each player
    void SelectLevel(int level);
    int SelectIndex = 1;

    // ---- stages
    int MaxDataID() const;  // the number of levels
    int MaxLevel() const;   // the highest that the player has fought in
    int GetLevelStar(int level) const;
    int GetLevelRankStar(int level, int index) const;  // a bit for each of the three conditions
    bool CanCombat(int level, int index) const;
    void OriginCombat(int configid, const Positions& pos);  // at most once in three seconds

    // ---- chests, from 1
    static bool IsFlagTrue(int value, int flag) { return flag >= 0 && flag < 32 && (value >> flag & 1) != 0; }
    int GetLevelReward(int level) const;                        // a bit for each that is claimed
    static IntPair GetLevelRewardConfig(int level, int index);  // the stars that it needs, and its reward
    bool CanRewardToReceive(int level, int index) const;
    bool HasRewardToReceive(int level, int except = 0) const;  // level 0: in any but that one
    void OriginReward(int level, int flag);
    engine::Action<int> actionOriginReward;  // the level

private:
    struct OriginInfo {
        int Reward = 0;
        std::map<int, int> DicRankStar;
    };
    void OnQueryTreeAck(const NFMsg::QueryTreeAck& ack);
    void OnTreeCombatEndAck(const NFMsg::TreeCombatEndAck& ack);
    void OnTreeRewardAck(const NFMsg::TreeRewardAck& ack);

    std::map<int, OriginInfo> mDicLevel;
    double combat_time = 0;  // of the last request, in game time
    MsgListener messages_;
};

}  // namespace game
