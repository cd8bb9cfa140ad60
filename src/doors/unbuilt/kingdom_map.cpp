#include "doors/kingdom_map.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

// The kingdom map answers as if nobody is on it, and opening or querying anything logs an error.
UNBUILT("KingdomStage")
UNBUILT("KingdomShikongStage")
UNBUILT("BattleType::kingdom")
UNBUILT("BattleType::kingdomwar")

std::string Door::GetMapCopyName(int) { return "unknown map"; }

bool Door::IsOnKingdomMap() { return false; }
// None agrees with IsOnKingdomMap() being false; change the two together.
std::optional<StageType> Door::KingdomMapStage() { return {}; }
void Door::QueryKingdomWar() { Unbuilt::Called(); }
// The callback is dropped, so a caller that waits for it stays waiting.
engine::Subscription Door::OnKingdomWarLoaded(std::function<void()>) { return {}; }
void Door::OpenKingdomWarSpoil() { Unbuilt::Called(); }

void Door::OpenKingdomWar() { Unbuilt::Called(); }

void Door::QueryKingdomMap(int) { Unbuilt::Called(); }
engine::Subscription Door::OnKingdomMapLoaded(std::function<void()>) { return {}; }

}  // namespace game
