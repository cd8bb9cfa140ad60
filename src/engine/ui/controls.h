// Buttons, toggles, inputs and bars.
#pragma once
#include <string>

#include "engine/base/signal.h"
#include "engine/ui/label.h"

namespace engine::ui {

// Gives a node's sprite its looks. The click itself arrives at the node's TouchListener. A disabled button gets no
// events at all.
class Button : public Component {
public:
    DECLARE_COMPONENT(Button)
    static constexpr bool plainData = true;

    // The button owns its sprite: it puts this one back at every change of state. A sprite that was set under the
    // button directly becomes the normal one.
    std::string normalSprite() const;
    void setNormalSprite(std::string name);
    void setPressedSprite(std::string name) { pressedSprite_ = std::move(name); }
    void setDisabledSprite(std::string name) { disabledSprite_ = std::move(name); }

    struct Tints {
        Color normal{}, hover{}, pressed{0.8f, 0.8f, 0.8f, 1}, disabled{0.55f, 0.55f, 0.55f, 1};
        friend bool operator==(const Tints&, const Tints&) = default;
    };
    // Times the colour that the widget has of its own.
    const Tints& tints() const { return tints_; }
    void setTints(const Tints& tints);

    bool grey() const { return isGray_; }
    void setGrey(bool grey);  // with all active widgets below

    REF(Widget, target)  // whose look changes; none: the sprite on the node itself
    void show(bool pressed);

protected:
    void onStarted() override { refresh(); }
    void onEnabled() override { refresh(); }
    void onDisabled() override { refresh(); }

private:
    void refresh();
    Sprite* sprite() const;
    std::string normalSprite_, pressedSprite_, disabledSprite_, shown_;
    Tints tints_, beforeGrey_;
    Color rest_, painted_;  // of the widget itself, and with the tint in force
    bool pressed_ = false, isGray_ = false;
};

// Smaller while it is held down.
class ButtonScale : public Component {
public:
    DECLARE_COMPONENT(ButtonScale)
    VALUE(float, scale, 0.94f)
    void press(bool down);
    void onDisabled() override { press(false); }

private:
    Vec3 rest_{1};
    bool down_ = false;
};

class Toggle : public Component {
public:
    DECLARE_COMPONENT(Toggle)
    static constexpr bool plainData = true;
    bool value() const { return value_; }
    // Tells within the call, and only on a real change. Quietly: tells nobody, for windows that only show a setting.
    void setValue(bool on) { set(on, true); }
    void setQuietly(bool on) { set(on, false); }
    Action<bool> changed;
    REF(Node, mark)  // shown while it is on

protected:
    void onCreated() override { refresh(); }

private:
    void set(bool on, bool tell);
    void refresh();
    bool value_ = false;
};

class Input : public Component {
public:
    DECLARE_COMPONENT(Input)
    static constexpr bool plainData = true;
    const std::string& text() const { return text_; }
    void setText(std::string text);  // tells when it differs
    void setQuietly(std::string text);
    Action<const std::string&> changed, submitted;

    const std::string& placeholder() const { return placeholder_; }
    void setPlaceholder(std::string text);
    bool password() const { return password_; }
    void setPassword(bool hidden);
    void setDigitsOnly(bool digits) { digits_ = digits; }
    int limit() const { return limit_; }  // letters; 0: any number
    void setLimit(int letters) { limit_ = letters; }
    void setSelectAllOnFocus(bool all) { selectAll_ = all; }

    bool focused() const { return inFocus() == this; }
    void focus();
    void unfocus();
    void cursorToEnd();
    static Input* inFocus();

    // From the keyboard.
    void type(std::string_view text);
    enum class Key { Backspace, Delete, Left, Right, Home, End, Enter, Escape };
    void key(Key key);

    REF(Label, label)  // shows it; none: the label on the node or the first one below

protected:
    void onCreated() override { refresh(); }
    void onDisabled() override { unfocus(); }

private:
    Label* shownIn() const;
    void set(std::string text, bool tell);
    void askForKeyboard() const;
    void refresh();
    std::string text_, placeholder_;
    std::size_t cursor_ = 0;  // in bytes
    int limit_ = 0;
    bool password_ = false, digits_ = false, selectAll_ = false, allSelected_ = false;
};

class Bar : public Component {
public:
    DECLARE_COMPONENT(Bar)
    static constexpr bool plainData = true;
    float value() const { return value_; }
    void setValue(float value);  // 0 to 1
    enum class Direction : std::uint8_t { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
    Direction direction() const { return direction_; }
    void setDirection(Direction direction);
    bool vertical() const { return direction_ >= Direction::BottomToTop; }
    bool inverted() const { return direction_ == Direction::RightToLeft || direction_ == Direction::TopToBottom; }
    Action<float> changed;
    REF(Widget, foreground)  // none: the first widget below the node

    // Shows a share of a widget as this bar does: a filled sprite by its fill, any other by its draw region.
    void showShare(Widget& widget, float share) const;
    virtual void refresh();  // after every change

protected:
    void onCreated() override { refresh(); }

private:
    float value_ = 1;
    Direction direction_ = Direction::LeftToRight;
};

}  // namespace engine::ui
