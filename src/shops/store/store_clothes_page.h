// The store's skins, for legend coins. Its parameter is the skin to choose; 0: the one of before, or the first.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/stats/property_ui.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct PartnerClothesData;

class PurchaseClothesUI : public ScrollCell<const PartnerClothesData*> {
public:
    DECLARE_VIEW(PurchaseClothesUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI_ON(OnClickCloth)
    std::function<void(const PartnerClothesData*)> actionClickCloth;
    void OnShow(const PartnerClothesData* const& skin) override;
};

class StoreClothesPage : public MyPage {
public:
    DECLARE_VIEW(StoreClothesPage)
    UI(BetterScrollView, mScroll, ui::cell<PurchaseClothesUI>())
    UI(Node, mTrSelect)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Grid, mGridProperty)
    UI(Node, mTrNoProperty)
    UI(Label, mLabState)
    UI(Node, mTrBuy)
    UI(Label, mLabCost)
    UI_ON(OnClickBuy)
    UI_ON(OnClickHelp)

    void OnInitPage() override;
    void OnSetPageParams(const WndParam& param) override { initCloth = param.as<int>(); }
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override { mPreviewCtrl->Recycle(); }

private:
    void Choose(const PartnerClothesData* skin);
    void ShowStats();
    void ShowBuyState();

    KeptEntry<> skin_{this};
    const PartnerClothesData* mClothesInfo = nullptr;
    int initCloth = 0;
    std::vector<Handle<PropertyUI>> mListBasePropertyUI;
};

}  // namespace game
