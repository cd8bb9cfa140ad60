#include "hero/growth/result_window.h"

#include "engine/base/clock.h"
#include "figures/preview_utils.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "ui/widget_helpers.h"

namespace game {

void ResultWindow::celebrate(Node* title, float lockedFor) {
    mUIEffect =
        GameUtils::ShowUIEffect(mUIEffect, GameUtils::GetUIEffect(title, 100), "Prefabs/Effect/Ui/eff_UIReward");
    GameUtils::PlaySound("growsuccess");
    GameUtils::PlaySound("ui_reward");
    locked_ = lockedFor;
    if (!mPartner) return;
    mLabName->object().setActive(true);
    mLabName->setText(mPartner->Name());
    mPreviewCtrl->PreviewActor(*mPartner);
    GameUtils::ShowCareerRaces(mSprTypes, mLabTypes, *mPartner);
}

void ResultWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }
void ResultWindow::OnUnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, false); }

void ResultWindow::OnUpdate() { locked_ -= engine::clock().deltaTime(); }

void ResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (locked_ <= 0) Close();
}

void ResultWindow::OnCloseWindow() {
    mPreviewCtrl->Recycle();
    mLabName->object().setActive(false);
    if (callback)
        popShowDone = [next = std::exchange(popShowDone, nullptr), last = std::exchange(callback, nullptr)] {
            if (next) next();
            last();
        };
}

}  // namespace game
