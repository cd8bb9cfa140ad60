// One position of the market: its good, or the price of opening it.
#pragma once
#include "ui/view_base.h"

namespace game {

class MarketItemInfo;
struct MarketPosData;
using MarketItemPtr = std::shared_ptr<MarketItemInfo>;

bool IsMarketPosLocked(int pos);
const MarketPosData* MarketPosPrice(int pos);  // none: it can't be opened
// A hero of the player lacks it: as first equipment, or as material for the next one.
bool IsUsefulGood(int item);

class MarketItemUI : public ui::View {
public:
    DECLARE_VIEW(MarketItemUI)
    UI(Sprite, mSprBk)  // all else lies on it, and turns with it
    UI(Node, mTrItem)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI(Node, mTrGoldCard)  // a hero card's look, in place of those three
    UI(Sprite, mSprCardIcon)
    UI(Sprite, mSprCardStar)
    UI(Sprite, mSprCardRare)
    UI(Label, mLabNum)
    UI(Sprite, mSprCostType)
    UI(Label, mLabCost)
    UI(Sprite, mSprDiscount)
    UI(Label, mLabDidd)
    UI(Node, mTrLevelUpFlag)  // it is useful
    UI(Node, mTrNone)         // sold out
    UI(Node, mTrUnlock)
    UI(Label, unlockLabel)
    UI(Sprite, mSprUnlock)
    UI(Label, mLabUnlockCost)
    UI_ON(OnClickItem)
    UI_ON(OnClickSearchCard)

    std::function<void(const MarketItemPtr&)> actionClickItem;
    MarketItemPtr info;

    void RefreshUI();  // without `info` it keeps its picture
    void TurnUp();     // redraws it while it stands edge-on

private:
    void ShowLock();
    void ShowGood();
    void ShowIcon();
};

}  // namespace game
