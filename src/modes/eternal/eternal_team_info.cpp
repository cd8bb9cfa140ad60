#include "modes/eternal/eternal_team_info.h"

#include "model/hero/partner_info.h"
#include "modes/eternal/eternal_terms.h"
#include "player/team_manager.h"

namespace game {

bool EternalTeamInfo::IsInFormation(std::int64_t hero) const {
    return std::ranges::find(formation, hero, &NFMsg::MsgFormationPos::partnerid) != formation.end();
}

std::vector<PartnerPtr> EternalTeamInfo::Partners() const {
    std::vector<PartnerPtr> heroes;
    for (const NFMsg::MsgFormationPos& place : formation)
        if (PartnerPtr hero = TeamManager::Instance->GetPartner(place.partnerid)) heroes.push_back(std::move(hero));
    return heroes;
}

float EternalTeamInfo::GetHpRate() const {
    const std::vector<PartnerPtr> heroes = Partners();
    float sum = 0;
    for (const PartnerPtr& hero : heroes) sum += Eternal::HpShare(hero->EternalHpRate());
    return heroes.empty() ? 0 : sum / float(heroes.size());
}

}  // namespace game
