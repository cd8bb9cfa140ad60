#include "modes/kingdom/war/roads/kingdom_war_road_tip.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarOtherUI)
DEFINE_VIEW(KingdomWarRoadTip)

void KingdomWarOtherUI::OnShow(const NFMsg::KingdomWarPlayer& player) {
    constexpr int teamsAndHeroes = 45042;
    ShowHead(mSprIcon, nullptr, player.icon);
    mLabName->setText(engine::literal(player.name));
    mLabLevel->setText(player.level);
    mLabDes->setText(LanguageManager::GetLanguage(teamsAndHeroes, player.team_count, player.partner_count));
}

void KingdomWarRoadTip::OnOpenWindow() {
    constexpr int ourTeams = 45072, enemyTeams = 45073;
    mLabRoad->setText(
        LanguageManager::GetLanguage(side_.own == 1 ? ourTeams : enemyTeams, KingdomWar::RoadName(side_.idx)));
    mScroll->ShowList(side_.players);
}

void KingdomWarRoadTip::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
