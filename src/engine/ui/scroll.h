// Grids, plain scrolling, and what list views of the game share with it.
#pragma once
#include "engine/base/signal.h"
#include "engine/ui/controls.h"
#include "engine/ui/widget.h"

namespace engine::ui {

class Grid : public Component {
public:
    DECLARE_COMPONENT(Grid)
    VALUE(float, cellWidth, 100)
    VALUE(float, cellHeight, 100)
    VALUE(int, perLine, 0)             // cells; 0: all in one line
    VALUE(bool, vertical, false)       // fills columns instead of rows
    VALUE(bool, sorted, false)         // by name
    VALUE(bool, keepHidden, false)     // hidden children keep their places
    VALUE(bool, centered, false)       // around the node instead of from it to the right and down
    void layout();                     // lays out only when asked
    std::vector<Node*> cells() const;  // in order
};

// What takes the touches that land on the cells of a list.
class DragTarget {
public:
    virtual void press(bool pressed) = 0;
    virtual void drag() = 0;  // reads the current touch
    virtual void scroll(float wheel) = 0;

protected:
    ~DragTarget() = default;
};

// Dragged itself when a DragForwarder stands on it.
class ScrollBar : public Component, public DragTarget {
public:
    DECLARE_COMPONENT(ScrollBar)
    static constexpr bool plainData = true;
    float value() const { return value_; }   // 0: at the start
    float barSize() const { return size_; }  // share of the content in view
    void setValue(float value) { set(value, size_); }
    void setBarSize(float size) { set(value_, size); }
    void set(float value, float size);
    float alpha() const;
    void setAlpha(float alpha);
    bool vertical() const { return vertical_; }
    void setVertical(bool vertical) { vertical_ = vertical; }
    Action<> changed, dragFinished;
    REF(Widget, thumb)  // none: the first widget below the node

    void press(bool pressed) override;
    void drag() override;
    void scroll(float) override {}

private:
    float value_ = 0, size_ = 1;
    bool vertical_ = true;
};

// On a cell or icon: passes press, drag and wheel to the list above it. Also on what stands still behind a list, for
// the places between its cells.
class DragForwarder : public Component {
public:
    DECLARE_COMPONENT(DragForwarder)
    void setTarget(Component* list) { target_ = list; }  // none: the nearest one above, else below
    DragTarget* target();
    virtual void press(bool pressed);
    virtual void drag();
    virtual void scroll(float wheel);

private:
    Handle<Component> target_;
};

// Approaches a local position and moves the clip offset against it. Starting another one or pressing stops it.
class PanelSpring : public Component {
public:
    DECLARE_COMPONENT(PanelSpring)
    static PanelSpring& start(Node& node, Vec3 target, float strength);
    static bool stop(Node& node);  // true: it was seen to move
    Callback<> finished;
    void onLateUpdate() override;

private:
    Vec3 goal_{0};
    float strength_ = 10;
    bool running_ = false;
};

// Plain scrolling of authored content below a clipping panel on the same node.
class ScrollView : public Component, public DragTarget {
public:
    DECLARE_COMPONENT(ScrollView)
    enum class Movement : std::uint8_t { Horizontal, Vertical, Both };
    VALUE(int, movement, int(Movement::Vertical))
    VALUE(bool, dragWhenFits, false)
    REF(ScrollBar, bar)

    void reset();  // back to the start; right also after the content was resized in the same frame
    bool canMoveX() const { return Movement(movement.value) != Movement::Vertical; }
    bool canMoveY() const { return Movement(movement.value) != Movement::Horizontal; }
    bool shouldMove() const;
    void moveBy(Vec2 offset);     // the content
    bool restrict(bool instant);  // false: nothing to bring back
    Box contentBox() const;       // in the node's space
    Action<> dragStarted, dragFinished;

    void press(bool pressed) override;
    void drag() override;
    void scroll(float wheel) override;
    void onStarted() override;
    void onLateUpdate() override;

private:
    void updateBar();
    void followBar();
    Panel* panel() const { return object().get<Panel>(); }
    Vec3 momentum_{0};
    float wheel_ = 0;
    bool pressed_ = false, dragging_ = false, updating_ = false;
    Subscription bar_;
};

// ---- springs; real time, the same at any frame rate
float approach(float value, float target, float strength, float seconds);
Vec3 approach(Vec3 value, Vec3 target, float strength, float seconds);
// Weakens the momentum and gives this frame's step: a released list goes on at the finger's speed.
Vec3 dampen(Vec3& momentum, float strength, float seconds);

}  // namespace engine::ui
