// The dragons that all players of a server fight together ("SinGragon" is "sin dragon"), and the server's banners.
#pragma once
#include <memory>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "schema/dragons.wire.h"

namespace game {

// Times are server seconds.
struct SinDragonInfo {
    static constexpr int fullHP = 10000;

    std::int64_t ID = 0;
    int Pos = 0;  // its spot in the city
    int HP = -1;
    bool IsRemove = false;      // dead or gone
    bool IsLoad = false;        // all below is known
    int LeftCount = 0;          // battles that the player has used
    std::int64_t CombatCD = 0;  // the time of his last one
    std::int64_t CloseTime = 0;
    std::vector<NFMsg::MsgSinGragonCombat> MsgList{};

    void SetPos(int pos);  // one that was removed appears afresh
    int BattlesLeft() const;
    std::int64_t SecondsToNextBattle() const;
    std::int64_t SecondsToLeave() const;
};
using DragonPtr = std::shared_ptr<SinDragonInfo>;

class SinGragonManager final : public IGameData {
public:
    static inline SinGragonManager* Instance = nullptr;
    ~SinGragonManager() override;
    void Init() override;
    void Clear() override;

    std::int64_t OpenWndID = 0;  // the dragon whose window the city opens when the player is back from its battle
    std::int64_t OpenTime = 0;   // none can be summoned before
    engine::Action<const DragonPtr&> actionSinDragonUpdate;  // it has died or left; none: there are others now
    engine::Action<const DragonPtr&> actionSinDragonQuery;   // all about it has come

    const std::vector<DragonPtr>& GetDicSinDragonInfo() const { return mDicSinDragonInfo; }  // in the order they came
    int DragonAliveCount() const;
    DragonPtr GetDefaultDragon() const;             // the first, dead or alive
    DragonPtr GetSinDragon(std::int64_t id) const;  // 0: the default one

    static void SinGragonQuery(std::int64_t id);
    static void SinGragonCombat(int formation, std::int64_t id);
    static void OpenSinDragon();

private:
    DragonPtr find(std::int64_t id) const;
    void OnTown(const NFMsg::SinGragonTownAck& ack);
    void OnState(const NFMsg::SinGragonAck& ack);
    void OnRemove(const NFMsg::RemoveSinGragonAck& ack);
    void OnCombatEnd(const NFMsg::SinGragonCombatEndAck& ack);
    void OnReward(const NFMsg::SinGragonRewardAck& ack);

    std::vector<DragonPtr> mDicSinDragonInfo;
    MsgListener messages_;
};

}  // namespace game
