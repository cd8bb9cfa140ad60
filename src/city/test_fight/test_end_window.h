// The end of a fight that counts for nothing.
#pragma once
#include "battle/play/results/battle_end_window.h"

namespace game {

class TestEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(TestEndWindow)
    struct Param {
        bool win = false;
    };

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { win = param.as<Param>().win; }
    void OnOpenWindow() override { ShowOutcome(win); }

private:
    bool win = false;
};

}  // namespace game
