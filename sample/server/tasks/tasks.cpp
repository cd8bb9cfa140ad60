// Daily and weekly tasks and the journeys.
#include "sample/server/tasks/tasks.h"

#include "sample/server/campaign/levels.h"
#include "sample/server/city/city.h"
#include "sample/server/eternal/expedition.h"
#include "sample/server/levels.h"
#include "sample/server/new_day.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"

namespace sample {

namespace {

constexpr int alongTheRoad = 101, starsOnTheRoad = 103;

struct TaskBook {
    std::map<int, NFMsg::MsgTask> daily;  // the ids are those of the rows
    std::map<int, int> weekly;
    int weekFlag = 0;
    std::map<int, NFMsg::MsgJourney> journeys;

    TaskBook() {
        for (const auto& task : rows<game::TaskData>()) daily[task.id] = {.id = task.id, .config = task.id};
        for (const auto& chain : rows<game::JourneySubData>()) journeys[chain.id] = {.configID = chain.id};
    }
    int activity() const {
        int sum = 0;
        for (const auto& [id, times] : weekly) sum += times * row<game::ActivetyData>(id)->everyActive;
        return sum;
    }
};

// Each list begins with a claimable, a running and a claimed entry.
const Veteran tasksSoFar([](Player& player, const Clock&) {
    auto& [daily, weekly, weekFlag, journeys] = player.of<TaskBook>();
    daily[1].value = daily[3].value = 2;
    daily[2] = {.id = 2, .config = 2, .value = 3, .finish = 1, .isReward = 1};
    daily[5] = {.id = 5, .config = 5, .value = 1, .finish = 1};
    weekly = {{1, 7}, {2, 12}, {3, 6}, {5, 2}};
    journeys[alongTheRoad].value = 10104;
    journeys[starsOnTheRoad].value = 12;  // all of these levels
});

void tellTask(Session& session, int id, int attribute, int value) {
    session.send(NFMsg::TaskAttrAck{id, attribute, value});
}
constexpr int finishAttr = 0, rewardAttr = 1, valueAttr = 2;

void sendDailyTasks(Session& session) {
    NFMsg::TaskListAck list;
    for (const auto& [id, task] : session.player->of<TaskBook>().daily) list.mListTask.push_back(task);
    session.send(list);
}

void sendWeeklyTasks(Session& session) {
    auto& book = session.player->of<TaskBook>();
    NFMsg::WeekTaskQueryAck ack{.rewardFlag = book.weekFlag, .retime = nextWeek(session)};
    for (const auto& task : rows<game::ActivetyData>())
        ack.weektasks.push_back({task.id, task.id, book.weekly[task.id]});
    session.send(ack);
}

const Loading dailyTasks(sendDailyTasks);
const NewDay newTasks([](Session& session, bool newWeek) {
    auto& book = session.player->of<TaskBook>();
    for (auto& [id, task] : book.daily) task = {.id = id, .config = int(id)};
    sendDailyTasks(session);
    if (!newWeek) return;
    book.weekly.clear();
    book.weekFlag = 0;
    sendWeeklyTasks(session);
});
const Answer<NFMsg::QueryTaskReq> queryTasks([](Session& session, const NFMsg::QueryTaskReq&) {
    sendDailyTasks(session);
});

const Answer<NFMsg::RewardTaskReq> claimTask([](Session& session, const NFMsg::RewardTaskReq& request) {
    auto& daily = session.player->of<TaskBook>().daily;
    const auto task = daily.find(int(request.id));
    if (task == daily.end() || !task->second.finish || task->second.isReward) return;
    Stock(session).giveReward(row<game::TaskData>(task->first)->rewardID);
    tellTask(session, task->first, rewardAttr, task->second.isReward = 1);
});

const Answer<NFMsg::WeekTaskQueryReq> queryWeek([](Session& session, const NFMsg::WeekTaskQueryReq&) {
    sendWeeklyTasks(session);
});

bool earned(const TaskBook& book, const game::ActivetyRewardData& chest) {
    return chest.active <= book.activity() && !(book.weekFlag >> chest.id & 1);
}

const RedDot earnedChests(game::CityEventType::WeekTask, [](Session& session) {
    return std::ranges::any_of(rows<game::ActivetyRewardData>(),
                               [&](const auto& chest) { return earned(session.player->of<TaskBook>(), chest); });
});

const Answer<NFMsg::WeekTaskRewardReq> claimChest([](Session& session, const NFMsg::WeekTaskRewardReq& request) {
    auto& book = session.player->of<TaskBook>();
    const auto* tier = row<game::ActivetyRewardData>(request.config);
    if (!tier || !earned(book, *tier)) return;
    Stock(session).giveReward(tier->reward);
    session.send(NFMsg::WeekTaskRewardAck{book.weekFlag |= 1 << tier->id});
});

const Answer<NFMsg::QueryJourneyReq> queryJourneys([](Session& session, const NFMsg::QueryJourneyReq&) {
    NFMsg::JourneyAck ack;
    for (const auto& [id, chain] : session.player->of<TaskBook>().journeys) ack.mJourney.push_back(chain);
    session.send(ack);
});

bool earned(const NFMsg::MsgJourney& chain, const game::JourneyData& step) {
    return chain.value >= step.paramA && !(chain.flag >> step.id % 100 & 1);
}

const RedDot earnedSteps(game::CityEventType::Journey, [](Session& session) {
    auto& journeys = session.player->of<TaskBook>().journeys;
    return std::ranges::any_of(rows<game::JourneyData>(),
                               [&](const auto& step) { return earned(journeys[step.id / 100], step); });
});

const Answer<NFMsg::RewardJourneyReq> claimStep([](Session& session, const NFMsg::RewardJourneyReq& request) {
    const auto* step = row<game::JourneyData>(request.configID);
    if (!step) return;
    NFMsg::MsgJourney& chain = session.player->of<TaskBook>().journeys[step->id / 100];
    if (!earned(chain, *step)) return;
    chain.flag |= std::int64_t(1) << step->id % 100;
    Stock(session).giveReward(step->rewardID);
    session.send(NFMsg::JourneySingleAck{.mJourney = chain});
});

void advance(Session& session, int journey, int value) {
    NFMsg::MsgJourney& chain = session.player->of<TaskBook>().journeys[journey];
    if (value <= chain.value) return;
    chain.value = value;
    session.send(NFMsg::JourneySingleAck{.mJourney = chain});
}

int journeyOf(Deed deed) {
    switch (deed) {
        case Deed::FinishNormalRun: return 201;
        case Deed::FinishHardRun: return 202;
        case Deed::EarnGold: return 701;
        case Deed::EarnArenaPoints: return 702;
        default: return 0;
    }
}

void countJourneys(Session& session, Deed deed, int times) {
    constexpr int skillCards = 501, talents = 601, eternalMaps = 801;
    Player& player = *session.player;
    if (const int id = journeyOf(deed)) advance(session, id, player.of<TaskBook>().journeys[id].value + times);
    advance(session, starsOnTheRoad, starsOf(player));
    advance(session, skillCards, int(player.of<SkillLevels>().raised.size()));
    advance(session, talents, int(std::ranges::count_if(player.of<PlayerState>().partners, [](const auto& hero) {
                return std::ranges::any_of(hero.ability, [](const auto& talent) { return talent.level > 1; });
            })));
    for (const auto& [difficulty, best] : player.of<EternalRecords>().best) advance(session, eternalMaps, best / 10000);
}

}  // namespace

void countDeed(Session& session, Deed deed, int times) {
    countGoals(session, deed, times);
    countFeats(session, deed, times);
    countGrowth(session, deed, times);
    countJourneys(session, deed, times);
    auto& book = session.player->of<TaskBook>();
    for (const auto& daily : rows<game::TaskData>()) {
        NFMsg::MsgTask& task = book.daily[daily.id];
        if (daily.conditionType != int(deed) || task.finish) continue;
        tellTask(session, daily.id, valueAttr, task.value = std::min(task.value + times, daily.conditionParamA));
        if (task.value < daily.conditionParamA) continue;
        tellTask(session, daily.id, finishAttr, task.finish = 1);
        countDeed(session, Deed::FinishDailyTask);
    }
    for (const auto& weekly : rows<game::ActivetyData>()) {
        int& done = book.weekly[weekly.id];
        const int more = weekly.conditionType == int(deed) ? std::min(times, weekly.times - done) : 0;
        if (more <= 0) continue;
        session.send(NFMsg::WeekTaskAttrAck{weekly.id, done += more});
        raiseSeason(session, weekly.everyActive * more);
    }
}

void countWonLevel(Session& session, int level) {
    countDeed(session, Deed::WinLevel);
    if (level / 10000 == 2) countDeed(session, Deed::WinHardLevel);
    if (level / 10000 == 3) countDeed(session, Deed::WinHellLevel);
    if (level / 10000 < 3) advance(session, 100 + level / 10000, level);
}

}  // namespace sample
