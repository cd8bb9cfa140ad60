// The mercenary run.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool HasMercenaryRun();  // one is under way
bool IsMercenaryRunEndless();
LoadingWatcher GetMercenaryLoadingProcess();

}  // namespace game::Door
