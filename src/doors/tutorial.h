// The tutorial.
#pragma once
#include "doors/fwd.h"

namespace engine {
class Object;
}

namespace game::Door {

bool IsTutorialEnd(int tutorial);
void TryAddTutorial(int tutorial);  // starts it, if it may
void RewardTutorialPartner();       // a story has been told
bool IsUIAllowModel();              // only the widgets of the running step take taps
bool IsAllowUI(engine::Object& node);
engine::Subscription OnUIAllow(std::function<void(bool locked)> then);

}  // namespace game::Door
