// A carousel: the item in the middle is large, the others shrink, fade and drift aside with their distance. A tap
// brings an item to the middle; a tap on the one that is there activates it.
//     struct SportsBtnUI : ScrollCell<SportsType, UIScrollAnimationUI> { ... OnShow, SetCenter ... };
//     UI(UIScrollAnimationList, mScroll, ui::cell<SportsBtnUI>())
//     mScroll->OnClickCenterObj = [this](UIScrollAnimationUI& button) { open(*button.Data().as<SportsType>()); };
//     mScroll->OnRefresh(modes, 2);
#pragma once
#include <ranges>

#include "ui/widgets/drag_track.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class UIScrollAnimationUI : public BetterScrollObject {
public:
    DECLARE_VIEW(UIScrollAnimationUI)
    UI(Sprite, mSprIcon)  // the part that shrinks
    UI_ON(OnClickItem)
    virtual void SetCenter(bool) {}
};

class UIScrollAnimationList : public engine::Component, public engine::ui::DragTarget {
public:
    DECLARE_COMPONENT(UIScrollAnimationList)
    REF(UIScrollAnimationUI, TargetCell)
    VALUE(int, movement, 0)  // 0 horizontal, 1 vertical
    VALUE(float, CellWidth, 200)
    VALUE(float, CellHeight, 200)
    VALUE(float, curveValue, 0.8f)
    VALUE(float, scaleValue, 1.5f)  // how much smaller at the edge of the screen
    VALUE(float, minScale, 0)
    VALUE(float, alphaValue, 0)   // how much fainter there; 0: not at all
    VALUE(float, offsetValue, 0)  // how far aside
    VALUE(bool, isLoop, false)
    VALUE(int, loopCount, 4)  // fewer items never go round
    VALUE(float, springStrength, 8)

    using ItemCallback = engine::ui::Callback<UIScrollAnimationUI&>;
    ItemCallback OnRefreshCallBack;     // it was given its data
    ItemCallback OnCenterCallBack;      // it goes to the middle
    ItemCallback OnLastCenterCallBack;  // it leaves the middle
    ItemCallback OnClickCenterObj;

    // Begins with this one in the middle; out of range: with the middle one.
    template <std::ranges::input_range List> void OnRefresh(const List& items, int index = -1) {
        std::vector<ScrollItem> all;
        for (const auto& item : items) all.emplace_back(item);
        show(std::move(all), index);
    }
    void OnRefresh();  // the same data again
    void CenterOn(UIScrollAnimationUI* item);
    void JumpToCenter(int index) { CenterOn(item(index)); }
    UIScrollAnimationUI* item(int index) const;
    UIScrollAnimationUI* centered() const { return selected_; }
    void OnClickObj(UIScrollAnimationUI& item);

    void press(bool pressed) override;
    void drag() override;
    void scroll(float) override {}
    void onCreated() override;
    void onLateUpdate() override;

private:
    struct Item {
        engine::Handle<UIScrollAnimationUI> ui;
        float rest = 0, shown = 0;  // places along the list: in the row, and where shrinking has moved it
    };
    void show(std::vector<ScrollItem> items, int index);
    void moveTo(float place);
    void OnUpdateScale();
    void LoopItem();
    float cellSize() const { return vertical() ? CellHeight : CellWidth; }
    bool vertical() const { return movement == 1; }

    std::vector<Item> items_;  // the first `count_` of them are in use
    std::size_t count_ = 0;
    engine::Handle<UIScrollAnimationUI> selected_;
    engine::Vec3 initPos{0};
    engine::Vec2 panelOffset{0};
    float place_ = 0, momentum_ = 0;  // the content's, along the list
    bool isDrag = false, isBigDirection = false;
    DragTrack finger_;
};

}  // namespace game
