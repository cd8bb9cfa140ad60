// An icon in the city's corner that leads to the store, to its limited offers or to something free.
#pragma once
#include "engine/ui/view.h"
#include "kit/offers/attention_effect.h"

namespace game {

enum class TownGift { FreeGifts = 0, FreeStamina = 2, Store, Offers };
std::vector<TownGift> OfferedTownGifts();

class TownGiftUI : public ui::View {
public:
    DECLARE_VIEW(TownGiftUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLab)
    UI_ON(OnClickGift)

    void SetGift(TownGift gift);
    void ShowEffect(bool on) { effect_.Show(mSprIcon->object(), on); }

private:
    TownGift index = TownGift::FreeGifts;
    AttentionEffect effect_;
};

}  // namespace game
