#include <bit>

#include "battle/engine/combat.h"
#include "sample/server/battle/battles.h"
#include "sample/server/campaign/spoils.h"
#include "sample/server/city/city.h"
#include "sample/server/new_day.h"
#include "sample/server/rivals.h"
#include "sample/server/solo_dungeons/solo_dungeons.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"

namespace sample {
namespace {

constexpr int limitedTrial = 205;

const Veteran trialEvent([](Player& player, const Clock& clock) {
    player.of<CityEvents>().list.push_back(
        {.type = 0, .config = limitedTrial, .finishTime = int(clock.today() + Clock::day - 1)});
});

NFMsg::MsgBrave& trialRecord(Session& session, int trial) {
    NFMsg::MsgBrave& record = session.player->of<Trials>().records[trial];
    record.config = trial;
    return record;
}

const NewDay newAttempts([](Session& session, bool) {
    for (auto& [id, record] : session.player->of<Trials>().records) record.dayCount = 0;
});

std::vector<int> weekdayTrials(Session& session) {
    constexpr int firstThursday = 4;  // the day that the clock counts from
    const int weekday = int(session.clock().today() / Clock::day + firstThursday) % 7;
    return numbers(row<game::BraveOpenDayData>(weekday + 1)->normalBraves);
}

const RedDot freeTrials(game::CityEventType::Brave, [](Session& session) {
    return std::ranges::any_of(weekdayTrials(session), [&session](int trial) {
        return trialRecord(session, trial).dayCount < row<game::BraveData>(trial)->freeCount;
    });
});

const Answer<NFMsg::BraveQueryReq> listTrials([](Session& session, const NFMsg::BraveQueryReq&) {
    NFMsg::LoadBraveAck ack{{trialRecord(session, limitedTrial)}};
    for (const int trial : weekdayTrials(session)) ack.braves.push_back(trialRecord(session, trial));
    session.send(ack);
});

// None: it isn't open, or the player can't pay for it.
const game::BraveCopyData* openTrialLevel(Session& session, int trial, int level) {
    const auto* data = row<game::BraveData>(trial);
    if (!data || level < 1 || level > data->level) return nullptr;
    const NFMsg::MsgBrave& record = trialRecord(session, trial);
    const bool paid = record.dayCount < data->freeCount || Stock(session).get(game::AttributeName::vp) >= data->needVp;
    const bool allowed = level <= record.level + 1 && (data->dayCount < 1 || record.dayCount < data->dayCount);
    return paid && allowed ? row<game::BraveCopyData>(trial * 100 + level) : nullptr;
}

Spoils winTrial(Session& session, const game::BraveCopyData& level, int stars) {
    const game::BraveData& trial = *row<game::BraveData>(level.id / 100);
    NFMsg::MsgBrave& record = trialRecord(session, trial.id);
    if (record.dayCount++ >= trial.freeCount) Stock(session).add(game::AttributeName::vp, -trial.needVp);
    record.level = std::max(record.level, level.id % 100);
    record.stars.resize(std::size_t(record.level));
    int& best = record.stars[std::size_t(level.id % 100 - 1)];
    best = std::max(best, stars);
    countDeed(session, Deed::WinTrial);
    if (level.id % 100 == trial.level) countDeed(session, Deed::WinHighestTrial);
    Spoils spoils = giveSpoils(session, numbers(level.rewardID));
    constexpr int diamonds = 71;  // the client shows them from the table
    std::erase_if(spoils.items, [](const NFMsg::MsgRewardItem& item) { return item.config == diamonds; });
    return spoils;
}

Side withBorrowed(Player& player, const NFMsg::BraveCombatReq& request) {
    Side side = playerSide(player, request.pos);
    const auto place = std::ranges::find(request.pos, request.friend_partner_id, &NFMsg::MsgFormationPos::partnerid);
    for (int number = 1; number <= rivalCount; ++number)
        for (const NFMsg::MsgPartner& hero : rival(number).heroes)
            if (place != request.pos.end() && hero.id == place->partnerid)
                side.fighters.push_back({.hero = hero, .cell = place->pos});
    return side;
}

const Answer<NFMsg::BraveCombatReq> fightTrial([](Session& session, const NFMsg::BraveCombatReq& request) {
    const game::BraveCopyData* level = openTrialLevel(session, request.config, request.level);
    if (!level) return;
    NFMsg::BraveCombatResultAck ack{.configId = level->id};
    for (const NFMsg::MsgFormationPos& one : request.pos) ack.partners.push_back(one.partnerid);
    fight(session,
          {.combat = level->combatID,
           .first = withBorrowed(*session.player, request),
           .second = mobSide(level->combatID)},
          [level, ack](Session& session, const Outcome& outcome) mutable {
              if (outcome.won) {
                  const bool quick = outcome.combat->combatRound <= row<game::CombatData>(level->combatID)->starTurn;
                  ack.win = 1;
                  ack.star = 1 | quick << 1 | (outcome.fallen(0) == 0) << 2;
                  ack.items = winTrial(session, *level, std::popcount(unsigned(ack.star))).items;
              }
              session.send(NFMsg::BraveAck{trialRecord(session, level->id / 100)});
              session.send(ack);
          });
});

const Answer<NFMsg::BraveSweepReq> sweepTrial([](Session& session, const NFMsg::BraveSweepReq& request) {
    const game::BraveCopyData* level = openTrialLevel(session, request.configId, request.level);
    if (!level || request.level > trialRecord(session, request.configId).level) return;
    const Spoils spoils = winTrial(session, *level, 0);
    session.send(NFMsg::BraveSweepAck{request.configId, request.level, spoils.heroExp, spoils.items});
    session.send(NFMsg::BraveAck{trialRecord(session, request.configId)});
});

}  // namespace
}  // namespace sample
