// The hero who presents the season.
#pragma once
#include "doors/fwd.h"
#include "figures/preview_ctrl.h"

namespace game {

class PeakShowcase : public engine::ui::View {
public:
    DECLARE_VIEW(PeakShowcase)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, mLabMatchPartner)
    UI_LIST(Sprite, mSprTypes, {3})
    UI_LIST(Label, mLabTypes, {3})
    UI(Sprite, mSprChangeIcon)  // of a hero with a second shape: the one that isn't shown
    UI_ON(OnClickChangeModel)

    void Show(const PartnerPtr& hero);  // none is fine
    void Recycle();
    void onCreated() override;

private:
    void showShape(bool changed);

    PartnerPtr mPartner;
    bool isChanged = false;
};

}  // namespace game
