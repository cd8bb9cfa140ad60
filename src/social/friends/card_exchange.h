// Two friends swap one hero card each. This carries the steps; FriendExchangeWindow holds a running exchange.
#pragma once
#include "core/game_data.h"
#include "core/game_time.h"
#include "model/fwd.h"
#include "net/msg_listener.h"
#include "schema/friends.wire.h"

namespace game {

// Why an invitation came to nothing.
enum class ExchangeCardType { Online = 0, CardSelf = 1, Card = 2, CountSelf = 3, Count = 4, Busy = 5, Refuse = 6 };

class CardExchange final : public IGameData {
public:
    void Init() override;
    void Clear() override { messages_.UnRegisterAll(); }

    bool CanExchangeCard() const;  // the period is running
    DateTime ExchangeStartTime() const { return GameTime::GetCurDataTime(exchange_card_start_time); }
    DateTime ExchangeEndTime() const { return GameTime::GetCurDataTime(exchange_card_end_time); }
    static int ExchangesLeft();                     // today
    static std::vector<ItemInfoPtr> CardsToGive();  // from the bag, in the order of their ids

    // All with the other player's id.
    void SendExchangeMsg(std::int64_t id);  // invites
    static void HandleExchange(std::int64_t id, bool accept);
    void SetExchangeCard(std::int64_t id, int config);
    void ExchangeCardReady(std::int64_t id);
    void CannelExchangeCard(std::int64_t id);

    engine::Action<const NFMsg::SetExchangeCardAck&> actionSetExchangeCard;
    engine::Action<const NFMsg::ExchangeCardReadyAck&> actionExchangeCardReady;
    engine::Action<const NFMsg::CannelExchangeCardAck&> actionCannelExchangeCard;
    engine::Action<> actionExchangeCardFinish;

private:
    void OnExchangeCardTimeAck(const NFMsg::ExchangeCardTimeAck& ack);
    void OnInviteExchangeCardAck(const NFMsg::InviteExchangeCardAck& ack);
    void OnExchangeCardAck(const NFMsg::ExchangeCardAck& ack);
    void OnExchangeCardInviteBackAck(const NFMsg::ExchangeCardInviteBackAck& ack);
    void OnSetExchangeCardAck(const NFMsg::SetExchangeCardAck& ack) { actionSetExchangeCard(ack); }
    void OnExchangeCardReadyAck(const NFMsg::ExchangeCardReadyAck& ack) { actionExchangeCardReady(ack); }
    void OnCannelExchangeCardAck(const NFMsg::CannelExchangeCardAck& ack) { actionCannelExchangeCard(ack); }
    void OnExchangeCardFinishAck(const NFMsg::ExchangeCardFinishAck&) { actionExchangeCardFinish(); }

    std::int64_t exchange_card_start_time = 0, exchange_card_end_time = 0;
    MsgListener messages_;
};

}  // namespace game
