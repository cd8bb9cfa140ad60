// The player has reached a new level: what was, and what is now.
#pragma once
#include "ui/my_window.h"

namespace game {

class TeamLevelUpWindow : public MyWindow {
public:
    DECLARE_VIEW(TeamLevelUpWindow)
    UI(Node, mTrRoot)
    UI(Node, mTrTitle)
    UI_LIST(Label, oldDatas, {4})
    UI_LIST(Label, newDatas, {3})
    UI_ON(OnClickClose)

    using Param = int;  // the level before
    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { lastLevel = std::max(1, param.as<Param>()); }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    Handle<Node> mUIEffect;
    int lastLevel = 1;
    float stime = 0;
    bool canClose = false;
};

}  // namespace game
