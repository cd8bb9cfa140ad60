// A pair's levels and their battles.
#include "sample/server/battle/battles.h"
#include "sample/server/mercenary_lobby/pair.h"
#include "sample/server/stock.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace sample {

namespace {

constexpr int pairPurse = 30, pairHp = 20, hpOfALoss = 10, firstPairCombat = 390001, pairRunReward = 390021;

const game::PairMercenaryData& rulesOf(const Pair& pair) { return *row<game::PairMercenaryData>(pair.told.conifgid); }

// The partner takes the half of the work that the player's role leaves. Beside a vanguard he
// spends stone on the first offer and dresses the first hero; otherwise he spends gold on a hero,
// gives it the first of its careers and fields it.
void partnerPlays(Pair& pair) {
    if (pair.playerIsVanguard()) {
        pair.buyOffer(0);
        if (!pair.told.partners.empty()) pair.fillSlots(pair.told.partners.front().id);
    } else if (NFMsg::PmPartner* hero = pair.buyHero()) {
        pair.raise(*hero, pair.careersOf(*hero).front());
        // The new hero is already counted, so the first one goes to cell 2.
        pair.place(*hero, int(pair.told.partners.size()) + 1);
    }
}

Side pairSide(const Pair& pair) {
    const NFMsg::PmBattlePlayer& player = pair.told.player.front();
    constexpr int highest = 8;  // at which a pair's lineups count
    Side side{.id = player.id, .name = player.name, .head = player.head, .lineups = {.others = highest}};
    for (const NFMsg::PmPartner& hero : pair.told.partners) {
        // A hero that was bought but never placed has -1 here and stays out of the battle.
        if (hero.pos < 0) continue;
        // Run levels are stretched for the battle: level 0 fights as 1, level 2 as 21.
        Fighter fighter{.hero = {.id = hero.id, .configID = hero.configid, .level = 1 + 10 * hero.level, .star = 1},
                        .cell = hero.pos};
        // An ability has no level of its own; it fights at the level of the slot that holds it.
        for (const NFMsg::PmAbility& ability : pair.record.abilities)
            if (ability.partnerid == hero.id)
                fighter.hero.ability.push_back(
                    {.configID = ability.configid, .level = hero.abilityGirds.at(std::size_t(ability.index)).level});
        for (const NFMsg::MsgEquip& piece : pair.record.equips)
            if (piece.partnerid == hero.id)
                fighter.properties.push_back(row<game::BagItemData>(piece.configID)->propertyID);
        side.fighters.push_back(fighter);
    }
    return side;
}

// winCount has a sign: above zero it counts wins in a row, below zero losses. A loss at 2 gives
// -1, a win at -3 gives 1. So summary.fails keeps the lowest value, not a positive count.
void countOutcome(Pair& pair, bool won) {
    NFMsg::PmEndAck& summary = pair.record.summary;
    int& streak = pair.told.winCount;
    streak = won ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
    ++(won ? summary.winRound : summary.failRound);
    summary.wins = std::max(summary.wins, streak);
    summary.fails = std::min(summary.fails, streak);
    if (!won)
        pair.session.send(NFMsg::PmAttrAck{pair.told.id, int(game::AttributeName::hp), pair.told.hp -= hpOfALoss});
}

// Losses in a row earn a bonus just as wins do. Lengths 2 and 3 take the first and second number,
// 4 and longer the third, so the text must hold three numbers.
int streakBonus(const Pair& pair, const std::string& ofTwoThreeAndMore) {
    const int length = std::min(std::abs(pair.told.winCount), 4);
    return length < 2 ? 0 : numbers(ofTwoThreeAndMore).at(std::size_t(length - 2));
}

void payLevel(Pair& pair, bool won) {
    NFMsg::PmResultAck result{
        .id = pair.told.id, .win = won, .subhp = won ? 0 : hpOfALoss, .wincount = pair.told.winCount};
    // The row's key joins run and level: level 3 of configuration 2 is row 203.
    const auto& level = *row<game::PairMercenaryCombatData>(pair.told.conifgid * 100 + pair.told.level);
    // A loser still gets the streak bonus and a tenth of each purse, rounded down: 37 gold yields
    // 3. Both sums, and lixi below, must be taken before the purses grow, or the tenth would
    // include this level's pay.
    const int gold = (won ? level.winGold : 0) + streakBonus(pair, rulesOf(pair).rewardGold) + pair.told.gold / 10,
              stone = (won ? level.winStone : 0) + streakBonus(pair, rulesOf(pair).rewardStone) + pair.told.stone / 10;
    result.lixi = (pair.playerIsVanguard() ? pair.told.gold : pair.told.stone) / 10;
    pair.addGold(gold);
    pair.addStone(stone);
    pair.record.summary.total_gold += gold;
    pair.record.summary.total_money += stone;
    if (won) {
        // The shop is refilled first, so the prize is the first of the new offers. It stays on
        // sale as well.
        pair.restock();
        pair.giveAbility(result.ability.emplace_back(pair.told.level));
        pair.giveEquip(result.items.emplace_back(pair.record.shop.front().config));
    }
    pair.session.send(result);
}

// The pay here goes to the player's own stock, not to the run's purses. Five wins, 10 hp and three
// heroes make 500 + 10 + 30 = 540 points, 5000 gold and 100 coins.
void endPairRun(Pair& pair, bool won) {
    NFMsg::PmEndAck end = pair.record.summary;
    end.pmid = pair.told.id;
    end.win = won;
    end.round = pair.told.level;
    end.abilty_value = 2 * int(pair.record.abilities.size());
    end.skill_value = 2 * int(pair.record.skills.size());
    end.equipValue = 3 * int(pair.record.equips.size());
    end.teamValue = 10 * int(pair.told.partners.size());
    end.finalPoint = 100 * end.winRound + pair.told.hp + end.teamValue;
    Stock stock(pair.session);
    stock.giveGold(end.gold = 1000 * end.winRound);
    stock.add(game::AttributeName::g_coin, end.coin = 20 * end.winRound);
    if (won)
        for (const NFMsg::MsgRewardItem& item : stock.giveReward(pairRunReward))
            end.items.push_back({.configID = item.config, .num = item.num});
    // The states are set before forgetRun, which carries the players over as they are. The end is
    // a copy of the summary, so it outlives that call.
    for (NFMsg::PmBattlePlayer& player : pair.told.player) pair.setState(player, Pair::preparing);
    pair.forgetRun();
    pair.session.send(end);
}

void afterPairBattle(Session& session, const Outcome& outcome) {
    Pair pair(session);
    // The player may have left the run before the battle's outcome came.
    if (!pair.underWay()) return;
    pair.record.fought = true;
    // The streak and hp have to be up to date first: the choice below reads hp, and payLevel the
    // streak. The run's last level brings no level pay, only the end's rewards.
    countOutcome(pair, outcome.won);
    if (pair.told.hp <= 0 || pair.told.level >= rulesOf(pair).combatnum)
        endPairRun(pair, outcome.won);
    else
        payLevel(pair, outcome.won);
}

const PairAnswer<NFMsg::PmBattleReadyReq> fightPairLevel([](Pair& pair, const NFMsg::PmBattleReadyReq&) {
    if (pair.record.fought) return pair.beginLevel();  // he has signed in again since its battle
    const int combat = firstPairCombat + pair.told.level - 1;
    const Side side = pairSide(pair), mobs = mobSide(combat);
    if (side.fighters.empty()) return pair.partnerSays("We need a hero on the field first.");
    for (NFMsg::PmBattlePlayer& player : pair.told.player) pair.setState(player, Pair::ready);
    NFMsg::PmMobRewardAck drops;
    for (const Fighter& mob : mobs.fighters)
        drops.mobs.push_back({.id = mob.hero.id, .config = mob.mob, .pos = mob.cell});
    pair.session.send(drops);
    fight(pair.session, {.combat = combat, .first = side, .second = mobs, .watched = !pair.playerIsVanguard()},
          afterPairBattle);
});

const PairAnswer<NFMsg::PmWaitNextLevelReq> nextPairLevel([](Pair& pair, const NFMsg::PmWaitNextLevelReq&) {
    // Only a fought level can be passed. beginLevel clears the mark, so a repeated request doesn't
    // skip a level.
    if (pair.record.fought) pair.beginLevel();
});

}  // namespace

void Pair::beginLevel() {
    // Level 0 means that the run hasn't begun, so only the first call fills the purses, hp and
    // shop. The totals start with the purse too, and thus include it.
    if (told.level++ == 0) {
        told.gold = told.stone = record.summary.total_gold = record.summary.total_money = pairPurse;
        told.hp = pairHp;
        restock();
    }
    record.fought = false;
    told.levelTime = session.clock().now();
    // Set directly rather than by setState, as the level's message carries both players anyway.
    for (NFMsg::PmBattlePlayer& player : told.player) player.state = preparing;
    session.send(NFMsg::PmLevelAck{told.id, told.level, told.levelTime, told.gold, told.stone, told.hp, told.winCount,
                                   told.player});
    // The partner moves last, when the client already knows the level and the purses that his
    // purchases change.
    partnerPlays(*this);
}

// Level falls back to its initial value and ids start again at 1, so the same two can begin
// another run.
void Pair::forgetRun() { record = {.told = {.id = told.id, .player = told.player, .xianfenger = told.xianfenger}}; }

}  // namespace sample
