// The Vortal war. A challenge is played out at once, and told battle by battle.
#include <algorithm>
#include <array>

#include "player/city_event.h"
#include "sample/server/city/city.h"
#include "sample/server/contests/squads.h"
#include "sample/server/local_server.h"
#include "sample/server/new_day.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "sample/server/web.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/contest_rows.wire.h"
#include "schema/vortal.wire.h"

namespace sample {
namespace vortal {
namespace {

constexpr int battleTypes = 5, combatRow = 420008, bestPoints = 2000, opponentsOnOffer = 5;
// Indexed by battle type. The twelve heroes in all stay within the sixteen kinds that squadsOf()
// can give without a repeat.
constexpr int rivalSizes[battleTypes] = {1, 2, 2, 3, 4};  // like the player, they haven't heroes for all places

using Formations = std::array<std::vector<NFMsg::MsgFormationPos>, battleTypes>;

// Bought challenges aren't added to the limit but taken off the number used, so `challenges -
// bought` is what gets compared with it. After two bought and one fought it stands at -1.
struct Day {
    std::int64_t begun = 0;
    int challenges = 0, bought = 0, freeRefreshes = 0, paidRefreshes = 0;  // all used
};

constexpr int veteransPoints = 1320;

// `challenges` counts over all days and turns the battle types, unlike the one in `day`, which
// starts over. `fought` is 0 when no challenge runs; it sits outside `day` so that midnight can't
// end a running one.
struct War {
    int points = 1000, streak = 0, offers = 0, challenges = 0;
    bool automatic = false;
    std::int64_t fought = 0;  // the opponent of the challenge that runs
    Day day;
    Formations defence, attack;
    std::array<int, battleTypes> battles{}, wins{};
    std::string history;  // of his own challenges, as the web service tells it
};

const game::GameParamData& limits() { return rows<game::GameParamData>().back(); }

// Go through this to read or change `day`: on a new date it puts a fresh Day in place, with all
// counters at 0, and leaves points, streak and formations as they are.
War& warOf(Session& session) {
    War& war = session.player->of<War>();
    if (war.day.begun != session.clock().today()) war.day = {session.clock().today()};
    return war;
}

std::vector<Ranked> standings(Session& session) { return board(session, warOf(session).points, bestPoints); }
// Made from the place alone: first place shows 78, tenth 60.
int winRate(const Ranked& player) { return 80 - 2 * player.place; }
// Rounds down, so 2 of 3 is 66, and gives 0 when nothing was fought yet.
int percent(int part, int whole) { return whole == 0 ? 0 : 100 * part / whole; }

const Veteran seasonBegun([](Player& player, const Clock&) {
    player.of<War>().points = veteransPoints;
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::VortalWar)});
});

// ---- the round

std::vector<NFMsg::MsgVortalWarTeam> opponents(Session& session) {
    const std::vector<Ranked> all = standings(session);
    std::vector<NFMsg::MsgVortalWarTeam> teams;
    // The rival whose challenge is running is marked. Refreshing is barred until it is settled, so
    // he stays in the list meanwhile.
    for (const Rival* one : offer(warOf(session).offers, opponentsOnOffer))
        teams.push_back({one->id, one->name, one->head, one->id == warOf(session).fought, rowOf(all, one->id).score,
                         winRate(rowOf(all, one->id)), upvotes(session, one->id)});
    return teams;
}

const Answer<NFMsg::VortalSeekQueryReq> round([](Session& session, const NFMsg::VortalSeekQueryReq&) {
    const War& war = warOf(session);
    session.send(NFMsg::VortalSeekAck{.teams = opponents(session),
                                      .count = war.day.challenges - war.day.bought,
                                      .recount = war.day.freeRefreshes,
                                      .isAuto = war.automatic,
                                      .jifen = war.points,
                                      .paiming = rowOf(standings(session), session.player->id).place,
                                      .useZSCount = war.day.paidRefreshes,
                                      .refreshtime = int(nextDay(session)),
                                      .canbuycount = war.day.bought,
                                      .liansheng = war.streak});
});

// While a challenge runs, or when the limit or the money doesn't allow it, nothing changes and
// nothing is sent. The payment is tried last, after the checks that could still refuse.
const Answer<NFMsg::VortalSeekRefreshReq> refresh([](Session& session, const NFMsg::VortalSeekRefreshReq&) {
    War& war = warOf(session);
    const bool free = war.day.freeRefreshes < limits().vortalwarfreecount;
    if (war.fought) return;
    if (!free && (war.day.paidRefreshes >= limits().vortalwarcostcount ||
                  !Stock(session).pay(game::AttributeName::money, limits().vortalwarrefreshcost)))
        return;
    ++(free ? war.day.freeRefreshes : war.day.paidRefreshes);
    ++war.offers;
    session.send(NFMsg::VortalSeekGetAck{opponents(session), war.day.freeRefreshes, war.day.paidRefreshes});
});

const Answer<NFMsg::VortalBuyCountReq> purchase([](Session& session, const NFMsg::VortalBuyCountReq&) {
    Day& day = warOf(session).day;
    // The limit comes first, so that a purchase beyond it costs nothing.
    if (day.bought >= limits().vortalbuymaxcount ||
        !Stock(session).pay(game::AttributeName::money, limits().vortalbuyneedzs))
        return;
    ++day.bought;
    session.send(NFMsg::VortalBuyCountAck{day.challenges - day.bought, day.bought});
});

const Answer<NFMsg::VortalSeekAutoReq> automatic([](Session& session, const NFMsg::VortalSeekAutoReq&) {
    // Each request flips the switch, and the answer carries the new state.
    session.send(NFMsg::VortalSeekAutoAck{warOf(session).automatic ^= true});
});

// ---- formations

std::vector<NFMsg::MsgVortalPFormation> defenceOf(Session& session, std::int64_t player) {
    // Whoever isn't a rival is taken for the player himself, so his own id shows his own defence.
    // Teams are numbered from 0 here, by battle type.
    const Rival* other = findRival(player);
    std::vector<NFMsg::MsgVortalPFormation> teams;
    for (const Squad& squad : other ? squadsOf(*other, rivalSizes) : squadsOf(*session.player, warOf(session).defence))
        teams.push_back({int(teams.size()), squad.heroes});
    return teams;
}

void tellFormations(Session& session, bool isDef) {
    NFMsg::VortalFormationAck ack{.isdef = isDef};
    for (const auto& places : isDef ? warOf(session).defence : warOf(session).attack)
        ack.formations.push_back({int(ack.formations.size()), places});
    session.send(ack);
}

const Answer<NFMsg::VortalSeekOtherArrayReq> opponent([](Session& session,
                                                         const NFMsg::VortalSeekOtherArrayReq& asked) {
    session.send(NFMsg::VortalSeekOtherArrayAck{asked.id, defenceOf(session, asked.id)});
});

const Answer<NFMsg::VortalFormationQueryReq> formations([](Session& session, const NFMsg::VortalFormationQueryReq&) {
    // One message for each set, the defence first.
    for (const bool isDef : {true, false}) tellFormations(session, isDef);
});

const Answer<NFMsg::VortalFormationReq> save([](Session& session, const NFMsg::VortalFormationReq& request) {
    Formations& stored = request.isdef ? warOf(session).defence : warOf(session).attack;
    // The index is the battle type, from 0 to 4; others are skipped. Types the request doesn't
    // name keep their formation, and the reply shows all five.
    for (const NFMsg::MsgVortalFormation& one : request.formations)
        if (one.idx >= 0 && one.idx < battleTypes) stored[std::size_t(one.idx)] = one.pos;
    tellFormations(session, request.isdef);
});

// ---- challenges

struct Challenge {
    std::vector<NFMsg::VortalBattleEndAck> results;
    std::vector<NFMsg::VortalHistroyPartner> battles;
    int wins = 0;
    // Two of the three battles decide, but all three are played.
    bool won() const { return wins >= 2; }
};

// Three different battle types, which go round with `number`.
Challenge playChallenge(LocalServer& server, Player& player, const Squads& own, const Rival& other, int number,
                        bool attacks = true) {
    // `own` needs a squad for each battle type, as it is indexed without a check. All results are
    // told from the player's side, whether he attacks or defends.
    const Squads others = squadsOf(other, rivalSizes);
    Challenge challenge;
    for (int i = 0; i < 3; ++i) {
        // Number 0 gives types 0, 2 and 4, number 1 gives 1, 3 and 0. The steps 0, 2 and 4 differ
        // modulo 5, so no type comes twice in a challenge.
        const int type = (number + 2 * i) % battleTypes;
        const Squad &mine = own[std::size_t(type)], &his = others[std::size_t(type)];
        const Outcome outcome =
            playOut(server, player,
                    {.combat = combatRow, .first = (attacks ? mine : his).side, .second = (attacks ? his : mine).side});
        // The outcome belongs to the first side, the attacker. When the player defends, a lost
        // attack is therefore his win: false == false counts one.
        challenge.wins += outcome.won == attacks;
        challenge.results.push_back({type, outcome.won == attacks, outcome.replay, other.id});
        NFMsg::VortalHistroyPartner& battle =
            challenge.battles.emplace_back(NFMsg::VortalHistroyPartner{.type = type, .video = outcome.replay});
        for (const auto& hero : his.heroes)
            battle.partners.push_back({hero.patnerid, hero.star, hero.level, hero.cloth});
    }
    return challenge;
}

std::string historyEntry(const NFMsg::VortalHistroyRecord& record, const Challenge& challenge) {
    return game::SharesUtil::Serialize(record) + "|" + listText(challenge.battles) + "&";
}

int pointsFor(const War& war, bool won) {
    // The streak is the one before this fight. It is held between 1 and 10, so a first win reads
    // row 1.
    const auto* bonus = row<game::VortalWarScoreData>(std::clamp(war.streak, 1, 10));
    // A bonus of 10 makes a win worth 90 * 110 / 100 = 99; without a row it is 90. A loss costs
    // 20, but with 11 points only 10, so that 1 point remains.
    return won ? 90 * (100 + (bonus ? bonus->extra : 0)) / 100 : -std::min(20, war.points - 1);
}

// Closes a challenge once its last battle has been told. The old board, the reward and the gain
// all depend on points and streak as they were, so they come before the changes.
void settle(Session& session, const Rival& other, const Challenge& challenge) {
    War& war = warOf(session);
    const bool won = challenge.won();
    const std::vector<Ranked> before = standings(session);
    for (const game::VortalWarRankData& band : rows<game::VortalWarRankData>())
        if (band.min <= war.points && war.points < band.max)
            Stock(session).giveReward(won ? band.winReward : band.loseReward);
    const int gain = pointsFor(war, won), now = int(session.clock().now());
    war.points += gain;
    war.streak = won ? war.streak + 1 : 0;
    // Lets the next challenge and the refreshes in again; the raised `offers` brings other rivals.
    war.fought = 0;
    ++war.offers;
    for (const NFMsg::VortalBattleEndAck& result : challenge.results) {
        ++war.battles[std::size_t(result.type)];
        war.wins[std::size_t(result.type)] += result.iswin;
    }

    const std::vector<Ranked> after = standings(session);
    // Both refer into `after`, which must outlive the history entry and the report.
    const Ranked &own = rowOf(after, session.player->id), &his = rowOf(after, other.id);
    const int oldPlace = rowOf(before, own.id).place;
    war.history += historyEntry({own.head, own.name, own.place, oldPlace, his.head, his.name, his.place,
                                 rowOf(before, his.id).place, now, won, his.score, own.score},
                                challenge);
    session.send(NFMsg::VortalSeekBattleReportAck{
        {{challenge.wins, own.score, gain, oldPlace, own.place, his.head, his.name, his.score, now}}});
}

// The battles are played at once but told 2, 4 and 6 seconds later. Until the last is told,
// `fought` is set and no second challenge can start. The day's count goes up right away, not when
// the challenge is settled.
const Answer<NFMsg::VortalSeekCombatReq> combat([](Session& session, const NFMsg::VortalSeekCombatReq& request) {
    War& war = warOf(session);
    const Rival* other = findRival(request.id);
    if (!other || war.fought || war.day.challenges - war.day.bought >= limits().vortalwarcount) return;
    ++war.day.challenges;
    war.fought = other->id;
    // The running number is used and then raised, so the next challenge starts with the next
    // battle type.
    const Challenge challenge =
        playChallenge(session.server, *session.player, squadsOf(*session.player, war.attack), *other, war.challenges++);

    NFMsg::VortalSeekCombatAck begun{.id = other->id, .time = session.clock().now()};
    for (const NFMsg::VortalBattleEndAck& result : challenge.results) {
        begun.types.push_back(result.type);
        const bool last = begun.types.size() == challenge.results.size();
        // The callback runs after this handler has returned, so it holds copies of the result and
        // the challenge. `other` is copied as a pointer only, so the rival himself must still be
        // there.
        session.later(2.0 * double(begun.types.size()), [=](Session& later) {
            later.send(result);
            if (last) settle(later, *other, challenge);
        });
    }
    // Sent after the loop, which is what fills in the battle types.
    session.send(begun);
});

// ---- points, boards and history

const Answer<NFMsg::VortalIntegralQueryReq> figures([](Session& session, const NFMsg::VortalIntegralQueryReq&) {
    const War& war = warOf(session);
    // `infos` starts with the number of battles and the overall rate, and the rates of the five
    // types follow. Both leading places are set aside first so that the loop can append.
    NFMsg::VortalIntegralQueryAck ack{
        .infos = {0, 0}, .jifen = war.points, .paiming = rowOf(standings(session), session.player->id).place};
    int wins = 0;
    for (std::size_t type = 0; type < battleTypes; ++type) {
        ack.infos[0] += war.battles[type];
        wins += war.wins[type];
        ack.infos.push_back(percent(war.wins[type], war.battles[type]));
    }
    // Has to wait for the loop, as it needs the sum of all battles.
    ack.infos[1] = percent(wins, ack.infos[0]);
    for (const Squad& squad : squadsOf(*session.player, war.attack))
        if (!squad.heroes.empty()) ack.partners.push_back(squad.heroes[0].patnerid);
    session.send(ack);
});

const Answer<NFMsg::VortalRankQueryReq> ranking([](Session& session, const NFMsg::VortalRankQueryReq&) {
    NFMsg::VortalRankQueryAck ack;
    for (const Ranked& one : standings(session))
        ack.partners.push_back(
            {one.id, one.head, one.place, one.name, one.score, winRate(one), upvotes(session, one.id)});
    session.send(ack);
});

const Answer<NFMsg::VortalRankPartnerReq> ranked([](Session& session, const NFMsg::VortalRankPartnerReq& request) {
    NFMsg::VortalRankPartnerAck ack{.id = request.id, .formations = defenceOf(session, request.id)};
    // The first hero stands for the team; empty teams are left out.
    for (const NFMsg::MsgVortalPFormation& team : ack.formations)
        if (!team.partners.empty()) ack.partners.push_back(team.partners[0]);
    session.send(ack);
});

const Answer<NFMsg::VortalDataQueryReq> statistics([](Session& session, const NFMsg::VortalDataQueryReq&) {
    NFMsg::VortalDataQueryAck ack;
    for (int kind = 1001; kind <= 1016; ++kind) {
        NFMsg::MsgVortalWarPartner& hero = ack.partners.emplace_back(NFMsg::MsgVortalWarPartner{.id = kind});
        for (int type = 0; type < battleTypes; ++type) {
            // Computed from hero and type, not from fights, so each request gets the same table.
            // The rate lies between 30 and 74; kind 1001 in type 0 has 30 + 17017 % 45 = 37. The
            // other figure is 7007 % 16 * 9 = 135 there.
            hero.shenglv.push_back(30 + (kind * 17 + type * 11) % 45);
            hero.chuzhan.push_back((kind * 7 + type * 3) % 16 * (type + 9));
        }
    }
    session.send(ack);
});

// Three from before the server was started; the second was a defence.
struct MadeUpHistory {
    int missing = 0;
    std::string text;
};
// Only the number is set here. The fights themselves are played when the history is first asked
// for.
const Veteran earlierFights([](Player& player, const Clock&) { player.of<MadeUpHistory>().missing = 3; });

const WebAnswer history("xq7/xq7_vortal_history.php", [](const WebRequest& request) {
    Player& player = request.server.player(std::atoll(request["account"].c_str()));
    const NFMsg::UserAck& user = player.of<PlayerState>().user;
    auto& [missing, madeUp] = player.of<MadeUpHistory>();
    // The same side stands in for all five types, cut down to the rival's size. The smaller of the
    // two sizes is taken, because resize() would otherwise add blank fighters. The hero lists stay
    // empty, as playChallenge() reads only the rival's.
    Squads own(battleTypes, {playerSide(player), {}});
    for (std::size_t type = 0; type < battleTypes; ++type)
        own[type].side.fighters.resize(std::min(own[type].side.fighters.size(), std::size_t(rivalSizes[type])));
    // Taking the number and leaving 0 makes this happen once; later requests go straight to the
    // kept text.
    for (int i = 0, count = std::exchange(missing, 0); i < count; ++i) {
        // The rivals are those of places 7, 5 and 3.
        const int place = 7 - 2 * i;
        const Rival& other = rival(place);
        const Challenge challenge = playChallenge(request.server, player, own, other, i, i != 1);
        // A win moves the player from 9 to 8 and the rival down one place; a loss does the
        // reverse. The times are 7, 14 and 21 hours before today began.
        const int rise = challenge.won() ? 1 : -1, time = int(request.server.clock.today() - (i + 1) * 7 * Clock::hour);
        // The rival's score follows from his place: 1400 for 7, 1600 for 5 and 1800 for 3.
        madeUp += historyEntry({user.head, user.name, 9 - rise, 9, other.head, other.name, place + rise, place, time,
                                challenge.won(), bestPoints - 100 * (place - 1), veteransPoints},
                               challenge);
    }
    return madeUp + player.of<War>().history;
});

}  // namespace
}  // namespace vortal
}  // namespace sample
