// How many units to buy: a field with plus, minus, least and most, and the total. Layouts take it by
// {"bind": "mChooser", "copy": "AmountChooser"}.
#pragma once
#include "core/attribute_name.h"
#include "ui/view_base.h"

namespace game {

class ShopGoods;
using GoodsPtr = std::shared_ptr<ShopGoods>;

class AmountChooser : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(AmountChooser)
    UI(Label, labPrice)
    UI(Label, mLabSumPrice)
    UI_LIST(Sprite, mSprPrices, {2})  // the currency, before each of them
    UI(Input, mInputNum)
    UI(Node, mGoAdd)
    UI(Node, mGoSub)
    UI_ON(OnClickMin)
    UI_ON(OnClickMax)
    UI_EVENT(change, OnInputChange)

    void Show(GoodsPtr goods);    // the player has chosen them: begins with 1; none is fine
    void Follow(GoodsPtr goods);  // a newer state of the list: the count of the same goods stays, if it can
    void Spend();                 // it is being bought: Follow begins anew, unless another is chosen by then
    void Add(int step);           // below 0: fewer
    void Clamp();                 // down to what is left and what the player can pay
    int Count() const;            // 0: nothing can be bought. A typed one has no limit

    bool freeGoodsOneByOne = false;  // else the most of them is their stock

    void onCreated() override;

private:
    int Affordable() const;
    int Most() const;
    void SetCount(int count);
    void showCount();

    struct Amount {
        int goods = 0;
        AttributeName currency{};
        int count = 1;
        bool spent = false;
    };
    Kept<Amount> amount_{this};
    GoodsPtr goods_;
};

}  // namespace game
