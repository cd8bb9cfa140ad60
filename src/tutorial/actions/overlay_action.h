// The base of the actions that fill the overlay: it is open for as long as their state lasts.
#pragma once
#include "tutorial/actions/action_bases.h"
#include "tutorial/tutorial_window.h"

namespace game {

class OverlayAction : public engine::MachineAction {
public:
    VALUE(bool, ShowSkip, true)
    VALUE(bool, clearOnExit, true)
    VALUE(int, TutoConfig, 0)  // a step's row; 0: that of this machine
    VALUE(int, YuYin_Index, 0)
    VALUE(game::DialogType, DialogType, game::DialogType::None)
    VALUE(int, DialogText, 0)
    EVENT(UIFinish)

    void onEnter() override;
    void onExit() override;

protected:
    virtual void build(TutorialWindow& overlay) = 0;  // it has no veil yet, and says the guide's line
    void fill();
    std::function<void()> finisher() const { return SenderOf(machine(), UIFinish); }
    void demandTap(TutorialWindow& overlay, const std::string& path) const;
    static void allowOnly(const std::string& paths);
};

}  // namespace game
