// The general ranking, players' cards and likes. The modes bring their own boards.
#include <algorithm>

#include "sample/server/arena/peak.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/new_day.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "schema/player.wire.h"

namespace sample {
namespace {

struct Likes {
    std::vector<std::int64_t> given, before;  // today, and on earlier days
};

NFMsg::MsgHistoryPartner onShow(const NFMsg::MsgPartner& hero) {
    return {.configID = hero.configID, .star = hero.star, .level = hero.level, .cloth = hero.cloth};
}

void sendCard(Session& session, std::int64_t id) {
    if (const auto player = anyPlayer(session, id)) session.send(cardOf(session, *player));
}

const Loading likesGiven([](Session& session) {
    session.send(NFMsg::UpvotePlayerAck{session.player->of<Likes>().given});
});

const NewDay newLikes([](Session& session, bool) {
    auto& [given, before] = session.player->of<Likes>();
    before.insert(before.end(), given.begin(), given.end());
    given.clear();
    session.send(NFMsg::UpvotePlayerAck{});
});

const Answer<NFMsg::UpvoteReq> like([](Session& session, const NFMsg::UpvoteReq& request) {
    constexpr std::size_t likesADay = 3;
    auto& given = session.player->of<Likes>().given;
    if (given.size() >= likesADay || std::ranges::count(given, request.player)) return;
    given.push_back(request.player);
    session.send(NFMsg::UpvoteAck{.playerid = request.player, .upvote_count = upvotes(session, request.player)});
});

// The player's, by the levels of his heroes: the veteran is among the best.
int scoreOf(const PlayerState& player, int best) {
    constexpr int manyLevels = 300;
    int levels = 0;
    for (const NFMsg::MsgPartner& hero : player.partners) levels += hero.level;
    return best * std::min(levels, manyLevels) / manyLevels;
}

// A career leaves out every third rival, which gives each board a face of its own.
const Answer<NFMsg::LoadAllServiceRankReq> generalBoard([](Session& session,
                                                           const NFMsg::LoadAllServiceRankReq& request) {
    const int filter = request.career + request.partner, best = (filter ? 24000 : 96000) * (request.cross ? 2 : 1);
    NFMsg::LoadAllServiceRankAck ack{.cross = request.cross, .career = request.career, .partner = request.partner};
    const int own = scoreOf(session.player->of<PlayerState>(), filter ? 19700 : 78800);
    for (const Ranked& one : board(session, own, best)) {
        const bool isOwn = one.id == session.player->id;
        if (request.career && !isOwn && (one.place + request.career) % 3 == 0) continue;
        ack.ranks.push_back({one.id, one.head, one.name, one.score, upvotes(session, one.id)});
        if (isOwn) ack.myrank = int(ack.ranks.size());
    }
    session.send(ack);
});

const Answer<NFMsg::QueryServiceRankReq> boardCard([](Session& session, const NFMsg::QueryServiceRankReq& request) {
    sendCard(session, request.playerid);
});
const Answer<NFMsg::QueryPlayerTipReq> modeCard([](Session& session, const NFMsg::QueryPlayerTipReq& request) {
    sendCard(session, request.playerid);
});

const Answer<NFMsg::QueryServiceRankPartnerReq> boardHero([](Session& session,
                                                             const NFMsg::QueryServiceRankPartnerReq& request) {
    NFMsg::QueryServiceRankPartnerAck ack{.id = request.playerid};
    if (const auto player = anyPlayer(session, request.playerid))
        for (const NFMsg::MsgPartner& hero : player->heroes)
            if (hero.configID == request.partnerCfg) ack.partner = onShow(hero);
    session.send(ack);
});

}  // namespace

int upvotes(Session& session, std::int64_t player) {
    const Rival* other = findRival(player);
    const auto& [given, before] = session.player->of<Likes>();
    return (other ? other->level * 3 - 70 : 4) +
           int(std::ranges::count(given, player) + std::ranges::count(before, player));
}

std::optional<Rival> anyPlayer(Session& session, std::int64_t id) {
    if (const Rival* other = findRival(id % recordKeyUnit)) return *other;
    if (id != session.player->id) return std::nullopt;
    const PlayerState& state = session.player->of<PlayerState>();
    return Rival{id, state.user.name, state.user.head, state.user.level, state.partners, {}};
}

NFMsg::QueryServiceRankAck cardOf(Session& session, const Rival& player) {
    constexpr std::size_t shown = 5;
    const int ownRank = Stock(session).get(game::AttributeName::arena_rank);
    NFMsg::QueryServiceRankAck card{.id = player.id,
                                    .head = player.head,
                                    .name = player.name,
                                    .level = player.level,
                                    .kingdom = kingdomOf(session, player.id).name,
                                    .arena_rank = findRival(player.id) ? 46 - player.level : ownRank,
                                    .peak_rank = lastPeakRank(session, player.id),
                                    .vortal_rank = player.level * 40,
                                    .partner_count = int(player.heroes.size())};
    for (const NFMsg::MsgPartner& hero : player.heroes)
        if (card.show_partners.size() < shown) card.show_partners.push_back(onShow(hero));
    return card;
}

}  // namespace sample
