// The run's hit points drain, and the picture shakes. Then the result shows.
#pragma once
#include "schema/mercenary.wire.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"

namespace game {

class Bullet;

class RunHpBarWindow : public MyWindow {
public:
    using Self = RunHpBarWindow;
    UI(Node, mTraAll)
    UI(Bar, sliFood)
    UI(Label, mLabHp)

    void Shake();  // for four frames; one that goes on begins anew

    Shape shape() const override { return Shape::Overlay; }
    void OnUpdate() override;
    void OnCloseWindow() override;
    void onDestroyed() override;

protected:
    void showFullBar(int lost);
    void drain(int lost, std::function<void()> done);
    void after(float seconds, std::function<void()> then) {
        timers_.StartTimer(seconds, TimeMode::Once, std::move(then));
    }
    virtual void OnShaken(int /*framesLeft*/) {}

private:
    void endShake();

    int shakeCount = 0;
    float r = 0;
    std::optional<Vec3> mCurPos;  // of the widget layer, while it shakes
    CurveCtrl curves_;
};

// Over the field of a lost battle: every enemy who is left strikes at the player.
class MercenaryFaildBarWindow : public RunHpBarWindow {
public:
    DECLARE_VIEW(MercenaryFaildBarWindow)
    struct Param {
        NFMsg::MercenaryRoundResultAck msg{};
        std::optional<NFMsg::MercenaryCombatEndAck> end_msg{};  // in its place: the run is over
    };
    UI(Node, mTrBolts)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    bool shootBolts();  // false: there are none to wait for
    void startBar(), finish();
    void OnShaken(int framesLeft) override;

    Param param_;
    std::vector<std::shared_ptr<Bullet>> bolts_;
};

class MercenaryEventBarWindow : public RunHpBarWindow {
public:
    DECLARE_VIEW(MercenaryEventBarWindow)
    struct Param {
        NFMsg::MercenaryRoundResultAck msg;
        bool isEvent = false;
    };
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void OnShaken(int framesLeft) override;
    Param param_;
};

}  // namespace game
