// Whole frames of the two busiest places: first the game's own work, then drawn at 1280 x 720 with whatever driver is
// there.
#include <GLES3/gl3.h>

#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "benches/measure.h"
#include "engine/device/window.h"
#include "engine/render/renderer.h"
#include "engine/ui/atlas.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "sample/server/city/dragons.h"
#include "sample/standins/pictures.h"
#include "tests/battle/play/playback/staged_battle.h"

namespace {

void measureOwnWork(sample::Play& play, const std::string& place) {
    constexpr int frames = 900;
    std::vector<double> times;
    times.reserve(frames);
    const std::size_t before = Bench::allocations;
    for (int i = 0; i < frames; ++i) {
        const double start = threadMs();
        play.frames();
        times.push_back(threadMs() - start);
    }
    report((place + ".allocations").c_str(), double(Bench::allocations - before) / frames, "per_frame");
    report((place + ".frame").c_str(), percentile(times, 50), "ms");
    report((place + ".frame_slowest_hundredth").c_str(), percentile(times, 99), "ms");
}

// A software driver spreads its work over the cores. Where those are busy, the processor's times tell more than the
// clock on the wall.
void measureDrawn(sample::Play& play, const std::string& place) {
    constexpr int warmUp = 10, frames = 150;  // the first ones compile shaders and fill the atlas
    std::vector<double> wall, own, all;
    for (int i = -warmUp; i < frames; ++i) {
        const double wallStart = wallMs(), ownStart = threadMs(), allStart = allThreadsMs();
        play.frames();
        engine::renderer().frame();
        glFinish();
        if (i < 0) continue;
        wall.push_back(wallMs() - wallStart);
        own.push_back(threadMs() - ownStart);
        all.push_back(allThreadsMs() - allStart);
    }
    report((place + ".drawn_frame").c_str(), percentile(wall, 50), "ms");
    report((place + ".drawn_frame_main_thread").c_str(), percentile(own, 50), "ms");
    report((place + ".drawn_frame_all_threads").c_str(), percentile(all, 50), "ms");
    report((place + ".draw_calls").c_str(), engine::renderer().counts().drawCalls, "calls");
    report((place + ".triangles").c_str(), engine::renderer().counts().triangles, "triangles");
}

using Measure = void (*)(sample::Play&, const std::string& place);

// All figures, three dragons, all labels.
void inFullestCity(Measure measure) {
    sample::Play play;
    for (const int pos : {2, 3}) play.player().of<sample::Dragons>().summon(pos, play.server().clock.now(), "Ann");
    play.signIn();
    game::TeamManager& team = *game::TeamManager::Instance;
    team.memory->CityShowPartners = team.GetPartnerList();
    team.memory->CityShowPartners.resize(5);
    team.ChangeStage(game::StageType::TownStage);
    play.seconds(10);
    measure(play, "city");
}

// Ten against ten with every effect there is, at speed 4, and too tough to end meanwhile.
void inLargestBattle(Measure measure) {
    sample::Play play;
    play.signIn();
    const game::DressedTables tables(1);
    game::StagedBattle battle(play, tables, {.shape = {.abilities = 4, .rounds = 10, .toughness = 25}});
    game::CombatManager::Instance->StartCombatRePlay(battle.Replay());
    play.window<game::BattleWindow>().SetTimeScale(int(game::BattleSpeed::Speed3));
    play.seconds(3);
    measure(play, "battle");
    play.MUST(play.opened<game::BattleWindow>());
}

const Bench framesBench("frames", [] {
    inFullestCity(measureOwnWork);
    inLargestBattle(measureOwnWork);

    const engine::OffscreenContext context;
    engine::setRenderer(engine::makeRenderer());
    ui::setSpriteSource(sample::makeSprite);
    inFullestCity(measureDrawn);
    inLargestBattle(measureDrawn);
    engine::setRenderer(nullptr);
});

}  // namespace
