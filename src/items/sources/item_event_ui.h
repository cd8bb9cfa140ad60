// One place that gives an item.
#pragma once
#include "items/sources/item_sources.h"
#include "ui/view_base.h"

namespace game {

class ItemEventUI : public engine::ui::View {
public:
    DECLARE_VIEW(ItemEventUI)
    UI(Label, mLabName)
    UI(Sprite, mSprBk)
    UI(Label, mLabFlag)  // when a trial opens
    UI(Node, mTrBlack)   // it can't be used now
    UI_ON(OnClickEvent)

    std::function<void(const ItemSource&)> actionClickEvent;
    std::function<bool(const LevelSource&)> IsSelect;

    void SetSource(ItemSource source);
    const ItemSource& Source() const { return source_; }
    ItemEventType Type() const { return ItemEventType(source_.index()); }
    void RefreshSelect();
    void RefreshLevel();  // asks the campaign anew, if it shows a level

private:
    void show(const LevelSource&level), show(const TrialSource&trial), show(const ShopEntry&shop),
        show(const MercenarySource&run);
    void show(const std::string& name, bool dimmed, const std::string& flag = {});
    ItemSource source_;
};

}  // namespace game
