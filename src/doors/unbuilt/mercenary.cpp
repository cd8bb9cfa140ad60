#include "doors/mercenary.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("MercenaryManager")
UNBUILT("MercenaryStage")
UNBUILT("BattleType::mercenary")

void Door::ShowPmText(std::int64_t, const ChatPreview&) {}

void Door::OpenCardsInBattle(std::vector<MercenarySkill>) { Unbuilt::Called(); }
bool Door::HasMercenaryRun() { return false; }
bool Door::IsMercenaryRunEndless() { return false; }
LoadingWatcher Door::GetMercenaryLoadingProcess() { return {}; }
int Door::MercenaryAttribute(AttributeName) { return 0; }
engine::Subscription Door::OnMercenaryAttributeChange(std::function<void()>) { return {}; }
std::string Door::MercenaryName(int) { return {}; }
void Door::ShowWonFate(int) { Unbuilt::Called(); }
int Door::MercenaryLineupReached(int) { return 0; }

void Door::StartFirstMercenaryRun() { Unbuilt::Called(); }
int Door::MercenaryRunDifficulty() { return 0; }

std::string Door::MercenaryEndlessName() { return {}; }
std::optional<Door::RunStanding> Door::MercenaryStanding() { return {}; }
const TeamInfo* Door::MercenaryTeam() { return nullptr; }
void Door::MercenaryFormationChange(std::int64_t, int) { Unbuilt::Called(); }
void Door::LimitMercenaryShop(const std::vector<int>& positions) {
    if (!positions.empty()) Unbuilt::Called();
}

}  // namespace game
