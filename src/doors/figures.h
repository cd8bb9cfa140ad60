// Character models and their previews.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void ShowSpeakerModel(engine::ui::Picture& preview, int modelID);  // model 0: lets go of the one that is shown

}  // namespace game::Door
