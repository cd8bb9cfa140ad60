// What all shops have in common: an entry, a list of them, and the check before a purchase. A mode's own entry:
//     struct TowerShopInfo : ShopGoods {
//         TowerShopInfo(const TowerShopData& row, int count)
//             : ShopGoods({row.id, row.itemid, row.price, AttributeName::jialan_gold}, count) {}
//     };
//     goods.Load(ack.shopitems, [](const auto& one) { return MakeGoods<TowerShopInfo, TowerShopData>(one); });
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/attribute_name.h"
#include "engine/base/log.h"
#include "model/fwd.h"
#include "model/item/icon_info.h"
#include "model/rows.h"
#include "schema/common.wire.h"

namespace game {

class ShopGoods {
public:
    struct Terms {
        int id, item, price;
        AttributeName currency;
        int discount = 100;  // percent that is paid
        bool unlimited = false;
    };
    ShopGoods(const Terms& terms, int count);
    virtual ~ShopGoods() = default;
    bool HasItem() const { return item_ != nullptr; }  // the others are in no list

    int ConfigID() const { return terms_.id; }  // the shop's row, by which it is bought
    int ItemID() const { return terms_.item; }
    AttributeName Currency() const { return terms_.currency; }
    int Price() const { return terms_.price; }
    int Discount() const { return terms_.discount; }
    int DisCountPrice() const { return int(std::int64_t(terms_.price) * terms_.discount / 100); }
    virtual int Cost() const { return DisCountPrice(); }  // what one unit takes from the purse
    virtual int Balance() const;                          // what the player has to pay with

    virtual int LeftCount() const { return terms_.unlimited ? -1 : std::max(count, 0); }  // -1: no end
    void SetLeftCount(int left) { count = left; }
    bool SoldOut() const { return LeftCount() == 0; }
    std::string Stock() const;  // "3", or "∞"

    std::string Name() const, Des() const, Icon() const;
    ItemSubType ItemType() const;
    int Value() const;
    virtual QualityType Quality() const;
    virtual std::string IconFrame() const;
    virtual std::string QualityIcon() const;

protected:
    std::string FrameOf(const char* family) const { return engine::join(family, std::max(int(Quality()), 1)); }
    const ItemInfo& item() const { return *item_; }
    int count;  // as the server told it

private:
    Terms terms_;
    ItemInfoPtr item_;
};
using GoodsPtr = std::shared_ptr<ShopGoods>;

// None, with a line in the log, when its row or its item's row is missing.
template <class Info, class Row, class... More>
std::shared_ptr<Info> MakeGoods(const NFMsg::MsgShopItem& msg, const char* table = Row::wireType.id, More... more) {
    const Row* data = row<Row>(msg.shopPos);
    if (!data) engine::error("Can not find the ", table, " = ", msg.shopPos);
    const auto made = data ? std::make_shared<Info>(*data, msg.count, more...) : nullptr;
    return made && made->HasItem() ? made : nullptr;
}

// In the server's order. Each list answer makes new entries: remember one by its id.
class GoodsList {
public:
    using Make = std::function<GoodsPtr(const NFMsg::MsgShopItem&)>;
    void Load(const std::vector<NFMsg::MsgShopItem>& items, const Make& make);
    void Add(GoodsPtr goods) { all_.push_back(std::move(goods)); }
    void Clear() { all_.clear(); }
    GoodsPtr SetLeft(int id, int left);  // none: it isn't listed

    const std::vector<GoodsPtr>& All() const { return all_; }
    GoodsPtr Find(int id) const;
    bool HasInStock(int item) const;

private:
    std::vector<GoodsPtr> all_;
};

// The same for who needs the entries' own class.
template <class Info> class GoodsOf : public GoodsList {
public:
    std::shared_ptr<Info> Find(int id) const { return std::static_pointer_cast<Info>(GoodsList::Find(id)); }
    std::vector<std::shared_ptr<Info>> Entries() const {
        std::vector<std::shared_ptr<Info>> entries;
        for (const GoodsPtr& one : All()) entries.push_back(std::static_pointer_cast<Info>(one));
        return entries;
    }
};

// Tells the player why not: it is sold out, or he can't pay for ONE unit.
bool CanBuy(const ShopGoods& goods);

}  // namespace game
