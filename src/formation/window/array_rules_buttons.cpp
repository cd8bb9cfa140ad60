// The plain rules' texts, saved formations and buttons.
#include "battle/play/control/combat_manager.h"
#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "formation/window/array_cells.h"
#include "formation/window/array_rules.h"
#include "formation/window/formation_notices.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

using LanguageManager::GetLanguage;

// ---- texts

std::string ArrayRules::Title() const {
    using enum BattleType;
    static const std::map<BattleType, std::vector<int>> titles = {{adventure, {262}},
                                                                  {arena, {263}},
                                                                  {pvp, {266}},
                                                                  {brave, {265}},
                                                                  {peak, {267}},
                                                                  {teach, {268}},
                                                                  {eternal, {6010}},
                                                                  {christmas, {410178}},
                                                                  {kingdom, {410244}},
                                                                  {yuandan, {410290}},
                                                                  {teamcopy, {410290}},
                                                                  {mentor, {410492}},
                                                                  {competition, {410524}},
                                                                  {test, {410532}},
                                                                  {stronghold, {410562}},
                                                                  {sindragon, {3990}},
                                                                  {fatewar, {64801}},
                                                                  {testdefense, {410786, 410250}},
                                                                  {testattack, {410786, 410784}}};
    if (param_.formationType == FormationType::silent) return GetLanguage(410620);
    if (param_.battleType == arena && param_.formationType == FormationType::arena_atk_formation)
        return GetLanguage(264);
    std::string title = param_.title;
    if (const auto found = titles.find(param_.battleType); title.empty() && found != titles.end())
        for (const int text : found->second) title += GetLanguage(text);
    return title;
}

std::string ArrayRules::NameOf(const FormationInfo& formation) const {
    return FormationName(formation.name, formation.index);
}

std::string ArrayRules::Requirement() const {
    constexpr int withoutCareer = 20;
    if (param_.needCareers.empty()) return param_.requirement;
    std::string names;
    for (const int& id : param_.needCareers) {
        if (&id != &param_.needCareers.front()) names += GameUtils::Comma();
        const auto* lineup = row<LineupData>(id);
        names += GetLanguage(lineup ? lineup->nameLid : id == withoutCareer ? 2020 : 0);
    }
    return GetLanguage(136, "[39e12f]" + names + "[-]");
}

ArrayButtons ArrayRules::Buttons() const {
    return {.save = param_.canSaveIndex,
            .saveText = param_.battleType == BattleType::arena ? 410403 : 95,
            .confirmText = param_.challengeLanId};
}

// ---- saved formations

std::vector<FormationInfo> ArrayRules::Formations() const {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<FormationInfo> all = team.GetAllFormationInfo();
    all.resize(std::min(all.size(), std::size_t(std::max(team.ArrayPosCount(), 0)) + freeFormations + 1));
    return all;
}

std::optional<FormationInfo> ArrayRules::First() const {
    const TeamManager& team = *TeamManager::Instance;
    if (param_.battleType == BattleType::brave) return team.GetFormationByIndex(team.memory->braveFormationIndex);
    if (param_.formationIndex >= 1) return team.GetFormationByIndex(param_.formationIndex);
    switch (param_.battleType) {
        case BattleType::testdefense: return team.GetFormationByIndex(team.memory->ChallengeTestDefIndex);
        case BattleType::testattack: return team.GetFormationByIndex(team.memory->ChallengeTestAtkIndex);
        case BattleType::endless_journey: return team.GetFormationByIndex(team.HeavenFormationIndex());
        case BattleType::test:
            if (const int index = CombatManager::Instance->testFormation1; index > 0)
                return team.GetFormationByIndex(index);
            [[fallthrough]];
        default: return team.GetFormation(param_.formationType);
    }
}

bool ArrayRules::ShowsFightMark(const FormationInfo& formation) const {
    const FormationType kind = param_.formationType;
    return kind != FormationType::arena_atk_formation && kind != FormationType::endless_journey_formation &&
           param_.battleType != BattleType::brave && TeamManager::Instance->GetFormationIndex(kind) == formation.index;
}

void ArrayRules::Switch(const FormationInfo& tapped) {
    WindowMemory& memory = *TeamManager::Instance->memory;
    if (param_.battleType == BattleType::adventure && CheckNormalChange() && !Working().empty())
        Store(WorkingFormation());
    if (param_.battleType == BattleType::testattack) memory.ChallengeTestAtkIndex = tapped.index;
    if (param_.battleType == BattleType::testdefense) memory.ChallengeTestDefIndex = tapped.index;
    Edit(tapped);
}

void ArrayRules::Follow(engine::Subscriptions& whileOpen) {
    whileOpen += TeamManager::Instance->actionFormationInfoUpdate.add([this](const FormationInfo&) {
        constexpr int defenceSaved = 3062;
        if (param_.formationType == FormationType::arena_def_formation) GameNotice::ShowNotcie(defenceSaved);
        OnStored();
    });
}

FormationInfo ArrayRules::LastSaved() const {
    const std::vector<FormationInfo> all = Formations();
    return FindFormation(all, mInfo.index).value_or(mInfo);
}

void ArrayRules::OnStored() {
    mInfo = LastSaved();
    actionRedraw(formationList | heroCells | buttons);
}

// ---- the buttons

bool ArrayRules::RefusesEmpty() const { return TellsOfEmpty(Working()); }

void ArrayRules::Confirm() {
    if (!RefusesEmpty() && param_.callbackOK) param_.callbackOK(WorkingFormation(), mInfo.index);
}

void ArrayRules::Save() {
    using enum BattleType;
    if (RefusesEmpty()) return;
    if (param_.callbackSet) param_.callbackSet(WorkingFormation());
    const BattleType kind = param_.battleType;
    if (kind != adventure && kind != test && kind != testdefense && kind != testattack) actionClose();
}

void ArrayRules::Store(const FormationInfo& formation) { TeamManager::Instance->requests->SendFormation(formation); }

void ArrayRules::Rename(const std::string& name) {
    mInfo = LastSaved();
    mInfo.name = name;
    Store(mInfo);
    actionRedraw(formationList | buttons);
}

bool ArrayRules::CheckNormalChange() const {
    const auto stored = TeamManager::Instance->GetFormationByIndex(mInfo.index);
    if (!stored) return !Working().empty();
    return stored->name != mInfo.name || !FormationSet::Same(stored->mListPos, Working());
}

void ArrayRules::SaveAtClose() {
    FormationInfo formation = mInfo;
    formation.SetPosData(Working());
    if (formation.name.empty()) formation.name = EditedName();
    Store(formation);
}

void ArrayRules::Close() {
    constexpr int saveFirst = 3023;
    if (param_.canUseFriendPartner || !param_.needCareers.empty() || !CheckNormalChange()) return actionClose();
    const auto self = shared_from_this();
    const auto save = [self] {
        self->SaveAtClose();
        self->actionClose();
    };
    GameNotice::ShowConfrimWindow(saveFirst, save, [self] { self->actionClose(); });
}

}  // namespace game
