/*
 * Lays out text, sprites and gifs in rows and recycles the widgets that show them. SetText and the
 * two inserts change the elements and then run ProcessElement, which lays out the whole list
 * again: it claims widgets, packs them into rows_ from left to right, and sets their vertical
 * places once the row heights are known. Widgets come from the group's last layout, then from the
 * pool all groups share, and are created only when neither has one. What is left over goes to the
 * pool.
 */
#include "ui/widgets/ui_group.h"

#include <algorithm>

#include "engine/text/font.h"
#include "engine/text/literal.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll.h"
#include "engine/ui/touch.h"

namespace game {

DEFINE_COMPONENT(UIGroup)
DEFINE_COMPONENT(GroupContainer)

using engine::Object;
using engine::Vec3;
using engine::ui::Label;
using engine::ui::Sprite;
using engine::ui::Widget;

// ---- GroupContainer

void GroupContainer::Park(Widget& widget) {
    if (!instance) {
        Object& pool = engine::create("GroupPool");
        pool.setLayer(engine::layer::UI);
        instance = &pool.add<GroupContainer>();
    }
    widget.object().setActive(false);
    engine::ui::setParent(&widget.object(), &instance->object());
    instance->parked_.emplace_back(&widget);
}

Widget* GroupContainer::TakeOut(std::string_view className) {
    if (!instance) return nullptr;
    auto& parked = instance->parked_;
    // A handle whose widget is gone tests as null and is passed over; it stays in the list and
    // still counts in count().
    const auto found = std::ranges::find_if(parked, [&](Widget* one) { return one && one->className() == className; });
    if (found == parked.end()) return nullptr;
    Widget* const widget = *found;
    parked.erase(found);
    return widget;
}

int GroupContainer::count() { return instance ? int(instance->parked_.size()) : 0; }

// ---- UIGroup

void UIGroup::SetText(std::vector<WidgetElement> elements) {
    elements_ = std::move(elements);
    ProcessElement();
}
void UIGroup::InsertEnd(std::vector<WidgetElement> elements) {
    std::ranges::move(elements, std::back_inserter(elements_));
    ProcessElement();
}
void UIGroup::InsertFirst(WidgetElement element) {
    elements_.insert(elements_.begin(), std::move(element));
    ProcessElement();
}

void UIGroup::ClearData() {
    elements_.clear();
    for (Widget* widget : std::exchange(used_, {}))
        if (widget) GroupContainer::Park(*widget);
}

void UIGroup::setDepth(int depth) {
    if (depth == mDepth) return;
    mDepth = depth;
    for (Widget* widget : used_)
        if (widget) widget->setDepth(depth + (dynamic_cast<Label*>(widget) ? 2 : 1));
}

// First what this group showed before, then what others have left.
template <class T> T& UIGroup::claim(Pieces& spare) {
    // A piece from this group's last layout is still active under this node, so it needs only its
    // depth. One from the pool was switched off and moved away, so parent, layer and active state
    // are set again.
    Widget* widget = nullptr;
    const auto own = std::ranges::find_if(spare, [](Widget* one) { return one && one->className() == T::kind; });
    if (own != spare.end()) {
        widget = *own;
        spare.erase(own);
    } else if (widget = GroupContainer::TakeOut(T::kind); widget) {
        engine::ui::setParent(&widget->object(), &object());
        widget->object().setLayer(object().layer);
        widget->object().setActive(true);
    } else {
        Object& made = engine::create(T::kind, &object());
        widget = &made.add<T>();
        widget->object().setLayer(object().layer);
        widget->setPivot(engine::ui::Pivot::TopLeft);
    }
    widget->setDepth(mDepth + (std::is_same_v<T, UIGif> ? 0 : 2));
    // The newest piece is the last in used_. addPicture and breakAtWords rely on this when they
    // take it back with pop_back.
    used_.emplace_back(widget);
    return static_cast<T&>(*widget);
}

static void hook(Widget& widget, const std::function<void()>& onClick) {
    Object& node = widget.object();
    // A reused widget may still carry the touch area and handler of an earlier element. Without
    // onClick it is left alone only if it has no area; otherwise both are switched off below.
    if (!onClick && !node.get<engine::ui::TouchArea>()) return;
    auto& area = node.getOrAdd<engine::ui::TouchArea>();
    area.followWidget = true;
    area.setEnabled(bool(onClick));
    node.getOrAdd<engine::ui::DragForwarder>();  // a list can be dragged by it, too
    auto& click = engine::ui::TouchListener::of(node).click;
    if (onClick)
        click = [onClick](Object&) { onClick(); };
    else
        click = nullptr;
}

void UIGroup::add(Widget& widget, bool newRow) {
    if (newRow || rows_.empty()) rows_.push_back({.left = mRegionWidth});
    Row& row = rows_.back();
    row.widgets.push_back(&widget);
    row.height = std::max(row.height, widget.height());
    // Only x is final here; ProcessElement sets y. With a region of 200 and spacing 4, a first
    // widget 50 wide stands at 0 and leaves 146, so the next stands at 54.
    widget.object().setLocalPosition(Vec3(mRegionWidth - row.left, 0, 0));
    row.left = std::max(row.left - widget.width() - mSpacingX, 0);
}

// False: there is no room for it, nor for anything behind it.
bool UIGroup::addPicture(Sprite& widget, int width, int height) {
    widget.setNaturalSize();
    widget.setSize(width > 0 ? width : widget.width(), height > 0 ? height : widget.height());
    // A picture wider than a whole row still gets a row of its own, as long as another row is
    // allowed.
    const bool newRow = rows_.empty() || rows_.back().left < widget.width();
    if (newRow && full()) {
        GroupContainer::Park(widget);
        // The parked widget must leave used_ as well, or this group would go on holding a piece
        // that another may take out.
        used_.pop_back();
        return false;
    }
    add(widget, newRow);
    return true;
}

bool UIGroup::addElement(const SpriteElement& element, Pieces& spare) {
    auto& sprite = claim<Sprite>(spare);
    sprite.setAtlas(mAtlas);
    sprite.setSprite(element.spriteName);
    hook(sprite, element.onClick);
    return addPicture(sprite, element.width, element.height);
}

bool UIGroup::addElement(const GifElement& element, Pieces& spare) {
    auto& gif = claim<UIGif>(spare);
    gif.setAtlas(mAtlas);
    gif.setSprite(element.spriteName);
    gif.SetFrames(element.horCount, element.verCount, element.time, element.wrapMode);
    return addPicture(gif, element.width, element.height);
}

// Takes what may not be broken: a word with its blank, or one letter of a script without blanks.
static std::string_view takeWord(std::string_view& text) {
    constexpr char32_t firstWideLetter = 0x2e80;
    constexpr int longestWord = 14;
    std::size_t end = 0;
    // The letter that ends the word is taken with it: "ab cd" gives "ab " and leaves "cd". A
    // longer run is cut after 14 letters, so it can be broken across rows.
    for (int letters = 0; end < text.size() && letters < longestWord; ++letters) {
        const char32_t letter = engine::text::next(text, end);
        if (letter == ' ' || letter == '\n' || letter >= firstWideLetter) break;
    }
    return std::exchange(text, text.substr(end)).substr(0, end);
}

std::vector<std::string> UIGroup::breakAtWords(std::string_view text, int fontSize, Pieces& spare) {
    auto& ruler = claim<Label>(spare);
    ruler.setOverflow(Label::Overflow::GrowFreely);
    ruler.setFontSize(fontSize);
    std::vector<std::string> parts(1);
    for (int room = rows_.back().left; !text.empty();) {
        std::string_view word = takeWord(text);
        const bool endsRow = word.ends_with('\n');
        word.remove_suffix(endsRow);
        ruler.setText(parts.back() + std::string(word));
        // A word too wide even for an empty full row stays where it is, since a further break
        // would gain no room. An empty first part in a row already begun does break, and the word
        // moves to the next row.
        if (ruler.width() > room && (room < mRegionWidth || !parts.back().empty())) {
            parts.emplace_back();
            room = mRegionWidth;
        }
        parts.back() += word;
        if (endsRow) {
            parts.emplace_back();
            room = mRegionWidth;
        }
    }
    // The label served only to measure; back in spare, it can be claimed for the first part of the
    // text.
    spare.push_back(used_.back());
    used_.pop_back();
    return parts;
}

bool UIGroup::addElement(const LabelElement& element, Pieces& spare) {
    const int size = element.fontSize ? element.fontSize : int(mFontDefaultSize);
    // The width left in the last row is read just below, so there must be a row.
    if (rows_.empty()) rows_.push_back({.left = mRegionWidth});
    bool first = true;
    for (const std::string& text : mKeepsWords
                                       ? breakAtWords(element.text, size, spare)
                                       : GetNewUIGroupText(element.text, rows_.back().left, size, mRegionWidth)) {
        // The first part continues the current row, the others begin new ones. An empty first part
        // makes no label but still counts as the first, so the text then starts on a new row.
        const bool newRow = !std::exchange(first, false);
        if (text.empty()) continue;
        if (newRow && full()) return false;
        auto& label = claim<Label>(spare);
        label.setOverflow(Label::Overflow::GrowFreely);
        label.setFontSize(size);
        label.setColor(element.color);
        label.setText(text);
        hook(label, element.onClick);
        add(label, newRow);
        if (newRow && full()) return false;
    }
    return true;
}

// The row says that more was to come.
static void addDots(const std::vector<Widget*>& row) {
    auto* last = row.empty() ? nullptr : dynamic_cast<Label*>(row.back());
    if (!last) return;
    std::string text = last->text();
    // For a text of blanks alone the search gives npos, and npos + 1 is 0, so all of it is erased
    // and only the dots remain.
    text.erase(text.find_last_not_of(' ') + 1);
    last->setText(text + "...");
}

void UIGroup::ProcessElement() {
    if (elements_.empty()) return;
    // With used_ emptied, claim can draw on the old pieces and list anew those that stay in use.
    Pieces spare = std::exchange(used_, {});
    rows_.clear();
    for (const WidgetElement& element : elements_)
        if (!std::visit([&](const auto& one) { return addElement(one, spare); }, element)) {
            addDots(rows_.back().widgets);
            break;
        }

    const auto* field = object().get<Widget>();
    const Vec3 corner = field ? field->localCorners()[1] : Vec3(0);
    mWidth = mHeight = 0;
    for (const Row& row : rows_) {
        if (&row != &rows_.front()) mHeight += mSpacingY;
        for (Widget* widget : row.widgets) {  // they share the lower edge
            const float x = widget->object().localPosition().x;
            // Places are measured from the top left, so a lower piece is pushed down by what it
            // lacks in height. In a first row 30 high, a label of 16 gets y -14 and ends at -30,
            // like a picture of 30 at y 0.
            widget->object().setLocalPosition(corner + Vec3(x, widget->height() - row.height - mHeight, 0));
        }
        mHeight += row.height;
        mWidth = std::max(mWidth, mRegionWidth - row.left);
    }
    // The rows hold plain pointers to the widgets, so they are dropped once the places are set.
    rows_.clear();
    for (Widget* widget : spare)
        if (widget) GroupContainer::Park(*widget);
}

std::vector<std::string> UIGroup::GetNewUIGroupText(std::string_view text, int firstWidth, int fontSize,
                                                    int fullWidth) {
    std::vector<std::string> parts;
    std::string part;
    int sum = 0;
    bool latin = false;  // the first small letter of a part takes no room
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t from = at;
        const char32_t letter = engine::text::next(text, at);
        const bool breaks = letter == '\n', small = letter >= 'a' && letter <= 'z';
        if (!breaks) {
            part += text.substr(from, at - from);
            // The tag breaker stays in the text but adds no width.
            if ((!small || latin) && letter != engine::text::tagBreaker) sum += fontSize;
            latin |= small;
        }
        // A part closes once less than one more letter's width would be left over. At size 16 and
        // a first width of 64 the limit is 48: "ABCDEF" gives "ABC", while "abcd" fits whole
        // because its first small letter is free. The test follows the adding, so even a tiny
        // width takes one letter and the loop moves on.
        if (breaks || sum >= (parts.empty() ? firstWidth : fullWidth) - fontSize || at >= text.size()) {
            parts.push_back(std::exchange(part, {}));
            sum = 0;
            latin = false;
        }
    }
    return parts;
}

}  // namespace game
