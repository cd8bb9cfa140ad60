// The answers that open windows.
#include "modes/mercenary/run/mercenary_manager.h"

namespace game {

void MercenaryManager::listenToOutcomes() {}
void MercenaryManager::ClearLoadingProcess() { mLoadingProcess.reset(); }

}  // namespace game
