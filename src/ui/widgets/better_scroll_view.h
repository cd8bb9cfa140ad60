// The list view of nearly every window: any number of entries, shown by the few cells that fit into the view.
//     struct MailCell : ScrollCell<MailPtr> {                      // any type: pointers, numbers, small records
//         VIEW(MailCell)
//         UI(Label, mLabName)
//         UI_ON(ClickUI)
//         void OnShow(const MailPtr& mail) override { mLabName->setText(mail->name); }
//     };
//     void MailCell::ClickUI() { object().getInParents<MailWindow>()->Read(Data()); }
//
//     struct MailWindow : MyWindow {
//         VIEW(MailWindow)
//         UI(BetterScrollView, mScrollMail, ui::cell<MailCell>())
//         void OnOpenWindow() override { mScrollMail->ShowList(mails.all()); }
//     };
// More, when it is needed:
//     mScrollMail->ShowList(mails.all(), false);   // new data, but the player stays where he is
//     mScrollMail->RefreshCurrent(true);           // entries, or what is selected, have changed: draws all cells anew
//     mScrollMail->MoveTo(mail);
// In OnInitWindow:
//     mScrollMail->WireCells<MailCell>([this](MailCell& cell) { cell.owner = this; });
//     mScrollMail->SetLength<MailPtr>([](const MailPtr& mail) { return mail->isLong ? 120.0f : 60.0f; });
// The list stands on the node of a clipping panel. Its node moves with the content, so the touch area behind it belongs
// on the parent, with a forwarder. Layouts set cell, cellSize and the values declared below:
//     {"bind": "mScrollMail", "panel": {"size": [508, 600], "clip": "soft"}, "cell": "MailCell", "cellSize": [500, 98],
//      "BetterScrollView": {"movement": 1, "MaxPerNum": 2}}
#pragma once
#include <functional>
#include <ranges>

#include "ui/widgets/drag_track.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

template <class Row> class Rows;
class UICenterBetterOnChild;

class BetterScrollView : public engine::Component, public engine::ui::DragTarget {
public:
    DECLARE_COMPONENT(BetterScrollView)
    enum class Movement { Horizontal, Vertical, Unrestricted, Custom };
    enum class DragEffect { None, Momentum, MomentumAndSpring };
    enum class ShowCondition { Always, OnlyIfNeeded, WhenDragging };
    using Cells = std::vector<engine::Handle<BetterScrollObject>>;
    static constexpr int MAX_CELL_COUNT = 100;

    // ---- set by the layout, or by the window while it is created
    REF(BetterScrollObject, TargetCell)
    VALUE(int, movement, int(Movement::Horizontal))
    VALUE(float, CellWidth, 200)
    VALUE(float, CellHeight, 60)  // with lengths of their own: the shortest
    VALUE(int, MaxPerNum, 0)      // cells in a row; of a horizontal list, in a column
    VALUE(int, dragEffect, int(DragEffect::MomentumAndSpring))
    VALUE(bool, restrictWithinPanel, true)
    VALUE(bool, disableDragIfFits, true)
    VALUE(bool, smoothDragStart, true)   // the way to the drag threshold doesn't count
    VALUE(bool, iOSDragEmulation, true)  // heavier when pulled over an edge
    VALUE(float, scrollWheelFactor, 0.25f)
    VALUE(float, momentumAmount, 35)  // per cent
    VALUE(int, preInstNum, 20)        // cells made in a frame
    VALUE(engine::Vec2, customMovement, engine::Vec2(1, 0))
    VALUE(engine::Vec2, relativePositionOnReset, engine::Vec2(0))  // 0, 0: left and top; 1, 1: right and bottom
    REF(engine::ui::ScrollBar, horizontalScrollBar)
    REF(engine::ui::ScrollBar, verticalScrollBar)
    VALUE(int, showScrollBars, int(ShowCondition::OnlyIfNeeded))

    // ---- data; may come before the cells exist
    // All at once: clears, adds, and goes back to the start if asked.
    template <class List> void ShowList(const List& items, bool fromStart = true) {
        ClearData();
        AddItemList(items);
        if (fromStart)
            ResetPosition();
        else
            RestrictWithinBounds(true);  // it may have become shorter
    }
    void ClearData();
    void AddItem(ScrollItem item);
    template <std::ranges::input_range List> void AddItemList(const List& items) {
        using T = std::ranges::range_value_t<List>;
        ScrollItem::append(std::vector<T>(std::ranges::begin(items), std::ranges::end(items)), mDataList);
        dataChanged();
    }
    template <class Row> void AddItemList(const Rows<Row>& rows) {  // as `const Row*`
        std::vector<const Row*> all;
        for (const Row& row : rows) all.push_back(&row);
        AddItemList(all);
    }
    const std::vector<ScrollItem>& items() const { return mDataList; }
    // Hands the cells their entries again. They redraw only when forced.
    void RefreshCurrent(bool force = false);

    // ---- places
    void ResetPosition();
    void MoveTo(const ScrollItem& item);  // to the start when it isn't there
    void ToEnd();
    engine::Vec3 MoveToPosition(const ScrollItem& item);  // how far the content would move, for one's own animation
    engine::Vec3 ToEndPosition();
    bool IsEnd() const;
    engine::Vec3 BeginPosition{0};  // of the content at the start

    // ---- cells
    const Cells& cells() const { return mScrollBase; }
    engine::Object* GetTransByIndex(int place) const;  // counted from the first one in view; none: nothing is there
    engine::ui::Callback<const Cells&> OnScrollInitFinish;
    // Called for each cell once, as soon as all are there.
    template <class Cell, class Call> void WireCells(Call call) {
        OnScrollInitFinish = [call](const Cells& cells) {
            for (const auto& one : cells)
                if (auto* cell = dynamic_cast<Cell*>(one.get())) call(*cell);
        };
        if (ready()) OnScrollInitFinish(mScrollBase);
    }
    // An entry's length along the list, which then has one cell a line.
    std::function<float(int index, const ScrollItem& item)> OnCalculationLength;
    template <class T> void SetLength(std::function<float(const T&)> length) {
        OnCalculationLength = [length = std::move(length)](int, const ScrollItem& item) {
            const T* data = item.as<T>();
            return data ? length(*data) : 0.0f;
        };
    }
    void ReSetCells();  // makes all cells anew, without data: after the panel or the cell size has changed
    bool ready() const { return !mbReSetIng && !mScrollBase.empty(); }
    int MaxCellCount() const { return mMaxCellCount; }

    // ---- motion
    engine::Action<> onDragFinished;  // let go, come to rest, or the content has another size
    engine::ui::Panel* panel() const { return object().get<engine::ui::Panel>(); }
    const engine::ui::Box& bounds();  // of the content, in its own space
    engine::Vec3 currentMomentum() const { return mMomentum; }
    void setCurrentMomentum(engine::Vec3 momentum);
    bool canMoveHorizontally() const;
    bool canMoveVertically() const;
    bool isDragged() const { return mPressed; }
    virtual bool shouldMoveHorizontally();
    virtual bool shouldMoveVertically();
    virtual bool shouldMove();
    virtual void UpdateScrollbars(bool recalculateBounds);
    // Shares of what is hidden: 0, 0 shows the left and top edges.
    virtual void SetDragAmount(float x, float y, bool updateScrollbars);
    virtual void MoveRelative(engine::Vec3 offset);
    void MoveAbsolute(engine::Vec3 worldOffset);
    bool RestrictWithinBounds(bool instant) {
        return RestrictWithinBounds(instant, canMoveHorizontally(), canMoveVertically());
    }
    bool RestrictWithinBounds(bool instant, bool horizontal, bool vertical);
    void DisableSpring();
    void OnPanelChange() { UpdateScrollbars(true); }
    engine::Handle<UICenterBetterOnChild> centerOnChild;

    void press(bool pressed) override;
    void drag() override;
    void scroll(float wheel) override;
    void onCreated() override;
    void onLateUpdate() override;

private:
    enum class SaveRefreshType { none, toEnd, toObject };

    bool is(Movement which) const { return Movement(movement.value) == which; }
    bool clipsSoftly() const;
    int neededCells() const;
    void createCells();
    void dataChanged();
    void UpdateRowCol();
    void UpdateCell(bool force = false);
    int BinarySearch(float key) const;
    void place(BetterScrollObject& cell, int column, int row, int index) const;
    engine::Vec3 goalOf(int index) const;
    float endOffset(bool vertical) const;
    engine::Vec3 endGoal() const;
    void followBars();
    void fadeBars(float seconds);
    void glide(float seconds);
    engine::Vec3 restricted(engine::Vec3 offset) const;

    Cells mScrollBase;
    std::vector<ScrollItem> mDataList;
    std::vector<float> mListCalculationLen;  // where each entry ends
    int mRowNum = 0, mColNum = 0, mLastX = -1, mLastY = -1, mMaxCellCount = 0;
    bool mbReSetIng = false;
    SaveRefreshType saved_ = SaveRefreshType::none;  // a move that was asked for before the cells existed
    ScrollItem savedItem_;
    engine::Vec3 mLastLocalPos{-1};

    engine::ui::Box mBounds;
    bool mCalculatedBounds = false, mShouldMove = false, mPressed = false, mIgnoreCallbacks = false;
    DragTrack finger_;
    engine::Vec3 mMomentum{0};  // local units
    float mScroll = 0;
    engine::Subscriptions bars_;
};

// On what takes touches within a list: passes them on to the list around it, or to the one that it is given.
class UIDragBetterScrollView : public engine::ui::DragForwarder {
public:
    DECLARE_COMPONENT(UIDragBetterScrollView)
    REF(BetterScrollView, scrollView)
    void onEnabled() override {
        if (scrollView) setTarget(scrollView);
    }
};

}  // namespace game
