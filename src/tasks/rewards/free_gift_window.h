// The gifts that cost nothing, a page for each kind that is left.
#pragma once
#include "doors/tasks.h"
#include "kit/offers/offer_tab.h"
#include "ui/my_page.h"

namespace game {

template <>
inline constexpr std::array pageNames<FreeGiftPageType>{"SevenGift", "FreeGift", "ShareGift", "VersionGift"};

class FreeGiftBtnUI : public OfferTab {
public:
    DECLARE_VIEW(FreeGiftBtnUI)
    FreeGiftPageType mType = FreeGiftPageType::SevenGift;
    void RefreshSelect(FreeGiftPageType current);
};

class FreeGiftWindow : public MyPageWindow<FreeGiftPageType> {
public:
    DECLARE_VIEW(FreeGiftWindow)
    UI(Grid, mGrid)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::MaskWnd); }
    void OnRegisterEvent() override;
    void OnRefreshPage() override { RefreshBtns(); }
    WndParam GetPageParams() override;  // what a page calls when nothing is left of it

private:
    void RefreshBtns();
    void RefreshSelect();
    void ShowPage(FreeGiftPageType type);

    std::vector<Handle<FreeGiftBtnUI>> mListGiftBtnUI;
};

}  // namespace game
