#include "ui/wait_for_loading_window.h"

#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(WaitForLoadingWindow)

void WaitForLoadingWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth);
    usualDepth_ = depth();
}

void WaitForLoadingWindow::OnOpenWindow() {
    mBoxCollider->setEnabled(param_.blocks);
    mLabNode->setActive(!param_.message.empty());
    mLabInfo->setText(param_.message);
}

void WaitForLoadingWindow::OnCloseWindow() { moveTo(usualDepth_); }

void WaitForLoadingWindow::CoverQuestion() {
    const auto* question = UIManager::Instance()->FindWindow<ConfirmWindow>();
    if (question && question->HasOpen()) moveTo(question->maxDepth() + 1);
}

void WaitForLoadingWindow::moveTo(int depth) {
    SetUIFlag(UIFlagType::LockDepth, false);
    setDepth(depth);
    SetUIFlag(UIFlagType::LockDepth);
}

}  // namespace game
