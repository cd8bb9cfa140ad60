// The floors of the silent tower, and what happens on their cells.
#include "modes/silent/generator/silent_map_generater.h"
#include "sample/server/battle/battles.h"
#include "sample/server/silent/tower.h"
#include "sample/server/stock.h"
#include "schema/tables/silent_rows.wire.h"

namespace sample {
namespace {

using Cell = NFMsg::MsgSilentMapGrid;
using Run = SilentTower::Run;
using Silent::CombatType;
using Silent::MapGridType;
using Silent::RoguleEventType;

constexpr int settlingItem = 1534;
constexpr int attackBonus = 43001, defenceBonus = 43002;
constexpr int fightSpoils = 43001;  // of a monster; those of an elite and a boss follow
constexpr int boxContent = 43004, eventGift = 43005;

// None: there is no such cell, or it is done.
Cell* openCell(Session& session, std::int64_t id) {
    auto& run = session.player->of<SilentTower>().run;
    if (!run) return nullptr;
    const auto found = std::ranges::find(run->cells, id, &Cell::id);
    return found == run->cells.end() || found->done ? nullptr : &*found;
}

Run& runOf(Session& session) { return *session.player->of<SilentTower>().run; }

std::vector<NFMsg::MsgRewardItem> giveRunReward(Session& session, int reward) {
    const auto given = Stock(session).giveReward(reward);
    std::ranges::copy(given, std::back_inserter(runOf(session).tally.item));
    return given;
}

bool payRunItem(Session& session, int item, int count) {
    int& carried = runOf(session).items[item];
    if (carried < count) return false;
    session.send(NFMsg::SilentItemAck{item, carried -= count});
    return true;
}

// ---- fights

std::vector<NFMsg::MsgRewardItem> beatEnemies(Session& session, Cell& cell) {
    SilentTower& tower = session.player->of<SilentTower>();
    NFMsg::SilentEndAck& tally = tower.run->tally;
    const auto kind = CombatType(cell.subtype);
    ++(kind == CombatType::boss        ? tally.boss_count
       : kind == CombatType::seniorMob ? tally.elite_count
                                       : tally.monster_count);
    if (kind == CombatType::boss) tower.best = std::max(tower.best, tower.run->floor);
    cell.done = true;
    return giveRunReward(session, fightSpoils + cell.subtype);
}

void endCellFight(Session& session, std::int64_t id, bool skipped, const Outcome& outcome) {
    Cell* cell = openCell(session, id);
    if (!cell) return session.send(NFMsg::SilentCombatResultAck{});
    if (skipped) session.send(NFMsg::SilentSkipCombatIDAck{outcome.id, cell->config});
    const auto shares = outcome.hpShares(0);
    for (NFMsg::MsgFormationPos& hero : runOf(session).heroes) {
        if (shares.contains(hero.partnerid)) hero.hprate = shares.at(hero.partnerid);
        if (hero.hprate == 0) hero.pos = -1;
        session.send(NFMsg::SilentPartnerAck{hero});
    }
    NFMsg::SilentCombatResultAck result{outcome.won};
    if (outcome.won) {
        result.reward = beatEnemies(session, *cell);
        session.send(NFMsg::SilentMapAck{*cell});
    }
    session.send(result);
}

// The enemies grow with each floor.
void fightOnCell(Session& session, const Cell& cell, bool skip) {
    const Run& run = runOf(session);
    auto places = run.heroes;
    std::erase_if(places, [](const NFMsg::MsgFormationPos& hero) { return hero.pos < 0; });
    Fight what{.combat = cell.config,
               .first = playerSide(*session.player, places),
               .second = mobSide(cell.config),
               .skip = skip};
    what.first.cards = run.skills;
    for (Fighter& hero : what.first.fighters)
        for (const auto& [bonus, count] : run.bonuses) hero.properties.insert(hero.properties.end(), count, bonus);
    for (Fighter& enemy : what.second.fighters) enemy.properties.assign(std::size_t(run.floor - 1), attackBonus);
    fight(session, std::move(what),
          [id = cell.id, skip](Session& ended, const Outcome& outcome) { endCellFight(ended, id, skip, outcome); });
}

// ---- all else. False: the choice can't be paid

void restAtBonfire(Run& run, NFMsg::SilentEventAck& answer) {
    constexpr int full = 10000, warmth = 5000;
    ++run.tally.bonfire_count;
    if (answer.choice == 2) {
        answer.addproperty = run.tally.bonfire_count % 2 ? attackBonus : defenceBonus;
        ++run.bonuses[answer.addproperty];
        return;
    }
    for (NFMsg::MsgFormationPos& hero : run.heroes) {
        if (hero.hprate < 1) continue;
        answer.partner.push_back({hero.partnerid, std::min(warmth, full - hero.hprate), hero.pos});
        hero.hprate += answer.partner.back().addhp;
    }
}

bool meetEvent(Session& session, const Cell& cell, NFMsg::SilentEventAck& answer) {
    constexpr int teachesSkill = 3;
    if (const auto* event = row<game::SilentEventData>(cell.config); event && answer.choice == 1) {
        const auto [item, count] = *amounts(event->items).begin();
        if (!payRunItem(session, item, count)) return false;
        if (event->eventType == teachesSkill)
            runOf(session).skills.push_back(answer.addskill = event->value);
        else
            answer.reward = giveRunReward(session, eventGift);
    }
    ++runOf(session).tally.event_count;
    return true;
}

bool visitCell(Session& session, Cell& cell, NFMsg::SilentEventAck& answer) {
    Run& run = runOf(session);
    if (MapGridType(cell.type) == MapGridType::Combat) {
        if (CombatType(cell.subtype) == CombatType::boss || !payRunItem(session, settlingItem, 1)) return false;
        ++run.tally.tiaoguan_count;
        answer.reward = beatEnemies(session, cell);
    } else if (MapGridType(cell.type) == MapGridType::GameEvent) {
        switch (RoguleEventType(cell.subtype)) {
            case RoguleEventType::bonfire: restAtBonfire(run, answer); break;
            case RoguleEventType::npc: return meetEvent(session, cell, answer);
            case RoguleEventType::box: ++run.tally.box_count; answer.reward = giveRunReward(session, boxContent);
        }
    }
    return true;
}

const Answer<NFMsg::SilentEventReq> actOnCell([](Session& session, const NFMsg::SilentEventReq& request) {
    Cell* cell = openCell(session, request.id);
    if (!cell) return;
    if (MapGridType(cell->type) == MapGridType::Combat && request.choice == 2)
        return fightOnCell(session, *cell, request.skip == 1);
    NFMsg::SilentEventAck answer{.choice = request.choice};
    if (!visitCell(session, *cell, answer)) return;
    cell->done = true;
    answer.grid = *cell;
    session.send(answer);
});

}  // namespace

std::vector<Cell> silentFloor(int floor) {
    const int more = std::min(floor - 1, 6);
    const Silent::SilentMap wish{
        .girdCount = {{MapGridType::Birth, 1}, {MapGridType::Combat, 5 + more}, {MapGridType::GameEvent, 7 + more}},
        .combatConfig = {{CombatType::primaryMob, {0, 0, 43001, 3}},
                         {CombatType::seniorMob, {1, 1 + more / 2, 43011, 2}},
                         {CombatType::boss, {1, 1, 43021, 2}}},
        .eventConfig = {{RoguleEventType::bonfire, {2, 3, 1, 1}},
                        {RoguleEventType::box, {1, 4}},
                        {RoguleEventType::npc, {2, 5, 2, 2}}}};
    std::vector<Cell> cells;
    for (const auto& made : Silent::GenerateMap(wish, Silent::SeededRandomNum(std::uint32_t(floor))).grids)
        cells.push_back({.x = made.gridPos.x,
                         .y = made.gridPos.y,
                         .type = int(made.gridType),
                         .linkState = made.linkState,
                         .config = made.subConfig,
                         .id = floor * 100 + std::ssize(cells) + 1,
                         .subtype = made.subType,
                         .seed = made.randomSeed});
    return cells;
}

}  // namespace sample
