// A run's beginning, levels and end; its teams, its bag and its ranking.
#include "sample/server/eternal/expedition.h"

#include "engine/base/log.h"
#include "sample/server/local_server.h"
#include "sample/server/new_day.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/web.h"
#include "schema/tables/eternal_rows.wire.h"
#include "wire/base64.h"

namespace sample {

using game::AttributeName;

// Needs a run in the records: state refers into that optional. told_ starts as a copy of the
// heroes, so tellHeroes reports what has changed since this object was made.
EternalRun::EternalRun(Session& session)
    : session(session), records(session.player->of<EternalRecords>()), state(*records.run), told_(state.partners) {}

static bool addToPurse(Session& session, AttributeName name, int& purse, int amount) {
    // A purse of 20 refuses -25 and stays at 20. An amount of 0 succeeds without a message, so
    // callers may pass it freely.
    if (purse + amount < 0) return false;
    // The client gets the new total, not the difference; the sum is booked inside this expression.
    if (amount != 0) session.send(NFMsg::EternalAttrAck{.attr = int(name), .value = purse += amount});
    return true;
}
bool EternalRun::addWater(int amount) { return addToPurse(session, AttributeName::holyWater, state.holyWater, amount); }
bool EternalRun::addStone(int amount) {
    return addToPurse(session, AttributeName::sourceStone, state.sourceStone, amount);
}

bool EternalRun::addItem(int item, int count) {
    const auto stack = std::ranges::find(state.items, item, &NFMsg::MsgItem::configID);
    // Only the stacks made by newRun can change. False thus means either an item the bag has no
    // place for or too few of it; a stack that falls to 0 stays and can be refilled.
    if (stack == state.items.end() || stack->num + count < 0) return false;
    stack->num += count;
    session.send(NFMsg::EternalItemAck{.item = *stack});
    return true;
}

void EternalRun::gain(const std::vector<NFMsg::MsgRewardItem>& items) {
    for (const NFMsg::MsgRewardItem& item : items) {
        // The bag is tried first, and what it has no stack for goes to the rewards that endRun
        // hands out. Item 70 is such a case: 500 after 300 become one entry of 800.
        if (addItem(item.config, item.num)) continue;
        const auto kept = std::ranges::find(state.rewarditem, item.config, &NFMsg::MsgRewardItem::config);
        if (kept == state.rewarditem.end())
            state.rewarditem.push_back(item);
        else
            kept->num += item.num;
    }
}

NFMsg::MsgEternalCityPartner* EternalRun::hero(std::int64_t id) {
    // The pointer leads into state.partners and is lost if heroes are added.
    const auto found = std::ranges::find(state.partners, id, &NFMsg::MsgEternalCityPartner::partnerid);
    return found == state.partners.end() ? nullptr : &*found;
}

std::vector<NFMsg::MsgFormationPos> EternalRun::living(int team) {
    std::vector<NFMsg::MsgFormationPos> places;
    for (const NFMsg::MsgEternalCityFormation& one : state.formations)
        for (const NFMsg::MsgFormationPos& place : one.formation)
            if (const auto* member = hero(place.partnerid); one.index == team && member && member->hp > 0)
                places.push_back({.pos = place.pos, .partnerid = place.partnerid, .hprate = member->hp});
    return places;
}

void EternalRun::changeHp(int team, int percent) {
    // 30 percent adds 3000. A hero at 2000 who loses 50 percent ends at 1, not below; the fallen
    // aren't in living, so this can't revive them.
    for (const NFMsg::MsgFormationPos& place : living(team))
        hero(place.partnerid)->hp = std::clamp(place.hprate + percent * 100, 1, fullHp);
}

void EternalRun::tellHeroes() {
    // Compares the encoded messages, so a change in any encoded field counts. told_ is matched by
    // index, so heroes must not be added, removed or reordered while an EternalRun exists.
    for (std::size_t i = 0; i < state.partners.size(); ++i)
        if (wire::encode(state.partners[i]) != wire::encode(told_[i]))
            session.send(NFMsg::EternalPartnerAck{.partner = state.partners[i]});
    // Without this the next call would send the same changes again.
    told_ = state.partners;
}

int EternalRun::passed() const { return int(std::ranges::count(state.maps, 1, &NFMsg::MsgEternalMap::isfinish)); }

namespace {

constexpr int hardestDifficulty = 2, teamCount = 3;

std::vector<int> checkpointsOf(int level, int variant) {
    std::vector<int> ids;
    // An id holds level, variant and a two-digit number: 3107 is level 3, variant 1. The ids keep
    // the table's order, which decides the first and last checkpoint of a level.
    for (const game::EcityMapData& row : rows<game::EcityMapData>())
        if (row.id / 100 == level * 10 + variant) ids.push_back(row.id);
    return ids;
}

// Only the first level has a second variant.
void enterLevel(NFMsg::MsgEternalCity& run, int level, int variant = 1) {
    run.level = level;
    // A variant without checkpoints falls back to 1, so callers needn't know which levels have a
    // second one.
    run.leftset = run.rightset = checkpointsOf(level, variant).empty() ? 1 : variant;
    run.maps.clear();
    for (const int id : checkpointsOf(level, run.leftset)) run.maps.push_back({.configid = id});
    run.teams.clear();
    // Each team starts at the level's first checkpoint. maps.front() needs at least one, so the
    // table must have rows for the level.
    for (int team = 1; team <= teamCount; ++team)
        run.teams.push_back({.index = team, .girdCig = run.maps.front().configid});
}

NFMsg::MsgEternalCity newRun(int difficulty, int variant) {
    NFMsg::MsgEternalCity run{.sourceStone = 20, .diff = difficulty};
    // Difficulty 1 covers levels 1 to 5 and difficulty 2 starts at level 6.
    enterLevel(run, (difficulty - 1) * EternalRun::chapters + 1, variant);
    furnishRooms(run);
    for (int team = 1; team <= teamCount; ++team) run.formations.push_back({.index = team});
    // Relies on the supplies having consecutive ids, 1520 to 1525. The bag starts with two healing
    // items and one of each other kind, and these six stacks are all that addItem can change.
    for (int item = EternalRun::healingItem; item <= EternalRun::tradeItem; ++item)
        run.items.push_back({.id = item, .configID = item, .num = item == EternalRun::healingItem ? 2 : 1});
    return run;
}

const Answer<NFMsg::EternalReq> startRun([](Session& session, const NFMsg::EternalReq& request) {
    // While a run exists it is sent again as it stands, and the requested difficulty has no
    // effect.
    session.send(NFMsg::LoadEternalAck{.eternal = beginEternalRun(*session.player, request.level)});
});

const Answer<NFMsg::EternalQueryRecordReq> queryRecords([](Session& session, const NFMsg::EternalQueryRecordReq&) {
    EternalRecords& records = session.player->of<EternalRecords>();
    NFMsg::EternalQueryRecordAck ack{.maxlevel1 = records.best[1],
                                     .maxlevel2 = records.best[2],
                                     .reTime = nextDay(session),
                                     .maxPass = hardestDifficulty};
    std::vector<int> finished = records.finished;
    if (records.run) {
        ack.nowLevel = records.run->diff;
        // The records hold just the chapters already left, so the current one is added to the copy
        // for this answer.
        finished.push_back(EternalRun(session).passed());
    }
    for (int chapter = 1; chapter <= EternalRun::chapters; ++chapter) {
        NFMsg::MsgEternalRecord& record = ack.records.emplace_back(NFMsg::MsgEternalRecord{.level = chapter});
        if (chapter > std::ssize(finished)) continue;
        record.finish = finished[std::size_t(chapter - 1)];
        // finished has entries only during a run, so nowLevel is set by now. Difficulty 2 and
        // chapter 3 look up level 8.
        record.max = int(checkpointsOf((ack.nowLevel - 1) * EternalRun::chapters + chapter, 1).size());
    }
    session.send(ack);
});

const EternalAnswer<NFMsg::EternalNextLevelReq> nextLevel([](EternalRun& run, const NFMsg::EternalNextLevelReq&) {
    NFMsg::MsgEternalCity& state = run.state;
    // The level's last checkpoint must be finished, others may be left out. Levels 5 and 10 end
    // their difficulty, and no next level follows.
    if (!state.maps.back().isfinish || state.level % EternalRun::chapters == 0) return;
    // Must come before enterLevel, which clears the maps that passed() counts.
    run.records.finished.push_back(run.passed());
    enterLevel(state, state.level + 1);
    run.session.send(NFMsg::EternalNextLevelAck{.level = state.level,
                                                .leftset = state.leftset,
                                                .rightset = state.rightset,
                                                .teams = state.teams,
                                                .maps = state.maps});
});

const EternalAnswer<NFMsg::EternalCurRewardReq> rewardsSoFar([](EternalRun& run, const NFMsg::EternalCurRewardReq&) {
    run.session.send(NFMsg::EternalCurRewardAck{.items = run.state.rewarditem});
});

const EternalAnswer<NFMsg::EternalEndGameReq> endRun([](EternalRun& run, const NFMsg::EternalEndGameReq&) {
    // What gain kept aside reaches the player's stock only here.
    for (const NFMsg::MsgRewardItem& item : run.state.rewarditem) Stock(run.session).give(item.config, item.num);
    run.session.send(NFMsg::EternalEndGameAck{.eternalInfo = run.state.info, .rewarditem = run.state.rewarditem});
    run.records.finished.clear();
    // Destroys what run.state refers to, so the gifts and the answer come first and nothing may
    // touch the state after it. The best results and the counters stay in the records.
    run.records.run.reset();
});

// ---- heroes

const EternalAnswer<NFMsg::EternalPartnerFormationReq> saveTeam([](EternalRun& run,
                                                                   const NFMsg::EternalPartnerFormationReq& request) {
    const NFMsg::MsgEternalCityFormation& team = *request.formations;
    if (team.index < 1 || team.index > teamCount) return;
    // newRun made the formations in the order 1 to 3, so index - 1 finds the team's own.
    run.state.formations[std::size_t(team.index - 1)] = team;
    // First frees the team's former heroes, then marks the new ones; the other way round, those
    // just chosen would be freed again.
    for (NFMsg::MsgEternalCityPartner& hero : run.state.partners)
        if (hero.teamid == team.index) hero.teamid = 0;
    for (const NFMsg::MsgFormationPos& place : team.formation)
        if (auto* hero = run.hero(place.partnerid)) hero->teamid = team.index;
    run.tellHeroes();
    run.session.send(NFMsg::EternalPartnerFormationAck{.formations = team});
});

const EternalAnswer<NFMsg::EternalUseItemReq> useRunItem([](EternalRun& run, const NFMsg::EternalUseItemReq& request) {
    NFMsg::MsgEternalCityPartner* hero = run.hero(request.target);
    // A fallen hero takes only the revival item and a living one only the healing item; a request
    // with the other is ignored and costs nothing.
    const int fitting = hero && hero->hp == 0 ? EternalRun::revivalItem : EternalRun::healingItem;
    if (!hero || request.itemid != fitting || !run.addItem(fitting, -1)) return;
    // Counted before the hit points rise, since hp == 0 tells a revival from a healing.
    ++(hero->hp == 0 ? run.state.info.edit().useItemRebirth : run.state.info.edit().useItemAddHp);
    // Both items give 5000: a fallen hero gets up with 5000, and one at 7000 stops at 10000.
    hero->hp = std::min(hero->hp + EternalRun::fullHp / 2, EternalRun::fullHp);
    run.tellHeroes();
});

// ---- the ranking

const Answer<NFMsg::EternalRankQueryReq> runBoard([](Session& session, const NFMsg::EternalRankQueryReq& request) {
    constexpr int aChapter = 12;  // points of the board's score: more than any map has checkpoints
    const int best = session.player->of<EternalRecords>().best[request.level];
    // Turns a best result into the board's score by chapter, whatever the difficulty: 80007 is
    // level 8, chapter 3, with 7 checkpoints, so 2 * 12 + 7 = 31. Without the test for 0, a player
    // who has no result would get a negative score.
    const int own = best == 0 ? 0 : (best / 10000 - 1) % EternalRun::chapters * aChapter + best % 100;
    NFMsg::EternalRankQueryAck ack;
    for (const Ranked& one : board(session, own, 53)) {
        // Unpacks the score for the client: 31 is chapter 3 with 7 checkpoints, which gives 300000
        // + 7000 + 31 = 307031.
        const int packed = (one.score / aChapter + 1) * 100000 + one.score % aChapter * 1000 + one.score;
        ack.players.push_back({.id = one.id,
                               .icon = one.head,
                               .name = one.name,
                               .maxLevel = packed,
                               .rank = one.place,
                               .upvote = upvotes(session, one.id)});
        if (one.id == session.player->id) ack.myRank = one.place;
    }
    session.send(ack);
});

// For the player himself it shows a rival's heroes too.
const WebAnswer rankedHeroes("xq7/xq7_eternal_rank_partner.php", [](const WebRequest& request) {
    const Rival* known = findRival(std::atoll(request["account"].c_str()));
    std::string heroes;
    // The rows are appended to one string and encoded together, so the brackets hold a single
    // base64 text for the whole team.
    for (const NFMsg::MsgFormationPartner& hero : (known ? *known : rival(rivalCount)).team)
        wire::appendRow(heroes, NFMsg::MsgFormationPartner::wireType, &hero);
    return engine::join(request["account"], "|[", wire::toBase64(heroes), "]");
});

}  // namespace

NFMsg::MsgEternalCity& beginEternalRun(Player& player, int difficulty) {
    EternalRecords& records = player.of<EternalRecords>();
    // The counter moves only when a run is made, so new runs alternate between variants 1 and 2.
    // Difficulty is clamped to 1 or 2.
    if (!records.run) records.run = newRun(std::clamp(difficulty, 1, hardestDifficulty), records.runsBegun++ % 2 + 1);
    auto& heroes = records.run->partners;
    // Also done for a run in progress: heroes the player has gained since join with full hit
    // points, and those already there keep theirs. It must happen outside an EternalRun, whose
    // told_ would no longer match the list.
    for (const NFMsg::MsgPartner& hero : player.of<PlayerState>().partners)
        if (std::ranges::find(heroes, hero.id, &NFMsg::MsgEternalCityPartner::partnerid) == heroes.end())
            heroes.push_back({.partnerid = hero.id, .hp = EternalRun::fullHp});
    return *records.run;
}

}  // namespace sample
