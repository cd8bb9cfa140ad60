// Offers to open a gift that was just gained. GameNotice::ShowQuick fills it.
#pragma once
#include "core/timers.h"
#include "model/item/icon_info.h"
#include "ui/my_window.h"

namespace game {

struct ShowItemNode;

class QuickShowUI : public engine::ui::View {
public:
    DECLARE_VIEW(QuickShowUI)
    UI(Panel, mPanel)
    UI(Sprite, mQuality)
    UI(Sprite, mIcon)
    UI(Label, mName)
    UI(Label, mNum)
    UI_ON(OnClickUse)
    UI_ON(OnClickClose)

    std::function<void(QuickShowUI&)> actionOnFinished;
    void RefreshData(const ShowItemNode& entry, int depth);
    void OnFinish();

private:
    ItemPtr mInfo;
    int count = 0;
    TimerCtrl timers_;
};

class QuickUseWindow : public MyWindow {
public:
    DECLARE_VIEW(QuickUseWindow)
    UI(Node, mWdRightBottom)
    UI(Node, mTrRoot)

    Shape shape() const override { return Shape::Overlay; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    int maxDepth() const override { return std::max(MyWindow::maxDepth(), mMaxDepth); }
    void OnInitWindow() override { SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent); }
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    QuickShowUI* spare();
    void finished(QuickShowUI& cell);
    std::vector<engine::Handle<QuickShowUI>> mQuQuickShowUI, mListShow;  // spare ones; those on the screen
    double mLastTime = 0;
    int mMaxDepth = 0;
};

}  // namespace game
