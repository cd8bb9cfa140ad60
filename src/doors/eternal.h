// The eternal expedition.
#pragma once
#include "core/attribute_name.h"
#include "doors/fwd.h"

namespace game::Door {

void OpenEternal();
int EternalAttribute(AttributeName name);  // a balance of the expedition
engine::Subscription OnEternalAttributeChange(std::function<void()> then);
void EndEternalRun();

}  // namespace game::Door
