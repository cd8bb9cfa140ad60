// What the rest of the game asks of the team dungeon.
#include "battle/play/control/battle_kinds.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/battle_type.h"
#include "doors/team_dungeon.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "modes/team_dungeon/lobby/team_copy_window.h"
#include "modes/team_dungeon/room/team_copy_combat_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

std::string dungeonFightName() {
    constexpr int dungeonText = 410290;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const std::string name = LanguageManager::GetLanguage(dungeonText);
    const TeamCopyInfo* dungeon = teams.GetTeamCopyInfo();
    return dungeon ? engine::join(name, GameUtils::GetLevelString(dungeon->difficult), "-", teams.NowMaxLevel) : name;
}

void describeDungeonFight(BattleKind& kind) {
    kind.combatName = [](const CombatData&, bool) { return dungeonFightName(); };
    kind.opponentName = [](const std::string& name) { return name.empty() ? dungeonFightName() : name; };
    kind.opponentNameInStatistics = [rename = kind.opponentName](const std::string& name, bool) {
        return rename(name);
    };
}

const BattleKindEntry teamCopyKind{BattleType::teamcopy, describeDungeonFight};

const TeamCopyInfo* currentDungeon() {
    return TeamCopyManager::Instance ? TeamCopyManager::Instance->GetTeamCopyInfo() : nullptr;
}

}  // namespace

void TeamCopyManager::OpenWindow() const {
    if (!CheckUnlocked(FunType::teamcopy)) return;
    if (TeamCopyID != 0)
        UIManager::Instance()->OpenWindow<TeamCopyCombatWindow>(true);
    else
        UIManager::Instance()->OpenWindow<TeamCopyWindow>(true);
}

void Door::OpenTeamCopy() { TeamCopyManager::Instance->OpenWindow(); }
static const Entrance dungeonEntrance{LinkType::TeamCopy, Door::OpenTeamCopy};

bool Door::TeamCopyWaits() { return !currentDungeon() || !currentDungeon()->IsPassed(); }
bool Door::IsInTeamCopy() { return TeamCopyManager::Instance->TeamCopyID != 0; }
bool Door::IsTeamCopyMaster() { return TeamCopyManager::Instance->IsMaster(); }
bool Door::HoldsTeamCopy(int dungeon) { return TeamCopyManager::Instance->GetTeamCopyInfo(dungeon); }
void Door::TeamCopyInvite(std::int64_t player) { TeamCopyManager::Instance->Invite(player); }
void Door::JoinTeamCopy(std::int64_t team) {
    TeamCopyManager::Instance->JoinTeam(team, TeamCopyManager::JoinSource::chat);
}

std::optional<int> Door::TeamCopyProgress(int dungeon) {
    const TeamCopyInfo* info = TeamCopyManager::Instance->GetTeamCopyInfo(dungeon);
    return info ? std::optional(info->Progress) : std::nullopt;
}

std::optional<std::pair<int, int>> Door::CurrentTeamCopyProgress() {
    const TeamCopyInfo* info = currentDungeon();
    return info ? std::optional(std::pair{info->Progress, info->MaxLevel()}) : std::nullopt;
}

std::string Door::TeamCopyJourneyName(int dungeon) {
    const std::optional<TeamCopyInfo> info = TeamCopyInfo::NewTeamCopyInfo(dungeon, 1);
    return info ? info->JourneName() : "";
}

engine::Subscription Door::OnTeamCopyJoined(std::function<void()> then) {
    return TeamCopyManager::Instance->actionTeamCopycc.add(std::move(then));
}

engine::Subscription Door::OnTeamCopyInviteSent(std::function<void()> then) {
    return TeamCopyManager::Instance->actionTeamCopyInvite.add(std::move(then));
}

}  // namespace game
