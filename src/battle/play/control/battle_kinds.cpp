#include "battle/play/control/battle_kinds.h"

#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "model/formation/formation_info.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

namespace {

constexpr int numberedFormationText = 51, testEnemyText = 410532, sinDragonText = 3990, fateWarText = 64801;
constexpr int leaveTowerNotice = 3277;

bool never() { return false; }

auto fixedName(int text) {
    return [text](const CombatData&, bool) { return LanguageManager::GetLanguage(text); };
}

std::string numberedName(const CombatData& combat, bool) {
    return LanguageManager::GetLanguage(combat.nameLid, combat.battleID);
}

std::string kingdomMobName(const CombatData& combat, bool) {
    const auto* mob = row<KingdomGenMobData>(combat.battleID);
    const auto* model = mob ? row<ModelData>(mob->head) : nullptr;
    return model ? LanguageManager::GetLanguage(model->nameLid) : "";
}

std::string formationName(int index) {
    const std::optional<FormationInfo> formation = TeamManager::Instance->GetFormationByIndex(index);
    return formation && !formation->name.empty() ? formation->name
                                                 : LanguageManager::GetLanguage(numberedFormationText, index);
}

// Both sides of a test fight go by the names of the player's formations.
void describeTestFight(BattleKind& kind) {
    kind.combatName = [](const CombatData&, bool) {
        const int enemy = CombatManager::Instance->testFormation2;
        return enemy != 0 ? formationName(enemy) : LanguageManager::GetLanguage(testEnemyText);
    };
    kind.ownName = [](const std::string& name) {
        const int own = CombatManager::Instance->testFormation1;
        return TeamManager::Instance->GetFormationByIndex(own) ? formationName(own) : name;
    };
    kind.ownNameInStatistics = [](const std::string&) {
        return formationName(CombatManager::Instance->testFormation1);
    };
}

// While the battle is still on the screen, its row names the opponent.
std::string nameOfLastFight(const std::string& name, bool ofHistory) {
    const CombatManager& combat = *CombatManager::Instance;
    const bool shown = !ofHistory && GetCurStageType() == StageType::CombatStage && combat.Combat();
    return shown ? combat.GetCombatName(*combat.Combat(), true) : name;
}

SkillPtr cardAtTopLevel(std::int64_t, int skillCfgId) {
    SkillPtr card = SkillInfo::NewSkillInfo(skillCfgId, 1);
    if (card) card->SetLevel(card->MaxLevel());
    return card;
}

// What can be said of a type without its mode's manager.
BattleKind plainKind(BattleType type) {
    BattleKind kind;
    if (HelpUtils::IsPvp(type)) kind.autoAtStart = BattleKind::AutoStart::Off;
    switch (type) {
        case BattleType::adventure:
        case BattleType::brave: kind.opponentNameInStatistics = nameOfLastFight; break;
        case BattleType::mercenary:
            kind.opponentNameInStatistics = nameOfLastFight;
            kind.substitutes = false;
            kind.windowStaysOnDefeat = true;
            break;
        case BattleType::silent:
            kind.opponentNameInStatistics = nameOfLastFight;
            kind.surrenderNotice = leaveTowerNotice;
            break;
        case BattleType::arena:
        case BattleType::pvp: kind.storesAuto = false; break;
        case BattleType::competition: kind.autoAtStart = BattleKind::AutoStart::BySetting; break;
        case BattleType::teach:
            kind.combatName = [](const CombatData& combat, bool) {
                return LanguageManager::GetLanguage(combat.nameLid, combat.battleID % 100);
            };
            kind.substitutes = kind.autoButton = false;
            kind.autoAtStart = BattleKind::AutoStart::Off;
            break;
        case BattleType::eternal:
            kind.canSurrender = never;
            kind.surrenderNotice = 0;
            break;
        case BattleType::pair_mercenary: kind.canSurrender = never; break;
        case BattleType::kingdom:
            kind.combatName = kingdomMobName;
            kind.canSurrender = never;
            break;
        case BattleType::roammap: kind.ownPortrait = "w-bed"; [[fallthrough]];
        case BattleType::yuandan:
            kind.combatName = numberedName;
            kind.canSurrender = never;
            break;
        case BattleType::sindragon: kind.combatName = fixedName(sinDragonText); break;
        case BattleType::fatewar: kind.combatName = fixedName(fateWarText); break;
        case BattleType::fungame:
            kind.card = cardAtTopLevel;
            kind.leaveReplay = [] { TeamManager::Instance->ChangeStage(StageType::FunGameStage); };
            break;
        case BattleType::test: describeTestFight(kind); break;
        default: break;
    }
    return kind;
}

struct KindRecord {
    BattleKind kind;
    bool registered = false;
};

KindRecord& recordOf(BattleType type) {
    static std::map<BattleType, KindRecord> all;
    auto found = all.find(type);
    if (found == all.end()) found = all.emplace(type, KindRecord{plainKind(type)}).first;
    return found->second;
}

// No mode fights these: they name a use of the formation window, or only come in replays.
void nothingToAdd(BattleKind&) {}
const BattleKindEntry kindsWithoutMode[] = {{BattleType::pvp, nothingToAdd},
                                            {BattleType::arrayVideo, nothingToAdd},
                                            {BattleType::chat, nothingToAdd},
                                            {BattleType::testdefense, nothingToAdd},
                                            {BattleType::testattack, nothingToAdd}};

}  // namespace

const BattleKind& BattleKind::Of(BattleType type) { return recordOf(type).kind; }

BattleKindEntry::BattleKindEntry(BattleType type, void (*fill)(BattleKind& kind)) {
    KindRecord& record = recordOf(type);
    record.registered = true;
    fill(record.kind);
}

bool BattleKindEntry::Exists(BattleType type) { return recordOf(type).registered; }

}  // namespace game
