#include "shops/pages/goods_cell.h"

#include "content/attribute_texts.h"
#include "shops/shop_goods.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GoodsCell)
DEFINE_VIEW(GoodsRow)
DEFINE_VIEW(GoodsTile)

void ShowGoodsIcon(const GoodsIconWidgets& widgets, const ShopGoods& goods) {
    if (widgets.icon) widgets.icon->setSprite(goods.Icon());
    if (widgets.rare) widgets.rare->setSprite(goods.QualityIcon());
    if (!widgets.frame) return;
    const bool card = goods.ItemType() == ItemSubType::PartnerCard, hero = goods.ItemType() == ItemSubType::Partner;
    widgets.frame->setSprite(card ? engine::join("yp-x", goods.Value()) : hero ? "" : goods.IconFrame());
    if (!widgets.frame->spriteName().empty()) widgets.frame->setNaturalSize();
    widgets.frame->object().setLocalPosition({0, card ? 34 : 0, 0});
}

void ShowDiscount(engine::ui::Sprite* badge, engine::ui::Label* label, int percentPaid) {
    for (engine::ui::Node* node : {engine::ui::nodeOf(badge), engine::ui::nodeOf(label)})
        engine::ui::setActive(node, percentPaid < 100);
    if (badge) badge->setSprite(percentPaid <= 30 ? "zkd03" : percentPaid <= 60 ? "zkd02" : "zkd01");
    if (label) label->setText(engine::join("-", 100 - percentPaid, "%"));
}

// ---- GoodsCell

void GoodsCell::OnShow(const GoodsPtr& goods) {
    ShowGoodsIcon({mSprIcon, mSprIconFrame, mSprRare}, *goods);
    ShowDiscount(mSprDiscount, mLabDidd, goods->Discount());
    if (mLabName) {
        mLabName->setText(goods->Name());
        mLabName->setColor(GameUtils::GetQualityColor(goods->Quality()));
    }
    const int left = goods->LeftCount();
    if (mLabNum) mLabNum->setText(left < 0 ? "∞" : left == 0 ? "[ff3939]0[-]" : std::to_string(left));
    if (mLabPrice) mLabPrice->setText(goods->Cost());
    if (mLabFullPrice) {
        mLabFullPrice->object().setActive(goods->Cost() < goods->Price());
        mLabFullPrice->setText(goods->Price());
    }
    if (mSprPrice) mSprPrice->setSprite(GameUtils::GetAttributeIcon(goods->Currency()));
    RefreshSelect();
}

bool GoodsCell::IsSelected() const {
    const GoodsPtr* goods = BetterScrollObject::Data().as<GoodsPtr>();
    return goods && *goods && funcSelect && funcSelect(**goods);
}

void GoodsCell::RefreshSelect() {
    if (mSprBK) mSprBK->setSprite(IsSelected() ? "ybzl-phd2" : "ybzl-phd1");
}

void GoodsCell::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (actionClickItem) actionClickItem(GoodsPtr(Data()));
}

void GoodsCell::OnClickBuyItem() {
    if (actionBuyItem) actionBuyItem(GoodsPtr(Data()));
}

// ---- GoodsTile

void GoodsTile::OnShow(const GoodsPtr& goods) {
    GameUtils::setGrey(tr, false);
    GoodsCell::OnShow(goods);
    GameUtils::setGrey(tr, goods->SoldOut());
}

void GoodsTile::RefreshSelect() {
    const bool selected = IsSelected();
    sprSelect->object().setActive(selected);
    if (selected) sprSelect->setSprite(Data()->ItemType() == ItemSubType::Partner ? "qiyue-xz" : "zb-xz");
}

}  // namespace game
