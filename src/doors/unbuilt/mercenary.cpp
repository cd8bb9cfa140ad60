#include "doors/mercenary.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("MercenaryStage")
UNBUILT("BattleType::mercenary")

void Door::ShowPmText(std::int64_t, const ChatPreview&) {}

LoadingWatcher Door::GetMercenaryLoadingProcess() { return {}; }
void Door::ShowWonFate(int) { Unbuilt::Called(); }

}  // namespace game
