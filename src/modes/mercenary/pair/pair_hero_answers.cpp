// A pair's heroes, and the abilities and skills in their slots.
#include "content/hero_lookups.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"

namespace game {

void PairMercenaryManager::listenToHeroes() {
    using namespace NFMsg;
    constexpr int textBought = 910, textAbilityRaised = 913, textSkillRaised = 914;
    messages_.Register<PmPartnerAck>([=, this](const PmPartnerAck& ack) {
        if (AddPmPartner(*ack.partner)) say(Vanguard(), textBought);
    });
    registerOfThisRun<PmPartnerAttrAck>([this](const PmPartnerAttrAck& ack) {
        if (const PartnerPtr hero = GetPartner(ack.id)) hero->SetPartnerAttribute(AttributeName(ack.attr), ack.value);
    });
    messages_.Register<PmPartnerQueryAck>([this](const PmPartnerQueryAck& ack) {
        actionCaller.CallAction(actionQueryPartnerCareer, ack.partner, ack.careers);
    });
    messages_.Register(this, &PairMercenaryManager::OnPmPartnerUpAck);

    messages_.Register<PmLoadAbilityAck>([this](const PmLoadAbilityAck& ack) {
        for (const PmAbility& ability : ack.abilitys) UpdateAbility(ability);
    });
    messages_.Register<PmAbilityAck>([this](const PmAbilityAck& ack) { UpdateAbility(*ack.ability); });
    registerOfThisRun<PmRemoveAbilityAck>([this](const PmRemoveAbilityAck& ack) { RemoveAbility(ack.ability); });
    registerOfThisRun<PmAbilityUpAck>([=, this](const PmAbilityUpAck& ack) {
        const PartnerPtr hero = GetPartner(ack.id);
        if (!hero) return;
        hero->UpdatePmAbilityGird(*ack.abilityGird);
        say(Logistics(), textAbilityRaised);
    });

    messages_.Register<PmLoadSkillAck>([this](const PmLoadSkillAck& ack) {
        for (const PmSkill& skill : ack.skills) UpdateSkill(skill);
    });
    messages_.Register<PmSkillAck>([this](const PmSkillAck& ack) { UpdateSkill(*ack.skill); });
    registerOfThisRun<PmSkillUpAck>([=, this](const PmSkillUpAck& ack) {
        const PartnerPtr hero = GetPartner(ack.id);
        if (!hero) return;
        hero->UpdatePmSkillGird(*ack.skillGird);
        say(Logistics(), textSkillRaised);
    });
}

PartnerPtr PairMercenaryManager::AddPmPartner(const NFMsg::PmPartner& msg) {
    if (PartnerPtr known = GetPartner(msg.id)) {
        known->UpdateMsg(msg);
        return known;
    }
    PartnerPtr hero = PartnerInfo::NewPartnerInfo(msg);
    if (hero) Adopt(hero);
    return hero;
}

void PairMercenaryManager::OnPmPartnerUpAck(const NFMsg::PmPartnerUpAck& ack) {
    constexpr int textCareerChosen = 911, textRaised = 912;
    const PartnerPtr hero = AddPmPartner(*ack.partner);
    if (!hero) return;
    say(Vanguard(), ack.partner->level == 1 ? textCareerChosen : textRaised,
        GameUtils::GetCareerRaceName(hero->Career()));
    actionCaller.CallAction(actionPartnerLevelUp, hero->id, ack.addskillid);
}

void PairMercenaryManager::takeOffHero(AbilityInfo& ability) {
    if (const PartnerPtr hero = GetPartner(ability.PartnerID())) hero->RemoveAbilityInfo(ability.ConfigId());
}

void PairMercenaryManager::UpdateAbility(const NFMsg::PmAbility& msg) {
    AbilityPtr ability = mDicAbilityInfo.get(msg.id);
    if (ability)
        takeOffHero(*ability);
    else if (!(ability = AbilityInfo::NewAbilityInfo(msg)))
        return;
    mDicAbilityInfo[msg.id] = ability;
    ability->SetActor(msg.partnerid, msg.partnerid != 0 ? msg.index : 0);
    if (const PartnerPtr hero = GetPartner(msg.partnerid)) {
        hero->AddAbilityInfo(ability);
        hero->UpdatePropertyChange();
    }
    actionCaller.CallAction(actionAbilityChange, *ability);
}

void PairMercenaryManager::RemoveAbility(std::int64_t id) {
    const AbilityPtr ability = mDicAbilityInfo.get(id);
    if (!ability) return;
    takeOffHero(*ability);
    mDicAbilityInfo.erase(id);
    actionCaller.CallAction(actionAbilityChange, *ability);
}

void PairMercenaryManager::UpdateSkill(const NFMsg::PmSkill& msg) {
    SkillPtr skill = GetSkillinfo(msg.id);
    if (!skill && !(skill = SkillInfo::NewSkillInfo(msg))) return;
    mDicSkillInfo[msg.id] = skill;
    skill->SetActor(msg.partnerid, msg.index);
    actionCaller.CallAction(actionSkillChange, *skill);
}

}  // namespace game
