// Tells the golden battles, for comparison between processors. Needs nothing but the engine.
#include <cstdio>

#include "tests/battle/engine/golden_battles.h"

int main() {
    for (const Korvane::GoldenBattle& battle : Korvane::goldenBattles()) std::fputs(battle.tell().c_str(), stdout);
}
