// The cells of shop lists. An heir's layout is "like" GoodsCell (a row) or GoodsTile; any widget may be left out.
#pragma once
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class ShopGoods;
using GoodsPtr = std::shared_ptr<ShopGoods>;

struct GoodsIconWidgets {
    engine::ui::Sprite *icon, *frame, *rare;  // the frame lies over the icon: an item's own, or a card's stars
};
void ShowGoodsIcon(const GoodsIconWidgets& widgets, const ShopGoods& goods);
// "-20%" for 80. From 100 on both are hidden.
void ShowDiscount(engine::ui::Sprite* badge, engine::ui::Label* label, int percentPaid);

class GoodsCell : public ScrollCell<GoodsPtr> {
public:
    DECLARE_VIEW(GoodsCell)
    UI(Sprite, mSprBK)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabNum)  // how many are left
    UI(Sprite, mSprPrice)
    UI(Label, mLabPrice)
    UI(Label, mLabFullPrice)  // struck out, while the goods cost less
    UI(Sprite, mSprDiscount)
    UI(Label, mLabDidd)  // on that badge
    UI_ON(OnClickItem)
    UI_ON(OnClickBuyItem)

    std::function<void(const GoodsPtr&)> actionClickItem, actionBuyItem;
    std::function<bool(const ShopGoods&)> funcSelect;

    void OnShow(const GoodsPtr& goods) override;
    virtual void RefreshSelect();

protected:
    bool IsSelected() const;
};

// Without a buy button: the page has one, for the chosen amount.
class GoodsRow : public GoodsCell {
public:
    DECLARE_VIEW(GoodsRow)
};

// An icon with its count, grey when it is sold out.
class GoodsTile : public GoodsCell {
public:
    DECLARE_VIEW(GoodsTile)
    UI(Node, tr)
    UI(Sprite, sprSelect)
    void OnShow(const GoodsPtr& goods) override;
    void RefreshSelect() override;
};

}  // namespace game
