// The fights of the FunGame arena, its history and its ranking.
#include "sample/server/battle/battles.h"
#include "sample/server/fungame/fungame.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/local_server.h"
#include "sample/server/social/cards.h"
#include "sample/server/web.h"
#include "schema/tables/fungame_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "wire/base64.h"
#include "wire/number.h"

namespace sample {
namespace {

constexpr int funGameCombat = 44001, bestFunGamePoints = 1100, pointsOfAWin = 30, pointsOfALoss = -10;

struct Draft {
    std::vector<NFMsg::MsgFormationPos> places;  // a hero's id is his config
    std::vector<int> skills;

    std::vector<int> heroes() const {
        std::vector<int> all;
        for (const NFMsg::MsgFormationPos& place : places) all.push_back(int(place.partnerid));
        return all;
    }
};

// The weaker a rival, the fewer heroes he has drafted.
Draft draftOf(const Rival& one) {
    Draft draft{.skills = {101 + one.level % 8, 110 + one.level % 5}};
    for (const NFMsg::MsgPartner& hero : one.heroes)
        if (std::ssize(draft.places) < (one.level - 19) / 7) draft.places.push_back({hero.formation, hero.configID});
    return draft;
}

Draft draftOf(const FunGame& own, bool attack) {
    Draft draft{.places = attack ? own.all.attack : own.all.defense};
    for (const NFMsg::MsgFunGameInfo& skill : own.all.skill_list)
        if (skill.used) draft.skills.push_back(skill.config);
    return draft;
}

Side withDraft(Side side, const Draft& draft) {
    const int level = rows<game::FunCompetitionParamData>().front().partnerLevel;
    side.fighters.clear();
    for (const NFMsg::MsgFormationPos& place : draft.places)
        side.fighters.push_back(
            {.hero = makeHero(side.id * 100 + place.pos, int(place.partnerid), level, 0), .cell = place.pos});
    side.cards = draft.skills;
    for (const game::SkillData& card : rows<game::SkillData>()) side.heroCards.raised[card.id] = card.maxLevel;
    return side;
}

std::vector<Ranked> funGameBoard(Session& session) {
    return board(session, FunGame::of(session).all.point, bestFunGamePoints);
}

NFMsg::FunGameHistroyRecord recordOf(const Side& first, const Side& second, const Draft& ofTheRival,
                                     const Outcome& outcome) {
    return {.id1 = first.id,
            .icon1 = first.head,
            .name1 = first.name,
            .id2 = second.id,
            .icon2 = second.head,
            .name2 = second.name,
            .partners = ofTheRival.heroes(),
            .skills = ofTheRival.skills,
            .video = outcome.replay,
            .settlement = wire::toBase64(wire::encode(outcome.statistics))};
}

// ---- challenges

void sendOpponents(Session& session, FunGame& own) {
    const std::vector<Ranked> ranking = funGameBoard(session);
    if (own.opponents.empty())
        for (const int number : {16, 4, 19, 9, 13}) {
            const Rival& one = rival(number + own.refreshes);
            const int points = std::ranges::find(ranking, one.id, &Ranked::id)->score;
            own.opponents.push_back({one.id, one.name, one.head, 1, points});
        }
    session.send(NFMsg::FunGamePlayerQueryAck{own.opponents, own.refreshes});
}

const Answer<NFMsg::FunGamePlayerQueryReq> funGameOpponents([](Session& session, const NFMsg::FunGamePlayerQueryReq&) {
    sendOpponents(session, FunGame::of(session));
});

const Answer<NFMsg::FunGamePlayerRefreshReq> otherOpponents([](Session& session,
                                                               const NFMsg::FunGamePlayerRefreshReq&) {
    FunGame& own = FunGame::of(session);
    if (own.refreshes >= rows<game::FunCompetitionParamData>().front().rematchCount) return;
    ++own.refreshes;
    own.opponents.clear();
    sendOpponents(session, own);
});

NFMsg::FunGameCombatEndAck settle(Session& session, const NFMsg::MsgFunGamePlayer& opponent, const Outcome& outcome) {
    FunGame& own = FunGame::of(session);
    NFMsg::FunGameCombatEndAck end{.id = opponent.id,
                                   .name = opponent.name,
                                   .icon = opponent.icon,
                                   .win = outcome.won,
                                   .add_point = outcome.won ? pointsOfAWin : pointsOfALoss,
                                   .other_point = opponent.point,
                                   .old_rank = own.all.rank,
                                   .combatid = outcome.id};
    end.my_point = own.all.point = std::max(1, own.all.point + end.add_point);
    for (const Ranked& one : funGameBoard(session))
        if (one.id == session.player->id) end.new_rank = own.all.rank = one.place;
    ++own.all.combat_count;
    own.all.win_count += outcome.won;
    for (NFMsg::MsgFunGamePlayer& listed : own.opponents)
        listed.hasChallenge |= outcome.won && listed.id == opponent.id;
    const game::FunCompetitionRankData& tier = rows<game::FunCompetitionRankData>().front();
    end.reward = Stock(session).giveReward(outcome.won ? tier.winReward : tier.loseReward);
    return end;
}

const Answer<NFMsg::FunGameCombatReq> funGameChallenge([](Session& session, const NFMsg::FunGameCombatReq& request) {
    FunGame& own = FunGame::of(session);
    const auto listed = std::ranges::find(own.opponents, request.player, &NFMsg::MsgFunGamePlayer::id);
    if (listed == own.opponents.end() || own.all.today_count < 1) return;
    --own.all.today_count;
    const Rival& other = *findRival(listed->id);
    const Fight what{.combat = funGameCombat,
                     .first = withDraft(playerSide(*session.player), draftOf(own, true)),
                     .second = withDraft(rivalSide(other), draftOf(other)),
                     .skip = request.skip != 0};
    fight(session, what, [what, opponent = *listed, &other](Session& session, const Outcome& outcome) {
        const NFMsg::FunGameCombatEndAck end = settle(session, opponent, outcome);
        auto& record =
            FunGame::of(session).history.emplace_back(recordOf(what.first, what.second, draftOf(other), outcome));
        record.time = int(session.clock().now());
        record.win = outcome.won;
        record.score1 = end.my_point;
        record.score2 = end.other_point;
        session.send(end);
    });
});

// ---- history and ranking

NFMsg::FunGameHistroyRecord lostDefence(LocalServer& server, Player& player) {
    const Rival& other = rival(2);
    const Fight what{.combat = funGameCombat,
                     .first = withDraft(rivalSide(other), draftOf(other)),
                     .second = withDraft(playerSide(player), {.places = {{2, 1001}}})};
    NFMsg::FunGameHistroyRecord record =
        recordOf(what.first, what.second, draftOf(other), playOut(server, player, what));
    record.time = int(player.of<FunGame>().all.start_time);
    record.score1 = bestFunGamePoints;
    return record;
}

const WebAnswer funGameHistory("xq7/xq7_fun_game_history.php", [](const WebRequest& request) -> std::string {
    const auto found = request.server.players.find(wire::readNumber<std::int64_t>(request["account"]).value_or(0));
    if (found == request.server.players.end() || !found->second.of<FunGame>().signedUp) return "0";
    Player& player = found->second;
    auto& history = player.of<FunGame>().history;
    if (std::ranges::count(history, player.id, &NFMsg::FunGameHistroyRecord::id2) == 0)
        history.push_back(lostDefence(request.server, player));
    std::string reply;
    for (const NFMsg::FunGameHistroyRecord& record : history)
        reply += (reply.empty() ? "" : "&") + wire::toBase64(wire::encode(record));
    return reply;
});

const Answer<NFMsg::FunGameRankReq> funGameRanking([](Session& session, const NFMsg::FunGameRankReq&) {
    const NFMsg::FunGameAck& own = FunGame::of(session).all;
    NFMsg::FunGameRankAck ack;
    for (const Ranked& one : funGameBoard(session)) {
        const int wins = findRival(one.id) ? 90 - 3 * one.place : 100 * own.win_count / std::max(own.combat_count, 1);
        ack.player.push_back({one.id, one.head, one.place, one.name, one.score, wins, upvotes(session, one.id)});
    }
    session.send(ack);
});

const Answer<NFMsg::FunGameRankQueryPlayerReq> funGameDraft([](Session& session,
                                                               const NFMsg::FunGameRankQueryPlayerReq& request) {
    const std::optional<Rival> player = anyPlayer(session, request.player);
    if (!player) return;
    const Draft draft = findRival(player->id) ? draftOf(*player) : draftOf(FunGame::of(session), false);
    session.send(NFMsg::FunGameRankQueryPlayerAck{player->id, player->name, draft.heroes(), draft.skills});
});

}  // namespace
}  // namespace sample
