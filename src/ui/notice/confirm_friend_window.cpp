#include "ui/notice/confirm_friend_window.h"

#include "engine/ui/unseen.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ConfirmFriendWindow)

void ConfirmFriendWindow::ShowConfirm(const std::vector<std::string>& listinfo, GameNotice::Answer ok,
                                      GameNotice::Answer cancel, GameNotice::Answer help) {
    actionOk = std::move(ok);
    actionCancel = std::move(cancel);
    actionHelp = std::move(help);
    for (std::size_t i = 0; i < std::min(listinfo.size(), mListLabInfo.size()); ++i)
        mListLabInfo[i]->setText(listinfo[i]);
    engine::ui::standsForAnother(object(), engine::ui::toRead);
}

void ConfirmFriendWindow::answer(GameNotice::Answer answer) {
    GameUtils::PlaySound("click");
    Close();
    if (answer) answer();
}
void ConfirmFriendWindow::OnClickOk() { answer(actionOk); }
void ConfirmFriendWindow::OnClickCancel() { answer(actionCancel); }
void ConfirmFriendWindow::OnClickHelp() { answer(actionHelp); }

}  // namespace game
