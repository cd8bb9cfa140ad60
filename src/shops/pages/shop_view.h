// A list of goods with the chosen one's details beside it, on any window's widgets. Pages take it with ShopPage.
#pragma once
#include "shops/pages/goods_cell.h"

namespace game {

class BetterScrollView;

class ShopView {
public:
    struct Widgets {  // all but the list may be none
        BetterScrollView* list;
        engine::ui::Node* mark;
        engine::ui::Label *name, *description, *type;
        GoodsIconWidgets icon;
    };
    using Tapped = std::function<void(const GoodsPtr&)>;
    void Bind(const Widgets& widgets, Tapped tapped, Tapped buyTapped = {});

    // The choice stays, by its id; it ends when that is gone.
    void ShowList(std::vector<GoodsPtr> goods, bool fromStart);
    void Choose(const GoodsPtr& goods);  // none is fine
    const std::vector<GoodsPtr>& Listed() const { return listed_; }
    const GoodsPtr& Chosen() const { return chosen_; }

private:
    Widgets widgets_{};
    std::vector<GoodsPtr> listed_;
    GoodsPtr chosen_;
};

}  // namespace game
