// Beside the trials' details: a trial in the list, and the panel of what sweeps have brought.
#pragma once
#include "kit/results/sweep_list.h"
#include "modes/trials/brave_info.h"

namespace game {

std::string TrialCaption(const BraveInfo& trial);  // its name, with a blank in it in English
std::string OpeningDays(int trial);                // "Mon~Fri"; empty when it is open every day

class BraveUI : public ScrollCell<BravePtr> {
public:
    DECLARE_VIEW(BraveUI)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Label, mLabTime)  // its days, or its countdown
    UI(Node, mTrNewFlag)
    UI(Sprite, mSprBK)
    UI(Node, mTrDot)
    UI_ON(OnClickBrave)

    std::function<void(const BravePtr&)> actionClickBrave;
    std::function<bool(const BraveInfo&)> funcRefreshSelect;

    bool Shows(int trial) const { return shown_ && shown_->ConfigID() == trial && object().active(); }
    void OnShow(const BravePtr& trial) override;
    void onUpdate() override;

private:
    BravePtr shown_;
};

class BraveSweepUI : public SweepUI {
public:
    DECLARE_VIEW(BraveSweepUI)
    void OnShow(const SweepInfo& info) override;
};

class BraveSweepPanel : public engine::ui::View {
public:
    DECLARE_VIEW(BraveSweepPanel)
    UI(BetterScrollView, mSCrollSweep, ui::cell<BraveSweepUI>())
    UI_ON(OnClickCloseSweep)

    void Add(const NFMsg::BraveSweepAck& ack);  // it slides in with the first
    void Hide(bool atOnce = false);             // and forgets them
    void onUpdate() override { results_.Update(*mSCrollSweep); }

private:
    SweepList results_;
};

}  // namespace game
