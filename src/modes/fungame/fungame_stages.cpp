/*
 * Ties two scenes to the arena: one opens the arena's window on the page that fits the moment, the
 * other opens the draft window and keeps the tavern's figures in step with the shop's offer.
 */
#include "modes/fungame/fungame_stages.h"

#include "doors/fungame.h"
#include "modes/fungame/draft/fungame_pub_window.h"
#include "modes/fungame/fungame_manager.h"
#include "modes/fungame/fungame_window.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(FunGameStage)
DEFINE_COMPONENT(FunGamePubStage)

void FunGameStage::OnRunStart() {
    UIManager::Instance()->OpenWindowByParam<FunGameWindow>(FunGameWindow::FirstPage());
    PlayerStage::OnRunStart();
}

LoadingWatcher Door::GetFunGamePubLoadingProcess() {
    return PubSceneStage::GetPubLoadingProcess(StageType::FunGamePubStage);
}

void FunGamePubStage::OnRunStart() {
    shop_ += FunGameManager::Instance->actionShopUpdate.add([this](int recruited) { OnShopUpdate(recruited); });
    UIManager::Instance()->OpenWindow<FunGamePubWindow>();
    PubSceneStage::OnRunStart();
}

void FunGamePubStage::OnShopUpdate(int recruited) {
    // Figures and offer are matched by index. With recruited at 0, three figures and the offer {7,
    // 0}, slot 0 is made from 7 and slots 1 and 2 revert.
    const std::vector<int>& offer = FunGameManager::Instance->mListShop;
    for (std::size_t slot = 0; slot < mListActor.size(); ++slot)
        if (slot >= offer.size() || offer[slot] == 0)
            mListActor[slot].Revert();
        else if (recruited == 0)
            mListActor[slot].CreateFunGamePartner(offer[slot]);
}

}  // namespace game
