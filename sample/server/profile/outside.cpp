// What has to do with the world outside: the card in place of videos, and the link to another game.
#include "sample/server/stock.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/contract_rows.wire.h"

namespace sample {

static const Answer<NFMsg::BuyAdsReq> videoCard([](Session& session, const NFMsg::BuyAdsReq&) {
    using enum game::AttributeName;
    Stock stock(session);
    if (!stock.get(ads_card) && stock.pay(ticket, rows<game::GameParamData>().front().adTicket)) stock.set(ads_card, 1);
});

// Any id is believed.
static const Answer<NFMsg::BindGamesReq> otherGame([](Session& session, const NFMsg::BindGamesReq& request) {
    enum { linked, linkedBefore, refused };
    const auto* other = row<game::RecommendData>(request.config);
    if (!other) return session.send(NFMsg::BindGamesAck{refused});
    Stock stock(session);
    const int all = stock.get(game::AttributeName::bind_recommend_game), bit = 1 << other->bindFlag;
    if (all & bit) return session.send(NFMsg::BindGamesAck{linkedBefore});
    stock.set(game::AttributeName::bind_recommend_game, all | bit);
    stock.giveReward(other->bindRewardID);
    session.send(NFMsg::BindGamesAck{linked});
});

}  // namespace sample
