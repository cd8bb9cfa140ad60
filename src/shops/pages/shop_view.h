// A list of goods with the chosen one's details beside it, on any window's widgets. Pages take it with ShopPage.
#pragma once
#include "shops/pages/goods_cell.h"
#include "ui/kept.h"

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
    explicit ShopView(Keeper* keeper) : chosen_(keeper) {}
    using Tapped = std::function<void(const GoodsPtr&)>;
    void Bind(const Widgets& widgets, Tapped tapped, Tapped buyTapped = {});

    void ShowList(std::vector<GoodsPtr> goods,
                  bool fromStart);       // with the same goods chosen, or none when they are gone
    void Choose(const GoodsPtr& goods);  // none is fine
    const std::vector<GoodsPtr>& Listed() const { return listed_; }
    GoodsPtr Chosen() const;
    bool Undecided() const { return chosen_.Undecided(); }

private:
    void showChosen();
    Widgets widgets_{};
    std::vector<GoodsPtr> listed_;
    KeptEntry<> chosen_;
};

}  // namespace game
