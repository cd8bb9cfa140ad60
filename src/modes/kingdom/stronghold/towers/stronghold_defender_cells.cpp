#include "modes/kingdom/stronghold/towers/stronghold_defender_cells.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/kingdom/stronghold/stronghold_looks.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "modes/kingdom/stronghold/towers/stronghold_formation_window.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(DefenderCard)
DEFINE_VIEW(DefenderTeam)
DEFINE_VIEW(TowerFormationUI)
DEFINE_VIEW(TowerSelectFormationUI)

void DefenderCard::show(int head, const std::string& name, int power, int team) {
    ShowHead(mSprIcon, mSprIconFrame, head);
    mLabName->setText(engine::literal(name));
    mLabCombat->setText(power);
    mLabTeam->setText(team >= 1 ? std::to_string(team) : "");
}

void DefenderTeam::show(const std::string& name, const std::vector<NFMsg::MsgFormationPartner>& heroes,
                        std::int64_t id) {
    mLabPlayer->setText(engine::literal(name));
    mTeam->Show(heroes, id);
}

void DefenderTeam::showNobody() {
    constexpr int noTeamText = 410561;
    mLabPlayer->setText(LanguageManager::GetLanguage(noTeamText));
    mTeam->Show({}, 0);
}

// ---- in a tower

void TowerFormationUI::SetTowerFormation(const NFMsg::StrongholdTower* defender, int holderColour, bool chosen) {
    mTr1->setActive(defender);
    mTr2->setActive(!defender);
    mTrSelect->setActive(chosen);
    mSprBK->setSprite(!defender ? "tj-d5" : chosen ? "hy-wjd2" : "hy-wjd1");
    mSprBK->setAlpha(defender ? 1 : 0.3f);
    if (!defender) return;
    mCard->Show(*defender);
    showFlags(defender->attack_flag, holderColour);
}

void TowerFormationUI::showFlags(int attackFlag, int holderColour) {
    const StrongholdField& field = StrongholdWar().field;
    const SideLook* holder = LookOfColour(holderColour);
    if (!StrongholdWar().HasBegun() || !holder) {
        for (const auto& flag : mSprFlags) flag->setSprite("");
        return;
    }
    mSprTeam->setSprite(holder->badge);
    const int sides[] = {field.SelfKingdomConfig, field.YellowKingdomConfig, field.RedKingdomConfig};
    const int others[] = {(holderColour + 1) % 3,
                          holderColour % 3};  // the colour before the holder's, and the one after
    for (std::size_t i = 0; i < std::size(others); ++i) {
        const SideLook& look = *LookOfColour(others[i] + 1);
        mSprFlags.at(i)->setSprite(StrongholdField::CanAttackFlag(attackFlag, sides[others[i]]) ? look.flag
                                                                                                : look.beatenFlag);
    }
}

void TowerFormationUI::OnClickFormation() {
    GameUtils::PlaySound("click");
    if (actionClickFormation) actionClickFormation();
}

// ---- offered

void TowerSelectFormationUI::OnShow(const NFMsg::StrongholdTowerFormation& offered) {
    const auto* window = object().getInParents<StrongholdFormationWindow>();
    mSprBK->setSprite(window && window->IsSelect(offered.id) ? "hy-wjd2" : "hy-wjd1");
    mCard->Show(offered);
}

void TowerSelectFormationUI::OnClickFormation() {
    GameUtils::PlaySound("click");
    object().getInParents<StrongholdFormationWindow>()->OnClickFormation(Data());
}

}  // namespace game
