#include "engine/ui/label.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/text/font.h"
#include "engine/text/layout.h"
#include "engine/ui/atlas.h"
#include "engine/ui/screen.h"

namespace engine::ui {

DEFINE_COMPONENT(Label)
DEFINE_COMPONENT(Typewriter)

namespace {
constexpr Color greyText = {0.5f, 0.5f, 0.5f, 1};

// In letters as large as the room allows, and with whole words. What is too long in readable ones ends with "..."; but
// a number without its end would be another one, so it shrinks on.
text::Layout shrink(std::string_view text, text::Style style, Vec2 room) {
    constexpr float readable = 11, smallest = 8, over = 4;  // two small lines may stand out a little
    const auto fits = [&](const text::Layout& made) {
        return made.complete && !made.wordBroken && made.size.x <= room.x && made.size.y <= room.y;
    };
    const auto layOutRoom = [&] {  // what stands below the room needn't be laid out to know that it doesn't fit
        text::Style within = style;
        within.height = room.y;
        return text::layOut(text, within);
    };
    auto made = layOutRoom();
    const auto shrinkTo = [&](float least) {
        while (!fits(made) && style.size > least) {
            style.size -= 1;
            made = layOutRoom();
        }
        return fits(made);
    };
    if (shrinkTo(readable)) return made;

    text::Style cut = style;
    cut.height = room.y + over;
    if (made.wordBroken && text.find(' ') == text.npos) cut.maxLines = 1;
    if (auto all = text::layOut(text, cut); all.complete) return all;
    constexpr std::string_view dots = "...";
    cut.width = std::max(1.0f, cut.width - float(dots.size()) * (text::advance(U'.', cut.size) + cut.spacing.x));
    const std::size_t fitted = text::layOut(text, cut).fitted;
    const std::string rest = text::withoutTags(text.substr(fitted));
    if (std::any_of(rest.begin(), rest.end(), [](char c) { return c >= '0' && c <= '9'; })) {
        return shrinkTo(smallest) ? made : text::layOut(text, style);
    }
    std::string begun(text.substr(0, fitted));
    while (begun.ends_with(' ') || begun.ends_with('\n')) begun.pop_back();
    cut.width = style.width;
    return text::layOut(begun + std::string(dots), cut);
}
}  // namespace

void Label::changed() {
    unsettled_ = true;
    layout_.reset();
    markChanged();
}

void Label::setText(std::string text) { set(text_, std::move(text)); }

void Label::setGradient(Color top, Color bottom) {
    gradient_ = true;
    top_ = top;
    bottom_ = bottom;
    markChanged();
}

void Label::setVisibleLetters(int count) {
    if (count == visible_) return;
    visible_ = count;
    markChanged();
}

void Label::setSize(int width, int height) {
    if (width == width_ && height == height_) return;
    Widget::setSize(width, height);
    changed();
}

text::Style Label::style() const {
    const Align align = align_ != Align::ByPivot ? align_ : Align(int(pivot()) % 3 + 1);
    text::Style style{.size = float(fontSize_),
                      .spacing = spacing_,
                      .width = overflow_ == Overflow::GrowFreely ? 0 : float(width_),
                      .maxLines = maxLines_,
                      .align = text::Align(int(align) - 1),
                      .tags = tags_};
    if (overflow_ == Overflow::Clamp) style.height = float(std::max(height_, 1));
    return style;
}

std::string Label::printed() const {
    std::string text;
    for (std::size_t at = 0; at < text_.size(); ++at) {
        const bool symbol = text_.size() - at > font_.size() && text_.compare(at, font_.size(), font_) == 0;
        if (symbol) at += font_.size();
        text += symbol && text_[at] == 'l' ? '/' : text_[at];
    }
    return text;
}

const text::Layout& Label::layout() const {
    if (layout_) return *layout_;
    text::Style style = this->style();
    const std::string symbols = font_.empty() ? std::string() : printed();
    const std::string& text = font_.empty() ? text_ : symbols;
    auto made = overflow_ == Overflow::Shrink ? shrink(text, style, size()) : text::layOut(text, style);
    if (overflow_ == Overflow::GrowFreely && style.align != text::Align::Left) {
        style.width = std::ceil(made.size.x);
        made = text::layOut(text, style);
    }
    const_cast<Label*>(this)->layout_ = std::make_shared<const text::Layout>(std::move(made));
    return *layout_;
}

void Label::settle() {
    unsettled_ = false;
    const Vec2 printed = layout().size;
    if (overflow_ == Overflow::GrowFreely) width_ = int(std::ceil(printed.x));
    if (overflow_ == Overflow::GrowFreely || overflow_ == Overflow::GrowHeight)
        height_ = std::max(int(std::ceil(printed.y)), int(std::round(float(fontSize_) * text::lineHeight)));
}

Vec2 Label::printedSize() const { return layout().size; }
int Label::letterCount() const { return layout().count; }

std::size_t Label::fitting(std::string_view text) const {
    text::Style style = this->style();
    style.height = float(height_);
    return text::layOut(text, style).fitted;
}

void Label::setNaturalSize() {
    const Vec2 printed = layout().size;
    setSize(int(std::ceil(printed.x)), int(std::ceil(printed.y)));
}

std::string Label::linkAt(Vec3 worldPoint) const {
    const text::Layout& laid = layout();
    const Rect at = drawingRect();
    const Vec3 point = object().toLocal(worldPoint);
    const float x = point.x - at.x, y = at.y + at.height - textTop() - point.y;
    for (const text::Letter& letter : laid.letters)
        if (letter.link >= 0 && x >= letter.x && x <= letter.x + letter.width &&
            y <= letter.y + laid.fontSize * 0.25f && y >= letter.y - laid.fontSize)
            return laid.links[std::size_t(letter.link)];
    return {};
}

// How far below the widget's upper edge the text begins: fixed boxes hold it where the pivot says.
float Label::textTop() const { return std::max(0.0f, float(height()) - layout().size.y) * (1 - part(pivot()).y); }

void Label::setGrey(bool grey) {
    if (grey == this->grey()) return;
    Widget::setGrey(grey);
    if (grey) {
        effectBeforeGrey_ = effect_;
        gradientBeforeGrey_ = gradient_;
        effect_ = Effect::None;
        gradient_ = false;
        setColor(greyText);
    } else {
        effect_ = effectBeforeGrey_;
        gradient_ = gradientBeforeGrey_;
    }
    markChanged();
}

bool Label::showWithin(Vec2 low, Vec2 high) {
    if (!isLong() ||
        (glm::all(glm::greaterThanEqual(low, shownLow_)) && glm::all(glm::lessThanEqual(high, shownHigh_))))
        return false;
    const Vec2 more = (high - low) * 0.25f;  // so that scrolling seldom needs others
    shownLow_ = low - more;
    shownHigh_ = high + more;
    return true;
}

void Label::fill(Geometry& into) {
    const Rect at = drawingRect();
    const text::Layout& laid = layout();
    const float pixels = screen().pixelsPerUnit();
    const int size = std::max(1, int(std::round(laid.fontSize * pixels)));
    const auto onPixel = [&](float v) { return std::round(v * pixels) / pixels; };
    const float left = onPixel(at.x), top = onPixel(at.y + at.height - textTop());
    const auto draw = [&](Vec2 shift, const Color* over) {
        for (const text::Letter& letter : laid.letters) {
            if (visible_ >= 0 && letter.index >= visible_) break;
            const Vec2 pen(left + letter.x, top - letter.y);
            if (isLong() && (pen.x > shownHigh_.x || pen.x + letter.width < shownLow_.x || pen.y > shownHigh_.y ||
                             pen.y + laid.fontSize < shownLow_.y))
                continue;
            const Glyph& shape = glyph(letter.code, size, letter.bold);
            if (shape.width <= 0) continue;
            const float x = left + onPixel(letter.x) + shift.x + shape.left / pixels;
            const float y = top - onPixel(letter.y) + shift.y + shape.top / pixels;
            const float w = shape.width / pixels, h = shape.height / pixels;
            Color color = over ? *over : letter.color < 0 ? this->color() : rgb(unsigned(letter.color), 1);
            if (!over) color.a = 1;
            if (over || !gradient_) {
                into.quad({x, y - h, w, h}, shape.uv, color);
                continue;
            }
            const auto shade = [&](float height) {  // the gradient runs over one line
                const float share = std::clamp((height - (top - letter.y)) / laid.fontSize, 0.0f, 1.0f);
                return Color{bottom_.r + (top_.r - bottom_.r) * share, bottom_.g + (top_.g - bottom_.g) * share,
                             bottom_.b + (top_.b - bottom_.b) * share, 1} *
                       color;
            };
            const Color low = shade(y - h), high = shade(y);
            into.quad({Vec2(x, y - h), {x, y}, {x + w, y}, {x + w, y - h}},
                      {Vec2(shape.uv.x, shape.uv.y),
                       {shape.uv.x, shape.uv.w},
                       {shape.uv.z, shape.uv.w},
                       {shape.uv.z, shape.uv.y}},
                      {low, high, high, low});
        }
    };
    const float step = std::max(1.0f, laid.fontSize / 18);
    if (effect_ == Effect::Shadow) draw({step * 0.7f, -step}, &effectColor_);
    if (effect_ == Effect::Outline) {
        for (Vec2 shift : {Vec2(-step, 0), Vec2(step, 0), Vec2(0, step), Vec2(0, -step)}) draw(shift, &effectColor_);
        draw({0, 0}, nullptr);  // twice, or the outline shines through thin strokes and dims them
    }
    draw({0, 0}, nullptr);
}

// ---- Typewriter

void Typewriter::restart() {
    shown_ = 0;
    running_ = true;
    if (auto* label = object().get<Label>()) label->setVisibleLetters(0);
}

void Typewriter::finish() {
    if (!running_) return;
    running_ = false;
    if (auto* label = object().get<Label>()) label->setVisibleLetters(-1);
    finished();
}

void Typewriter::onUpdate() {
    auto* label = object().get<Label>();
    if (!running_ || !label) return;
    shown_ += clock().realDeltaTime() * lettersPerSecond;
    if (int(shown_) >= label->letterCount()) return finish();
    label->setVisibleLetters(int(shown_));
}

}  // namespace engine::ui
