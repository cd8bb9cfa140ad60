// Says a phrase, or a line of the player's own, to the partner.
#pragma once
#include "ui/my_window.h"

namespace game {

class PmDialogUI : public engine::ui::View {
public:
    DECLARE_VIEW(PmDialogUI)
    UI(Label, mLabDes)
    UI_ON(OnClickDes)
    engine::ui::Callback<int> actionClickDes;
    void SetDes(int text);  // below 1: none

private:
    int ID = 0;
};

class PmChatWindow : public MyWindow {
public:
    DECLARE_VIEW(PmChatWindow)
    UI(Node, mTrTip)
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(PmDialogUI, mPmDialogUI)
    UI(Input, mInput)
    UI_ON(OnClickSend)
    UI_ON(OnClickClose)

    void OnInitWindow() override { OnCloseWindow(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void OnSend(std::string_view text), OnClose();
    std::vector<Handle<PmDialogUI>> mListDialogUI;
};

}  // namespace game
