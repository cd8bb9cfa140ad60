// A hero on offer in the run's shop.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"

namespace game {

struct PartnerData;

class ShopPartnerUI : public engine::ui::View {
public:
    DECLARE_VIEW(ShopPartnerUI)
    UI(Sprite, sprBk)
    UI(Node, root)  // all that a sold slot lacks
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprTypes, {3})
    UI_LIST(Label, mLabTypes, {3})
    UI(Node, mTrStars)
    UI(Node, star)
    UI(Label, labNum)
    UI(Label, mLabCost)
    UI(Node, mTrHire)
    UI(Label, mLabBtn)
    UI(Node, mTrSelectTip)  // it belongs to a bond that was chosen for the run
    UI_ON(OnClickItem)
    UI_ON(OnClickPartner)
    UI_ON(OnClickPartnerTip)

    int index = 0;
    engine::ui::Callback<const PartnerData&> actionClickItem;

    void SetData(const PartnerData* offer);  // none: sold
    void RefreshCost();
    void ShowWin();
    void onCreated() override;

private:
    void showStars(int count);

    const PartnerData* offer_ = nullptr;
    PartnerPtr partner;  // the run's hero of that kind, or one that is only shown
    std::vector<engine::Handle<Node>> stars;
};

}  // namespace game
