// The result of a friendly battle: both sides, and the ways to fight again.
#pragma once
#include "schema/friends.wire.h"
#include "ui/my_window.h"

namespace game {

class FriendCombatSideUI : public engine::ui::View {
public:
    DECLARE_VIEW(FriendCombatSideUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabCount)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprResult)
    void ShowPlayer(int head, const std::string& name, int count);
    void ShowNobody();
};

class FriendCombatEndWindow : public MyWindow {
public:
    DECLARE_VIEW(FriendCombatEndWindow)
    using Param = NFMsg::FriendBattleEndAck;
    UI(FriendCombatSideUI, mLeft)  // the player
    UI(FriendCombatSideUI, mRight)
    UI(Node, mTrWinWord)
    UI(Node, mTrFailWord)
    UI_LIST(Sprite, mListTitle, {2})
    UI(Sprite, mSprBanner)
    UI(Sprite, mSprSubtitle)
    UI(Label, mLabResult)
    UI(Node, trShareBtn)
    UI_ON(OnClickShowData)
    UI_ON(OnClickClose)
    UI_ON(OnClickAgain)
    UI_ON(OnClickArray)
    UI_ON(OnClickShare)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;
    void OnRegisterEvent() override;

private:
    void showOutcome(bool won);
    void RefreshFriendMsg();
    Param msg;
};

}  // namespace game
