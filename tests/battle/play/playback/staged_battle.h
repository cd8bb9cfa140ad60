// A random battle of tests/battle/engine, made fit for the client: rows for all that it names, and a server that
// computes it.
#pragma once
#include <deque>
#include <functional>
#include <set>

#include "battle/play/records/battle_reporter.h"
#include "sample/walks/support/play.h"
#include "tests/battle/engine/random_battle.h"

namespace game {

// Every effect of the engine, dressed at random in the looks of the sample's rows. The client must be signed in.
class DressedTables : public Korvane::RandomTables {
public:
    explicit DressedTables(std::uint64_t number);
    bool GetSoldier(int32_t mobID, int32_t level, Korvane::KorSoldier& out) const override;
    // Without changes of the most HP, which no record tells.
    const Korvane::AttributeProtectSet* GetPropertySet(int32_t id) const override;

private:
    mutable std::map<int32_t, Korvane::AttributeProtectSet> stats_;
};

class StagedBattle : public BattleReporter<StagedBattle> {
public:
    struct Setting {
        std::uint64_t number = 1;
        Korvane::Shape shape{.fighters = 5, .abilities = 4, .buffs = 2, .cards = 3, .rounds = 5, .mixed = true};
        bool wide = false;
        bool onTheRight = false;  // the player's side is the engine's second
    };
    StagedBattle(sample::Play& client, const DressedTables& tables, const Setting& setting);
    ~StagedBattle() override;

    void Serve();          // opens it on the client, and answers its requests from now on
    std::string Replay();  // plays it to its end, unseen
    void Resynchronise();

    template <class Ack> void Report(const Ack& ack) { tell(wire::Serialize(ack)); }
    void Report(const NFMsg::KorGetSkillRoundAck& ack);
    void Report(const NFMsg::KorCombatRoundAck& ack);
    void Report(const NFMsg::KorCombatResultAck& ack);

    Korvane::KorCombat combat;
    std::deque<NFMsg::KorCombatInfo> afterRounds;  // how it stood after each action round that was sent
    NFMsg::KorCombatInfo atTheEnd;
    int firstRoundWithDrawActions = std::numeric_limits<int>::max();  // what a card draw sets off isn't shown
    std::set<int> roundsWithStepMp;       // MP that a step gives by itself is told only by the next turn's message
    std::function<void()> tellsAtLength;  // a card strikes so often that showing it takes minutes

private:
    void actionUseSkill(KorCombat& battle, Korvane::KorSkillImpact& card, KorPlayer& player,
                        const Rounds& rounds) override;
    void actionCombatRound(KorCombat& battle, const Rounds& rounds) override;
    void addSide(std::int64_t id, const DressedTables& tables, Korvane::Dice& dice, const Korvane::Shape& shape);
    void hear(std::string_view request);
    void tell(const std::string& message);

    sample::Play& client_;
    std::optional<std::string> replay_;
};

}  // namespace game
