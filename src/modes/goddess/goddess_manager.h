// The goddess tower: a ladder of floors, on each of which the player's teams defend a statue against mobs that walk
// towards it, round by round.
#pragma once
#include "core/event_bus.h"
#include "core/game_data.h"
#include "modes/goddess/goddess_war.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "shops/shop_goods.h"

namespace game {

struct GoddessShopInfo : ShopGoods {
    GoddessShopInfo(const GoddessShopData& row, int count)
        : ShopGoods({row.id, row.itemid, row.price, AttributeName::goddess_point}, count), TotalCount(row.itemcount) {}
    int TotalCount;  // below 1: the floors that are cleared set it
};

class GoddessManager final : public IGameData {
public:
    static inline GoddessManager* Instance = nullptr;
    ~GoddessManager() override;
    void Init() override;
    void Clear() override;

    // ---- floors
    void QueryGoddess();
    void GoddessSweep();
    engine::Action<> onGoddessQueryAck, onGoddessSweepAck;
    int MaxFloor = 0, HistoryMaxFloor = 0;  // cleared in this period, and ever
    std::int64_t RefreshTime = 0;           // of the next period

    // ---- the war. Without one, the requests that need it aren't sent.
    GoddessWar war;
    void GoddessStartWar(int floor);
    void GoddessWarContinue(), GoddessTurnOver(), GoddessGiveUp();
    engine::Action<> onGoddessStartWarAck, onGoddessWarContinueAck;
    engine::Action<> onGoddessTurnOverAck;
    engine::Action<> onMapEvent;                                              // one has joined war.acts
    engine::Action<const NFMsg::GoddessCombatEndAck&> onGoddessCombatEndAck;  // of a fight that isn't watched

    // ---- teams
    Positions TeamFormation(const GoddessTeam& team) const;  // also what is on its way
    void GoddessSaveTeam(int index, const Positions& positions);
    void GoddessSetTeam(int index, int cell, const Positions& positions);
    void GoddessCombat(int index, std::int64_t mob, const Positions& heroes);
    engine::Action<> onGoddessSetTeamAck;

    // ---- the shop
    void GoddessShop();
    void ShopBuy(int config, int count);
    engine::Action<> onGoddessShopAck, onGoddessShopBuyAck;
    GoodsList ShopList;
    const GoddessData* MaxLevelData() const;  // the floor that sets how much may be bought
    const GoddessData* GetShopData() const;   // the next one that raises it; none: there is none

private:
    void listenToFloors(), listenToWar(), listenToTeams(), listenToShop();
    template <class Ack> void queue(const Ack& event);
    void OnSweepAck(const NFMsg::GoddessSweepAck& ack);
    void OnCombatStartAck(const NFMsg::GoddessCombatStartAck& ack);
    void OnCombatEndAck(const NFMsg::GoddessCombatEndAck& ack);

    Saved<std::map<int, Positions>> teamsSent_;  // only those on their way
    MsgListener messages_;
    EventListener mEventListener;
};

}  // namespace game
