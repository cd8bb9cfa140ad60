// The kingdom's spoils; for the chosen one, who has wished for it.
#pragma once
#include "model/fwd.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "schema/kingdom_war.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomSpoilsUI : public ScrollCell<ItemInfoPtr> {
public:
    DECLARE_VIEW(KingdomSpoilsUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabNum)
    UI_ON(OnClickItem)

    std::function<void(const ItemInfoPtr&)> actionClickItem;
    void OnShow(const ItemInfoPtr& item) override;
};

class KingdomSpoilsTipUI : public ScrollCell<NFMsg::KingdomWant> {
public:
    DECLARE_VIEW(KingdomSpoilsTipUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabRank)
    UI(Label, mLabName)
    UI(Label, mLabPoint)
    void OnShow(const NFMsg::KingdomWant& wish) override;
};

class KingdomSpoilsTip : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(KingdomSpoilsTip)
    UI(Label, mLabBtn)
    UI(BetterScrollView, mScroll, ui::cell<KingdomSpoilsTipUI>())
    UI_ON(OnClickWant)
    UI_ON(OnClickClose)

    void BringBack();  // asks for them anew if it was open
    void SetSpoils(int item, std::vector<NFMsg::KingdomWant> wishes);
    void RefreshCount(int item, int points);  // the player's wish was accepted

private:
    void show(bool fromStart);
    Kept<int> config{this};  // 0: closed
    std::vector<NFMsg::KingdomWant> players;
};

class KingdomWarSpoilPage : public SplitPage {
public:
    DECLARE_VIEW(KingdomWarSpoilPage)
    UI(BetterScrollView, mScroll, ui::cell<KingdomSpoilsUI>())
    UI(Node, mTrSelect)
    UI(Node, mTrNoItem)
    UI(Label, mLabTime)
    UI(Label, mLabBtn)  // wishes left
    UI(Node, mTrTip)    // there could be more
    UI(Label, labName)
    UI(Label, labDes)
    UI(Label, mLabType)  // how many there are
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI(KingdomSpoilsTip, mTip)
    UI_ON(OnClickWant)
    UI_ON(OnClickTip)
    UI_ON(OnClickTip2)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void OnLoadKingdomItem();
    void RefreshCount();
    void show(const ItemInfoPtr& chosen);  // none is fine

    KeptEntry<> chosen_{this};
};

}  // namespace game
