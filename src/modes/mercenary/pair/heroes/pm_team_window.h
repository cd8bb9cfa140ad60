// The list of a pair's heroes, beside its other windows.
#pragma once
#include "formation/grid/formation_ui_ctrl.h"
#include "ui/my_window.h"

namespace game {

class PmTeamUI : public engine::ui::View, public IPartnerProvider {
public:
    DECLARE_VIEW(PmTeamUI)
    UI(Node, mTrRoot)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Label, labLevel)
    UI_LIST(Sprite, mSprRaces, {3})
    UI(Node, mTrHasArray)
    UI_ON(OnClickPartner)

    engine::ui::Callback<const PartnerPtr&> actionClickPartner;
    void SetPartner(const PartnerPtr& hero);  // or none
    PartnerPtr GetPartner() const override { return mPartnerInfo; }

private:
    PartnerPtr mPartnerInfo;
};

class PmTeamWindow : public MyWindow {
public:
    DECLARE_VIEW(PmTeamWindow)
    UI_LIST(PmTeamUI, mPartnerList, {8})
    UI(Node, mTrSelect)

    Shape shape() const override { return Shape::Overlay; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { RefreshPartners(); }

private:
    void RefreshPartners();
};

}  // namespace game
