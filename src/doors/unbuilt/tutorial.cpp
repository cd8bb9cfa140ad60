/*
 * Every tutorial counts as ended and any object may be used, so callers that wait for either go
 * on.
 */
#include "doors/tutorial.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("TutorialManager")

bool Door::IsTutorialEnd(int) { return true; }
void Door::TryAddTutorial(int) { Unbuilt::Called(); }
bool Door::IsUIAllowModel() { return false; }
bool Door::IsAllowUI(engine::Object&) { return true; }
engine::Subscription Door::OnUIAllow(std::function<void(bool)>) { return {}; }

}  // namespace game
