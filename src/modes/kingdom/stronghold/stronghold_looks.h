// The three colours of the war, and the small things that several of its windows show in them.
#pragma once
#include "engine/base/math.h"
#include "engine/ui/fwd.h"

namespace game {

struct SideLook {
    engine::Color bar, report;
    const char *frame, *tower, *badge;
    const char *flag, *beatenFlag;  // of a side that may still attack a defender, and of one that has beaten him
};
const SideLook* LookOfColour(int colour);  // none: it isn't 1 to 3

// A kingdom that isn't in the war has no icon.
void ShowHolder(engine::ui::Sprite& icon, engine::ui::Sprite& frame, int side);
void ShowNumberPlate(engine::ui::Sprite& plate, engine::ui::Label& number, int tower, int side);

}  // namespace game
