// The store: privilege cards, gift packs, the ticket shop and skins, a page each. Opened through doors/shops.h.
#pragma once
#include "ui/mode_widgets.h"

namespace game {

enum class PurchaseWndType { card = 1, grow = 2, gift = 3, ticket = 4, clothes = 5 };

class PurchaseWindow : public MyWindow {
public:
    DECLARE_VIEW(PurchaseWindow)
    struct Param {
        PurchaseWndType page = PurchaseWndType::card;
        int id = 0;                            // the pack to point at, or the skin to choose
        std::function<void()> actionOnCard{};  // runs when the store closes
    };
    UI(Label, mLabTitle)
    UI_LIST(ModeTab, mListTab, {4, "card gift ticket clothes"})  // named after their pages, as the panels are
    UI(Node, mTrSupport)
    UI(Node, mTrSupportDot)
    UI_ON(OnClickReport)
    UI_ON(OnClickPrivacy)
    UI_ON(OnClickServiceGuide)
    UI_ON(OnClickClose)

    PurchaseWndType Page() const { return mPurchaseWndType; }

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{mPurchaseWndType}; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void ChangePage(PurchaseWndType page);
    void RefreshUI();
    void CloseStore();

    PurchaseWndType mPurchaseWndType = PurchaseWndType::card;
    int wantedId_ = 0;  // for the first page that shows
    std::function<void()> actionOnCard;
    std::map<PurchaseWndType, Handle<Node>> mDicTran;
    std::map<PurchaseWndType, Handle<ModeTab>> mDicBtnUI;
};

}  // namespace game
