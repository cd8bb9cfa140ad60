#include "modes/kingdom/stronghold/towers/stronghold_attack_rules.h"

#include "content/language_manager.h"
#include "formation/window/array_cells.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"

namespace game {

std::string StrongholdAttackRules::NameOf(const FormationInfo& formation) const {
    return FormationName("", formation.index);
}

std::string StrongholdAttackRules::EditedName() const { return LanguageManager::GetLanguage(410603); }

ArrayButtons StrongholdAttackRules::Buttons() const {
    ArrayButtons buttons = ArrayRules::Buttons();
    buttons.rename = false;
    buttons.adopt = true;
    return buttons;
}

std::vector<FormationInfo> StrongholdAttackRules::Formations() const {
    return StrongholdWar().GetAllAtkFormationInfo();
}

// ---- heroes

bool StrongholdAttackRules::IsUnfit(const PartnerInfo& hero) const { return hero.StrongholdFlag() >= 1; }

bool StrongholdAttackRules::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    return a.StrongholdFlag() != b.StrongholdFlag() ? a.StrongholdFlag() < b.StrongholdFlag()
                                                    : ArrayRules::Before(a, b);
}

HeroLook StrongholdAttackRules::Look(const PartnerInfo& hero) const {
    constexpr int usedUpText = 410514;
    const int team = Teams().TeamOf(hero.id);
    HeroLook look{.grey = IsUnfit(hero), .placed = team == FormationIndex(), .team = team, .showsFlag = true};
    if (IsUnfit(hero)) look.status = LanguageManager::GetLanguage(usedUpText);
    return look;
}

int StrongholdAttackRules::ShownMaximum() const { return std::min(Maximum(), StrongholdWar().HeroesLeft()); }

ArrayVerdict StrongholdAttackRules::MayPlace(const PartnerInfo& hero, int cell) const {
    constexpr int hasFought = 3235, overBudget = 3249;
    if (ArrayVerdict plain = ArrayRules::MayPlace(hero, cell); plain.kind != ArrayVerdict::Kind::Accept) return plain;
    const bool arrives = Teams().TeamOf(hero.id) != FormationIndex();
    if (arrives && std::ssize(Working()) >= StrongholdWar().HeroesLeft()) return ArrayVerdict::Refuse(overBudget);
    return IsUnfit(hero) ? ArrayVerdict::Refuse(hasFought) : ArrayVerdict();
}

// ---- the buttons

void StrongholdAttackRules::Confirm() {
    StrongholdWar().SetAtkFormations(Teams().Teams());
    ArrayRules::Confirm();
}

void StrongholdAttackRules::Save() {
    if (!RefusesEmpty()) StrongholdWar().SetAtkFormations(Teams().Teams());
}

}  // namespace game
