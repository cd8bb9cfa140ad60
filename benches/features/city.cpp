// A frame of the fullest city without drawing: all figures, three dragons, all labels.
#include "benches/measure.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "sample/server/city/dragons.h"
#include "sample/walks/support/play.h"

static const Bench cityBench("city", [] {
    sample::Play play;
    for (const int pos : {2, 3}) play.player().of<sample::Dragons>().summon(pos, play.server().clock.now(), "Ann");
    play.signIn();
    game::TeamManager& team = *game::TeamManager::Instance;
    team.memory->CityShowPartners = team.GetPartnerList();
    // Exactly five figures, whatever the list held: a longer one is cut, a shorter one is filled
    // up with default entries.
    team.memory->CityShowPartners.resize(5);
    team.ChangeStage(game::StageType::TownStage);
    // Ten seconds pass before anything is measured, so loading the city stays out of the numbers.
    play.seconds(10);

    constexpr int frames = 900;
    // The allocations are an average over all frames, so a rare costly frame shows here though the
    // median time hides it.
    const std::size_t before = Bench::allocations;
    report("city.frame", medianMs(frames, [&play] { play.frames(); }), "ms");
    report("city.allocations", double(Bench::allocations - before) / frames, "per_frame");
});
