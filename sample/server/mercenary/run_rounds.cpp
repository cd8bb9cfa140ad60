// The rounds of a run, and its end.
#include <algorithm>

#include "sample/server/battle/sides.h"
#include "sample/server/design_rows.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/mercenary/run.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"

namespace sample {

namespace {

int lastRoundOf(const Run& run) { return run.told.isEndless ? run.rules().endlessCombatnum : run.rules().combatnum; }

bool isEventRound(const NFMsg::MercenaryAck& run) {
    return run.isEndless ? run.round % 10 == 4 || run.round % 10 == 8 : run.round % 2 == 0;
}

// Four battles for the first two difficulties and the endless run, four harder ones for the rest.
int combatOfRound(const NFMsg::MercenaryAck& run) {
    constexpr int easyCombats = 38001, hardCombats = 38011;
    return (run.config <= 2 || run.isEndless ? easyCombats : hardCombats) + std::min(run.round / 2, 3);
}

int streakBonus(const Run& run) {
    std::string steps = run.rules().extraCoin;
    std::ranges::replace(steps, '/', ',');
    const std::vector<int> bonuses = numbers(steps);  // the last three are for streaks of 2, 3, and 4 or more
    const int length = std::min(std::abs(run.told.winCount), 4);
    return length < 2 ? 0 : bonuses.at(bonuses.size() + std::size_t(length) - 5);
}

// The first of its table that the player lacks.
template <class Row> void unlockNext(std::vector<int>& unlocked, std::vector<int>& news) {
    for (const Row& one : rows<Row>())
        if ((one.needCount || one.needLevel) && !std::ranges::count(unlocked, one.id)) {
            unlocked.push_back(one.id);
            return news.push_back(one.id);
        }
}

// Those whose heroes are all in the team.
void raiseChosenBonds(Run& run, NFMsg::MercenaryCombatEndAck& end) {
    auto& bonds = run.session.player->of<Bonds>().all;
    for (const int id : run.told.select_fate) {
        const auto* rule = row<game::PartnerFateData>(id);
        const auto isHired = [&run](int hero) { return run.heroOfKind(hero) != nullptr; };
        if (!rule || !std::ranges::all_of(numbers(rule->partner), isHired)) continue;
        auto bond = std::ranges::find(bonds, id, &NFMsg::MsgPartnerFate::configID);
        if (bond == bonds.end()) bond = bonds.insert(bond, {.configID = id});
        ++bond->level;
        run.session.send(NFMsg::PartnerFateAck{.fate = *bond});
        end.fateid.push_back(id);
    }
}

void rewardVictory(Run& run, NFMsg::MercenaryCombatEndAck& end) {
    constexpr int bondStone = 3016;
    Stock stock(run.session);
    const auto* drops = run.told.isEndless ? nullptr : row<game::MercenaryDropData>(run.told.config);
    for (const int item : drops ? numbers(drops->normal) : std::vector{bondStone}) {
        end.items.push_back({.configID = item, .num = item == bondStone ? 4 : 1});
        stock.give(item, end.items.back().num);
    }
    if (run.told.isEndless) return;
    const auto opened = game::AttributeName::mercenary_level;
    stock.set(opened, std::max(stock.get(opened), run.told.config + 1));
    raiseChosenBonds(run, end);
    unlockNext<game::MercenaryTeamSkillData>(run.all.unlockedSkills, end.unlock_skill);
    unlockNext<game::MercenaryTeamEquipData>(run.all.unlockedEquips, end.unlock_equip);
}

NFMsg::MercenaryCombatEndAck summaryOf(const Run& run, bool won) {
    const RunRecord& record = run.record;
    NFMsg::MercenaryCombatEndAck end{.mercenaryId = run.told.id,
                                     .win = won,
                                     .time = int(run.session.clock().now() - record.began),
                                     .coin = record.earned,
                                     .winRound = record.won,
                                     .failRound = record.lost,
                                     .wins = record.longestWins,
                                     .fails = record.longestLosses,
                                     .gold = 500 * record.won * run.told.config,
                                     .gcoin = 10 * record.won};
    for (const NFMsg::MsgPartner& hero : run.told.partners) {
        NFMsg::MsgMercenaryParnter& shown =
            end.partners.emplace_back(NFMsg::MsgMercenaryParnter{hero.configID, hero.level});
        std::ranges::copy_if(run.told.equips, std::back_inserter(shown.equips),
                             [&](const auto& piece) { return piece.partnerid == hero.id; });
        end.teamValue += 10 * hero.level;
    }
    for (const NFMsg::MsgEquip& piece : run.told.equips)
        end.equipValue += row<game::BagItemData>(piece.configID)->score;
    end.teamPoint = 100 * record.won + end.teamValue + end.equipValue;
    return end;
}

}  // namespace

void Run::finish(bool won) {
    NFMsg::MercenaryCombatEndAck end = summaryOf(*this, won);
    if (won) rewardVictory(*this, end);
    Stock stock(session);
    stock.giveGold(end.gold);
    stock.add(game::AttributeName::g_coin, end.gcoin);
    for (const RunEnding::Hook& hook : RunEnding::all()) hook(*this, end);
    record = {.reportedRound = told.round, .reportAnswer = wire::Serialize(end)};
    session.sendText(record.reportAnswer);
}

bool Run::nextRound() {
    record.event.reset();
    if (told.hp <= 0 || told.round >= lastRoundOf(*this)) {
        finish(told.hp > 0);
        return false;
    }
    set(game::AttributeName::round, told.round + 1);
    if (!record.shopLocked) restock();
    return true;
}

void Run::payInterest() {
    constexpr int highestInterest = 5;
    giveCoin(std::min(told.mercenary_coin / 10, highestInterest));
}

void Run::endRound(bool won) {
    constexpr int expOfRound = 2, hpOfDefeat = 10;
    NFMsg::MercenaryRoundResultAck result{
        .mercenaryId = told.id, .win = won, .subhp = won ? 0 : hpOfDefeat, .adexp = expOfRound};
    set(game::AttributeName::win_count, won ? std::max(told.winCount, 0) + 1 : std::min(told.winCount, 0) - 1);
    ++(won ? record.won : record.lost);
    record.longestWins = std::max(record.longestWins, told.winCount);
    record.longestLosses = std::max(record.longestLosses, -told.winCount);

    payInterest();
    giveCoin((won ? rules().winCoin : 0) + streakBonus(*this));
    giveExp(expOfRound);
    if (won)
        result.rewarditem.push_back({.config = giveEquip(), .num = 1});
    else
        giveHp(-hpOfDefeat);

    record.reportedRound = told.round;
    if (!nextRound()) return;
    record.reportAnswer = wire::Serialize(result);
    session.sendText(record.reportAnswer);
}

namespace {

const RunAnswer<NFMsg::MercenaryStartRoundReq> startRunRound([](Run& run, const NFMsg::MercenaryStartRoundReq&) {
    if (isEventRound(run.told)) return meetEvent(run);
    run.session.send(
        NFMsg::MercenaryStartRoundAck{run.told.id, clientCombat(*run.session.player, combatOfRound(run.told))});
});

const Answer<NFMsg::MercenaryRoundResultReq> reportRunRound([](Session& session,
                                                               const NFMsg::MercenaryRoundResultReq& report) {
    Run run(session);
    if (report.round == run.record.reportedRound && !run.record.reportAnswer.empty())
        return session.sendText(run.record.reportAnswer);
    if (!run.underWay() || report.mercenaryId != run.told.id || report.round != run.told.round) return;
    for (const NFMsg::MercenaryProperty& kills : report.property) {
        const auto known =
            std::ranges::find(run.told.property, kills.partner_id, &NFMsg::MercenaryProperty::partner_id);
        if (known != run.told.property.end())
            known->kill_count += kills.kill_count;
        else
            run.told.property.push_back(kills);
    }
    run.endRound(report.win);
});

}  // namespace
}  // namespace sample
