#include "engine/ui/controls.h"

#include <algorithm>

#include "engine/device/keyboard.h"
#include "engine/text/font.h"
#include "engine/ui/event.h"
#include "engine/ui/label.h"
#include "engine/ui/screen.h"
#include "engine/ui/sprite.h"
#include "engine/ui/theme.h"

namespace engine::ui {

DEFINE_COMPONENT(Button)
DEFINE_COMPONENT(ButtonScale)
DEFINE_COMPONENT(Toggle)
DEFINE_COMPONENT(Input)
DEFINE_COMPONENT(Bar)

// ---- Button

Sprite* Button::sprite() const { return target ? dynamic_cast<Sprite*>(target.get()) : object().get<Sprite>(); }

std::string Button::normalSprite() const {
    const Sprite* shows = sprite();
    return shows && shows->spriteName() != shown_ ? shows->spriteName() : normalSprite_;
}

void Button::setNormalSprite(std::string name) {
    if (Sprite* shows = sprite()) shown_ = shows->spriteName();
    normalSprite_ = std::move(name);
    refresh();
}

void Button::setTints(const Tints& tints) {
    tints_ = tints;
    refresh();
}

void Button::show(bool pressed) {
    pressed_ = pressed;
    refresh();
}

void Button::refresh() {
    Widget* widget = target ? target.get() : object().get<Widget>();
    if (!widget) return;
    if (Sprite* shows = sprite()) {
        normalSprite_ = normalSprite();
        const std::string& state = !enabled() ? disabledSprite_ : pressed_ ? pressedSprite_ : normalSprite_;
        shown_ = state.empty() ? normalSprite_ : state;
        shows->setSprite(shown_);
    }
    if (isGray_) return;
    if (widget->color() != painted_) rest_ = widget->color();
    painted_ = rest_ * (!enabled() ? tints_.disabled : pressed_ ? tints_.pressed : tints_.normal);
    widget->setColor(painted_);
}

void Button::setGrey(bool grey) {
    if (grey == isGray_) return;
    isGray_ = grey;
    if (grey) {
        beforeGrey_ = tints_;
        constexpr Color black{0, 0, 0, 1};
        tints_ = {black, black, black, black};
    } else {
        tints_ = beforeGrey_;
    }
    ui::setGrey(&object(), grey);
}

void ButtonScale::press(bool down) {
    if (down == down_) return;
    down_ = down;
    if (down) rest_ = object().localScale();
    object().setLocalScale(down ? rest_ * scale.value : rest_);
}

// ---- Toggle

void Toggle::set(bool on, bool tell) {
    if (on == value_) return;
    value_ = on;
    refresh();
    if (!tell) return;
    const Handle<Toggle> self = this;
    changed(on);
    if (self) Bindings::raise(object(), "change", {.on = on});
}

void Toggle::refresh() {
    if (mark) mark->setActive(value_);
}

// ---- Input

namespace {
Handle<Input>& focusedInput() {
    static Handle<Input> one;
    return one;
}

std::size_t lettersIn(std::string_view text) {
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size(); ++count) text::next(text, at);
    return count;
}
void keepDigits(std::string& text) {
    std::erase_if(text, [](char c) { return c < '0' || c > '9'; });
}
void keepLetters(std::string& text, std::size_t count) {
    std::size_t end = 0;
    for (; count > 0 && end < text.size(); --count) text::next(text, end);
    text.resize(std::min(end, text.size()));
}
std::size_t before(std::string_view text, std::size_t at) {
    while (at > 0 && (static_cast<unsigned char>(text[--at]) & 0xc0) == 0x80) {
    }
    return at;
}
std::size_t after(std::string_view text, std::size_t at) {
    if (at < text.size()) text::next(text, at);
    return std::min(at, text.size());
}
}  // namespace

Input* Input::inFocus() { return focusedInput().get(); }

Label* Input::shownIn() const { return label ? label.get() : object().getInChildren<Label>(true); }

void Input::setText(std::string text) { set(std::move(text), true); }
void Input::setQuietly(std::string text) { set(std::move(text), false); }

void Input::set(std::string text, bool tell) {
    if (digits_) keepDigits(text);
    if (limit_ > 0) keepLetters(text, std::size_t(limit_));
    if (text == text_) return refresh();
    text_ = std::move(text);
    cursor_ = std::min(cursor_, text_.size());
    allSelected_ = false;
    refresh();
    if (!tell) return;
    const Handle<Input> self = this;
    const std::string told = text_;
    changed(told);
    if (self) Bindings::raise(object(), "change", {.text = text_});
}

void Input::setPlaceholder(std::string text) {
    placeholder_ = std::move(text);
    refresh();
}

void Input::setPassword(bool hidden) {
    password_ = hidden;
    refresh();
}

void Input::refresh() {
    Label* shows = shownIn();
    if (!shows) return;
    shows->setTags(false);
    const bool empty = text_.empty() && !focused();
    std::string text = empty ? placeholder_ : text_;
    std::size_t cursor = cursor_;
    if (password_ && !empty) {
        cursor = lettersIn(std::string_view(text_).substr(0, cursor_));
        text.assign(lettersIn(text_), '*');
    }
    if (focused()) text.insert(std::min(cursor, text.size()), "|");
    shows->setText(std::move(text));
    shows->setAlpha(empty ? 0.5f : 1);
}

// Also of one in focus: the player may have put the keyboard away.
void Input::askForKeyboard() const {
    const Widget* shows = object().get<Widget>();
    if (!shows) shows = shownIn();
    if (!shows) return showKeyboard({});
    const std::array<Vec3, 4> corners = shows->worldCorners();
    const Vec2 low = worldToScreen(corners[0]), high = worldToScreen(corners[2]);
    showKeyboard({low.x, float(screen().height) - high.y, high.x - low.x, high.y - low.y});
}

void Input::focus() {
    if (focused()) return askForKeyboard();
    if (Input* other = inFocus()) other->unfocus();
    focusedInput() = this;
    cursor_ = text_.size();
    allSelected_ = selectAll_;
    askForKeyboard();
    refresh();
}

void Input::unfocus() {
    if (!focused()) return;
    focusedInput() = nullptr;
    hideKeyboard();
    refresh();
}

void Input::cursorToEnd() {
    cursor_ = text_.size();
    allSelected_ = false;
    refresh();
}

void Input::type(std::string_view typed) {
    std::string text = allSelected_ ? std::string() : text_;
    const std::size_t at = std::min(allSelected_ ? 0 : cursor_, text.size());
    const std::size_t tail = text.size() - at;
    std::string fitting(typed);
    if (digits_) keepDigits(fitting);
    if (limit_ > 0) keepLetters(fitting, std::size_t(limit_) - std::min(lettersIn(text), std::size_t(limit_)));
    text.insert(at, fitting);
    cursor_ = text.size() - tail;
    set(std::move(text), true);
}

void Input::key(Key key) {
    std::string text = text_;
    if (allSelected_ && (key == Key::Backspace || key == Key::Delete)) return set({}, true);
    allSelected_ = false;
    const std::size_t left = before(text, cursor_), right = after(text, cursor_);
    switch (key) {
        case Key::Backspace:
            text.erase(left, cursor_ - left);
            cursor_ = left;
            return set(std::move(text), true);
        case Key::Delete: text.erase(cursor_, right - cursor_); return set(std::move(text), true);
        case Key::Left: cursor_ = left; break;
        case Key::Right: cursor_ = right; break;
        case Key::Home: cursor_ = 0; break;
        case Key::End: cursor_ = text.size(); break;
        case Key::Escape: return unfocus();
        case Key::Enter: {
            unfocus();
            const Handle<Input> self = this;
            submitted(text);
            if (self) Bindings::raise(object(), "submit", {.text = text});
            return;
        }
    }
    refresh();
}

// ---- Bar

void Bar::setValue(float value) {
    value = std::clamp(value, 0.0f, 1.0f);
    if (value == value_) return;
    value_ = value;
    refresh();
    const Handle<Bar> self = this;
    changed(value);
    if (self) Bindings::raise(object(), "change", {.amount = value});
}

void Bar::setDirection(Direction direction) {
    direction_ = direction;
    refresh();
}

void Bar::refresh() {
    if (Widget* widget = foreground ? foreground.get() : firstBelow(object())) showShare(*widget, value_);
}

void Bar::showShare(Widget& widget, float share) const {
    if (auto* sprite = dynamic_cast<Sprite*>(&widget); sprite && sprite->type() == Sprite::Type::Filled) {
        if (sprite->fillDirection() != Sprite::Fill::Radial)
            sprite->setFillDirection(vertical() ? Sprite::Fill::Vertical : Sprite::Fill::Horizontal);
        sprite->setFillInverted(inverted());
        sprite->setFillAmount(share);
        return;
    }
    const float from = inverted() ? 1 - share : 0, to = inverted() ? 1 : share;
    widget.setDrawRegion(vertical() ? Vec4(0, from, 1, to) : Vec4(from, 0, to, 1));
    widget.setEnabled(share > 0.001f);
}

}  // namespace engine::ui
