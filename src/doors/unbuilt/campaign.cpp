#include "doors/campaign.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("AdventureManager")
UNBUILT("RoamManager")
UNBUILT("AdventureStage")
UNBUILT("RoamStage")
UNBUILT("PopShowType::RoamDialog")
UNBUILT("PopShowType::RoamBuff")
UNBUILT("PopShowType::RoamNotice")
UNBUILT("PopShowType::AdventureGold")
UNBUILT("BattleType::adventure")
UNBUILT("BattleType::roammap")

void Door::OpenCampaign() { Unbuilt::Called(); }
void Door::OpenAdventureEnd(const NFMsg::AdventureCombatResultAck&) { Unbuilt::Called(); }
LoadingWatcher Door::GetAdventureLoadingProcess() { return {}; }
int Door::AdventureStars(int) { return 0; }
std::optional<LevelSource> Door::FindLevelSource(int) { return {}; }
void Door::QueryChapterOfLevel(int) { Unbuilt::Called(); }
engine::Subscription Door::OnLevelsChanged(std::function<void()>) { return {}; }
void Door::ShowLevelPanel(MyWindow&, engine::Object&, int) { Unbuilt::Called(); }
bool Door::CheckRoamMap(bool) { return false; }

void Door::ShowTestInvitation(int, int) { Unbuilt::Called(); }

}  // namespace game
