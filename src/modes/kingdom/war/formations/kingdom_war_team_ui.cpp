#include "modes/kingdom/war/formations/kingdom_war_team_ui.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarTeamUI)

void KingdomWarTeamUI::SetFormation(const KingdomWarFormationInfo& formation) {
    constexpr int numberedTeam = 283;
    index_ = formation.index;
    mLabTitle->setText(LanguageManager::GetLanguage(numberedTeam, formation.index));
    mTrSelect->setActive(false);
    for (std::size_t i = 0; i < mSprIcons.size(); ++i) {
        const PartnerPtr hero = i < formation.mListPos.size()
                                    ? TeamManager::Instance->GetPartner(formation.mListPos[i].partnerid)
                                    : nullptr;
        mSprIcons[i]->setSprite(hero ? hero->Icon() : "");
        mSprIconBKs.at(i)->setSprite(hero ? hero->UpQualityIcon() : "");
        mSprRares.at(i)->setSprite(hero ? hero->QualityIcon() : "txk-1");
    }
}

void KingdomWarTeamUI::SetFreeFormation(const KingdomWarFormationInfo& formation, bool ticked,
                                        std::function<bool(int)> toggle) {
    SetFormation(formation);
    mTrSelect->setActive(ticked);
    actionSelectTeam = std::move(toggle);
    mLabTeam->setText("(" + KingdomWar::RoadName(formation.road) + ")");
}

void KingdomWarTeamUI::OnClickTeam() {
    if (!actionSelectTeam) return;
    GameUtils::PlaySound("click");
    mTrSelect->setActive(actionSelectTeam(index_));
}

}  // namespace game
