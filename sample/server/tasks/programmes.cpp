// The newcomer's days, and the career's pages.
#include "sample/server/campaign/levels.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/levels.h"
#include "sample/server/new_day.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"

namespace sample {

namespace {

struct Programme {
    std::map<int, NFMsg::MsgNovice> entries;
    std::map<int, int> flags;  // by page

    std::vector<NFMsg::MsgNovice> list() const {
        std::vector<NFMsg::MsgNovice> all;
        for (const auto& [key, entry] : entries) all.push_back(entry);
        return all;
    }
    std::string flagText() const {
        std::string text;
        for (const auto& [page, flag] : flags) text += std::to_string(page) + "," + std::to_string(flag) + ";";
        return text;
    }
    // None: it isn't reached, or is claimed already.
    template <class Task> const NFMsg::MsgNovice* claim(Session& session, const Task& task, int key) {
        const auto entry = entries.find(key);
        const std::int64_t bit = std::int64_t(1) << task.id % 100;
        if (entry == entries.end() || entry->second.finish & bit ||
            entry->second.value < std::max(task.paramA, task.paramB))
            return nullptr;
        entry->second.finish |= bit;
        Stock(session).giveReward(task.rewardID);
        return &entry->second;
    }
    template <class Task> int scoreOf(const Task& task, int key) const {
        return entries.contains(key) && entries.at(key).finish >> task.id % 100 & 1 ? task.score : 0;
    }
    bool claimScore(Session& session, int page, int score, std::string_view rewards, int index) {
        const Amounts tiers = amounts(rewards);
        if (index < 0 || index >= std::ssize(tiers) || flags[page] >> index & 1) return false;
        const auto [threshold, reward] = *std::next(tiers.begin(), index);
        if (score < threshold) return false;
        flags[page] |= 1 << index;
        Stock(session).giveReward(reward);
        return true;
    }
};

struct Programmes {
    Programme days, pages;
    std::int64_t firstDay = 0;
    bool careerOffered = false;
    int career = 0;
};

const Veteran begunDays([](Player& player, const Clock& clock) {
    auto& all = player.of<Programmes>();
    all.firstDay = clock.today() - 2 * Clock::day;
    all.days.entries = {{1, {1, 1 << 4, 40}}, {2, {2, 0, 10104}}, {3, {3, 0, 10}}, {4, {4, 0, 30}}};
    all.careerOffered = true;
});

void sendDays(Session& session) {
    constexpr int lastDay = 7;
    auto& [days, pages, firstDay, offered, career] = session.player->of<Programmes>();
    if (firstDay == 0) firstDay = session.clock().today();
    const int day = int((session.clock().today() - firstDay) / Clock::day) + 1;
    session.send(NFMsg::NoviceQueryAck{std::min(day, lastDay), days.flagText(), days.list()});
}

// What the rows count, by their paramType: deeds, and what the player has come to.
int goalOf(Deed deed) {
    switch (deed) {
        case Deed::Recruit: return 5;
        case Deed::RaiseSkill: return 6;
        case Deed::WorkOnGear: return 7;
        case Deed::FightInArena: return 8;
        case Deed::BuyInMarket: return 9;
        case Deed::FinishExpedition: return 10;
        case Deed::FinishRun: return 13;
        case Deed::RaiseTalent: return 14;
        default: return 0;
    }
}
std::map<int, int> goalsReached(Player& player) {
    const auto& state = player.of<PlayerState>();
    int level = 0, star = 0;
    for (const NFMsg::MsgPartner& hero : state.partners) {
        level = std::max(level, hero.level % 1000);
        star = std::max(star, hero.star);
    }
    return {{1, state.user.level},           {2, state.user.ad_level},
            {3, int(state.partners.size())}, {4, level},
            {11, starsOf(player)},           {12, star}};
}

void sendCareer(Session& session) {
    const auto& all = session.player->of<Programmes>();
    session.send(NFMsg::CareerTaskQueryAck{all.careerOffered, all.career, all.pages.flagText(), all.pages.list()});
}

const Loading programmes([](Session& session) {
    sendDays(session);
    sendCareer(session);
});
const NewDay nextDayOpens([](Session& session, bool) {
    session.player->of<Programmes>().careerOffered = true;
    sendDays(session);
    sendCareer(session);
});

const Answer<NFMsg::NoviceReq> claimEarlyTask([](Session& session, const NFMsg::NoviceReq& request) {
    const auto* task = row<game::NewbieTaskData>(request.config);
    if (const auto* entry =
            task ? session.player->of<Programmes>().days.claim(session, *task, task->paramType) : nullptr)
        session.send(NFMsg::NoviceAck{.task = *entry});
});

const Answer<NFMsg::NoviceProcessReq> claimDayScore([](Session& session, const NFMsg::NoviceProcessReq& request) {
    Programme& days = session.player->of<Programmes>().days;
    const auto* day = row<game::NewbieTaskDaysData>(request.day);
    if (!day) return;
    int score = 0;
    for (const int id : numbers(day->tasks))
        if (const auto* task = row<game::NewbieTaskData>(id)) score += days.scoreOf(*task, task->paramType);
    if (days.claimScore(session, day->id, score, day->scoreReward, request.rewardindex))
        session.send(NFMsg::NoviceProcessAck{day->id, days.flags[day->id]});
});

// Each page counts one thing: heroes of the career, their highest level and star, deeds, and the lineup's level.
void countCareer(Session& session, Deed deed, int times) {
    auto& all = session.player->of<Programmes>();
    if (all.career == 0) return;
    int heroes = 0, level = 0, star = 0;
    for (const NFMsg::MsgPartner& hero : session.player->of<PlayerState>().partners) {
        if (careerOf(hero.configID) != all.career) continue;
        ++heroes;
        level = std::max(level, hero.level % 1000);
        star = std::max(star, hero.star);
    }
    const auto done = [&](int page, Deed counted) {
        return int(all.pages.entries[all.career * 100 + page].value) + (deed == counted ? times : 0);
    };
    const int values[] = {heroes,
                          level,
                          star,
                          done(4, Deed::WorkOnGear),
                          done(5, Deed::RaiseSkill),
                          done(6, Deed::WinLevel),
                          session.player->of<LineupLevels>().of(all.career)};
    for (int page = 1; const int value : values) {
        NFMsg::MsgNovice& entry = all.pages.entries[all.career * 100 + page];
        entry.config = all.career * 100 + page++;
        if (value > entry.value) session.send(NFMsg::CareerTaskAck{.task = (entry.value = value, entry)});
    }
}

const Answer<NFMsg::CareerSelectReq> selectCareer([](Session& session, const NFMsg::CareerSelectReq& request) {
    auto& all = session.player->of<Programmes>();
    if (all.career != 0 || !row<game::CareerTaskPartnerData>(request.career)) return;
    all.career = request.career;
    session.send(NFMsg::CareerSelectAck{all.career});
    countCareer(session, Deed::SignIn, 0);
});

const Answer<NFMsg::CareerTaskReq> claimCareerTask([](Session& session, const NFMsg::CareerTaskReq& request) {
    const auto* task = row<game::CareerTaskSubData>(request.config);
    if (const auto* entry =
            task ? session.player->of<Programmes>().pages.claim(session, *task, task->id / 100) : nullptr)
        session.send(NFMsg::CareerTaskAck{.task = *entry});
});

const Answer<NFMsg::CareerTaskProcessReq> claimPageScore([](Session& session,
                                                            const NFMsg::CareerTaskProcessReq& request) {
    auto& all = session.player->of<Programmes>();
    const auto* page = row<game::CareerTaskData>(all.career * 100 + request.careerindex);
    if (!page) return;
    int score = 0;
    for (const auto& task : rows<game::CareerTaskSubData>())
        if (task.id / 100 == page->id) score += all.pages.scoreOf(task, page->id);
    if (all.pages.claimScore(session, request.careerindex, score, page->scoreReward, request.rewardindex))
        session.send(NFMsg::CareerTaskProcessAck{request.careerindex, all.pages.flags[request.careerindex]});
});

const Answer<NFMsg::CareerSummonReq> summonGoldHero([](Session& session, const NFMsg::CareerSummonReq&) {
    const auto* career = row<game::CareerTaskPartnerData>(session.player->of<Programmes>().career);
    Heroes heroes(session);
    if (!career || heroes.ofKind(career->goldPartner)) return;
    if (heroes.stock.pay({{row<game::PartnerData>(career->goldPartner)->partnerContract, 10}}))
        heroes.give(career->goldPartner);
});

}  // namespace

void countGoals(Session& session, Deed deed, int times) {
    auto& entries = session.player->of<Programmes>().days.entries;
    std::map<int, int> now = goalsReached(*session.player);
    if (const int goal = goalOf(deed)) now[goal] = int(entries[goal].value) + times;
    for (const auto& [goal, value] : now) {
        NFMsg::MsgNovice& entry = entries[goal];
        entry.config = goal;
        if (value > entry.value) session.send(NFMsg::NoviceAck{.task = (entry.value = value, entry)});
    }
    countCareer(session, deed, times);
}

}  // namespace sample
