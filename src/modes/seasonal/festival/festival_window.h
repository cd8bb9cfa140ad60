/*
 * Declares a window of three pages, whose title and dots depend on the page shown.
 */
#pragma once
#include "ui/mode_widgets.h"

namespace game {

// The values index pageNames here and the titles in OnRefreshPage(), so all three must keep one
// order.
enum class FestivalPageType { FestivalEvent = 0, FestivalShop = 1, FestivalGift = 2 };
template <> inline constexpr std::array pageNames<FestivalPageType>{"FestivalEvent", "FestivalShop", "FestivalGift"};

class FestivalWindow : public MyPageWindow<FestivalPageType> {
public:
    DECLARE_VIEW(FestivalWindow)
    UI(Label, mLabName)
    UI(Node, mTrFlag)   // the dot of the gifts
    UI(Node, mTrFlag2)  // of the shop
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnRefreshPage() override;

private:
    void RefreshGiftDot();
};

}  // namespace game
