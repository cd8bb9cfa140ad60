#include "campaign/rewards/adventure_gold_windows.h"

#include "campaign/levels/adventure_manager.h"
#include "engine/base/clock.h"
#include "player/team_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdventureGoldWindow)
DEFINE_VIEW(AdventureGoldUpWindow)

static const GameNotice::PopWindow<AdventureGoldUpWindow> goldRisePopUp{PopShowType::AdventureGold,
                                                                        GameNotice::CanNotice};

void AdventureGoldWindow::OnOpenWindow() {
    const TeamManager& team = *TeamManager::Instance;
    mLabGold->setText(team.AdventureGold());
    mTrBtn->setActive(!team.AdventureGoldFlag());
    mTrFlag->setActive(team.AdventureGoldFlag());
}

void AdventureGoldWindow::OnClickGold() {
    AdventureManager::Instance->DayGold();
    OnClickClose();
}

void AdventureGoldWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

void AdventureGoldUpWindow::OnOpenWindow() {
    mAnima->play();
    mUIEffect = GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(&mLabTitle->object(), 100),
                                        "Prefabs/Effect/Ui/eff_UIReward");
    GameUtils::PlaySound("growsuccess");
    wait_time = engine::clock().time();
    mLab1->setText(rise_.lastGold);
    mLab2->setText(rise_.nowGold);
}

void AdventureGoldUpWindow::OnClickClose() {
    if (engine::clock().time() - wait_time < 1) return;
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
