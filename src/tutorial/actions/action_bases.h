// What the actions of the tutorial's machines have in common. Templates name an action by its class, and its
// parameters by their members.
#pragma once
#include <compare>

#include "engine/base/clock.h"
#include "engine/machine/machine.h"
#include "ui/ui_manager.h"

#define EVENT(name) VALUE(std::string, name, "")

namespace game {

template <class W> W* OpenedWindow() {
    const UIManager* windows = UIManager::TryGetInstance();
    return windows && windows->IsOpen<W>() ? windows->FindWindow<W>() : nullptr;
}

// For windows, which may outlive the action.
inline std::function<void()> SenderOf(engine::ActionMachine& machine, std::string event) {
    return [machine = Handle(&machine), event = std::move(event)] {
        if (machine) machine->send(event);
    };
}

// Looks at the game, and sends events. This one does so every frame.
class TutorialCheck : public engine::MachineAction {
public:
    void onUpdate() override { check(); }

protected:
    virtual void check() = 0;
    void sendEither(bool holds, const std::string& yes, const std::string& no) const { send(holds ? yes : no); }
    void sendOrder(std::partial_ordering order, const std::string& less, const std::string& equal,
                   const std::string& greater) const {
        send(order < 0 ? less : order > 0 ? greater : equal);
    }
};

// Every frame after a first wait, or, if it `repeats` the wait, once in each. Without FrameUpdate only on entering.
class PollingCheck : public TutorialCheck {
public:
    enum class Wait { Once, Repeats };
    explicit PollingCheck(Wait wait = Wait::Repeats, float seconds = 0) : wait_(wait) { WaitCheckTime = seconds; }

    VALUE(float, WaitCheckTime, 0)
    VALUE(bool, FrameUpdate, true)

    void onEnter() override {
        beginTime = engine::clock().time();
        if (FrameUpdate) return;
        check();
        finish();
    }
    void onUpdate() override {
        if (engine::clock().time() - beginTime < WaitCheckTime) return;
        if (wait_ == Wait::Repeats) beginTime = engine::clock().time();
        check();
    }

private:
    Wait wait_;
    double beginTime = 0;
};

// Does one thing on entering, and has finished.
class InstantAction : public engine::MachineAction {
public:
    void onEnter() final {
        act();
        finish();
    }

protected:
    virtual void act() {}
};

}  // namespace game
