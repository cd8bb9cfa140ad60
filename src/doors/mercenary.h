// The mercenary run.
#pragma once
#include "core/attribute_name.h"
#include "doors/fwd.h"

namespace game::Door {

bool HasMercenaryRun();  // one is under way
bool IsMercenaryRunEndless();
LoadingWatcher GetMercenaryLoadingProcess();
int MercenaryAttribute(AttributeName name);  // a balance of the run
engine::Subscription OnMercenaryAttributeChange(std::function<void()> then);
std::string MercenaryName(int difficulty);

}  // namespace game::Door
