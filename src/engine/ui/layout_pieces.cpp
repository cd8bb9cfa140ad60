/*
 * Makes JSON nodes with the keys that layouts use, and works out where they go. row() wraps a part
 * into a Maker, which columns() calls anew for each width it tries; flow() takes finished items of
 * fixed size and can just shrink them. Both place nodes by their centres, with y growing upwards
 * from the middle of the area, and return one parent node that carries the scale. Nothing is kept
 * between calls.
 */
#include "engine/ui/layout_pieces.h"

#include <algorithm>
#include <cmath>

namespace engine::ui::pieces {

static bool upper(char c) { return c >= 'A' && c <= 'Z'; }

// Takes off one prefix, and only before a capital, so "mail" stays whole. Longer prefixes stand
// before their own beginnings: with "On" ahead of "OnClick", "OnClickLevelUp" would become "Click
// level up".
std::string caption(std::string_view name) {
    for (std::string_view prefix : {"OnClick", "OnPress", "On", "Click", "mLab", "mSpr", "mTex", "mTr", "mBtn",
                                    "mInput", "mBar", "mToggle", "mScroll", "mGrid", "mList", "mGo", "m"})
        if (name.size() > prefix.size() && name.starts_with(prefix) && upper(name[prefix.size()])) {
            name.remove_prefix(prefix.size());
            break;
        }
    std::string words;
    for (std::size_t i = 0; i < name.size(); ++i) {
        // A word begins at a capital behind something else. It is written small unless another
        // capital follows, so "PlayerName" gives "Player name" but "BuyVIP" gives "Buy VIP".
        const bool begins = i > 0 && upper(name[i]) && !upper(name[i - 1]);
        if (begins) words += ' ';
        words += begins && !(i + 1 < name.size() && upper(name[i + 1])) ? char(name[i] | 32) : name[i];
    }
    if (!words.empty() && words[0] >= 'a' && words[0] <= 'z') words[0] = char(words[0] & ~32);
    return words;
}

bool has(std::string_view name, std::initializer_list<std::string_view> parts) {
    return std::any_of(parts.begin(), parts.end(), [&](std::string_view part) { return name.find(part) != name.npos; });
}

bool sameWords(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return (x | 32) == (y | 32); });
}

// Expects parts from 0 to 1, which give two digits each: 0.5 becomes 128, "80". An opaque colour
// leaves out its alpha and has six digits.
std::string color(Color c) {
    char text[9];
    const auto part = [](float v) { return int(v * 255 + 0.5f); };
    std::snprintf(text, sizeof text, "%02x%02x%02x%02x", part(c.r), part(c.g), part(c.b), part(c.a));
    return {text, c.a < 1 ? 8u : 6u};
}
OrderedJson pair(float x, float y) { return {std::lround(x), std::lround(y)}; }
OrderedJson only(OrderedJson value) {
    OrderedJson list = OrderedJson::array();
    list.push_back(std::move(value));
    return list;
}

OrderedJson frame(std::string name, const char* sprite, float width, float height) {
    return {{"name", std::move(name)}, {"sprite", sprite}, {"size", pair(width, height)}};
}
OrderedJson label(std::string name, std::string text, float width, float height, int font, Color tint) {
    return {{"name", std::move(name)}, {"text", std::move(text)},      {"size", pair(width, height)}, {"font", font},
            {"overflow", "shrink"},    {"lines", height < 60 ? 1 : 0}, {"color", color(tint)}};
}
OrderedJson leftLabel(std::string name, std::string text, float width, float height, int font, Color tint) {
    OrderedJson made = label(std::move(name), std::move(text), width, height, font, tint);
    made["align"] = "left";
    return made;
}
OrderedJson button(const std::string& name, const std::string& says, const char* sprite) {
    OrderedJson made = frame(name, sprite, 168, theme::button);
    // The caption is 148 of the 168 wide, which leaves 10 at either side.
    made["button"] = made["touch"] = true;
    made["nodes"] = only(
        label("label", says, 148, 38, 21, std::string_view(sprite) == theme::mainButton ? theme::ink : theme::text));
    return made;
}

// The Maker holds copies of its arguments, as it is called after this returns. The part must give
// a node with "name" and "size".
Maker row(std::string says, std::function<OrderedJson(float width)> part, float height) {
    return [=](float width) {
        // At a width of 300 the caption gets 108, from 400 on the full 130. For 300 it reaches
        // from -150 to -50, and the value begins at -42.
        const float head = std::min(130.0f, width * 0.36f);
        OrderedJson title = leftLabel("caption", says, head - 8, 30, theme::small, theme::quiet);
        title["at"] = pair(-width / 2 + head / 2 - 4, 0);
        OrderedJson value = part(width - head);
        // The part may be narrower than it was offered; its own size keeps it right beside the
        // caption.
        const float wide = value["size"][0];
        value["at"] = pair(-width / 2 + head + wide / 2, 0);
        OrderedJson made{{"name", std::string(value["name"]) + "Row"}};
        made["nodes"] = {std::move(title), std::move(value)};
        return Placed{std::move(made), height};
    };
}

// Tries one column at scales 1, 0.94 and 0.88, then two columns at the same scales, and so on.
// `used` is written only on success.
OrderedJson columns(const std::vector<Maker>& items, float wide, float tall, int most, float* used) {
    constexpr float narrowest = 250;
    for (int attempt = 0;; ++attempt) {
        const int count = attempt / 3 + 1;
        if (count > most) return {};
        // A little smaller is better than one more column.
        float scale = 1 - float(attempt % 3) * 0.06f,
              width = (wide / scale - float(count - 1) * 2 * gap) / float(count);
        // Too narrow columns are made 250 wide and the scale shrinks to match: three in 600 would
        // be 186.7 wide, so the scale becomes 0.747.
        if (width < narrowest) {
            scale *= width / narrowest;
            width = narrowest;
        }
        OrderedJson nodes = OrderedJson::array();
        float y = 0, highest = 0;
        int column = 0;
        for (const Maker& item : items) {
            Placed made = item(width);
            // The first item of a column stays even when it is too tall, since a new column
            // wouldn't help; the test below then turns this attempt down. The 1 forgives rounding.
            if (y > 0 && (y + made.height) * scale > tall + 1) {
                ++column;
                y = 0;
            }
            // Positions are in units before scaling, hence the division of the area by the scale.
            made.node["at"] = pair(float(column) * (width + 2 * gap) + (width - wide / scale) / 2,
                                   tall / scale / 2 - y - made.height / 2);
            nodes.push_back(std::move(made.node));
            y += made.height + gap;
            highest = std::max(highest, y - gap);
        }
        if (column >= count || highest * scale > tall + 1) continue;
        if (used) *used = highest * scale;
        OrderedJson area{{"name", "members"}};
        if (scale < 1) area["scale"] = std::round(scale * 1000) / 1000;
        area["nodes"] = std::move(nodes);
        return area;
    }
}

// Measures with ever smaller scales and moves the nodes out of `items` only when one fits, so the
// caller's items are used up afterwards.
OrderedJson flow(std::string name, std::vector<Item>& items, float width, float height, bool centered) {
    OrderedJson nodes = OrderedJson::array();
    for (float scale = 1;; scale *= 0.97f) {
        const float room = width / scale;
        std::vector<Vec2> places;
        float x = 0, y = 0, line = 0;
        std::size_t first = 0;
        const auto end = [&] {
            // x includes a gap behind the last item: two items of 100 in a room of 400 end at 220,
            // so they move by (400 - 220 + 10) / 2 = 95.
            if (centered)
                for (std::size_t i = first; i < places.size(); ++i) places[i].x += (room - x + gap) / 2;
            first = places.size();
        };
        for (const Item& item : items) {
            // An item wider than the room gets a line of its own; without x > 0 an empty line
            // would come before it.
            if (x > 0 && x + item.width > room) {
                end();
                x = 0;
                y += line + gap;
                line = 0;
            }
            places.emplace_back(x + item.width / 2, y + item.height / 2);
            x += item.width + gap;
            line = std::max(line, item.height);
        }
        end();
        // At about a tenth of the size it stops shrinking and takes what it has, so the loop ends
        // even when nothing fits.
        if ((y + line) * scale > height + 1 && scale > 0.1f) continue;
        const float high = centered ? (y + line) / 2 : height / scale / 2;
        for (std::size_t i = 0; i < items.size(); ++i) {
            items[i].node["at"] = pair(places[i].x - room / 2, high - places[i].y);
            nodes.push_back(std::move(items[i].node));
        }
        OrderedJson area{{"name", std::move(name)}};
        if (scale < 1) area["scale"] = std::round(scale * 1000) / 1000;
        area["nodes"] = std::move(nodes);
        return area;
    }
}

}  // namespace engine::ui::pieces
