// What happens at the expedition's checkpoints.
#include "sample/server/battle/battles.h"
#include "sample/server/design_rows.h"
#include "sample/server/eternal/expedition.h"
#include "schema/tables/eternal_rows.wire.h"

namespace sample {
namespace {

using Gains = std::vector<NFMsg::MsgRewardItem>;
constexpr int goldItem = 70, expTonic = 16, eliteFight = 7, bossFight = 8, rebirthPoint = 4;

const game::EcityCommonData& runTerms() { return rows<game::EcityCommonData>().front(); }

// None: it isn't on the map, or is finished.
NFMsg::MsgEternalMap* openCheckpoint(EternalRun& run, int id) {
    // The pointer leads into run.state.maps, so it holds only until the next level rebuilds that
    // list.
    const auto found = std::ranges::find(run.state.maps, id, &NFMsg::MsgEternalMap::configid);
    return found == run.state.maps.end() || found->isfinish ? nullptr : &*found;
}

// A team without a road is sent there for an item.
template <class Request> bool setOut(EternalRun& run, const Request& request) {
    // These checks come before the payment, so a refused request costs nothing. They are also what
    // arrive relies on: it takes the open checkpoint without a null check and uses teamid - 1 as
    // an index.
    if (!openCheckpoint(run, request.girdid) || request.teamid < 1 || request.teamid > std::ssize(run.state.teams))
        return false;
    if (request.teamexid == 0) return true;
    // With no transfer item left addItem changes nothing and returns false, and the team stays
    // where it is.
    if (!run.addItem(EternalRun::transferItem, -1)) return false;
    ++run.state.info.edit().useItemChange;
    return true;
}

// Closes a visit, and needs a successful setOut before it. Callers change hit points first,
// because tellHeroes in here sends those changes. With passed false the checkpoint stays open and
// the team keeps its place, so it can try again.
template <class Request> NFMsg::EternalResult arrive(EternalRun& run, const Request& request, bool passed = true) {
    int& place = run.state.teams[std::size_t(request.teamid - 1)].girdCig;
    // Built before place is overwritten, as nowid must be the checkpoint the team comes from.
    const NFMsg::EternalResult result{
        .nowid = place, .nextid = request.girdid, .teamid = request.teamid, .teamexid = request.teamexid};
    run.tellHeroes();
    if (!passed) return result;
    openCheckpoint(run, request.girdid)->isfinish = 1;
    // A team that came by transfer item keeps its old place, and so does one that visits a rebirth
    // point; the checkpoint counts as finished all the same.
    if (request.teamexid == 0 && row<game::EcityMapData>(request.girdid)->checkpointType != rebirthPoint)
        place = request.girdid;
    int& best = run.records.best[run.state.diff];
    // passed() already includes the checkpoint finished above. Level 3 with 7 finished gives
    // 30007, so a higher level outweighs the checkpoints of a lower one.
    best = std::max(best, run.state.level * 10000 + run.passed());
    return result;
}

// Books what the answer promises, then sends the answer itself, so the client hears of the new
// totals first. Stone and items are booked only for answers that have such fields; water is
// required.
template <class Ack> void grant(EternalRun& run, const Ack& ack) {
    run.addWater(ack.water);
    if constexpr (requires { ack.stone; }) run.addStone(ack.stone);
    if constexpr (requires { ack.items; }) run.gain(ack.items);
    run.session.send(ack);
}

// ---- fights

void endFight(EternalRun& run, const NFMsg::EternalCombatReq& request, int win) {
    // win is 0 for a lost fight, 1 for a won one and 2 for one that was paid away. Paying away
    // still yields water, stone and the rooms' work, but no items. A won boss fight has grade 3:
    // 15 water, 12 stone, 1500 of item 70, 3 of item 16 and 2 of the item chosen by difficulty.
    const int type = row<game::EcityMapData>(request.girdid)->checkpointType;
    const int grade = type == bossFight ? 3 : type == eliteFight ? 2 : 1;
    NFMsg::EternalCombatEndAck ack{.win = win};
    if (win != 0) {
        NFMsg::MsgEternalInfo& counts = run.state.info.edit();
        ++(grade == 3 ? counts.bigBoss : grade == 2 ? counts.normalBoss : counts.miniBoss);
        ack.water = 5 * grade;
        ack.stone = 4 * grade;
        if (win == 1) ack.items = {{.config = goldItem, .num = 500 * grade}, {.config = expTonic, .num = grade}};
        if (win == 1 && grade == 3) ack.items.push_back({.config = 2012 + run.state.diff, .num = 2});
        // Must run before arrive: the rooms heal and revive heroes, and arrive tells the client of
        // it.
        ack.science = run.workRooms(type == bossFight);
    }
    ack.result = arrive(run, request, win != 0);
    grant(run, ack);
}

void beginFight(EternalRun& run, const NFMsg::EternalCombatReq& request) {
    const int combat = row<game::EcityMapData>(request.girdid)->combatLID;
    // Only heroes with hit points left take part; if the team has none, there is no fight and the
    // client gets an error answer.
    const Side heroes = playerSide(*run.session.player, run.living(request.teamid));
    if (heroes.fighters.empty()) return run.session.send(NFMsg::KorCombatErrorAck{});
    fight(run.session, {.combat = combat, .first = heroes, .second = mobSide(combat), .skip = request.isJump == 1},
          [request](Session& session, const Outcome& outcome) {
              // Captures values only, since it may run after this EternalRun is gone; it then
              // builds a new one from the session.
              const auto end = [request, won = outcome.won, shares = outcome.hpShares(0)](Session& session) {
                  // By then the run may have ended or the checkpoint may be finished. Either way
                  // the result is dropped, so nothing is rewarded twice.
                  if (!session.player->of<EternalRecords>().run) return;
                  EternalRun run(session);
                  if (!openCheckpoint(run, request.girdid)) return;
                  // The shares become the heroes' hit points, so wounds last into the next fight;
                  // ids that aren't in the run are passed over.
                  for (const auto& [id, share] : shares)
                      if (auto* hero = run.hero(id)) hero->hp = std::clamp(share, 0, EternalRun::fullHp);
                  endFight(run, request, won);
              };
              // A watched fight ends right here. A skipped one first gets its start message, and
              // its end follows later.
              if (request.isJump != 1) return end(session);
              session.send(NFMsg::EternalCombatStartAck{.combatID = outcome.id});
              session.later(1, end);
          });
}

// Type 2 pays with stone and type 3 with a skip item, both ending the fight at once as paid away;
// another type is fought out.
const EternalAnswer<NFMsg::EternalCombatReq> checkpointFight([](EternalRun& run, const NFMsg::EternalCombatReq& request) {
    constexpr int forStone = 2, forTicket = 3, paidAway = 2;
    const auto pay = [&] {
        return request.type == forStone ? run.addStone(-runTerms().fightneedStone)
                                        : run.addItem(EternalRun::skipItem, -1);
    };
    const bool paid = request.type == forStone || request.type == forTicket;
    // The order matters: pay runs only after setOut has accepted the request, so a bad checkpoint
    // or team doesn't cost the fee.
    if (!setOut(run, request) || (paid && !pay())) return run.session.send(NFMsg::KorCombatErrorAck{});
    run.state.info.edit().useItemJamp += request.type == forTicket;
    paid ? endFight(run, request, paidAway) : beginFight(run, request);
});

// ---- the others

const EternalAnswer<NFMsg::EternalAddHpReq> healingPoint([](EternalRun& run, const NFMsg::EternalAddHpReq& request) {
    if (!setOut(run, request)) return;
    ++run.state.info.edit().addHp;
    // Adds 3000 of 10000 hit points to the team's living heroes, before arrive reports them.
    run.changeHp(request.teamid, 30);
    grant(run, NFMsg::EternalAddHpAck{.teamid = request.teamid, .result = arrive(run, request), .water = 2});
});

const EternalAnswer<NFMsg::EternalOpenBoxReq> treasureBox([](EternalRun& run, const NFMsg::EternalOpenBoxReq& request) {
    if (!setOut(run, request)) return;
    // The run's count of opened boxes picks the supply in turn: the first box gives 1520, the
    // sixth 1525, the seventh 1520 again.
    const int supply = EternalRun::healingItem + run.state.info.edit().openBox++ % 6;
    const Gains items{{.config = supply, .num = 1}, {.config = 3003, .num = 2}, {.config = goldItem, .num = 300}};
    grant(run, NFMsg::EternalOpenBoxAck{.items = items, .result = arrive(run, request), .water = 3});
});

const EternalAnswer<NFMsg::EternalReBirthReq> rebirth([](EternalRun& run, const NFMsg::EternalReBirthReq& request) {
    if (!setOut(run, request)) return;
    NFMsg::MsgEternalCityPartner* hero = run.hero(request.partnerid);
    // Only a fallen hero is revived. For a living or unknown one the answer carries -1, yet the
    // checkpoint is finished and its water granted.
    const bool revived = hero && hero->hp == 0;
    if (revived) hero->hp = EternalRun::fullHp;
    run.state.info.edit().rebirth += revived;
    grant(run, NFMsg::EternalReBirthAck{
                   .partnerid = revived ? request.partnerid : -1, .result = arrive(run, request), .water = 1});
});

const EternalAnswer<NFMsg::EternalQureyRandomReq> drawEvent([](EternalRun& run,
                                                           const NFMsg::EternalQureyRandomReq& request) {
    NFMsg::MsgEternalMap* checkpoint = openCheckpoint(run, request.girdid);
    if (!checkpoint) return;
    // The event is drawn once and kept in param, so asking again shows the same one. Zero means
    // not drawn yet, hence the + 1. The counter belongs to the records, so the sequence of six
    // goes on from run to run.
    if (checkpoint->param == 0) checkpoint->param = run.records.eventsDrawn++ % 6 + 1;
    run.session.send(NFMsg::EternalQureyRandomAck{.gridid = request.girdid, .type = checkpoint->param});
});

// Costs are held as positive amounts, and randomEvent negates them when it collects; hp is in
// percent.
struct EventOutcome {
    int event, option;
    int item = 0, count = 0, stone = 0, hp = 0;  // what it costs
    Gains items{};
    int stoneWon = 0;
};

EventOutcome outcomeOf(int event, int option) {
    // Built anew on each call from the design table's terms. Event 6 takes terms.water in stone
    // and returns three times that, a net gain of twice the stake.
    const game::EcityCommonData& terms = runTerms();
    const Gains treasure{{.config = expTonic, .num = 3}};
    const EventOutcome outcomes[] = {
        {.event = 1, .option = 1, .hp = terms.bloodKey, .items = treasure},
        {.event = 1, .option = 2, .item = EternalRun::keyItem, .count = terms.needKeyNumber, .items = treasure},
        {.event = 2, .option = 1, .item = EternalRun::tradeItem, .count = terms.buyEternalNumber, .stoneWon = 20},
        {.event = 3, .option = 1, .stone = terms.needStone, .items = {{.config = EternalRun::revivalItem, .num = 1}}},
        {.event = 4, .option = 1},
        {.event = 4, .option = 2, .hp = terms.unblood},
        {.event = 5, .option = 1, .item = EternalRun::healingItem, .count = 1, .items = treasure},
        {.event = 6, .option = 1, .stone = terms.water, .stoneWon = 3 * terms.water}};
    for (const EventOutcome& one : outcomes)
        if (one.event == event && one.option == option) return one;
    return {event, option};  // the team leaves
}

const EternalAnswer<NFMsg::EternalRandomReq> randomEvent([](EternalRun& run, const NFMsg::EternalRandomReq& request) {
    if (!setOut(run, request)) return;
    // setOut has made sure that the checkpoint is open. If no event was drawn, param is 0, which
    // matches no entry and leads to the outcome without cost or gain.
    const EventOutcome outcome = outcomeOf(openCheckpoint(run, request.girdid)->param, request.type);
    // Costs are collected before any gain. No outcome asks for both stone and an item, so a
    // missing item can't leave the stone already spent.
    if (!run.addStone(-outcome.stone) || (outcome.item != 0 && !run.addItem(outcome.item, -outcome.count))) return;
    ++run.state.info.edit().randomEvent;
    run.changeHp(request.teamid, -outcome.hp);
    grant(run, NFMsg::EternalRandomAck{.items = outcome.items,
                                       .result = arrive(run, request),
                                       .water = 3,
                                       .iswin = outcome.hp == 0,
                                       .stone = outcome.stoneWon,
                                       .type = request.type});
});

}  // namespace
}  // namespace sample
