// The lucky wheel: tickets buy a spin, the server says where it stops.
#pragma once
#include <optional>

#include "ui/my_window.h"

namespace game {

class TurntableWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(TurntableWindow)
    UI(Node, turntable)
    UI(Node, tip)  // until the first spin
    UI(Label, tipLabel)
    UI(Node, btnStart)
    UI(Label, cost)
    UI(Label, count)
    UI(Toggle, mTogNotice)  // the shield against winning a bond
    UI(Label, checkLabel)
    UI_VALUE(float, spinTime, 3.5f)
    UI_ON(Btn_Start)
    UI_ON(OnClickTips)
    UI_ON(OnClickClose)
    UI_EVENT(change, OnShowBoardChange, bool)

    static void ShowWon(int config, int fate);

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    bool Spins() const;
    void UpdateCount();
    void UpdateConfigFate(int config, int fate);
    void RotationFinished();

    engine::Subscription toasts_;             // held until it stops
    std::optional<double> started_;           // real time of the spin that runs
    std::optional<std::pair<int, int>> won_;  // the sector and the bond, until it stops
    float targetRotationZ = 0;
};

}  // namespace game
