// The peak tournament. Each season is one bracket of the player and fifteen rivals, or sixteen for a newcomer, played
// out when it is first asked for.
#include "sample/server/arena/peak.h"

#include "player/city_event.h"
#include "sample/server/battle/battles.h"
#include "sample/server/city/city.h"
#include "sample/server/rivals.h"
#include "sample/server/session.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/peak.wire.h"

namespace sample {

static constexpr std::int64_t phaseLength = 4 * Clock::day, seasonLength = 7 * phaseLength;

std::int64_t peakPhaseEnd(Session& session, PeakSeason::Phase phase) {
    return session.clock().today() + Clock::day + (phase - session.player->of<PeakSeason>().phase) * phaseLength;
}

namespace {

constexpr int peakCombat = 34005;

struct Bracket {
    std::vector<NFMsg::MsgPeakMatch> matches;   // by slot
    std::vector<NFMsg::MsgPeakPlayer> ranking;  // from the champion
};

struct PeakEntry {
    std::int64_t support = 0;
    std::vector<NFMsg::MsgFormationPos> formation;
    std::map<int, Bracket> brackets;  // by season
};

Side peakSide(Player& player, std::int64_t id) {
    if (const Rival* other = findRival(id)) return rivalSide(*other);
    const auto& formation = player.of<PeakEntry>().formation;
    return formation.empty() ? playerSide(player) : playerSide(player, formation);
}

// Gives whether the first player has won it.
bool playMatch(Session& session, const NFMsg::MsgPeakPlayer& one, const NFMsg::MsgPeakPlayer& other,
               NFMsg::MsgPeakMatch& match) {
    Player& player = *session.player;
    match = {one.icon, other.icon, one.name, other.name, one.support, other.support};
    int wins[2] = {};
    while (std::max(wins[0], wins[1]) < 3) {
        const Outcome game = playOut(session.server, player,
                                     {.combat = peakCombat,
                                      .first = peakSide(player, one.playerId),
                                      .second = peakSide(player, other.playerId)});
        ++wins[!game.won];
        match.score = match.score * 10 + (game.won ? 1 : 2);
        match.videoId.push_back(game.replay);
    }
    return wins[0] > wins[1];
}

const Bracket& bracketOf(Session& session, int season) {
    Bracket& bracket = session.player->of<PeakEntry>().brackets[season];
    if (!bracket.matches.empty()) return bracket;
    const NFMsg::UserAck& user = session.player->of<PlayerState>().user;
    std::vector<NFMsg::MsgPeakPlayer> queue;
    if (session.player->of<PeakSeason>().hasPlayer) queue.push_back({session.player->id, user.name, user.head, 12});
    for (int seat = int(queue.size()); seat < 16; ++seat) {  // the weakest sit beside the player
        const bool weak = seat >= 1 && seat < 4;
        const Rival& other = rival(weak ? rivalCount + 1 - seat : 1 + (seat * 7 + season * 5) % 17);
        queue.push_back({other.id, other.name, other.head, other.level * 3 - 70});
    }
    for (std::size_t at = 0; at + 1 < queue.size(); at += 2) {  // winners queue up again
        const NFMsg::MsgPeakPlayer one = queue[at], other = queue[at + 1];
        const bool won = playMatch(session, one, other, bracket.matches.emplace_back());
        bracket.matches.back().index = 300000 + int(bracket.matches.size());
        queue.push_back(won ? one : other);
        bracket.ranking.push_back(won ? other : one);
    }
    bracket.ranking.push_back(queue.back());
    std::ranges::reverse(bracket.ranking);
    int rank = 0;
    for (NFMsg::MsgPeakPlayer& one : bracket.ranking) one.rank = ++rank;
    return bracket;
}

int lastFinishedSeason(Session& session) {
    const PeakSeason& season = session.player->of<PeakSeason>();
    return season.number - (season.phase != PeakSeason::end);
}

// The day of a round of the finals, from 0.
std::int64_t dayOfRound(Session& session, int season, int round) {
    return peakPhaseEnd(session, PeakSeason::knockout) + round * Clock::day -
           (session.player->of<PeakSeason>().number - season) * seasonLength;
}

const Veteran peakEvent([](Player& player, const Clock&) {
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::Peak)});
});

const Loading peakChampion([](Session& session) {
    session.send(NFMsg::PeakTopAck{rival(2).id, rival(2).head, rival(2).name, 0});
});

// ---- the running season

const Answer<NFMsg::PeakReq> peakState([](Session& session, const auto&) {
    using enum PeakSeason::Phase;
    const PeakEntry& own = session.player->of<PeakEntry>();
    const auto endOf = [&session](PeakSeason::Phase phase) { return int(peakPhaseEnd(session, phase)); };
    session.send(NFMsg::LoadPeakAck{.sign_start_time = endOf(none),
                                    .sign_end_time = endOf(signUp),
                                    .primary_time = endOf(qualifying),
                                    .knockout_time = endOf(knockout),
                                    .regular_time = endOf(finals),
                                    .show_time = endOf(end),
                                    .isSign = session.player->of<PeakSeason>().hasPlayer,
                                    .isInMatch = session.player->of<PeakSeason>().hasPlayer,
                                    .index = session.player->of<PeakSeason>().number,
                                    .support = int(own.support),
                                    .sign_count = 5000,
                                    .peak_coin = Stock(session).get(game::AttributeName::peak_coin),
                                    .formation = own.formation});
});

const Answer<NFMsg::SetPeakFormationReq> savePeakFormation([](Session& session, const auto& request) {
    session.player->of<PeakEntry>().formation = request.formation;
    session.send(NFMsg::SetPeakFormationAck{request.formation});
});

// The final is tonight.
const Answer<NFMsg::QueryPeakMatchReq> ownBracket([](Session& session, const auto&) {
    const int season = session.player->of<PeakSeason>().number;
    const auto day = [&](int round) { return int(dayOfRound(session, season, round)); };
    NFMsg::LoadPeakMatchAck shown{1, bracketOf(session, season).matches, day(0), day(1), day(2), day(3)};
    shown.matchs.back().score = 0;
    shown.matchs.back().videoId.clear();
    const auto& players = bracketOf(session, season).ranking;
    const auto own =
        std::ranges::find(players, session.player->of<PeakEntry>().support, &NFMsg::MsgPeakPlayer::playerId);
    for (NFMsg::MsgPeakMatch& match : shown.matchs) {
        match.playerSupport1 += own != players.end() && match.playerName1 == own->name;
        match.playerSupport2 += own != players.end() && match.playerName2 == own->name;
    }
    session.send(shown);
});

const Answer<NFMsg::QuerySupportReq> finalists([](Session& session, const auto&) {
    NFMsg::LoadSupportAck all{session.player->of<PeakEntry>().support,
                              bracketOf(session, session.player->of<PeakSeason>().number).ranking};
    for (NFMsg::MsgPeakPlayer& one : all.playerList) one.support += one.playerId == all.support;
    session.send(all);
});

const Answer<NFMsg::SetSupportReq> supportFinalist([](Session& session, const auto& request) {
    std::int64_t& support = session.player->of<PeakEntry>().support;
    if (support == 0 && anyPlayer(session, request.playerId))
        session.send(NFMsg::SetSupportAck{support = request.playerId});
});

// ---- finished seasons

const Answer<NFMsg::QueryPeakRankReq> peakRanking([](Session& session, const auto&) {
    session.send(NFMsg::LoadPeakRankAck{.playerList = bracketOf(session, lastFinishedSeason(session)).ranking});
});

const Answer<NFMsg::QueryPeakLastRankReq> lastPeakRanking([](Session& session, const auto&) {
    const int season = lastFinishedSeason(session);
    session.send(NFMsg::QueryPeakLastRankAck{.playerList = bracketOf(session, season).ranking, .peak_index = season});
});

const Answer<NFMsg::QueryPeakChampionReq> champions([](Session& session, const auto&) {
    NFMsg::PeakChampionAck all;
    for (int season = 1; season <= lastFinishedSeason(session); ++season) {
        const auto& best = bracketOf(session, season).ranking;
        all.list.push_back(
            {season, dayOfRound(session, season, 3), best[0].icon, best[0].name, best[1].icon, best[1].name, season});
    }
    session.send(all);
});

const Answer<NFMsg::PeakChampionListReq> finalStandings([](Session& session, const auto& request) {
    NFMsg::LoadPeakChampionListAck all{.id = request.id};
    if (request.id >= 1 && request.id <= lastFinishedSeason(session))
        for (const NFMsg::MsgPeakPlayer& one : bracketOf(session, request.id).ranking)
            all.list.push_back({one.rank, one.name, one.icon});
    session.send(all);
});

const Answer<NFMsg::PeakHistoryReq> seasonCount([](Session& session, const auto&) {
    session.send(NFMsg::PeakHistoryAck{lastFinishedSeason(session)});
});

// The player has the first seat, so he is the first player of the first match of each round, until he loses.
const Answer<NFMsg::QueryPeakHistoryMatchReq> ownMatches([](Session& session, const auto& request) {
    NFMsg::QueryPeakHistoryMatchAck all{.id = request.id};
    if (!session.player->of<PeakSeason>().hasPlayer || request.id < 1 || request.id > lastFinishedSeason(session))
        return session.send(all);
    const Bracket& bracket = bracketOf(session, request.id);
    all.myRank = std::ranges::find(bracket.ranking, session.player->id, &NFMsg::MsgPeakPlayer::playerId)->rank;
    for (const std::size_t first : {0, 8, 12, 14}) {
        const NFMsg::MsgPeakMatch& match = bracket.matches[first];
        const std::int64_t time = dayOfRound(session, request.id, int(all.list.size())) + 17 * Clock::hour;
        all.list.push_back({match.playerIcon2, match.playerName2, time, match.score, match.videoId, match.index});
        if (match.score % 10 == 2) break;
    }
    session.send(all);
});

}  // namespace

int lastPeakRank(Session& session, std::int64_t player) {
    for (const auto& one : session.player->of<PeakEntry>().brackets[lastFinishedSeason(session)].ranking)
        if (one.playerId == player) return one.rank;
    return 0;
}

}  // namespace sample
