// 1,000 fixed random battles: 10 against 10, both sides played by the computer.
#include <ctime>

#include "benches/measure.h"
#include "tests/battle/engine/random_battle.h"

using namespace Korvane;

// Every allocation of the program passes here. A thread keeps the memory of its battles, so what they took together is
// what the largest of them needs.
static size_t allocations = 0, allocated = 0;
extern "C" void* __libc_malloc(size_t);
extern "C" void* malloc(size_t bytes) {
    ++allocations;
    allocated += bytes;
    return __libc_malloc(bytes);
}

static void wholeBattles() {
    constexpr int count = 1000;
    const RandomTables tables(1);
    std::vector<double> ms;
    ms.reserve(count);
    int64_t rounds = 0;
    size_t before = allocated, first = 0;
    for (int i = -1; i < count; ++i) {
        const std::clock_t start = std::clock();  // of the processor: the machine may have other work
        RandomBattle battle(i, tables, tables, {.toughness = 25});
        battle.play();
        rounds += battle.combat.combatRound;
        if (i < 0)
            first = allocations;
        else
            ms.push_back(double(std::clock() - start) * 1000 / CLOCKS_PER_SEC);
    }
    double total = 0;
    for (double t : ms) total += t;
    std::sort(ms.begin(), ms.end());
    report("whole_battles", count / total * 1000, "per_second");
    report("slowest_hundredth", ms[count * 99 / 100], "ms");
    report("rounds", double(rounds) / count, "per_battle");
    report("heap_allocations", double(allocations - first) / double(rounds), "per_round");
    report("memory", double(allocated - before) / 1e6, "MB");
}

// The same teams with their own hit points: fighters fall, and many battles are decided before the last round.
static void decidedBattles() {
    constexpr int count = 1000;
    const RandomTables tables(1);
    int64_t rounds = 0;
    const double start = threadMs();
    for (int i = 0; i < count; ++i) {
        RandomBattle battle(i, tables, tables, {});
        battle.play();
        rounds += battle.combat.combatRound;
    }
    report("decided_battles", count / (threadMs() - start) * 1000, "per_second");
    report("decided_rounds", double(rounds) / count, "per_battle");
}

struct Cares : KorAbilityImpact {
    void OnDodge(Hurt&) override { ++run(intParam); }
};

// One hook over 25 effects, two of which care; one stat over all layers.
static void oneFighter() {
    const RandomTables tables(1);
    Registry effects;
    effects.add<Cares>(AbilityType::EYun);
    effects.add<KorAbilityImpact>(AbilityType::FuHuo);
    const KorAbilityData cares{.abilityType = AbilityType::EYun}, other{.abilityType = AbilityType::FuHuo};
    KorCombat combat(1, tables, effects);
    KorSoldier& s = combat.AddSoldier(combat.AddPlayer(combat.AddTeam(1, true), 1));
    combat.AddSoldier(combat.AddPlayer(combat.AddTeam(-1, false), -1));
    s.propertySet[PropertyType::MaxHp] = 100;
    for (int i = 0; i < 25; ++i) s.abilitys.add(i % 12 == 5 ? &cares : &other);
    combat.InitCombat();

    KorBaseInfo& info = combat.offRecord();
    Hurt h{&s, &s, info.make(&s), info, nullptr, nullptr, nullptr, false, {}};
    constexpr int times = 1'000'000;
    report("hook",
           medianMs(15,
                    [&] {
                        for (int i = 0; i < times; ++i) {
                            combat.guard.calls = 0;
                            s.OnDodge(h);
                        }
                    }) *
               1e6 / times,
           "ns");
    int64_t sum = 0;
    report("stat",
           medianMs(15,
                    [&] {
                        for (int i = 0; i < times; ++i) sum += s.GetProperty(PropertyType::PhysicalAttack);
                    }) *
               1e6 / times,
           "ns");
    report("draw",
           medianMs(15,
                    [&] {
                        for (int i = 0; i < times; ++i) sum += combat.Random(0, 10000);
                    }) *
               1e6 / times,
           "ns");
    if (sum == 0) std::abort();
}

int main() {
    wholeBattles();
    decidedBattles();
    oneFighter();
    return 0;
}
