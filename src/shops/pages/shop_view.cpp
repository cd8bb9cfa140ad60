#include "shops/pages/shop_view.h"

#include "content/language_manager.h"
#include "shops/shop_goods.h"
#include "ui/mode_widgets.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

void ShopView::Bind(const Widgets& widgets, Tapped tapped, Tapped buyTapped) {
    widgets_ = widgets;
    widgets.list->WireCells<GoodsCell>([this, tapped, buyTapped](GoodsCell& cell) {
        cell.actionClickItem = tapped;
        cell.actionBuyItem = buyTapped;
        cell.funcSelect = [this](const ShopGoods& goods) { return goods.ConfigID() == chosen_.id(); };
    });
}

void ShopView::ShowList(std::vector<GoodsPtr> goods, bool fromStart) {
    listed_ = std::move(goods);
    widgets_.list->ShowList(listed_, fromStart);
    showChosen();
}

// Some tiles stand empty.
GoodsPtr ShopView::Chosen() const {
    return chosen_.Find(listed_, [](const GoodsPtr& one) { return one ? one->ConfigID() : -1; });
}

void ShopView::Choose(const GoodsPtr& goods) {
    chosen_ = goods ? goods->ConfigID() : 0;
    showChosen();
}

void ShopView::showChosen() {
    const GoodsPtr goods = Chosen();
    for (const auto& one : widgets_.list->cells())
        if (auto* cell = dynamic_cast<GoodsCell*>(one.get())) cell->RefreshSelect();
    MarkRow(widgets_.mark, *widgets_.list, [&goods](const ScrollItem& entry) { return entry == ScrollItem(goods); });
    if (!goods) return;

    ShowGoodsIcon(widgets_.icon, *goods);
    if (widgets_.name) {
        widgets_.name->setText(goods->Name());
        widgets_.name->setColor(GameUtils::GetQualityColor(goods->Quality()));
    }
    if (widgets_.description) widgets_.description->setText(goods->Des());
    if (widgets_.type) widgets_.type->setText(LanguageManager::GetItemSubTypeName(int(goods->ItemType())));
}

}  // namespace game
