// Asks before a purchase. The player can switch each kind off for the day, so a shop looks first:
//     if (GameSetting::ForbidShowItemConfirm) return Buy();
//     GameNotice::ShowItemConfrimWindow({.type = ConfirmType::MarketItem, .item = item,
//                                        .currency = AttributeName::gold, .price = 120, .actionOk = [this] { Buy(); }});
#pragma once
#include "core/attribute_name.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

enum class ConfirmType { MarketItem = 0, PmPartner = 1, PubPartner = 2, PartnerContract = 3, RuneShop = 4 };

struct PurchaseQuestion {
    ConfirmType type = ConfirmType::MarketItem;
    ItemPtr item;              // of the market, the contract shop and the rune shop; a rune with its quality
    int partner = 0;           // the tavern's hero, by its config id
    AttributeName currency{};  // contracts cost hero coins instead
    int price = 0;
    GameNotice::Answer actionOk, actionCancel;
};

namespace GameNotice {
void ShowItemConfrimWindow(PurchaseQuestion question);
}

class ItemConfirmWindow : public MyWindow, public NoticeWnd {
public:
    DECLARE_VIEW(ItemConfirmWindow)
    UI(FinalItemUI, mFinalItemUI)
    UI(Sprite, mSprPartnerIcon)
    UI(Sprite, mSprPartnerRare)
    UI(Label, mLabPrice)
    UI(Toggle, mTogNotice)
    UI_EVENT(change, OnToggleChange)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    UI_ON(OnClickPartner)

    void ShowConfirm(PurchaseQuestion question);

private:
    void showGoods(), showPrice();
    void answer(GameNotice::Answer answer);
    PurchaseQuestion question_;
};

}  // namespace game
