#include "modes/kingdom/map/dialogs/kingdom_reward_window.h"

#include "core/outside_links.h"
#include "modes/kingdom/merged_items.h"
#include "start/outside/share_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomRewardWindow)

void KingdomRewardWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    trShareBtn->setActive(GameUtils::ShowShareBtn());
}

void KingdomRewardWindow::OnOpenWindow() {
    GameUtils::PlaySound("ui_mercenary_win");
    mAnimation->stop();
    mAnimation->play();
    GameUtils::RefreshFinalItemUI(*this, mGrid, MergedItems(msg.rewarditem), mListFinalItemUI, 1);
    mScroll->reset();
}

void KingdomRewardWindow::ClickCloseWindow() {
    GameUtils::PlaySound("click");
    Close();
}

void KingdomRewardWindow::ClickShowShare() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

}  // namespace game
