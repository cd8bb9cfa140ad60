// A line for each door that the floors up to `start` call. They are weak: a test may define one for its whole program.
#include "tests/support/closed_doors.h"

#include "doors/arena.h"
#include "doors/battle.h"
#include "doors/campaign.h"
#include "doors/city.h"
#include "doors/formation.h"
#include "doors/fungame.h"
#include "doors/gear.h"
#include "doors/items.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "doors/profile.h"
#include "doors/seasonal.h"
#include "doors/shops.h"
#include "doors/silent.h"
#include "doors/tasks.h"
#include "doors/tavern.h"
#include "doors/team_dungeon.h"
#include "doors/tutorial.h"

// The ClosedDoors that a test has set up, or null. There is one slot, so a program should have one
// such object at a time: a second would take over, and the end of either empties it.
static ClosedDoors* present = nullptr;

ClosedDoors::ClosedDoors() { present = this; }
ClosedDoors::~ClosedDoors() { present = nullptr; }

// Lets the questions be asked without a ClosedDoors in the test: they then get the default values
// of its fields.
static const ClosedDoors& answers() {
    if (present) return *present;
    static const ClosedDoors neutral;
    // Building the neutral object runs the constructor, which has just entered it as present.
    // Without this line it would pass for a test's own object and collect knocks.
    present = nullptr;
    return neutral;
}
// As a default argument, the builtin gives the name of the calling function, without its
// namespace: a call in OpenPurchase records "OpenPurchase". So a door has to call this directly
// and without an argument. With no ClosedDoors present, the knock is dropped.
static void knock(const char* door = __builtin_FUNCTION()) {
    if (present) present->knocks.push_back(door);
}

// The linker prefers an ordinary definition of the same function to a weak one, without reporting
// a duplicate.
#define CLOSED [[gnu::weak]]

namespace game::Door {

// ---- commands
CLOSED void OpenAdventureEnd(const NFMsg::AdventureCombatResultAck&) { knock(); }
CLOSED void OpenArenaEnd(const NFMsg::ArenaCombatResultAck&) { knock(); }
CLOSED void OpenExplorePrize(const NFMsg::ExploreAwardAck&) { knock(); }
CLOSED void OpenItem(const ItemPtr&) { knock(); }
CLOSED void OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck&) { knock(); }
CLOSED void OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck&) { knock(); }
// The callback is dropped, not run. A test that needs it called has to define this door itself.
CLOSED void OpenPropertyTips(std::function<void()>) { knock(); }
CLOSED void OpenPurchase() { knock(); }
CLOSED void SetResultCallback(std::function<void()>) { knock(); }
CLOSED void ShowRune(const IItemInfo&) { knock(); }
CLOSED void TryAddTutorial(int) { knock(); }
// Leaves no knock, so tests that compare the whole list won't see it.
CLOSED void RewardTutorialPartner() {}

// ---- questions
CLOSED int AdventureStars(int) { return 0; }
CLOSED engine::Camera* CityCamera() { return answers().cityCamera; }
// Doors with a fixed answer, like this one, have no field in ClosedDoors; only a definition of its
// own gives a test another answer.
CLOSED bool IsBattleOpenOrAwaited() { return false; }
CLOSED std::optional<BattleType> ComingBattle() { return {}; }
CLOSED std::vector<SkillPtr> FunGameSkills(int) { return {}; }
CLOSED bool HasCompetitionMatch() { return answers().hasCompetitionMatch; }
CLOSED bool HasMercenaryRun() { return answers().hasMercenaryRun; }
CLOSED bool HasPairMercenaryRun() { return answers().hasPairMercenaryRun; }
CLOSED bool HasSilentRun() { return answers().hasSilentRun; }
CLOSED bool IsCollectWordsTime() { return false; }
CLOSED bool IsInChristmasMatch() { return answers().isInChristmasMatch; }
CLOSED bool IsMercenaryRunEndless() { return answers().isMercenaryRunEndless; }
CLOSED bool IsOnKingdomMap() { return answers().isOnKingdomMap; }
// The number is ignored: one flag answers for all tutorials, and by default they have ended.
CLOSED bool IsTutorialEnd(int) { return answers().isTutorialEnd; }
CLOSED std::optional<StageType> KingdomMapStage() { return answers().kingdomMapStage; }
CLOSED std::string KingdomName() { return {}; }
// A technology that the test hasn't listed has level 0. With {{5, 3}}, asking for 5 gives 3 and
// asking for 6 gives 0.
CLOSED int KingdomTechLevel(int technology) {
    const auto& levels = answers().kingdomTechLevels;
    return levels.contains(technology) ? levels.at(technology) : 0;
}
CLOSED int NewbieCareer() { return answers().newbieCareer; }
CLOSED std::vector<SkillPtr> PairMercenarySkills(std::int64_t) { return {}; }
CLOSED bool ShowsNewbieTasks() { return answers().showsNewbieTasks; }
CLOSED bool SilentRewardWaits() { return false; }
CLOSED std::string SpringEventEnd() { return {}; }
CLOSED bool TeamCopyWaits() { return false; }

// ---- how the loading window follows the way into a stage
CLOSED LoadingWatcher GetAdventureLoadingProcess() { return {}; }
CLOSED LoadingWatcher GetBattleLoadingProcess() { return {}; }
CLOSED LoadingWatcher GetFunGamePubLoadingProcess() { return {}; }
CLOSED LoadingWatcher GetMercenaryLoadingProcess() { return {}; }
CLOSED LoadingWatcher GetPubLoadingProcess() { return {}; }
CLOSED LoadingWatcher GetSilentLoadingProcess() { return {}; }

}  // namespace game::Door
