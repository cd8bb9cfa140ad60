// What the events of runs share: the button of a choice, the choice of a hero, and the reveal of a team skill.
#pragma once
#include "kit/runs/run_hero_cell.h"
#include "kit/runs/skill_card_face.h"
#include "ui/my_window.h"

namespace game {

// In layouts: {"bind": "mGroup1", "copy": "MercenaryEventUIGroup", "on": {"click": ...}}, 460 x 96
class MercenaryEventUIGroup : public engine::ui::View {
public:
    DECLARE_VIEW(MercenaryEventUIGroup)
    UI(Sprite, Icon)
    UI(Label, Cost)
    UI(Label, Des)
    void ShowCost(const std::string& icon, int amount);
    void ClearCost();
};

class MercenaryEventPWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryEventPWindow)
    struct Param {
        std::vector<PartnerPtr> heroes;
        int captionLid = 0;  // of the button
        std::function<void(const PartnerPtr&)> confirmed{};
        std::function<void(const PartnerPtr&)> picked{};  // at every tap on another hero
        bool staysOpen = false;                           // when it is confirmed: its opener closes it
    };
    UI(Grid, mGridPartner)
    UI(Label, mLabOK)
    UI_ON(OnClickChoosePartner)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    void OnClickPartner(const PartnerPtr& hero);

    Param param_;
    PartnerPtr mPartnerInfo;
    std::vector<Handle<RunHeroCell>> mMercenaryPartnerUIList;
};

class MercenaryEventSWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryEventSWindow)
    struct Param {
        SkillPtr skill;
        std::function<void()> callback{};  // after it has closed
    };
    UI(SkillCardFace, face)
    UI(Node, mTr)
    UI(Widget, mBK)
    UI(Node, mTrHint)  // it may be closed now
    UI_VALUE(float, success_time, 2)
    UI_VALUE(std::string, mSuccessCurve, "SkillReveal")
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void reveal(float share);

    Param param_;
    float wait_time = 0;
    bool canClick = false;
};

}  // namespace game
