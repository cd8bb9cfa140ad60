// Asks before a battle with a friend.
#pragma once
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

class ConfirmFriendWindow : public MyWindow, public NoticeWnd {
public:
    DECLARE_VIEW(ConfirmFriendWindow)
    UI_LIST(Label, mListLabInfo, {4})
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    UI_ON(OnClickHelp)
    void ShowConfirm(const std::vector<std::string>& listinfo, GameNotice::Answer ok, GameNotice::Answer cancel,
                     GameNotice::Answer help);

private:
    void answer(GameNotice::Answer answer);
    GameNotice::Answer actionOk, actionCancel, actionHelp;
};

}  // namespace game
