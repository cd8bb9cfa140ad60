#include "modes/goddess/goddess_pieces.h"

#include "content/battle_lookups.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

int GoddessTeamHp(const std::vector<int>& heroHps) {
    int sum = 0;
    for (const int hp : heroHps) sum += hp / 100;
    return sum <= 0 ? sum : sum < 10 ? 1 : sum / int(heroHps.size());
}

// ---- a team

void GoddessTeam::UpdateTeam(const NFMsg::MsgGoddessTeam& record) {
    msgTeam = record;
    SetFormation(record.formation);
    RefreshTeamHP();
}

void GoddessTeam::SetFormation(const Positions& positions) {
    msgTeam.formation = positions;
    for (const PartnerPtr& hero : Placed()) hero->SetGoddessTeam(Index());
}

void GoddessTeam::Release(const Positions& heroes) {
    std::erase_if(msgTeam.formation, [&heroes](const NFMsg::MsgFormationPos& one) {
        return std::ranges::count(heroes, one.partnerid, &NFMsg::MsgFormationPos::partnerid) > 0;
    });
}

void GoddessTeam::RefreshTeamHP() {
    std::vector<int> hps;
    for (const PartnerPtr& hero : members()) hps.push_back(hero->GoddessHp());
    TeamHp = hpChangeHistory.empty() ? GoddessTeamHp(hps) : CurTeamHp();
    if (TeamHp < 1) msgTeam.map_pos = 0;
}

void GoddessTeam::ClearPos() {
    msgTeam.map_pos = msgTeam.pilao = 0;
    for (const PartnerPtr& hero : members()) {
        hero->SetGoddessFlag(0);
        hero->SetGoddessHp(10000);
    }
    TeamHp = 100;
    hpChangeHistory.clear();
}

std::vector<PartnerPtr> GoddessTeam::members() const {
    std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList();
    std::erase_if(heroes, [this](const PartnerPtr& hero) { return hero->GoddessTeam() != Index(); });
    return heroes;
}

std::vector<PartnerPtr> GoddessTeam::Placed() const {
    std::vector<PartnerPtr> heroes;
    for (const NFMsg::MsgFormationPos& one : Formation())
        if (PartnerPtr hero = TeamManager::Instance->GetPartner(one.partnerid)) heroes.push_back(std::move(hero));
    return heroes;
}

std::string GoddessTeam::Name() const { return LanguageManager::GetLanguage(45065, Index()); }

std::string GoddessTeam::Icon() const {
    const std::vector<PartnerPtr> heroes = Placed();
    return "w-" + (heroes.empty() ? "qqs" : heroes.front()->Icon());
}

bool GoddessTeam::IsInWar() const {
    const std::vector<PartnerPtr> heroes = members();
    return MapPos() >= 1 || (!heroes.empty() && heroes.front()->GoddessFlag() >= 1);
}

void GoddessTeam::DequeueHpHistory() {
    if (!hpChangeHistory.empty()) hpChangeHistory.pop_front();
}

void GoddessTeam::ClearHpHistory() {
    if (hpChangeHistory.empty()) return;
    hpChangeHistory.clear();
    RefreshTeamHP();
}

int GoddessTeam::CurTeamHp() const {
    const HpChanges fight = PeekHpHistory();
    std::vector<int> hps;
    for (const PartnerPtr& hero : members()) hps.push_back(fight.contains(hero->id) ? fight.at(hero->id).after : 0);
    return GoddessTeamHp(hps);
}

// ---- a mob, and a cell

GoddessMob::GoddessMob(const NFMsg::MsgGoddessMob& record)
    : msgMob(record), CombatData(expectedRow<GoddessCombatData>(record.config)) {
    const auto* fight = CombatData ? expectedRow<game::CombatData>(CombatData->combatID) : nullptr;
    if (!fight) return;
    Icon = GameUtils::GetHeadIcon(GameUtils::GetHeadIcon(*fight) % 100000);
    if (CombatData->abilityID != 0) Ability = AbilityInfo::NewAbilityInfo(CombatData->abilityID, 1);
}

GoddessMapGridType GoddessMapGridInfo::Type() const {
    using Kind = GoddessMapGridType;
    switch (BuildingFlag) {
        case 0: return !Mobs.empty() ? Kind::Mob : Team ? Kind::Team : Kind::None;
        case 1: return Kind::Entry;
        case 2: return Kind::End;
        case 3: return Kind::BornMob;
        default: return Kind::None;
    }
}

}  // namespace game
