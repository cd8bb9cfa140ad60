// Announcements about world bosses, one behind the other.
#pragma once
#include <deque>

#include "ui/notice/scroll_text_window.h"

namespace game {

class BossTextWindow : public MyWindow {
public:
    DECLARE_VIEW(BossTextWindow)
    using Param = ScrollTextWindow::Param;
    UI(Panel, mPanel)
    UI(Node, mTrStr)
    UI(Label, mLabText)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void next();
    std::deque<std::string> qTxts;
    float totalXPos = 0;
    bool wasOpened = false, scrollMove = false;
};

}  // namespace game
