// Commands for developers, typed into a line at the lower edge; what fits so far is listed above it. Debug builds only.
#pragma once
#include "ui/my_window.h"

namespace game {

class DebugConsole : public MyWindow {
public:
    DECLARE_VIEW(DebugConsole)
    UI(Input, inputField)
    UI(Label, options)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
};

}  // namespace game
