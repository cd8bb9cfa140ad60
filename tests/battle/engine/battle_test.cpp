// Whole battles. A failure is reproduced by its number.
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <map>
#include <set>
#include <sstream>
#include <thread>

#include "sample/folders.h"
#include "tests/battle/engine/golden_battles.h"
#include "tests/battle/engine/random_battle.h"

namespace Korvane {
namespace {

// The widest mixture of effects, used where soundness matters more than a sensible battle.
constexpr Shape any{.wild = true, .mixed = true, .byComputer = false};

// Plays one battle from its number alone and boils everything the listener heard down to one hash.
// The listener has to be added before play(), or the beginning would be missing from it.
uint64_t story(uint64_t number, const Shape& shape) {
    RandomTables tables(number, shape.wild);
    RandomBattle battle(number, tables, tables, shape);
    Story s(false);
    battle.combat.listen(s);
    battle.play();
    return s.hash;
}

// Filled through onImpactCall while IsAlwaysSound runs, and compared in Seen::unreached() with the
// classes that have something to be called for.
std::set<const ImpactClass*> called;

// Which effects took part in any battle, and which of them were never called though they have hooks.
struct Seen : KorListener {
    std::map<const ImpactClass*, std::string> listening;
    std::set<AbilityType> abilities;
    std::set<BuffType> buffs, sideBuffs;
    std::set<SkillType> cards;

    void actionUseSkill(KorCombat&, KorSkillImpact& card, KorPlayer&, const Rounds&) override {
        cards.insert(card.skillType());
    }
    // Sees only what is present at that moment, which is why the test calls it both before and
    // after a battle. A buff that came and went in between is not noticed.
    void look(const KorCombat& c) {
        for (const KorTeam* t : c.teamList) {
            for (const KorBuffImpact* b : t->buffImps) sideBuffs.insert(b->buffType());
            for (const KorSoldier* s : t->soldiers) {
                for (const KorAbilityImpact* a : s->abilityImps)
                    if (abilities.insert(a->abilityType()).second)
                        listens(a, "ability " + std::to_string(static_cast<int32_t>(a->abilityType())));
                for (const KorBuffImpact* b : s->buffImps)
                    if (buffs.insert(b->buffType()).second)
                        listens(b, "buff " + std::to_string(static_cast<int32_t>(b->buffType())));
            }
        }
    }
    // A class without hooks and events can never be called, so it is left out and not reported as
    // missing. Types that share a class share one entry, under the name seen last.
    void listens(const KorImpact* e, const std::string& name) {
        if (e->impactClass->hooks.size() + e->impactClass->events.size() > 0) listening[e->impactClass] = name;
    }
    // Empty once every registered type has been seen and every listening class has been called.
    // The battles go on until then, or until their limit.
    std::string unreached() const {
        std::string s = missing("ability ", abilities, abilityTypeCount) + missing("buff ", buffs, buffTypeCount) +
                        missing("side's buff ", sideBuffs, buffTypeCount) + missing("card ", cards, skillTypeCount);
        for (auto& [c, name] : listening)
            if (!called.count(c)) s += name + " is never called, ";
        return s;
    }
    template <class Type>
    static std::string missing(const std::string& kind, const std::set<Type>& seen, int32_t count) {
        std::string s;
        // Numbers for which no effect is registered are skipped, as no battle could ever show
        // them.
        for (int32_t i = 0; i < count; ++i)
            if (allEffects().has(Type{i}) && !seen.count(Type{i})) s += kind + std::to_string(i) + ", ";
        return s;
    }
};

TEST(Battle, IsAlwaysSound) {
    Seen seen;
    constexpr uint64_t least = 1000, most = 10 * least;  // the rarest meetings of effects may take more
    std::string undecided, runaways;
    onImpactCall = [](const ImpactClass* c) { called.insert(c); };
    // The first 1000 battles are played in any case. After that it goes on only while something is
    // unreached, and stops at 10,000 at the latest.
    for (uint64_t number = 0; number < least || (number < most && !seen.unreached().empty()); ++number) {
        RandomTables tables(number, true);
        RandomBattle battle(number, tables, tables, any);
        battle.combat.listen(seen);
        seen.look(battle.combat);
        // The state is checked after each single step, so a failure names the call that broke it.
        // A battle that needs more than 700 calls is left without a result and turns up among the
        // undecided.
        for (int calls = 0; calls < 700 && battle.step(); ++calls)
            ASSERT_EQ(whatIsWrong(battle.combat), "") << "battle " << number << " call " << calls;
        seen.look(battle.combat);
        if (battle.combat.winResult == KorResult::none) undecided += std::to_string(number) + " ";
        if (battle.combat.guard.met) runaways += std::to_string(number) + " ";
    }
    onImpactCall = nullptr;
    EXPECT_EQ(undecided, "");
    // Each number is followed by one space, so counting the spaces counts the battles.
    EXPECT_LE(std::ranges::count(runaways, ' '), 5)
        << "of random effects few may wake each other in a circle: " << runaways;
    EXPECT_EQ(seen.unreached(), "");
}

TEST(Battle, IsTheSameEveryTimeAndOnEveryThread) {
    constexpr int32_t count = 60;
    std::vector<uint64_t> first;
    // Odd numbers use the wild shape and even ones the default, so both kinds are compared. These
    // hashes come from the main thread alone, before any other is started.
    for (int32_t i = 0; i < count; ++i) first.push_back(story(i, i % 2 ? any : Shape{}));
    std::vector<std::thread> threads;
    std::atomic<int32_t> differ = 0;
    for (int t = 0; t < 4; ++t)
        threads.emplace_back([&] {
            // Each of the four threads replays all 60 battles, so the same battle may run several
            // times at once. State shared between battles would show up as a different hash. The
            // list of first results is only read here, and the counter is atomic because all
            // threads add to it.
            for (int32_t i = 0; i < count; ++i) differ += story(i, i % 2 ? any : Shape{}) != first[i];
        });
    for (std::thread& t : threads) t.join();
    EXPECT_EQ(differ, 0);
}

// Where a rule was changed on purpose, run this with GOLDEN=write and look at the difference.
TEST(Battle, GoesAsWritten) {
    const char* write = std::getenv("GOLDEN");
    for (const GoldenBattle& battle : goldenBattles()) {
        std::string file = std::string(sample::sourceFolder) + "tests/battle/engine/golden/" + battle.name + ".txt",
                    story = battle.tell();
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete when it is read below. After writing, the comparison has just the new text to
        // meet, so the real check is the difference in the files.
        if (write) std::ofstream(file) << story;
        std::ifstream written(file);
        std::istringstream told(story);
        std::string before;
        // Goes on until both texts have ended. If one is longer, its next line is compared with an
        // empty string and fails there, instead of the rest being ignored.
        for (int line = 1;; ++line) {
            std::string expected, actual;
            bool more = static_cast<bool>(std::getline(written, expected));
            if (std::getline(told, actual)) more = true;
            if (!more) break;
            ASSERT_EQ(actual, expected) << battle.name << ".txt line " << line << ", after: " << before;
            // Kept for the message, since the line before a difference usually tells where in the
            // battle it arose.
            before = actual;
        }
    }
}

}  // namespace
}  // namespace Korvane
