// Who may join a team: for a new one, for one that moves, or to look for members in the chat.
#pragma once
#include "modes/team_dungeon/team_copy_info.h"
#include "social/chat/views/chat_set_ui.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TeamCopyChatSetWindow : public MyWindow {
public:
    DECLARE_VIEW(TeamCopyChatSetWindow)
    struct Param {
        bool isCreat = false;       // else the team's terms change, and it calls for members
        bool isChangeTeam = false;  // the player's team moves, in place of a new one
        int creatid = 0;            // the difficulty
    };
    UI(Label, mLabMinLevel)
    UI(Label, mLabMaxLevel)
    UI(Label, mLabNowLevel)
    UI_LIST(Node, mListClickBtn, {3})         // of those three
    UI_LIST(Node, mListClickSelectType, {2})  // without approval, with it
    UI(Node, mSprSelectOne)                   // approval is needed
    UI(Node, mSprSelectTwo)
    UI(Node, mTraScroll)  // the picker
    UI(Node, mTraRoot)    // what slides down in it
    UI(BetterScrollView, mScroll, ui::cell<ChatSetUI>())
    UI(Sprite, mSprScrollBJ)
    UI(Sprite, mSprScrollBJ2)
    UI_ON(OnClickConfirm)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    enum Picker { lowestLevel = 0, highestLevel = 1, stage = ChatSetUI::stages };
    void showTerms();
    void OnClickBtn(Picker picker);
    void RefreshScroll();
    void ShowScrollPage(bool show);
    void OnClickSelectUI(int value);

    Param param_;
    TeamCopyTerms terms_;
    int startmin = 1;  // the lowest level that can be picked
    Picker scrollType = lowestLevel;
};

}  // namespace game
