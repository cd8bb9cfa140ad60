#include "doors/figures.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::ShowSpeakerModel(engine::ui::Picture&, int) { Unbuilt::Called(); }

}  // namespace game
