// The map window's update over a crowded map: 40 points in view, with 200 teams and mobs on them.
#include "benches/measure.h"
#include "engine/scene/world.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "sample/walks/kingdom/map.h"

static const Bench kingdomBench("kingdom", [] {
    using namespace game;
    constexpr int points = 40, things = 200, frames = 900;
    sample::Play play;
    KingdomMainWindow& window = sample::enterKingdomMapWithTeam(play);
    KingdomMap& map = KingdomMap::Instance();
    // Each pass sends one team and one mob under the same number, so the step of two gives 100
    // passes for 200 things.
    for (int i = 0; i < things; i += 2) {
        // The passes go round the 40 points: i = 80 is back at point 100. Points 100 to 119 end up
        // with three pairs each, the other twenty with two.
        const int pos = map.GetMapPos(100 + i / 2 % points);
        play.receive(
            NFMsg::AddKingdomMapTeamAck{.team = NFMsg::KingdomMapTeam{.id = 5000 + i, .pos = pos, .mapID = map.MapID}});
        play.receive(
            NFMsg::AddKingdomMapMobAck{.mob = NFMsg::KingdomMapMob{.id = 5000 + i, .configid = 1, .pos = pos}});
    }
    for (int i = 0; i < points; ++i) {
        engine::Object& place = engine::create(std::to_string(100 + i));
        // Lays the points out in rows of eight, 8 apart: x runs from -60 to -4 and z from -20 to
        // 12.
        place.setPosition({i % 8 * 8 - 60, 0, i / 8 * 8 - 20});
        KingdomWaySystem::Inst->actionPointView({place.name(), 100 + i, engine::Handle(&place)}, true);
    }
    map.SetAotoTargetPos(map.GetMapPos(100));

    report("kingdom.update", medianMs(frames, [&window] { window.OnUpdate(); }), "ms");
    // Allocations are counted over a second run of the same length, so that those of the measuring
    // itself stay out.
    const std::size_t before = Bench::allocations;
    for (int i = 0; i < frames; ++i) window.OnUpdate();
    report("kingdom.allocations", double(Bench::allocations - before) / frames, "per_frame");
});
