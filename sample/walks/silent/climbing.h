// A player's hands in the silent tower and on the heaven maps.
#pragma once
#include "modes/silent/heaven/silent_heaven_map_window.h"
#include "modes/silent/tower/silent_map_window.h"
#include "sample/walks/support/play.h"

namespace sample {

inline void tapFloorCell(Play& play, std::int64_t id) {
    for (const auto& cell : play.window<game::SilentMapWindow>().Cells())
        if (cell->mInfo && cell->mInfo->ID == id) return play.tap(cell);
    play.fail("the floor has no such cell");
}

inline void tapHeavenPoint(Play& play, int id) {
    auto& map = play.window<game::SilentHeavenMapWindow>();
    play.until([&] { return map.CellOf(id); });
    play.tap(map.CellOf(id));
}

// For pop-ups that take no tap at first, and then one anywhere.
template <class Window> void dismiss(Play& play) {
    play.window<Window>();
    play.seconds(1.2);
    play.tap(engine::Vec2(40, 40));
    play.until([&] { return !play.opened<Window>(); });
}

}  // namespace sample
