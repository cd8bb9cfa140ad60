// Picks the hero for the healing or the revival item. It stays open, for the next one.
#pragma once
#include "modes/eternal/map/hero_picker_window.h"

namespace game {

void UseEternalItem(int item, const PartnerInfo& hero);  // a revival is asked about first

class EternalItemSelectWindow : public HeroPickerWindow {
public:
    DECLARE_VIEW(EternalItemSelectWindow)
    using Param = int;  // the item
    UI(Label, mLabTitle)
    UI(Label, mLabDes)
    UI(Sprite, mSprIcon)
    UI(Label, mLabItemCount)
    UI_ON(OnClickOK)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { itemid = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void RefreshItem();
    int itemid = 0;
    ItemInfoPtr mItem;
};

}  // namespace game
