// What the newcomer's days and the career's pages have in common: seven pages of tasks. A claimed task adds to its
// page's score, and the score has rewards of its own. The server keeps all progress.
#pragma once
#include <array>
#include <map>

#include "engine/base/signal.h"

namespace NFMsg {
struct MsgNovice;
}  // namespace NFMsg

namespace game {

struct NewbieTaskSubInfo {
    std::int64_t finish = 0;  // a bit for each claimed task
    int value = 0;            // the counter
};

// A task as it stands now.
struct ProgrammeTask {
    int ConfigID = 0, desLid = 0;
    int MaxProcess = 0;
    int ParamValue = 0;  // above 0: the counter has to reach it, and the progress is 0 or 1
    int Score = 0, RewardID = 0, LinkType = 0, LinkParam = 0, Order = 0;
    bool finish = false;  // claimed
    int process = 0;

    bool CanClaim() const { return !finish && process >= MaxProcess; }
};

struct ScoreReward {
    int threshold = 0, reward = 0;
    bool claimed = false, claimable = false;
};

class TaskProgramme {
public:
    static constexpr int pages = 7;  // numbered from 1
    virtual ~TaskProgramme() = default;

    virtual std::vector<ProgrammeTask> Tasks(int page) const = 0;  // in the table's order
    std::vector<ProgrammeTask> SortedTasks(int page) const;        // claimable, running, claimed
    int Score(int page) const;
    std::vector<ScoreReward> ScoreRewards(int page) const;
    bool RewardNotice(int page) const;  // something can be claimed; page 0: on any
    std::string Des(const ProgrammeTask& task) const;

    virtual bool IsOpen(int page) const = 0;
    virtual bool ShowsLink(const ProgrammeTask& task) const;  // while it is running
    virtual void ClaimTask(int task) = 0;
    virtual void ClaimScoreReward(int page, int index) = 0;

    // ---- what the server tells
    void Load(std::string_view flags, const std::vector<NFMsg::MsgNovice>& entries);
    void Update(const NFMsg::MsgNovice& entry);
    bool SetFlag(int page, int flag);  // false: there is no such page
    void Clear();
    engine::Action<> actionTaskUpdate, actionFlagUpdate;

protected:
    virtual std::string ScoreRewardCell(int page) const = 0;
    virtual std::string GetDataString(const ProgrammeTask& task, std::string_view field) const;
    ProgrammeTask WithProgress(ProgrammeTask task, int key) const;

private:
    std::map<int, NewbieTaskSubInfo> entries_;
    std::optional<std::array<int, pages>> flags_;  // a bit for each claimed score reward; none: not told yet
};

class EarlyTasks final : public TaskProgramme {
public:
    int Day = 0;  // so many are open

    std::vector<ProgrammeTask> Tasks(int day) const override;
    bool IsOpen(int day) const override { return day <= Day; }
    bool ShowsLink(const ProgrammeTask& task) const override;
    void ClaimTask(int task) override;
    void ClaimScoreReward(int day, int index) override;

private:
    std::string ScoreRewardCell(int day) const override;
};

class CareerTasks final : public TaskProgramme {
public:
    bool Show = false;  // the server offers them
    int Career = 0;     // 0: not chosen yet

    std::vector<ProgrammeTask> Tasks(int page) const override;
    bool IsOpen(int) const override { return Career > 0; }
    void ClaimTask(int task) override;
    void ClaimScoreReward(int page, int index) override;
    void CareerSelect(int career);
    void CareerSummon();  // its gold hero

private:
    std::string ScoreRewardCell(int page) const override;
    std::string GetDataString(const ProgrammeTask& task, std::string_view field) const override;
};

}  // namespace game
