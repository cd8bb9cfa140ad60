// A new hero of a pair takes one of two careers.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class PmUpgradeGroup : public engine::ui::View {
public:
    DECLARE_VIEW(PmUpgradeGroup)
    UI(PreviewCtrl, mPreviewCtrl)
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI(Label, mLabMoveRange)
    UI(Label, mLabAttackRange)
    UI(Label, mLabBtn)
    UI_ON(OnClickUpgrade)
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)

    engine::ui::Callback<int> actionChoose;
    void RefreshCareer(int career);

private:
    int career_ = 0;
};

class PmUpgradeWindow : public MyWindow {
public:
    DECLARE_VIEW(PmUpgradeWindow)
    struct Param {
        PartnerPtr hero;
        std::vector<int> careerList;
    };
    UI(PmUpgradeGroup, mTrPartner1)
    UI(PmUpgradeGroup, mTrPartner2)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    std::array<PmUpgradeGroup*, 2> groups() const { return {mTrPartner1, mTrPartner2}; }
    void OnPartnerLevelUp(std::int64_t hero, std::int64_t addedSkill);
    Param param_;
};

}  // namespace game
