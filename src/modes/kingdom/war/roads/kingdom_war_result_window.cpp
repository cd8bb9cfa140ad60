#include "modes/kingdom/war/roads/kingdom_war_result_window.h"

#include "engine/text/literal.h"
#include "modes/kingdom/war/roads/road_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarResultGroup)
DEFINE_VIEW(KingdomWarResultWindow)

void KingdomWarResultGroup::Show(const NFMsg::KingdomWarReport& report) {
    Name->setText(engine::literal(report.name));
    Wins->setText(report.win_count);
    PlayerCount->setText(report.player_count);
    TeamCount->setText(report.team_count);
    KillCount->setText(report.kill_count);
    SurvivalCount->setText(report.survival_count);
    UpCount->setText(report.up_count);
    MidCount->setText(report.mid_count);
    DownCount->setText(report.down_count);
}

void KingdomWarResultWindow::OnOpenWindow() {
    const bool won = msg.own_kingdom->win_count > msg.enemy_kingdom->win_count;
    const bool lost = msg.own_kingdom->win_count < msg.enemy_kingdom->win_count;
    for (Sprite* title : {mSprTitle1.get(), mSprTitle2.get()}) title->setSprite(won ? "hyqc-title1" : "hyqc-title2");
    mSprBK->setSprite(won ? "js-sld1" : "js-sbd1");  // as of every result
    mOwn->Show(*msg.own_kingdom);
    mEnemy->Show(*msg.enemy_kingdom);
    ShowWarVerdict(*mOwn->Icon, won, *mTrWinWord, *mTrLoseWord);
    ShowWarVerdict(*mEnemy->Icon, lost, *mTrWinWord, *mTrLoseWord);
    mTrWinWord->setActive(won || lost);
    mAnimation->stop();
    mAnimation->play();
}

void KingdomWarResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
