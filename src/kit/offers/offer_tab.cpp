#include "kit/offers/offer_tab.h"

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(OfferTab)

void OfferTab::ShowSelected(bool selected) {
    mSprBK->setSprite(selected ? "hdlb-z5" : "hdlb-z4");
    mLabName->setColor(engine::rgb(selected ? 0xfbdeb3 : 0xffffff));
    mLabName->setEffectColor(engine::rgb(selected ? 0x561a25 : 0x0e3048));
}

void OfferTab::OnClickBtn() {
    GameUtils::PlaySound("click");
    if (const auto action = actionClickBtn) action();  // it may give this button another one
}

}  // namespace game
