// A player's eternal expedition, in the words of the messages that tell of it.
#pragma once
#include <map>
#include <optional>

#include "sample/server/session.h"
#include "schema/eternal.wire.h"

namespace sample {

struct EternalRecords {
    std::optional<NFMsg::MsgEternalCity> run;
    std::map<int, int> best;    // by difficulty: level x 10000 + checkpoints
    std::vector<int> finished;  // checkpoints in each chapter that the run has left
    int runsBegun = 0, eventsDrawn = 0;
};

// Changes the running expedition, and tells the client of each change. Only while there is one.
class EternalRun {
public:
    static constexpr int fullHp = 10000, chapters = 5;
    static constexpr int healingItem = 1520, revivalItem = 1521, transferItem = 1522, skipItem = 1523, keyItem = 1524,
                         tradeItem = 1525;
    explicit EternalRun(Session& session);

    bool addWater(int amount);  // below 0: pays; false: there isn't enough
    bool addStone(int amount);
    bool addItem(int item, int count);
    void gain(const std::vector<NFMsg::MsgRewardItem>& items);  // into its bag, or kept for its end

    NFMsg::MsgEternalCityPartner* hero(std::int64_t id);
    std::vector<NFMsg::MsgFormationPos> living(int team);  // with their hit points
    void changeHp(int team, int percent);                  // of the living; nobody falls by it
    void tellHeroes();                                     // those who have changed, once each
    int passed() const;

    NFMsg::MsgEternalScience workRooms(bool afterBoss);  // rooms.cpp

    Session& session;
    EternalRecords& records;
    NFMsg::MsgEternalCity& state;

private:
    std::vector<NFMsg::MsgEternalCityPartner> told_;
};

// For a request that is only answered during a run.
template <class Request> struct EternalAnswer final : AnswerTo<Request> {
    explicit EternalAnswer(void (*answer)(EternalRun&, const Request&)) : answer(answer) {}
    void give(Session& session, const Request& request) const override {
        if (!session.player->of<EternalRecords>().run) return;
        EternalRun run(session);
        answer(run, request);
    }
    void (*const answer)(EternalRun&, const Request&);
};

NFMsg::MsgEternalCity& beginEternalRun(Player& player, int difficulty);  // or the one that runs, with all his heroes
void furnishRooms(NFMsg::MsgEternalCity& run);

}  // namespace sample
