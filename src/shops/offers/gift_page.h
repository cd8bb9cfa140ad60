// The base of the gift window's pages.
#pragma once
#include "shops/bargain_price_gift_info.h"
#include "ui/my_page.h"

namespace game {

class GiftPage : public MyPage {
public:
    struct Param {
        std::function<void()> refresh;  // the window's bar
        BPGiftType kind = BPGiftType::all;
    };
    void OnSetPageParams(const WndParam& param) override { param_ = param.as<Param>(); }

protected:
    BPGiftType Kind() const { return param_.kind; }
    // The window drops this page's button, and shows another page or closes.
    void OfferIsGone() const {
        if (const auto refresh = param_.refresh) refresh();
    }

private:
    Param param_;
};

}  // namespace game
