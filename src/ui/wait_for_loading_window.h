// Waits for an answer with the player: a message over the screen that lets no touch through.
//     UIManager::Instance()->OpenWindowByParam<WaitForLoadingWindow>({LanguageManager::GetLanguage(312)});
#pragma once
#include "ui/my_window.h"

namespace game {

class WaitForLoadingWindow : public MyWindow {
public:
    DECLARE_VIEW(WaitForLoadingWindow)
    struct Param {
        std::string message;  // empty: none
        bool blocks = true;
    };
    UI(TouchArea, mBoxCollider)
    UI(Label, mLabInfo)
    UI(Node, mLabNode)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void CoverQuestion();  // one that is open waits below: what it sends now would be lost

private:
    void moveTo(int depth);
    Param param_;
    int usualDepth_ = 0;
};

}  // namespace game
