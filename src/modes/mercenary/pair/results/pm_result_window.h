// What a level has brought the player in his role. After a battle it waits there for the next level.
#pragma once
#include "core/timers.h"
#include "model/fwd.h"
#include "modes/mercenary/run/results/round_result_window.h"
#include "schema/pair_run.wire.h"

namespace game {

class PmResultItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(PmResultItemUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI_ON(OnClickInfo)
    void SetItem(int config), SetAbility(int config);

private:
    template <class Gain> void show(const std::shared_ptr<Gain>& gain);
    std::string name_, description_;
};

class PmResultWindow : public RoundResultWindow {
public:
    DECLARE_VIEW(PmResultWindow)
    struct Param {
        NFMsg::PmResultAck msg;
        bool NotInCombat = false;
    };
    UI(Node, mTrWait)

    void OnInitWindow() override { SetUIFlag(UIFlagType::FullScreen); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    std::string levelReward() const;
    std::size_t showGains();
    bool IsLevelOver() const;  // another one runs, or none: there is nothing to wait for
    void askForNextLevel();
    Param param_;
    int level_ = 0;
    TimerCtrl timers_;
    std::vector<Handle<PmResultItemUI>> finalItemList;
};

}  // namespace game
