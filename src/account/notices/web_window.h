// Windows around a web page, and the version on the start screens. No screen opens them.
#pragma once
#include "ui/my_window.h"

namespace game {

class WebWindow : public MyWindow {
public:
    DECLARE_VIEW(WebWindow)
    UI(Widget, webRectItem)  // where the page shows
    UI_ON(OnClickClose)
};

class WebChatWindow : public MyWindow {
public:
    DECLARE_VIEW(WebChatWindow)
    UI_ON(OnClickClose)
    void OnInitWindow() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
};

// On a label of the start screens.
class VersionShow : public engine::Component {
public:
    DECLARE_COMPONENT(VersionShow)
    void onUpdate() override;
};

}  // namespace game
