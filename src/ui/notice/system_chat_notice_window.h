// The world chat's system messages, on a ticker: each new line rises in while the one before it rises out.
#pragma once
#include <deque>

#include "ui/my_window.h"

namespace game {

class SystemChatNoticeWindow : public MyWindow {
public:
    DECLARE_VIEW(SystemChatNoticeWindow)
    UI(Label, mLabTextA)
    UI(Label, mLabTextB)
    UI(Node, mTraBJ)

    void ShowNotice(const std::string& text);
    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnUpdate() override;

private:
    void show(const std::string& text);
    std::deque<std::string> mQueueStr;
    double mUpdateLastTime = -100;  // real time; long ago
    float removetimer = 0;          // seconds until the background goes
    bool bOnTop = false;
    std::int64_t moveTimer = 0, leftMoveTimer = 0;  // animations
};

}  // namespace game
