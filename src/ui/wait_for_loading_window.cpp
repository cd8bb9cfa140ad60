#include "ui/wait_for_loading_window.h"

namespace game {

DEFINE_VIEW(WaitForLoadingWindow)

void WaitForLoadingWindow::OnInitWindow() { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }

void WaitForLoadingWindow::OnOpenWindow() {
    mBoxCollider->setEnabled(param_.blocks);
    mLabNode->setActive(!param_.message.empty());
    mLabInfo->setText(param_.message);
}

}  // namespace game
