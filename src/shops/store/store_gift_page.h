// The store's row of gift packs. Its parameter is the pack to point at; 0: none.
#pragma once
#include "shops/store/gift_ui.h"
#include "ui/my_page.h"

namespace game {

class StoreGiftPage : public MyPage {
public:
    DECLARE_VIEW(StoreGiftPage)
    UI(ScrollView, mScrollGift)
    UI(Grid, mGridGift)
    UI(Node, mTrArrow)

    void OnSetPageParams(const WndParam& param) override { giftIndex = param.as<int>(); }
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void ShowPacks();
    void ScrollToPack();
    void PointAtPack();
    void Buy(const GiftPtr& gift, int choice);

    int giftIndex = 0;
    std::int64_t mCureGift = 0;
    std::vector<Handle<GiftUI>> mListGiftUI;
};

}  // namespace game
