// The campaign. The server mostly believes the outcome that the client reports.
#include "sample/server/campaign/levels.h"

#include "battle/engine/api.h"
#include "sample/server/battle/battles.h"
#include "sample/server/campaign/spoils.h"
#include "sample/server/city/city.h"
#include "sample/server/new_day.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/campaign.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/campaign_rows.wire.h"

namespace sample {

namespace {

using game::AdventureData;
using game::AttributeName;

// A mode is the ten-thousands of a level's id, so 10104 belongs to mode 1. The attribute holds the
// id of the level that was last won for the first time in that mode.
AttributeName passedIn(int mode) {
    using enum AttributeName;
    return mode == 1 ? adventure_level : mode == 2 ? adventure_diff_level : adventure_hell_level;
}

// The attribute holds the id of the last star reward taken in the mode; earnedStep looks for the
// row after it.
AttributeName claimedIn(int mode) {
    using enum AttributeName;
    return mode == 1 ? adventure_reward : mode == 2 ? adventure_diff_reward : adventure_hell_reward;
}

// A level that was passed before this server started has all its stars.
NFMsg::MsgAdventure& recordOf(Player& player, int level) {
    const bool passed = level <= player.of<PlayerState>().attribute(passedIn(level / 10000));
    // Only a missing record is made here; one that exists keeps its stars and count, whatever
    // `passed` says. The reference stays good while other levels are added, since a map does not
    // move its entries.
    return player.of<Campaign>().levels.try_emplace(level, NFMsg::MsgAdventure{level, passed ? 3 : 0, 0}).first->second;
}

std::vector<NFMsg::MsgAdventure> recordsOf(Player& player, int mode, int chapter) {
    std::vector<NFMsg::MsgAdventure> records;
    // Chapter 1 of mode 1 takes the ids 10100 to 10199, as 10104 / 100 is 101. Asking for a
    // chapter also creates the records that it lacks.
    for (const AdventureData& level : rows<AdventureData>())
        if (level.id / 100 == mode * 100 + chapter) records.push_back(recordOf(player, level.id));
    return records;
}

int starsOf(Player& player, int mode, int chapter) {
    int stars = 0;
    for (const NFMsg::MsgAdventure& record : recordsOf(player, mode, chapter)) stars += record.star;
    return stars;
}

// Checks without charging anything: the stamina and the day's count are taken in winLevel, so a
// lost fight costs neither. An unknown level is refused before its fields are read.
bool mayFight(Session& session, const AdventureData* level) {
    return level && recordOf(*session.player, level->id).count < level->dayLimit &&
           Stock(session).get(AttributeName::vp) >= level->costVp;
}

// Books a win for a fought level and for a sweep alike: it takes the stamina, gives the reward,
// updates the record and tells the client. The caller must have asked mayFight before.
Spoils winLevel(Session& session, const AdventureData& level, int stars) {
    Stock stock(session);
    // Fetched before the attribute moves on: a record created after that would start with three
    // stars and hide a first win.
    NFMsg::MsgAdventure& record = recordOf(*session.player, level.id);
    const bool first = record.star == 0;
    stock.add(AttributeName::vp, -level.costVp);
    if (first) stock.set(passedIn(level.id / 10000), level.id);
    // The fifth, tenth and further such levels of a chapter raise the sum that dailyGold pays out:
    // 10105 does, 10104 does not. Only a first win counts, or repeats would raise it again.
    if (first && level.id % 5 == 0) stock.add(AttributeName::adventure_gold, level.dailyGold);
    // A first win brings firstReward alone, a later one the whole list in rewardid.
    const Spoils spoils = giveSpoils(session, first ? std::vector{level.firstReward} : numbers(level.rewardid));
    // The best result stays: two stars after three leave three, and a sweep, which passes 0,
    // changes nothing.
    record.star = std::max(record.star, stars);
    ++record.count;
    session.send(NFMsg::AdventureAck{.info = record});
    countWonLevel(session, level.id);
    return spoils;
}

const Veteran firstLevels([](Player& player, const Clock&) {
    player.of<PlayerState>().user.ad_level = 10104;
    player.of<PlayerState>().attribute(AttributeName::adventure_gold) = 500;
});

// Only the counts against dayLimit start again. The stars must stay, since they open sweeps and
// earn the star rewards.
const NewDay newFights([](Session& session, bool) {
    for (auto& [id, record] : session.player->of<Campaign>().levels) record.count = 0;
});

const Answer<NFMsg::QueryChapterReq> chapters([](Session& session, const NFMsg::QueryChapterReq& request) {
    const Stock stock(session);
    // The claimed rewards go out for the three modes at once, the chapters' stars only for the
    // mode asked for.
    NFMsg::LoadChapterAck all{.diff = request.diff,
                              .adventure_reward = stock.get(claimedIn(1)),
                              .adventure_diff_reward = stock.get(claimedIn(2)),
                              .adventure_hell_reward = stock.get(claimedIn(3))};
    for (const auto& chapter : rows<game::AdventureChapterData>())
        all.chapter.push_back({chapter.id, starsOf(*session.player, request.diff, chapter.id)});
    session.send(all);
});

const Answer<NFMsg::QueryAdventureReq> levels([](Session& session, const NFMsg::QueryAdventureReq& request) {
    session.send(NFMsg::LoadAdventureAck{.diff = request.diff,
                                         .chapter = request.chapter,
                                         .infos = recordsOf(*session.player, request.diff, request.chapter)});
});

// Turns an outcome into the client's answer and, on a win, gives the reward. Both ways of fighting
// end here, so it must run once for a fight: a second call would pay again.
NFMsg::AdventureCombatResultAck settle(Session& session, const Campaign::Fight& fought, bool won, int rounds,
                                       int fallen) {
    NFMsg::AdventureCombatResultAck result{.adventureId = fought.level, .win = won, .ishelp = fought.helped};
    // A loss is answered without touching the record, the stamina or the day's count.
    if (!won) return result;
    // The row exists, because fightLevel opens a fight only for a level that mayFight has found.
    const AdventureData& level = *row<AdventureData>(fought.level);
    const game::CombatData& combat = *row<game::CombatData>(level.combat);
    // A borrowed hero costs this star however few have fallen.
    const bool sparing = !fought.helped && fallen <= combat.starDieCount;
    const bool quick = rounds <= combat.starTurn;
    const Spoils spoils = winLevel(session, level, 1 + sparing + quick);
    if (fallen == 0) countDeed(session, Deed::WinWithoutLoss);
    // The message names which stars were won, one bit for each, while the record keeps their
    // number. A quick win with a borrowed hero is 1 + 0 + 1 = 2 stars there, but 1 | 0 | 4 = 5
    // here.
    result.star = 1 | sparing << 1 | quick << 2;
    result.gold = spoils.gold;
    result.teamexp = spoils.teamExp;
    result.exp = spoils.heroExp;
    result.items = spoils.items;
    result.partners = spoils.heroes;
    return result;
}

const Answer<NFMsg::AdventureCombatReq> fightLevel([](Session& session, const NFMsg::AdventureCombatReq& request) {
    const auto* level = row<AdventureData>(request.config);
    if (!mayFight(session, level)) return;
    Stock(session).set(AttributeName::adventure_formation, request.formation_index);
    Player& player = *session.player;
    Campaign& campaign = player.of<Campaign>();
    NFMsg::MsgCombat combat = clientCombat(player, level->combat);
    combat.byServer = campaign.fightsHere;
    const Campaign::Fight begun{combat.id, level->id, request.friend_partner_id != 0};
    session.send(NFMsg::AdventureCombatAck{.configid = level->id, .msgCombat = combat});
    // The client computes this fight, and its report must name this id. Starting another fight
    // replaces the open one, whose late report is then ignored.
    if (!campaign.fightsHere) return void(campaign.fight = begun);
    // The server computes the fight, so nothing is left open for a report. `begun` is copied into
    // the callback, which settles with the session it is handed at the end.
    fight(session,
          {.combat = level->combat,
           .first = playerSide(player, request.formation_index),
           .second = mobSide(level->combat)},
          [begun](Session& ended, const Outcome& outcome) {
              ended.send(settle(ended, begun, outcome.won, outcome.combat->combatRound, outcome.fallen(0)));
          });
});

const Answer<NFMsg::AdventureResultReq> levelResult([](Session& session, const NFMsg::AdventureResultReq& report) {
    Campaign& campaign = session.player->of<Campaign>();
    // A report that comes again gets the stored answer, and so no second reward.
    if (campaign.results.contains(report.id)) return session.send(campaign.results[report.id]);
    auto& open = campaign.fight;
    if (!open || open->id != report.id) return;
    // The fight is closed before it is settled, so that one opening yields one settlement.
    const Campaign::Fight fought = *std::exchange(open, std::nullopt);
    session.send(campaign.results[report.id] =
                     settle(session, fought, report.win, report.turn, int(report.dier.size())));
});

// A sweep wins a level without a fight, but only one that already has a star. It costs the same
// stamina and counts against the same limit as a fought win.
const Answer<NFMsg::AdventureSweepReq> sweep([](Session& session, const NFMsg::AdventureSweepReq& request) {
    const auto* level = row<AdventureData>(request.configId);
    if (!mayFight(session, level) || recordOf(*session.player, level->id).star == 0) return;
    const Spoils spoils = winLevel(session, *level, 0);
    session.send(NFMsg::AdventureSweepAck{level->id, spoils.gold, spoils.teamExp, spoils.heroExp, spoils.items});
});

// The next reward of a mode, if the stars are enough for it.
const game::AdventureRewardData* earnedStep(Session& session, int mode) {
    int stars = 0;
    for (const auto& chapter : rows<game::AdventureChapterData>()) stars += starsOf(*session.player, mode, chapter.id);
    // Rewards are taken one by one in the order of their rows: with 2 claimed, row 3 comes next,
    // even if the stars would reach further. After the last row there is none.
    const auto* step = row<game::AdventureRewardData>(Stock(session).get(claimedIn(mode)) + 1);
    return step && stars >= step->needStar ? step : nullptr;
}

const RedDot starsEarned(game::CityEventType::Adventure, [](Session& session) {
    return earnedStep(session, 1) || earnedStep(session, 2) || earnedStep(session, 3);
});

const Answer<NFMsg::AdventureRewardReq> starReward([](Session& session, const NFMsg::AdventureRewardReq& request) {
    Stock stock(session);
    const auto* step = earnedStep(session, request.diff);
    if (!step) return;
    giveSpoils(session, {request.diff == 1   ? step->rewardid
                         : request.diff == 2 ? step->diffRewardid
                                             : step->hellRewardid});
    // Moves the mode on to its next row; without this the same reward could be claimed again.
    stock.set(claimedIn(request.diff), step->id);
});

const Answer<NFMsg::AdventureGoldReq> dailyGold([](Session& session, const NFMsg::AdventureGoldReq&) {
    Stock stock(session);
    // The flag lets the gold be taken once, until something sets it back.
    if (stock.get(AttributeName::adventure_gold_flag) == 1) return;
    stock.giveGold(stock.get(AttributeName::adventure_gold));
    stock.set(AttributeName::adventure_gold_flag, 1);
});

const Answer<NFMsg::AdventureStoryReq> story([](Session& session, const NFMsg::AdventureStoryReq& request) {
    Stock(session).set(AttributeName::adventure_story, request.id);
});

}  // namespace

int starsOf(Player& player) {
    int stars = 0;
    // Goes by the table and not by the stored records, as a level passed earlier may have no
    // record until recordOf makes one.
    for (const AdventureData& level : rows<AdventureData>()) stars += recordOf(player, level.id).star;
    return stars;
}

}  // namespace sample
