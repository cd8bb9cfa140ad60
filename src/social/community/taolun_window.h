// The community's hub (taolun: discussion): the ways to play, the guide, recommended formations and the quiz.
#pragma once
#include "core/outside_links.h"
#include "ui/my_window.h"

namespace game {

class TaolunWindow : public MyWindow {
public:
    DECLARE_VIEW(TaolunWindow)
    UI_LIST(Node, mListBtn, {4})  // in the order of TaolunFunType
    UI(Node, mTrTaolunDot)        // the guide's reward waits
    UI(Node, mTrQuestionDot)
    UI(Node, mTrBk)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshDots();
    void OnClickBtn(TaolunFunType function);
};

}  // namespace game
