// Chooses the races by which all hero lists are filtered. Opened with Door::OpenSelectRace.
#pragma once
#include "ui/my_window.h"

namespace game {

class SelectRaceWindow : public MyWindow {
public:
    DECLARE_VIEW(SelectRaceWindow)
    using Param = std::function<void()>;  // after a choice was confirmed
    UI_LIST(Node, mBtnList, {19})         // each with an "icon" and a "name" below it
    UI_LIST(Node, mRaceList, {19})        // their check marks
    UI_EVENT(change, OnToggleChange, bool)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { callback = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return callback; }
    void OnOpenWindow() override;

private:
    void OnClickRace(int race), RefreshMarks();
    std::vector<int> racelist;
    bool isOnly = false;
    Param callback;
};

}  // namespace game
