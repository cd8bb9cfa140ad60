// The gold that the campaign pays once a day: collecting it, and the news that it has grown.
#pragma once
#include "engine/scene/clips.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class AdventureGoldWindow : public MyWindow {
public:
    DECLARE_VIEW(AdventureGoldWindow)
    UI(Label, mLabGold)
    UI(Node, mTrBtn)
    UI(Node, mTrFlag)  // it has been collected today
    UI_ON(OnClickGold)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnOpenWindow() override;
};

class AdventureGoldUpWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(AdventureGoldUpWindow)
    struct Param {
        int lastGold = 0, nowGold = 0;
    };

    UI(Label, mLabTitle)
    UI(engine::ClipPlayer, mAnima)
    UI(Label, mLab1)
    UI(Label, mLab2)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { rise_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param rise_;
    double wait_time = 0;  // when it opened
    Handle<Node> mUIEffect;
};

}  // namespace game
