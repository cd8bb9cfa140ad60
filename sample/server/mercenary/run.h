// A player's mercenary run. Its sources: run (the record and its changes), run_team (shop, heroes, equipment),
// run_rounds and run_events.
//     if (Run run(session); run.underWay()) run.giveCoin(10);
#pragma once
#include <optional>

#include "core/attribute_name.h"
#include "sample/server/session.h"
#include "schema/mercenary.wire.h"
#include "schema/tables/mercenary_rows.wire.h"

namespace sample {

struct RunRecord {
    NFMsg::MercenaryAck told;  // as the client gets it; id 0: no run is under way
    std::vector<int> shop;
    bool shopLocked = false;
    int offersMade = 0, plainGiven = 0;
    std::optional<NFMsg::MercenaryEventAck> event;  // waits for its choice
    int reportedRound = 0;
    std::string reportAnswer;  // for a report that comes again
    std::int64_t began = 0;
    std::int64_t nextId = 3000001;  // no monster of a battle has such an id
    int earned = 0, won = 0, lost = 0, longestWins = 0, longestLosses = 0;
};

// What lasts from run to run.
struct Mercenaries {
    RunRecord run;
    int runsStarted = 0, eventsMet = 0;
    std::vector<int> unlockedSkills, unlockedEquips;
    std::map<int, std::vector<int>> keptOut;  // heroes that the shop doesn't offer, by difficulty
};

struct RunStart {
    int difficulty = 1;
    std::vector<int> fates{};
    bool endless = false;
    int strengths = 0;                          // of an endless run's enemies, three digits
    std::vector<NFMsg::MsgRewardItem> items{};  // taken along
};

// Each change is told to the client.
class Run {
public:
    explicit Run(Session& session);
    bool underWay() const { return told.id != 0; }
    const game::MercenaryData& rules() const;
    void start(const RunStart& what);  // sends the run under way instead, if there is one

    void set(game::AttributeName name, int value);
    void giveCoin(int amount), giveHp(int amount), giveExp(int amount);  // below 0: takes
    void payInterest();
    bool pay(int price);

    NFMsg::MsgPartner* hero(std::int64_t id);
    NFMsg::MsgPartner* heroOfKind(int config);
    NFMsg::MsgPartner& hire(int config);
    void setLevel(NFMsg::MsgPartner& hero, int level);
    void dismiss(std::int64_t hero);
    int topHeroLevel() const { return told.isEndless ? 4 : 3; }
    int itemCount(int config) const;
    void giveItem(int config, int count);  // below 0: takes

    NFMsg::MsgEquip* equip(std::int64_t id);
    int giveEquip(int config = 0, std::int64_t wearer = 0, int slot = 0);  // 0: the next plain piece. Gives its config
    void putEquip(NFMsg::MsgEquip& piece, std::int64_t wearer, int slot);
    void removeEquip(std::int64_t id);

    std::vector<int> pool() const;  // the heroes that the shop offers
    void restock(), sendShop();
    void endRound(bool won);  // as after a battle: pays or hurts, and answers with the round's result or the run's end
    bool nextRound();         // false: the run has ended instead, and the client is told

    Session& session;
    Mercenaries& all;
    RunRecord& record;
    NFMsg::MercenaryAck& told;

private:
    void finish(bool won);
};

void meetEvent(Run& run);  // the one that waits, or the next

// For a request that names its run. Nothing answers one for another run.
template <class Request> struct RunAnswer final : AnswerTo<Request> {
    explicit RunAnswer(void (*answer)(Run&, const Request&)) : answer(answer) {}
    void give(Session& session, const Request& request) const override {
        if (Run run(session); run.underWay() && request.mercenaryId == run.told.id) answer(run, request);
    }
    void (*const answer)(Run&, const Request&);
};

// Hears of every run that ends by itself, before the client does, and may add to what it is told. The run's record is
// still whole.
struct RunEnding {
    using Hook = std::function<void(Run&, NFMsg::MercenaryCombatEndAck&)>;
    explicit RunEnding(Hook hook) { all().push_back(std::move(hook)); }
    static std::vector<Hook>& all();
};

NFMsg::QueryMercemaryAck namedRun(Player& player);  // the run under way and the unlocks, for the lobby's query

}  // namespace sample
