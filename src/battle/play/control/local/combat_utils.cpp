#include "battle/play/control/local/combat_utils.h"

#include "battle/engine/api.h"
#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/battle_kinds.h"
#include "core/battle_type.h"
#include "model/hero/mob_info.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

constexpr int guLingHero = 700;  // whom the ability GuLing calls
constexpr std::size_t mostFriendsCalled = 3;

void addParams(Korvane::ParamSet& params, AttributeView more) {
    for (const IntPair& one : more) params.AddAttributeValue(ParamType(one.first), one.second);
}

// With what its owner has extended.
Korvane::KorAbilityData abilityOf(const AbilityInfo& ability) {
    Korvane::KorAbilityData data = GetAbilityData(ability.Data(), ability.Level(), nullptr);
    addParams(data.paramSet, ability.ParamSet());
    return data;
}

Korvane::KorSkillData cardOf(const SkillInfo& skill) {
    Korvane::KorSkillData data =
        GetKorSkillData(skill.SkillData(), row<SkillRankData>(skill.ConfigID() * 100 + skill.Level()));
    data.limitBuffs = skill.LimitBuffs();
    return data;
}

// The rune KuangWuSix raises the chance of abilities that hit an area.
void CheckAoeAbility(Korvane::KorAbilityData& ability, const AbilityInfo* kuangWu) {
    static constexpr AbilityType areaTypes[] = {
        AbilityType::AttackRange, AbilityType::AttackAddJian, AbilityType::AttackAddSkill, AbilityType::ZiBao,
        AbilityType::LuanWu,      AbilityType::HunZhan,       AbilityType::SwordQi};
    if (std::ranges::count(areaTypes, ability.abilityType) == 0) return;
    const int chance = ability.paramSet[ParamType::probabilityParam];
    ability.paramSet[ParamType::probabilityHelpParam] += chance;
    if (kuangWu)
        ability.paramSet[ParamType::probabilityParam] += kuangWu->GetParam(ParamType::probabilityParam) * chance / 100;
}

// Skins give no stats where players are ranked against each other, nor in the mercenary run.
PropertyPart GetPropertyPart(BattleType type) {
    const bool plain = type == BattleType::mercenary ||
                       (HelpUtils::IsPvp(type) && type != BattleType::fungame && type != BattleType::legend_contest);
    return plain ? PropertyPart::pvp : PropertyPart::pve;
}

void describeFighter(const ActorInfo& actor, PropertyPart parts, Korvane::KorSoldier& out) {
    out.configID = actor.ConfigID();
    out.attackRange = actor.InitAttackRange();
    out.moveRange = actor.InitMoveRange();
    SetModel(out, actor.ModelID());
    for (const int careerRace : actor.GetCareerRaces(false)) out.careerRace.add(CareerRace(careerRace));
    out.propertySet = actor.GetSumPropertySet(parts);
    out.protectPropertySet = actor.GetProtectPropertySet(parts);
}

bool anyHas(const Korvane::Soldiers& fighters, AbilityType type) {
    return std::ranges::any_of(fighters, [type](const Korvane::KorSoldier* fighter) {
        return std::ranges::count(fighter->abilitys, type, &Korvane::KorAbilityData::abilityType) > 0;
    });
}

}  // namespace

const BattleKind& CombatUtils::Kind() const { return BattleKind::Of(type_); }

const BuffData* CombatUtils::buffRow(int id) const { return row<BuffData>(id); }
const PropertyData* CombatUtils::propertyRow(int id) const { return row<PropertyData>(id); }

std::optional<Korvane::KorSkillData> CombatUtils::makeSkill(int id, int level) const {
    const SkillPtr skill = SkillInfo::NewSkillInfo(id, level);
    return skill ? std::optional(cardOf(*skill)) : std::nullopt;
}

// ---- Heroes

void CombatUtils::GetKorSoldier(const PartnerInfo& hero, Korvane::KorSoldier& out) const {
    out.soldierID = hero.id;
    out.soldierType = Korvane::SoldierType::partner;
    out.clothesID = hero.Cloth();
    out.combatPos = hero.Formation();
    describeFighter(hero, GetPropertyPart(type_), out);
    AddProperties(out, Kind().heroProperties);
    addAbilities(hero, out);
    const std::vector<SkillPtr> skills = hero.GetSkillInfoList(true);
    for (const SkillPtr& skill : skills) {
        if (!IsHeroCard(skill->SkillType())) continue;
        Korvane::KorSkillData card = cardOf(*skill);
        UpdateAssistSkill(card, skills);
        out.skills.add(Keep(std::move(card)));
    }
}

void CombatUtils::addAbilities(const PartnerInfo& hero, Korvane::KorSoldier& out) const {
    const auto counts = [](const AbilityPtr& one) {
        return IsOwnAbility(one->AbilityType(), Korvane::SoldierType::partner);
    };
    const std::vector<AbilityPtr> ofRunes = hero.GetRuneAbilitys();
    const auto kuangWu = std::ranges::find(ofRunes, AbilityType::KuangWuSix, &AbilityInfo::AbilityType);
    const auto addStrengthened = [&](const AbilityInfo& ability) {
        Korvane::KorAbilityData data = abilityOf(ability);
        CheckAoeAbility(data, kuangWu == ofRunes.end() ? nullptr : kuangWu->get());
        UpdateAssistAbility(data, hero.GetAbilityInfoList());
        out.abilitys.add(Keep(data));
    };

    for (const AbilityPtr& ability : hero.GetAbilityInfoList())
        if (counts(ability)) addStrengthened(*ability);
    std::set<int> uniqueWorn;
    for (const AbilityPtr& ability : hero.GetEquipAbilitys()) {
        if (!counts(ability)) continue;
        if (ability->AbilityType() == AbilityType::KillingAddAttack && Kind().killCount)
            out.SoldierKillingCount = Kind().killCount(hero.id);
        if (!ability->IsUnique() || uniqueWorn.insert(ability->ConfigId()).second) addStrengthened(*ability);
    }
    for (const AbilityPtr& ability : ofRunes)
        if (counts(ability)) out.abilitys.add(Keep(abilityOf(*ability)));
}

void CombatUtils::UpdateAssistAbility(Korvane::KorAbilityData& ability,
                                      const std::vector<AbilityPtr>& abilities) const {
    for (const AbilityPtr& one : abilities) {
        const bool assists = one->AbilityType() == AbilityType::Assist ||
                             (one->AbilityType() == AbilityType::PveAssist && !HelpUtils::IsPvp(type_));
        if (assists && one->AssistAbilityID() == ability.configID) addParams(ability.paramSet, one->ParamSet());
    }
}

void CombatUtils::UpdateAssistSkill(Korvane::KorSkillData& card, const std::vector<SkillPtr>& skills) const {
    for (const SkillPtr& one : skills) {
        const bool assists = one->SkillType() == SkillType::Assist ||
                             (one->SkillType() == SkillType::PveAssist && !HelpUtils::IsPvp(type_));
        if (assists && one->AssistSkillID() == card.configID) addParams(card.paramSet, one->GetParamSet());
    }
}

void CombatUtils::AddProperties(Korvane::KorSoldier& soldier,
                                const std::function<std::vector<int>()>& propertyRows) const {
    if (!propertyRows) return;
    for (const int id : propertyRows())
        if (const Korvane::AttributeProtectSet* stats = GetPropertySet(id))
            soldier.propertySet.AddAttributeProtectSet(*stats);
}

// ---- Monsters

Korvane::KorSoldier* CombatUtils::GetKorSoldierByMob(Korvane::KorPlayer& player, int mobID,
                                                     std::int64_t soldierID) const {
    Korvane::KorSoldier& soldier = player.combat().NewSoldier(player);
    soldier.soldierID = soldierID;
    return GetSoldier(mobID, 1, soldier) ? &soldier : nullptr;
}

bool CombatUtils::GetSoldier(int32_t mobID, int32_t, Korvane::KorSoldier& out) const {
    const auto mob = mobID != 0 ? MobInfo::NewMobInfo(mobID, Kind().mobRounds ? Kind().mobRounds() : 0) : nullptr;
    if (!mob) return false;
    out.soldierType = Korvane::SoldierType::mob;
    out.soldierFlag |= mob->SoldierFlag();
    describeFighter(*mob, PropertyPart::pve, out);
    for (const AbilityPtr& ability : mob->GetAbilityInfoList())
        if (IsOwnAbility(ability->AbilityType(), out.soldierType)) out.abilitys.add(Keep(abilityOf(*ability)));
    for (const SkillPtr& skill : mob->GetSkillInfoList()) out.skills.add(Keep(cardOf(*skill)));
    return true;
}

// ---- Sides

std::vector<PartnerPtr> CombatUtils::GetSubstitutesPartner(const Korvane::Soldiers& fighters) {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<PartnerPtr> called;
    if (anyHas(fighters, AbilityType::HuanPeng)) {  // calls the weakest archers who stayed at home
        called = team.GetPartnerList([&fighters](const PartnerInfo& hero) {
            const auto isHero = [&hero](const Korvane::KorSoldier* one) { return std::abs(one->soldierID) == hero.id; };
            return CareerRace(hero.Career()) == CareerRace::gongjianshou && std::ranges::none_of(fighters, isHero);
        });
        std::ranges::sort(called, {},
                          [](const PartnerPtr& hero) { return std::pair(hero->GetScore(), hero->ConfigID()); });
        called.resize(std::min(called.size(), mostFriendsCalled));
    }
    if (anyHas(fighters, AbilityType::GuLing))
        if (PartnerPtr spirit = team.GetPartnerByConfigID(guLingHero)) called.push_back(std::move(spirit));
    return called;
}

}  // namespace game
