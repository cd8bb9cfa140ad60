/*
 * Turns rows of the config tables and the progress told by the server into a page's tasks, score
 * and score rewards. Load, Update, SetFlag and Clear change that progress; the queries work from
 * it anew on each call, so no result has to be invalidated. The two subclasses supply the rows and
 * the requests, and pass each task through WithProgress. A claim sends a request and leaves the
 * stored progress as it is.
 */
#include "tasks/newcomer/task_programme.h"

#include "content/cells.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/campaign.h"
#include "kit/entrances.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/bits.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "schema/tasks.wire.h"

namespace game {

static std::string emphasised(std::string_view text) { return engine::join("[0d7c6e]", text, "[-]"); }

// One entry serves all tasks with the same key: they share its counter, and its finish bits tell
// them apart. Without an entry a task stays unclaimed at progress 0.
ProgrammeTask TaskProgramme::WithProgress(ProgrammeTask task, int key) const {
    const auto found = entries_.find(key);
    if (found == entries_.end()) return task;
    const NewbieTaskSubInfo& entry = found->second;
    // Task 30205 gives 5, so the bit worth 32. The second remainder keeps the shift below 32, as a
    // shift by the full width is undefined.
    const auto bit = std::int64_t(std::int32_t(1u << unsigned(task.ConfigID % 100) % 32));  // as the server forms it
    task.finish = (entry.finish & bit) > 0;
    // A claimed task shows as full whatever the counter says. With a ParamValue of 30, a counter
    // of 29 gives 0 and one of 30 gives 1; with 0 the counter itself is the progress.
    task.process = task.finish ? task.MaxProcess : task.ParamValue < 1 ? entry.value : entry.value >= task.ParamValue;
    return task;
}

std::vector<ProgrammeTask> TaskProgramme::SortedTasks(int page) const {
    auto tasks = Tasks(page);
    // False sorts before true: a claimable task has the key (false, false), a running one (false,
    // true), a claimed one (true, true). Order decides within each group.
    std::ranges::stable_sort(
        tasks, {}, [](const ProgrammeTask& task) { return std::tuple(task.finish, !task.CanClaim(), task.Order); });
    return tasks;
}

int TaskProgramme::Score(int page) const {
    int score = 0;
    for (const ProgrammeTask& task : Tasks(page)) score += task.finish ? task.Score : 0;
    return score;
}

std::vector<ScoreReward> TaskProgramme::ScoreRewards(int page) const {
    // Before Load, after Clear or for a page outside 1 to 7 the flag is 0.
    const int score = Score(page), flag = flags_ && page >= 1 && page <= pages ? (*flags_)[std::size_t(page - 1)] : 0;
    std::vector<ScoreReward> rewards;
    for (const IntPair& tier : pairs(ScoreRewardCell(page))) {
        // The size before the push is the tier's index from 0, so the order in the cell must match
        // that of the bits. At score 60, tiers of 30, 60 and 90 with the first claimed leave just
        // the second claimable.
        const bool claimed = HasBit(flag, int(rewards.size()));
        rewards.push_back({tier.first, tier.second, claimed, !claimed && tier.first <= score});
    }
    return rewards;
}

bool TaskProgramme::RewardNotice(int page) const {
    if (page < 1) {
        for (int each = 1; each <= pages; ++each)
            if (RewardNotice(each)) return true;
        return false;
    }
    // A closed page gives no notice, even if its tasks are fulfilled.
    return IsOpen(page) && (std::ranges::any_of(Tasks(page), &ProgrammeTask::CanClaim) ||
                            std::ranges::any_of(ScoreRewards(page), &ScoreReward::claimable));
}

std::string TaskProgramme::Des(const ProgrammeTask& task) const {
    const auto field = [&](std::string_view name) { return GetDataString(task, name); };
    return "[7a3f25]" + Utils::GetFormatStr(LanguageManager::GetLanguage(task.desLid), field, "") + "[-]";
}

std::string TaskProgramme::GetDataString(const ProgrammeTask& task, std::string_view field) const {
    if (field == "count") return std::to_string(task.process);
    if (field == "parama") return std::to_string(task.MaxProcess);
    if (field == "paramb") return std::to_string(task.ParamValue);
    if (field == "adventure") return Door::FindLevelSource(task.ParamValue).value_or(LevelSource{}).name;
    if (field == "equip") return LanguageManager::GetItemSubTypeName(task.ParamValue);
    return emphasised(field);
}

bool TaskProgramme::ShowsLink(const ProgrammeTask& task) const {
    const auto link = LinkType(task.LinkType);
    return task.LinkParam > 0 || link == LinkType::Brave || link == LinkType::MercenaryCombat ||
           link == LinkType::KingdomMap;
}

void TaskProgramme::Load(std::string_view flags, const std::vector<NFMsg::MsgNovice>& entries) {
    const auto byPage = keyedPairs(flags);
    // A load replaces everything, so entries that the new list lacks are gone. If a config comes
    // twice, the first entry stays, as try_emplace doesn't overwrite. No action fires here, unlike
    // in Update.
    Clear();
    flags_.emplace();
    for (int page = 1; page <= pages; ++page) (*flags_)[std::size_t(page - 1)] = valueOf(byPage, page);
    for (const NFMsg::MsgNovice& entry : entries)
        entries_.try_emplace(entry.config, NewbieTaskSubInfo{entry.finish, entry.value});
}

void TaskProgramme::Update(const NFMsg::MsgNovice& entry) {
    // Stored before the action fires, so that listeners read the new progress.
    entries_[entry.config] = {entry.finish, entry.value};
    actionTaskUpdate();
}

bool TaskProgramme::SetFlag(int page, int flag) {
    // Before Load there are no flags to set, so a valid page is refused too.
    if (!flags_ || page < 1 || page > pages) return false;
    (*flags_)[std::size_t(page - 1)] = flag;
    actionFlagUpdate();
    return true;
}

void TaskProgramme::Clear() {
    entries_.clear();
    flags_.reset();
}

// ---- the newcomer's days

std::vector<ProgrammeTask> EarlyTasks::Tasks(int day) const {
    std::vector<ProgrammeTask> tasks;
    // Tasks are keyed by paramType, so those of one type share a counter, even across days.
    const auto* page = expectedRow<NewbieTaskDaysData>(day);
    for (const int id : ints(page ? page->tasks : ""))
        if (const auto* task = expectedRow<NewbieTaskData>(id))
            tasks.push_back(WithProgress({id, task->desLid, task->paramA, task->paramB, task->score, task->rewardID,
                                          task->linkType, task->linkParam, task->showOrder},
                                         task->paramType));
    return tasks;
}

std::string EarlyTasks::ScoreRewardCell(int day) const {
    const auto* page = row<NewbieTaskDaysData>(day);
    return page ? page->scoreReward : "";
}

bool EarlyTasks::ShowsLink(const ProgrammeTask& task) const {
    return TaskProgramme::ShowsLink(task) || task.LinkType == int(LinkType::Origin);
}
void EarlyTasks::ClaimTask(int task) { Send(NFMsg::NoviceReq{task}); }
void EarlyTasks::ClaimScoreReward(int day, int index) { Send(NFMsg::NoviceProcessReq{day, index}); }

// ---- the career's pages

std::vector<ProgrammeTask> CareerTasks::Tasks(int number) const {
    std::vector<ProgrammeTask> tasks;
    // Career 3, page 2 is row 302; with a count of 4 its tasks are 30201 to 30204. They use the
    // page's id as key and so share one counter.
    const auto* page = expectedRow<CareerTaskData>(Career * 100 + number);
    if (!page) return tasks;
    for (int id = page->id * 100 + 1; id <= page->id * 100 + page->count; ++id)
        if (const auto* task = expectedRow<CareerTaskSubData>(id))
            tasks.push_back(WithProgress({id, task->desLid, task->paramA, task->paramB, task->score, task->rewardID,
                                          task->linkType, task->linkParam, id},
                                         page->id));
    return tasks;
}

std::string CareerTasks::ScoreRewardCell(int number) const {
    const auto* page = row<CareerTaskData>(Career * 100 + number);
    return page ? page->scoreReward : "";
}

std::string CareerTasks::GetDataString(const ProgrammeTask& task, std::string_view field) const {
    if (field != "career") return TaskProgramme::GetDataString(task, field);
    const auto* lineup = row<LineupData>(Career);
    return lineup ? emphasised(LanguageManager::GetLanguage(lineup->nameLid)) : "no career";
}

void CareerTasks::ClaimTask(int task) { Send(NFMsg::CareerTaskReq{task}); }
void CareerTasks::ClaimScoreReward(int page, int index) { Send(NFMsg::CareerTaskProcessReq{page, index}); }
void CareerTasks::CareerSelect(int career) {
    // A second choice is dropped while the first is still under way.
    if (!IsUnderWay<NFMsg::CareerSelectReq>()) Send(NFMsg::CareerSelectReq{career});  // it is for good
}
void CareerTasks::CareerSummon() { Send(NFMsg::CareerSummonReq{}); }

}  // namespace game
