// What two friends do together: a duel, and an exchange of cards.
#include "sample/server/battle/battles.h"
#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/friends.wire.h"

namespace sample {
namespace {

// ---- duels

struct Duels {
    std::map<std::int64_t, std::pair<int, int>> wonAndLost;
    int acceptance = 0;  // the work that is due
};

void duel(Session& session, const Rival& other) {
    constexpr int playerAgainstPlayer = 2;
    const int formation = std::max(1, Stock(session).get(game::AttributeName::friend_formation));
    fight(session,
          {.combat = playerAgainstPlayer, .first = playerSide(*session.player, formation), .second = rivalSide(other)},
          [id = other.id](Session& session, const Outcome& outcome) {
              auto& [won, lost] = session.player->of<Duels>().wonAndLost[id];
              ++(outcome.won ? won : lost);
              session.send(NFMsg::FriendBattleEndAck{id, outcome.won, won, lost});
          });
}

const Answer<NFMsg::InvitFightingReq> inviteToDuel([](Session& session, const NFMsg::InvitFightingReq& request) {
    const Rival* other = findRival(request.id);
    if (!other) return;
    session.send(NFMsg::FriendWaitAck{});
    session.player->of<Duels>().acceptance = session.later(4, [other](Session& session) {
        session.send(NFMsg::FriendReceiveFightingAck{.id = other->id, .type = 1});
        duel(session, *other);
    });
});

const Answer<NFMsg::HandleInviteReq> answerToChallenge([](Session& session, const NFMsg::HandleInviteReq& request) {
    const Rival* other = findRival(request.id);
    if (other && request.type == 1) duel(session, *other);
});

const Answer<NFMsg::FriendBattleCancleReq> withdrawDuel([](Session& session, const NFMsg::FriendBattleCancleReq&) {
    session.cancel(session.player->of<Duels>().acceptance);
});

// ---- exchanges

constexpr int veteransCard = 6031, rivalsCard = 6043;

struct Exchange {
    std::int64_t partner = 0;  // 0: none runs
    int offered = 0;
};

const Veteran cardToExchange([](Player& player, const Clock&) { player.of<PlayerState>().own(veteransCard, 1); });

const Loading exchangePeriod([](Session& session) {
    session.send(
        NFMsg::ExchangeCardTimeAck{session.clock().today() - Clock::day, session.clock().today() + 7 * Clock::day});
});

void beginExchange(Session& session, std::int64_t partner) {
    const Rival* other = findRival(partner);
    if (!other) return session.send(NFMsg::ExchangeCardInviteBackAck{.id = partner});
    session.player->of<Exchange>() = {.partner = other->id};
    session.send(NFMsg::ExchangeCardAck{other->id, other->name});
}

const Answer<NFMsg::InviteExchangeCardReq> inviteToExchange([](Session& session,
                                                               const NFMsg::InviteExchangeCardReq& request) {
    beginExchange(session, request.id);
});

const Answer<NFMsg::HandleExchangeReq> answerToExchange([](Session& session, const NFMsg::HandleExchangeReq& request) {
    if (request.type == 1) beginExchange(session, request.id);
});

const Answer<NFMsg::SetExchangeCardReq> offerCard([](Session& session, const NFMsg::SetExchangeCardReq& request) {
    Exchange& exchange = session.player->of<Exchange>();
    if (!exchange.partner) return;
    exchange.offered = request.config;
    session.send(NFMsg::SetExchangeCardAck{session.player->id, request.config});
    session.send(NFMsg::SetExchangeCardAck{exchange.partner, rivalsCard});
});

const Answer<NFMsg::ExchangeCardReadyReq> confirmExchange([](Session& session, const NFMsg::ExchangeCardReadyReq&) {
    Exchange& exchange = session.player->of<Exchange>();
    Stock stock(session);
    if (!exchange.offered || !stock.pay({{exchange.offered, 1}})) return;
    session.send(NFMsg::ExchangeCardReadyAck{session.player->id});
    session.send(NFMsg::ExchangeCardReadyAck{std::exchange(exchange, {}).partner});
    stock.give(rivalsCard, 1);
    stock.add(game::AttributeName::exchange_card_count, 1);
    session.send(NFMsg::ExchangeCardFinishAck{});
});

const Answer<NFMsg::CannelExchangeCardReq> leaveExchange([](Session& session, const NFMsg::CannelExchangeCardReq&) {
    if (std::exchange(session.player->of<Exchange>(), {}).partner)
        session.send(NFMsg::CannelExchangeCardAck{session.player->id});
});

}  // namespace
}  // namespace sample
