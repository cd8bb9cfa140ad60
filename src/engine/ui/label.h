// Text. Sizes can be read in the statement after a change, with and without a screen.
#pragma once
#include <string>

#include "engine/base/signal.h"
#include "engine/ui/widget.h"

namespace engine::text {
struct Layout;
struct Style;
}  // namespace engine::text

namespace engine::ui {

// "[rrggbb]" begins a colour, "[-]" returns to the one before, "[b]" bold "[/b]", "[url=where]" a link "[/url]".
class Label : public Widget {
public:
    DECLARE_COMPONENT(Label)
    Label() { unsettled_ = true; }

    const std::string& text() const { return text_; }  // with its tags
    void setText(std::string text);
    void setText(long long number) { setText(std::to_string(number)); }
    void setText(int number) { setText(std::to_string(number)); }

    // Shrink: smaller letters until it fits. Clamp: what doesn't fit is left out. GrowFreely: one line after the
    // other, never wrapped. GrowHeight: wrapped at the width.
    enum class Overflow : std::uint8_t { Shrink, Clamp, GrowFreely, GrowHeight };
    Overflow overflow() const { return overflow_; }
    void setOverflow(Overflow overflow) { set(overflow_, overflow); }
    enum class Align : std::uint8_t { ByPivot, Left, Center, Right };
    Align align() const { return align_; }
    void setAlign(Align align) { set(align_, align); }

    int fontSize() const { return fontSize_; }
    void setFontSize(int size) { set(fontSize_, size); }
    Vec2 spacing() const { return spacing_; }  // between letters, between lines
    void setSpacing(Vec2 spacing) { set(spacing_, spacing); }
    // Fonts of pictured digits name each symbol after themselves: "bai1bai2" is 12 in the font "bai".
    const std::string& font() const { return font_; }
    void setFont(std::string name) { set(font_, std::move(name)); }
    bool tags() const { return tags_; }
    void setTags(bool interpreted) { set(tags_, interpreted); }
    int maxLines() const { return maxLines_; }  // 0: any
    void setMaxLines(int lines) { set(maxLines_, lines); }

    enum class Effect : std::uint8_t { None, Shadow, Outline };
    Effect effect() const { return effect_; }
    void setEffect(Effect effect) { set(effect_, effect); }
    Color effectColor() const { return effectColor_; }
    void setEffectColor(Color color) { set(effectColor_, color); }
    bool gradient() const { return gradient_; }
    void setGradient(bool on) { set(gradient_, on); }
    Color gradientTop() const { return top_; }
    Color gradientBottom() const { return bottom_; }
    void setGradient(Color top, Color bottom);

    Vec2 printedSize() const;  // of the letters themselves
    // How much of a text would fit into this label's size, in bytes; the whole length when all of it does.
    std::size_t fitting(std::string_view text) const;
    std::string linkAt(Vec3 worldPoint) const;  // what stands after "url="
    // Letters shown, for typing effects; -1: all.
    int visibleLetters() const { return visible_; }
    void setVisibleLetters(int count);
    int letterCount() const;  // without tags

    void setSize(int width, int height) override;
    void setGrey(bool grey) override;
    void setNaturalSize() override;
    void fill(Geometry&) override;

protected:
    void settle() override;
    bool snaps() const override { return true; }
    bool showWithin(Vec2 low, Vec2 high) override;

private:
    template <class T> void set(T& member, T value) {
        if (member == value) return;
        member = std::move(value);
        changed();
    }
    void changed();
    text::Style style() const;
    float textTop() const;
    std::string printed() const;
    const text::Layout& layout() const;
    bool isLong() const { return text_.size() > 5000; }

    std::string text_, font_;
    int fontSize_ = 22, maxLines_ = 0, visible_ = -1;
    Vec2 spacing_{0};
    Overflow overflow_ = Overflow::GrowHeight;
    Align align_ = Align::ByPivot;
    Effect effect_ = Effect::None;
    Color effectColor_ = {0, 0, 0, 0.6f}, top_, bottom_ = {0.7f, 0.7f, 0.7f, 1};
    bool gradient_ = false, tags_ = true;
    Effect effectBeforeGrey_ = Effect::None;
    bool gradientBeforeGrey_ = false;
    Vec2 shownLow_{0}, shownHigh_{0};             // of a long text only the letters between them are drawn
    std::shared_ptr<const text::Layout> layout_;  // shared by copies until their text changes
};

// Shows its label letter by letter.
class Typewriter : public Component {
public:
    DECLARE_COMPONENT(Typewriter)
    VALUE(float, lettersPerSecond, 20)
    Action<> finished;
    bool active() const { return running_; }
    void restart();  // with the label's present text
    void finish();   // shows the rest now
    void onUpdate() override;
    void onEnabled() override { restart(); }

private:
    float shown_ = 0;
    bool running_ = false;
};

}  // namespace engine::ui
