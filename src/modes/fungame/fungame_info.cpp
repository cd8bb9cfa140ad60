#include "modes/fungame/fungame_info.h"

#include "content/joined_words.h"
#include "content/loader_manager.h"
#include "core/logging.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

PartnerPtr NewFunGameHero(int config) {
    const PartnerPtr hero = PartnerInfo::NewPartnerInfo(config, config, PartnerPlace::fungame);
    if (!hero) return nullptr;
    hero->SetLevel(FunCompetitionParamData::Instance.partnerLevel);
    hero->SetPartnerProgress(1);
    hero->SetStar(0);
    int slot = 0;
    for (const int equip : hero->Data().protectFinalEquips)
        hero->SetEquip(EquipItemInfo::NewEquipItemInfo(equip), ++slot);
    std::vector<int> abilities = hero->Data().protectAbilitys;
    abilities.push_back(hero->Data().upAbility);
    for (const int id : abilities)
        if (const AbilityPtr ability = id > 0 ? AbilityInfo::NewAbilityInfo(id, 1) : nullptr) {
            ability->SetLevel(ability->MaxLevel());
            hero->AddAbilityInfo(ability);
        }
    hero->UpdateEquipProperty();
    return hero;
}

SkillPtr NewFunGameSkill(int config) {
    const SkillPtr skill = SkillInfo::NewSkillInfo(config, 1);
    if (skill) skill->SetLevel(skill->MaxLevel());
    return skill;
}

FunGameInfo::FunGameInfo(int config, FunGameInfoType type, int index, bool used)
    : Type(type), Index(index), Config(config), use(used) {
    if (type == FunGameInfoType::Skill) {
        Skill = NewFunGameSkill(config);
        if (!Skill) Debuger::LogError(engine::join("FunGame SkillData is null !!! ID = ", config));
    } else if ((mPartner = NewFunGameHero(config))) {
        for (const int id : mPartner->Data().protectSkills)
            if (SkillPtr skill = NewFunGameSkill(id)) PartnerSkillList.push_back(std::move(skill));
    }
}

std::string FunGameStanding::WinRate() const {
    if (TotalCombatCount < 1) return "---";
    if (WinCount == TotalCombatCount) return "100%";
    const std::int64_t tenths = (std::int64_t(WinCount) * 10000 / TotalCombatCount + 5) / 10;
    return engine::join(tenths / 10, ".", std::abs(tenths % 10), "%");
}

// ---- tiers

bool IsInTier(const FunCompetitionRankData& tier, int points) { return tier.min <= points && points <= tier.max; }

const FunCompetitionRankData* LastFunGameTier(int points) {
    const FunCompetitionRankData* found = nullptr;
    for (const FunCompetitionRankData& tier : LoaderManager::Instance->GetAllConfigData<FunCompetitionRankData>())
        if (!found || IsInTier(tier, points)) found = &tier;
    return found;
}

std::string FunGameTierIcon(int points) {
    for (const FunCompetitionRankData& tier : LoaderManager::Instance->GetAllConfigData<FunCompetitionRankData>())
        if (IsInTier(tier, points)) return tier.icon;
    const FunCompetitionRankData* first = LastFunGameTier(points);
    return first ? first->icon : "";
}

int PubRefreshPrice(int paidRefreshesLeft) {
    const FunCompetitionParamData& terms = FunCompetitionParamData::Instance;
    if (terms.pubBuyList.empty()) return 0;
    const int made = std::clamp(terms.pubBuyCount - paidRefreshesLeft, 0, int(terms.pubBuyList.size()) - 1);
    return terms.pubBuyList[std::size_t(made)];
}

std::string WithCountLeft(const std::string& caption, int left, int ofADay) {
    return GameUtils::JoinWords(caption, engine::join("(", std::max(0, left), "/", ofADay, ")"));
}

}  // namespace game
