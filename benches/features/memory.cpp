// What stays behind when a player goes from the city into a battle and back, again and again. The local server lives in
// the same process and counts too.
#include <malloc.h>

#include "battle/play/control/combat_manager.h"
#include "benches/measure.h"
#include "city/hud/main_window.h"
#include "engine/scene/world.h"
#include "model/formation/formation_info.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"

namespace {

double heapMegabytes() {
    const auto heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}

void fightAndReturn(sample::Play& play, int rounds) {
    for (; rounds > 0; --rounds) {
        game::CombatManager::Instance->TestCombat(*game::TeamManager::Instance->GetFormationByIndex(1));
        sample::fightToEnd(play);
        play.tap("TestEndWindow/close");
        play.window<game::MainWindow>();
        play.seconds(3);
    }
}

const Bench memoryBench("memory", [] {
    sample::Play play;
    play.signIn();
    fightAndReturn(play, 5);
    const double early = heapMegabytes();
    const int objects = engine::world().objectCount();
    fightAndReturn(play, 45);
    report("memory.after_5_rounds", early, "MB");
    report("memory.growth_until_50_rounds", (heapMegabytes() / early - 1) * 100, "percent");
    report("memory.objects_gained", engine::world().objectCount() - objects, "objects");
});

}  // namespace
