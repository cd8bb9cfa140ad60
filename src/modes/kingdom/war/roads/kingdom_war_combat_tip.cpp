#include "modes/kingdom/war/roads/kingdom_war_combat_tip.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/kingdom/war/roads/road_widgets.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarCombatUI)
DEFINE_VIEW(KingdomWarCombatTip)

void KingdomWarCombatUI::OnShow(const NFMsg::KingdomWarCombat& combat) {
    const auto show = [](const NFMsg::KingdomWarTeam& team, Label& name, Sprite* icon, Label& level) {
        constexpr int numberedTeam = 45065;
        name.setText(engine::literal(team.name) + LanguageManager::GetLanguage(numberedTeam, team.team_idx));
        level.setText(team.level);
        ShowHead(icon, nullptr, team.icon);
    };
    show(*combat.own_player, *mLabName, mSprIcon, *mLabLevel);
    show(*combat.enemy_player, *mLabName2, mSprIcon2, *mLabLevel2);
    ShowWarVerdict(*mSprWin1, combat.win == 1, *mTrWinWord, *mTrLoseWord);
    ShowWarVerdict(*mSprWin2, combat.win != 1, *mTrWinWord, *mTrLoseWord);
}

void KingdomWarCombatUI::OnClickVideo() {
    GameUtils::PlaySound("click");
    PlayWarReplay(Data());
}

void KingdomWarCombatTip::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (const bool side : {false, true})
        InitWarTab(*mBtns.at(side), [this, side] {
            if (side != own) showSide(side);
        });
}

void KingdomWarCombatTip::OnSetWndParamList(const WndParam& param) {
    sides_ = {};
    own = param.as<Param>().own == 1;
    sides_[own] = param.as<Param>();
}

void KingdomWarCombatTip::OnRegisterEvent() {
    whileOpen += KingdomWar::Instance().actionQueryWarVideo.add([this](const NFMsg::KingdomWarVideoAck& records) {
        sides_[records.own == 1] = records;
        showSide(records.own == 1);
    });
}

void KingdomWarCombatTip::showSide(bool ownSide) {
    if (!sides_[ownSide]) return KingdomWar::Instance().QueryKingdomWarVideo(ownSide);
    own = ownSide;
    for (const bool side : {false, true}) mBtns.at(side)->RefreshSelect(side == own);
    mScroll->ShowList(sides_[own]->combats);
    mTrNone->setActive(sides_[own]->combats.empty());
}

void KingdomWarCombatTip::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
