// The player's name, looks and records. What he doesn't own or can't pay has no answer.
#include <algorithm>

#include "sample/server/arena/peak.h"
#include "sample/server/campaign/levels.h"
#include "sample/server/contests/legend.h"
#include "sample/server/eternal/expedition.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/seasonal/seasons.h"
#include "sample/server/silent/tower.h"
#include "sample/server/solo_dungeons/solo_dungeons.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

struct Profile {
    std::int64_t frames = 0b11;  // bit id - 1
    std::vector<std::int64_t> nameCard;
    bool renamed = false;
    NFMsg::PartnerHeadRankAck records;  // as far as no feature keeps them
};

const Veteran veteranLooks([](Player& player, const Clock&) {
    auto& state = player.of<PlayerState>();
    state.attribute(AttributeName::total_title) = 0b101110;
    state.attribute(AttributeName::title) = 1;
    state.user.skill_card_flag = 1 << 3;
    state.end.maincity_flag = 1 << 3;
    player.of<Profile>().frames = 0b10111;
    player.of<Profile>().records = {.count = 4,
                                    .rank = 6,
                                    .shenglv = 62.5f,
                                    .jjcount = 4,
                                    .ttcount = 2,
                                    .zccount = 1,
                                    .lastrank = 11,
                                    .vortalscore = 1320,
                                    .achievepoint = 20,
                                    .studentcount = 1};
});

const Answer<NFMsg::PartnerHeadRankReq> ownRecords([](Session& session, const NFMsg::PartnerHeadRankReq&) {
    NFMsg::PartnerHeadRankAck records = session.player->of<Profile>().records;
    records.adventurestar = starsOf(*session.player);
    records.kingdomid = session.player->of<Kingdom>().record.id;
    records.kingdomname = session.player->of<Kingdom>().record.name;
    records.areanrank = Stock(session).get(AttributeName::arena_rank);
    if (const int rank = lastPeakRank(session, session.player->id)) records.lastrank = rank;
    records.partnersid = session.player->of<Profile>().nameCard;
    records.silent = session.player->of<SilentTower>().best;
    records.jialan = session.player->of<TowerClimb>().best;
    for (const auto& [difficulty, best] : session.player->of<EternalRecords>().best)
        records.eternal = std::max(records.eternal, best);
    records.legendRank = rowOf(legend::standings(session), session.player->id).place;
    records.endlesspoint = Stock(session).get(AttributeName::endless_max_score);
    session.send(records);
});

const Answer<NFMsg::PartnerHeadKingdomRankReq> kingdomRecords([](Session& session,
                                                                 const NFMsg::PartnerHeadKingdomRankReq&) {
    const Stock stock(session);
    session.send(NFMsg::PartnerHeadKingdomRankAck{.post = stock.get(AttributeName::kingdom_post),
                                                  .money = stock.get(AttributeName::kingdom_gold),
                                                  .rongyao = stock.get(AttributeName::kingdom_prestige)});
});

const Answer<NFMsg::QueryFrameIconReq> ownedFrames([](Session& session, const NFMsg::QueryFrameIconReq&) {
    session.send(NFMsg::QueryFrameIconAck{.unlockficon = session.player->of<Profile>().frames});
});

const Answer<NFMsg::NameCardPartnerReq> saveNameCard([](Session& session, const NFMsg::NameCardPartnerReq& request) {
    session.player->of<Profile>().nameCard = request.id;
    session.send(NFMsg::NameCardPartnerAck{});
});

// A newcomer, who is still called "0", names himself for free. The first paid change brings a frame.
const Answer<NFMsg::ChangePartnerNameReq> renamePlayer([](Session& session,
                                                          const NFMsg::ChangePartnerNameReq& request) {
    constexpr int giftedFrameBit = 8;
    Stock stock(session);
    const bool paid = stock.state.user.name != "0";
    if (paid && !stock.pay(AttributeName::money, rows<game::GameParamData>().front().changeNameCost)) return;
    stock.state.user.name = request.name;
    session.send(NFMsg::LoadChangePartnerNameAck{.name = request.name});
    Profile& profile = session.player->of<Profile>();
    if (!paid || std::exchange(profile.renamed, true)) return;
    profile.frames |= 1 << giftedFrameBit;
    session.send(NFMsg::AddHeadIconFrameAck{.config = giftedFrameBit});
});

const Answer<NFMsg::ChangePartnerHeadIconReq> wearAvatar([](Session& session,
                                                            const NFMsg::ChangePartnerHeadIconReq& request) {
    Stock(session).set(AttributeName::head, request.id);
});

bool ownsLook(int owned, int look, int free) { return look == free || (look > 0 && look < 31 && (owned >> look & 1)); }

const Answer<NFMsg::ChangeTitleReq> wearTitle([](Session& session, const NFMsg::ChangeTitleReq& request) {
    Stock stock(session);
    if (ownsLook(stock.get(AttributeName::total_title), request.id, 0)) stock.set(AttributeName::title, request.id);
});

const Answer<NFMsg::ChangeCombatCardReq> useCardLook([](Session& session, const NFMsg::ChangeCombatCardReq& request) {
    Stock stock(session);
    if (ownsLook(stock.state.user.skill_card_flag, request.config, 1))
        stock.set(AttributeName::skill_card_now, request.config);
});

const Answer<NFMsg::ChangeMainCityReq> useCityLook([](Session& session, const NFMsg::ChangeMainCityReq& request) {
    Stock stock(session);
    constexpr int lookOfWordEvent = 2;  // lent while it runs
    const bool lent = request.city == lookOfWordEvent && session.clock().now() <= session.player->of<Seasons>().end;
    if (!lent && !ownsLook(stock.state.end.maincity_flag, request.city, 1)) return;
    stock.state.end.maincity_type = request.city;
    stock.set(AttributeName::maincity_type, request.city);
});

}  // namespace
}  // namespace sample
