// Explains a stat, a skill, an item or a rule: a title and a text that scrolls when it is long.
//     UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(item.Name(), item.Des());
#pragma once
#include "ui/my_window.h"

namespace game {

class TipsWindow : public MyWindow {
public:
    DECLARE_VIEW(TipsWindow)
    struct Param {
        bool ShowBtn = false;  // with a button that explains the hit point cap
    };
    UI(Node, trRoot)
    UI(Sprite, mSprBk)
    UI(Label, mLabTitle)
    UI(Label, mLabText)
    UI(TouchArea, mBox)
    UI(ScrollView, mScroll)
    UI(Node, mTrBtn)
    UI(Node, mTrBK)

    void ShowTips(const std::string& title, const std::string& text);
    void ShowTips(int titleLid, int textLid);

    UI_ON(OnClickBtn)
    UI_ON(OnClickClose)
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;
    void OnCloseWindow() override { param_ = {}; }

private:
    Param param_;
};

}  // namespace game
