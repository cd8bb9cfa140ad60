// Renames the kingdom, or changes its notice, for kingdom money. Both close when the change has come.
#pragma once
#include "ui/my_window.h"

namespace game {

struct CheckedText;

class KingdomTextDialog : public MyWindow {
public:
    using Self = KingdomTextDialog;
    UI(Input, mInput)
    UI(Label, mLabCost)
    UI_ON(OnClickClose)

protected:
    static bool MaySend(const CheckedText& typed, int cost);  // else it says why not
};

class KingdomNameWindow : public KingdomTextDialog {
public:
    DECLARE_VIEW(KingdomNameWindow)
    UI_ON(OnClickOK)
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

class KingdomNoticeTip : public KingdomTextDialog {
public:
    DECLARE_VIEW(KingdomNoticeTip)
    UI_ON(OnClickOK)
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

}  // namespace game
