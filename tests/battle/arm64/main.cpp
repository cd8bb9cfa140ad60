// Tells the hash of many battles, for comparison between processors. Needs nothing but the engine.
#include <cinttypes>
#include <cstdio>

#include "tests/battle/engine/golden_battles.h"
#include "tests/battle/engine/random_battle.h"

using namespace Korvane;

int main() {
    for (const GoldenBattle& battle : goldenBattles()) std::fputs(battle.tell().c_str(), stdout);
    for (uint64_t number = 0; number < 400; ++number) {
        bool wild = number % 2;
        RandomTables tables(number, wild);
        RandomBattle battle(number, tables, tables, {.wild = wild, .mixed = wild, .byComputer = !wild});
        Story story(false);
        battle.combat.listen(story);
        battle.play();
        std::printf("%" PRIu64 " %016" PRIx64 "\n", number, story.hash);
    }
}
