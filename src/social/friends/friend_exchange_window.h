// A running exchange: each side lays down a card, both confirm, and the cards change places.
#pragma once
#include "model/fwd.h"
#include "schema/friends.wire.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// A card of the bag, to be chosen.
class FriendExchangeUI : public ScrollCell<ItemInfoPtr> {
public:
    DECLARE_VIEW(FriendExchangeUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprStar)
    UI(Label, mLabCount)
    UI_ON(OnClickItem)
    std::function<void(const ItemInfoPtr&)> actionClickItem;
    void OnShow(const ItemInfoPtr& card) override;
};

class ExchangeSideUI : public engine::ui::View {
public:
    DECLARE_VIEW(ExchangeSideUI)
    UI(Label, mLabName)
    UI(Node, mTrIcon)  // the card, which flies
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprStar)
    UI(Node, mTrFlag)

    ItemInfoPtr card;
    bool ready = false;
    void Show(const std::string& player);
    void Reset();
};

class FriendExchangeWindow : public MyWindow, public ClosesWithAnswer {
public:
    DECLARE_VIEW(FriendExchangeWindow)
    using Param = NFMsg::ExchangeCardAck;
    UI(Label, mLabTime)
    UI(Label, mLabCount)
    UI(Label, mLabDes)
    UI(ExchangeSideUI, mOwn)
    UI(ExchangeSideUI, mOther)
    UI(Button, mTrBtn)
    UI(Node, mTrTip)  // the cards to choose from
    UI(BetterScrollView, mScroll, ui::cell<FriendExchangeUI>())
    UI(Node, mTrSelect)
    UI_ON(OnClickCard)
    UI_ON(OnClickSelect)
    UI_ON(OnClickCloseTip)
    UI_ON(OnClickExchange)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRegisterEvent() override;

private:
    ExchangeSideUI* sideOf(std::int64_t player) const;  // none: he has no part in it
    void OnSetExchangeCard(const NFMsg::SetExchangeCardAck& ack);
    void OnExchangeCardReady(const NFMsg::ExchangeCardReadyAck& ack);
    void OnCannelExchangeCard(const NFMsg::CannelExchangeCardAck& ack);
    void OnExchangeCardFinish();
    void RefreshUI();
    void highlight(const ItemInfoPtr& card);
    void otherCardChanged();
    void fly(ExchangeSideUI& side, float across, float rise);

    Param msg;
    bool canClick = true;       // false once the cards have changed hands
    double agreeableFrom_ = 0;  // real time; a moment after the other's card has changed
    ItemInfoPtr mSelectInfo;
    CurveCtrl flights_;
};

}  // namespace game
