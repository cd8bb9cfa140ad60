// The winter event: in its daily hour players are paired, get ready and fight, for points.
#pragma once
#include <optional>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/seasonal/event_period.h"
#include "net/msg_listener.h"
#include "schema/seasonal.wire.h"
#include "shops/shop_goods.h"

namespace game {

enum class ChristmasState {
    None = 0,
    Wait = 1,
    Match = 2,    // searching
    Ready = 3,    // paired, and asked to confirm
    Already = 4,  // has confirmed
};

class ChristmasManager final : public IGameData {
public:
    static inline ChristmasManager* Instance = nullptr;
    ~ChristmasManager() override;
    void Init() override;
    void Clear() override;

    EventPeriod period;
    engine::Action<> actionLoadChristmas;  // the record or the match has changed
    engine::Action<> actionStageUpdate;    // matching has opened or closed

    // ---- the player's record
    void SendQueryChristmas();
    int ChristmasCount = 0, ChristmasWinCount = 0, ChristmasHighWins = 0, ChristmasNowWins = 0, ChristmasTodayPoint = 0;
    std::string ChristmasWinRate() const;
    int PointsFor(bool won) const;  // as far as the day's limit allows

    // ---- matching
    void SendChristmasMatch(int start);  // 1 searches, 0 cancels
    void SendChristmasReady();
    ChristmasState State() const;  // None: matching is closed
    bool IsMatching() const { return State() >= ChristmasState::Match; }
    bool CanClickArrayPartner() const { return !IsMatching() || State() > ChristmasState::Already; }
    bool CanQuit() const;
    std::int64_t CombatCD() const { return combatCD - GameTime::CurrentTime(); }  // seconds to the next search
    std::optional<NFMsg::ChristmasPlayer> matchPlayer;
    std::int64_t combatTime = 0;  // a second before the fight begins

    void ChristmasSummon();

    // ---- the shop
    void QueryShop();
    void ShopBuy(int config);
    GoodsList ShopList;
    engine::Action<> actionLoadShop;

private:
    void OnChristmasAck(const NFMsg::ChristmasAck& ack);
    void OnServerAck(const NFMsg::ChristmasServerAck& ack);
    void OnStateAck(const NFMsg::ChristmasStateAck& ack);
    void OnPlayerStateAck(const NFMsg::ChristmasPlayerStateAck& ack);
    void OnMatchAck(const NFMsg::ChristmasMatchAck& ack);
    void OnMatchTimeAck(const NFMsg::ChristmasMatchTimeAck& ack);
    void OnCombatEndAck(const NFMsg::ChristmasCombatEndAck& ack);
    void OnLoadShopAck(const NFMsg::LoadChristmasShopAck& ack);
    void OnShopBuyAck(const NFMsg::ChristmasShopBuyAck& ack);
    void endMatch();

    int state = 0;  // 0: matching is closed
    ChristmasState playerState = ChristmasState::None;
    std::int64_t teamId = 0;  // of the pairing
    std::int64_t combatCD = 0;
    MsgListener messages_;
};

}  // namespace game
