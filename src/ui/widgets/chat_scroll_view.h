// A list whose entries differ in size and kind, such as chat lines. New ones come at the end, and the view can follow
// them. Cells measure themselves, so what they show decides their height.
//     struct ChatLineCell : ScrollCell<ChatLinePtr, ChatScrollObj> {
//         VIEW(ChatLineCell)
//         UI(Label, mLabText)
//         void OnShow(const ChatLinePtr& line) override { mLabText->setText(line->text); }
//     };
//     UI(UIChatScrollView, mScrollChat, ui::cell<ChatLineCell>())
//     mScrollChat->AddToEnd(line);
// Where lines have cells of several classes:
//     mScrollChat->templateOf = [](const ScrollItem& item) { return isMine(item) ? "MyChatCell" : "ChatLineCell"; };
#pragma once
#include <functional>
#include <map>
#include <ranges>
#include <string>

#include "ui/widgets/drag_track.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class ChatScrollObj : public BetterScrollObject {
public:
    DECLARE_VIEW(ChatScrollObj)
    virtual void OnReset() {}                   // it is put away
    virtual engine::ui::Box GetBounds() const;  // of what it shows, around its own place
};

class UIChatScrollView : public engine::Component, public engine::ui::DragTarget {
public:
    DECLARE_COMPONENT(UIChatScrollView)
    enum class Movement { Horizontal, Vertical };
    enum class HorizontalPivot { Left, Right };
    enum class VerticalPivot { Up, Down };
    REF(ChatScrollObj, TargetCell)
    VALUE(int, movement, int(Movement::Horizontal))
    VALUE(int, horizontalPivot, int(HorizontalPivot::Left))  // where the cells of a vertical list stand
    VALUE(int, verticalPivot, int(VerticalPivot::Up))        // and of a horizontal one
    VALUE(float, space, 0)                                   // between entries
    VALUE(float, momentumAmount, 35)                         // per cent
    VALUE(float, scrollWheelFactor, 0.25f)
    VALUE(float, dampenStrength, 9)
    VALUE(bool, smoothDragStart, true)

    std::function<std::string(const ScrollItem&)> templateOf;  // an entry's cell class; none: that of TargetCell
    engine::ui::Callback<ChatScrollObj&> createScrollobj;      // every new cell
    engine::ui::Callback<bool> toEndNotif;                     // whenever isToEnd changes

    void AddObj(ScrollItem item);
    void AddToEnd(ScrollItem item);  // and shows it
    template <std::ranges::input_range List> void AddObjList(const List& items) {
        for (const auto& item : items) AddObj(item);
    }
    template <std::ranges::input_range List> void AddToEnds(const List& items) {
        std::vector<ScrollItem> all;
        for (const auto& item : items) all.emplace_back(item);
        addToEnds(std::move(all));
    }
    void Clear();
    int count() const { return int(items_.size()); }
    bool isToEnd() const { return mIsToEnd; }  // the last entry can be seen

    void ToTop();
    void ToLow();
    // Inside: closes a gap between the list's end and the view's edge. Else: brings a hidden end into view.
    void MoveToEnd(bool inside);
    void MoveToStart(bool inside);
    void MoveRelative(engine::Vec3 offset);  // of the content; nothing when it is as long as the view
    void SetViewWidth(float width);
    void SetViewHeight(float height);
    void ForwardComposing(int index);      // this entry has changed its size
    ChatScrollObj* cell(int index) const;  // none: out of view

    void press(bool pressed) override;
    void drag() override;
    void scroll(float wheel) override;
    void onCreated() override;
    void onLateUpdate() override;

private:
    // Places along the list grow from its start to its end: to the right, or down.
    struct Item {
        ScrollItem data;
        std::string view;
        engine::Handle<ChatScrollObj> cell;
        float start = 0, end = 0;  // good while it is in view
    };
    bool vertical() const { return Movement(movement.value) == Movement::Vertical; }
    engine::ui::Panel* panel() const { return object().get<engine::ui::Panel>(); }
    float viewLength() const;
    float viewStart() const;
    float viewEnd() const { return viewStart() + viewLength(); }
    int last() const { return curIndex + showCount - 1; }
    bool lastHasCell() const { return curIndex + showCount == count(); }

    void append(ScrollItem item);
    void addToEnds(std::vector<ScrollItem> items);
    ChatScrollObj* takeCell(const std::string& view);
    void bind(int index);
    void place(Item& item, float cursor, bool forwards);
    void fillForwards(int index, float cursor);
    void fillBackwards(int index, float cursor);
    void recycle(Item& item);
    void recycleAll();
    void scrollBy(float way);  // towards the end
    engine::Vec3 offsetBy(float way) const { return vertical() ? engine::Vec3(0, way, 0) : engine::Vec3(-way, 0, 0); }
    void refill();  // the content has moved
    void springBack();
    bool exceedsView() const;
    float missing() const;  // how far to scroll so that no end lies inside the view
    void notify();
    void rest();

    std::vector<Item> items_;
    std::map<std::string, std::vector<engine::Handle<ChatScrollObj>>> free_;
    int curIndex = 0, showCount = 0;  // entries with cells
    bool mIsToEnd = true, mCanMove = false, mPressed = false;
    engine::Vec3 mMomentum{0}, mLastPos{0};  // local units
    float mScroll = 0;
    DragTrack finger_;
};

}  // namespace game
