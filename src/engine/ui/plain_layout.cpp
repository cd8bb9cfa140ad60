// Lays out a view that nobody has authored yet: a window with a title, lists at the left, captioned rows beside them,
// buttons below. Every member gets its widget and every handler something that calls it.
#include <algorithm>
#include <set>

#include "engine/ui/layout.h"
#include "engine/ui/layout_pieces.h"

namespace engine::ui {

namespace {

using namespace pieces;

// Size of a cell at full scale. list() announces it, cell() builds to it, and part() and window()
// derive their scales from it, so these must keep sharing the one pair.
constexpr float cellWidth = 500, cellHeight = 92;

// Works in two steps: sort() turns members into widgets and drops them into the lists at the end
// of the class, then cell() or window() gives them places. Placing moves the nodes out, so an
// object serves for one layout.
class Plain {
public:
    // The instance is made to learn the view's shape. A class that is no View leaves one_ null.
    explicit Plain(const ClassEntry& entry) : entry_(entry), one_(dynamic_cast<View*>(entry.make())) {}

    OrderedJson layout() {
        OrderedJson root{{"view", entry_.name}};
        // Without a View there is no shape to ask for, and the result names the class and holds no
        // nodes.
        if (!one_) return root;
        const View::Shape shape = one_->shape();
        // Sorting needs to know the shape beforehand, because a cell gets smaller widgets than a
        // window.
        sort(shape == View::Shape::Cell);
        if (shape == View::Shape::Cell)
            cell(root);
        else
            window(root, shape);
        return root;
    }

private:
    // ---- members, by where they go

    void sort(bool small) {
        std::set<std::string_view> seen;
        const auto& members = entry_.schema().members;
        std::vector<const Member*> all;  // a derived class may declare a name anew
        // Walking backwards lets the last declaration of a name win, and the reversal afterwards
        // restores the order. Base A, B, derived A is gathered as derived A, B and ends as B,
        // derived A. Entries with neither attach nor call are skipped before they can claim a
        // name.
        for (auto one = members.rbegin(); one != members.rend(); ++one)
            if ((one->attach || one->call) && seen.insert(one->name).second) all.push_back(&*one);
        std::reverse(all.begin(), all.end());
        // Handlers go first: text() looks for their buttons to bind labels to, and the first
        // button made here gets the main look.
        for (const Member* one : all)
            if (one->call) handler(*one);
        for (const Member* one : all)
            if (one->attach) member(*one, small);
    }

    // For a handler the member's type is the name of its event. The event decides what kind of
    // node can raise it.
    void handler(const Member& member) {
        const std::string name(member.name), event(member.type);
        const OrderedJson on{{event, name}};
        // The first click handler with "Close" in its name becomes the closing button. A second
        // one finds closing_ taken and ends as an ordinary button.
        if (event == "click" && closing_.is_null() && has(name, {"Close"})) {
            closing_ = {{"name", "close"},
                        {"sprite", {{"name", theme::close}}},
                        {"touch", {64, 64}},
                        {"button", true},
                        {"on", on}};
        } else if (event == "clipEnd") {
            // Nothing to see or touch here, just a short clip whose end raises the event.
            hidden_.push_back({{"name", name}, {"clip", {{"length", 0.1}}}, {"on", on}});
        } else if (event == "change" || event == "submit") {
            // Rows are functions of the width, which is settled later while placing. They run
            // after this method has returned, so they copy what they need.
            rows_.push_back(row(caption(name), [=](float width) {
                OrderedJson field = input(name, width);
                field["on"] = on;
                return field;
            }));
        } else {
            OrderedJson made = button(name, caption(name), buttons_.empty() ? theme::mainButton : theme::otherButton);
            made["on"] = on;
            buttons_.push_back({168, theme::button, std::move(made)});
        }
    }

    static OrderedJson input(const std::string& name, float width) {
        OrderedJson field = frame(name, theme::input, width, 36);
        field["touch"] = true;
        field["input"] = OrderedJson::object();
        field["nodes"] = only(leftLabel("label", "", width - 24, 28, 20));
        return field;
    }

    // Names of the nodes for one member: its own name, or for a list exactly hint.count names.
    // "Head Body" with a count of 4 gives Head, Body, 2, 3; with a count of 1 it gives Head.
    static std::vector<std::string> names(const Member& member) {
        if (!member.list) return {std::string(member.name)};
        std::vector<std::string> all;
        std::string_view rest = member.hint.names;
        while (!rest.empty()) {
            const std::size_t end = std::min(rest.find(' '), rest.size());
            // Two spaces in a row give an empty piece, which is skipped. The limit below keeps the
            // last piece from stepping past the end.
            if (end) all.emplace_back(rest.substr(0, end));
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
        // The numbers go on from the position in the list, counted from 0.
        for (int i = int(all.size()); i < member.hint.count; ++i) all.push_back(std::to_string(i));
        // Cuts surplus names, and treats a negative count as none.
        all.resize(std::size_t(std::max(member.hint.count, 0)));
        return all;
    }

    void member(const Member& member, bool small) {
        if (member.hint.cell) return list(member);
        // Captions count from 1 while the nodes' names count from 0: the first node of an unnamed
        // list is called "0" and its caption ends in 1.
        const bool numbered = member.list && !*member.hint.names;
        int number = 0;
        for (const std::string& name : names(member)) {
            ++number;
            one(member, name, numbered ? caption(member.name) + " " + std::to_string(number) : caption(name), small);
        }
    }

    // Makes the widget for one name. Nodes of a list share the member's name as their bind and
    // differ in their own names.
    void one(const Member& member, const std::string& name, const std::string& says, bool small) {
        const std::string bound(member.name);
        const auto bind = [bound](OrderedJson node) {
            node["bind"] = bound;
            return node;
        };
        // The outer function runs at once and may use references; the inner one is stored in rows_
        // and has to hold copies.
        const auto addRow = [&](std::function<OrderedJson(float)> part) {
            rows_.push_back(row(says, [=](float width) { return bind(part(width)); }));
        };
        switch (madeOf(member.type)) {
            case Made::Label:
            case Made::Other: text(name, says, bound, small); break;
            case Made::Sprite:
                // The first picture of a cell falls through to the large slot below. Later sprites
                // become small marks.
                if (small && !icons_.empty()) {  // marks beside a cell's icon
                    icons_.push_back({32, 32, bind({{"name", name}, {"sprite", {{"name", ""}}}, {"size", {32, 32}}})});
                    break;
                }
                [[fallthrough]];
            case Made::Picture: {
                const bool sprite = madeOf(member.type) == Made::Sprite;
                const float size = sprite || small ? theme::icon : 140;
                OrderedJson picture{{"name", name}, {"size", {size, size}}};
                if (sprite)
                    picture["sprite"] = "";
                else
                    picture["picture"] = true;
                // The slot is 8 larger than the picture, 4 on each side, and its outer size is
                // what counts for placing. The bind stays on the picture, not on the slot.
                OrderedJson slot = frame(name + "Slot", theme::slot, size + 8, size + 8);
                slot["nodes"] = only(bind(std::move(picture)));
                icons_.push_back({size + 8, size + 8, std::move(slot)});
                break;
            }
            case Made::Button: {
                // Buttons in a list stand together as tabs; a single one joins the handlers'
                // buttons.
                auto& strip = member.list ? tabs_ : buttons_;
                strip.push_back(
                    {168, theme::button, bind(button(name, says, member.list ? theme::tab : theme::otherButton))});
                break;
            }
            case Made::Toggle:
                addRow([name](float) {
                    OrderedJson box = frame(name, theme::input, 34, 34);
                    box["touch"] = true;
                    box["toggle"] = false;
                    box["nodes"] = only({{"name", "mark"}, {"bind", "mark"}, {"sprite", {{"name", theme::check}}}});
                    return box;
                });
                break;
            case Made::Input: addRow([name](float width) { return input(name, width); }); break;
            case Made::Bar:
                addRow([name](float width) {
                    OrderedJson back = frame(name, theme::bar, width, 20);
                    back["bar"] = OrderedJson::object();
                    back["nodes"] = only(frame("fill", theme::barFill, width - 4, 16));
                    return back;
                });
                break;
            case Made::View: part(member, name, says); break;
            case Made::Grid:
                rows_.push_back([=](float width) {
                    // A width of 260 holds 3 columns of 78. The lower limit keeps one column where
                    // even that does not fit.
                    const int across = std::max(1, int(width / 78));
                    OrderedJson grid = frame(name + "Area", theme::cell, width, 160);
                    // The area is mere ground and the grid inside it carries the bind. Its start
                    // lies 42 in from the left and 42 below the top, which is 80 above the middle:
                    // 80 - 42 = 38.
                    grid["nodes"] =
                        only(bind({{"name", name},
                                   {"at", pair(-width / 2 + 42, 38)},
                                   {"grid", {{"cellWidth", 78}, {"cellHeight", 76}, {"perLine", across}}}}));
                    return Placed{std::move(grid), 160};
                });
                break;
            case Made::Scroll:
                rows_.push_back([=](float width) {
                    OrderedJson area = frame(name + "Area", theme::input, width, 150);
                    area["touch"] = area["forward"] = true;
                    area["nodes"] =
                        only(bind({{"name", name},
                                   {"scroll", "vertical"},
                                   {"panel", {{"clip", "soft"}, {"size", pair(width - 12, 138)}, {"depth", 1}}}}));
                    return Placed{std::move(area), 150};
                });
                break;
            case Made::ScrollBar:
                addRow([name](float width) {
                    OrderedJson bar = frame(name, theme::bar, width, 12);
                    bar["scrollBar"] = true;
                    bar["nodes"] = only(frame("thumb", theme::barFill, width - 4, 10));
                    return bar;
                });
                break;
            // Panels get no place here. They wait in hidden_ and are added after the visible
            // nodes.
            case Made::Panel: hidden_.push_back(bind({{"name", name}, {"panel", {{"depth", 1}}}})); break;
            case Made::Node:
            case Made::Unknown: {
                OrderedJson node{{"name", name}};
                // The end of the member's name picks the side: "TopLeft" is anchored left, and a
                // name without such an end gets no anchor.
                for (const auto& [word, side] : {std::pair("Left", "left"), std::pair("Right", "right"),
                                                 std::pair("Top", "top"), std::pair("Bottom", "bottom")})
                    if (bound.ends_with(word)) node["anchor"] = side;
                hidden_.push_back(bind(std::move(node)));
                break;
            }
        }
    }

    // Finds a home for a text by trying in turn the window's title, a button with the same words,
    // and then a place of its own.
    void text(const std::string& name, const std::string& says, const std::string& bound, bool small) {
        // Texts of the title and of buttons belong there.
        if (!small && title_.empty() && says == "Title") {
            title_ = bound;
            return;
        }
        // A label that says the same as a button is the button's caption, so it is bound to the
        // button's first node. A button already bound is passed over, and a second text with the
        // same words moves on to the next match or to a row.
        for (Item& item : buttons_) {
            OrderedJson& inside = item.node["nodes"][0];
            if (inside.contains("bind") || !sameWords(std::string(inside["text"]), says)) continue;
            inside["bind"] = bound;
            return;
        }
        if (small) {
            OrderedJson made = leftLabel(name, "", 176, 28, 20);
            made["bind"] = bound;
            texts_.push_back({180, 30, std::move(made)});
        } else if (has(bound, {"Desc", "Des", "Content", "Text", "Info", "Story", "Intro"})) {
            // Long texts get a field with room for several lines and no caption beside it.
            rows_.push_back([=](float width) {
                OrderedJson made = leftLabel(name, "", width - 28, 108, 20);
                made["bind"] = bound;
                OrderedJson field = frame(name + "Field", theme::input, width, 128);
                field["nodes"] = only(std::move(made));
                return Placed{std::move(field), 128};
            });
        } else {
            rows_.push_back(row(says, [=](float width) {
                OrderedJson made = leftLabel(name, "", width, 34, 20);
                made["bind"] = bound;
                return made;
            }));
        }
    }

    // A view within a view. One with a name and perhaps an icon is a button or a tab; others bring their own layout.
    void part(const Member& member, const std::string& name, const std::string& says) {
        // The type must have a ClassEntry, as the result is used unchecked. one() calls this for
        // Made::View alone.
        const ClassEntry& entry = *ClassEntry::find(member.type);
        // A layout that somebody wrote for the inner view goes before one made here.
        if (const auto text = authoredLayout(entry.name)) return authored(member, name, *text);
        std::string_view label, sprite;
        bool simple = true;
        OrderedJson on = OrderedJson::object();
        // The view stays simple with at most one label and one sprite among its attached members.
        // A second label finds its place taken, and a member of another kind fails the test, so
        // either leads to a nested cell.
        for (const Member& one : entry.schema().members) {
            if (one.call) on[std::string(one.type)] = one.name;
            if (!one.attach) continue;
            const Made made = madeOf(one.type);
            std::string_view& place = made == Made::Label ? label : sprite;
            simple &= place.empty() && (made == Made::Label || made == Made::Sprite);
            place = one.name;
        }
        if (simple) {
            OrderedJson made = button(name, says, member.list ? theme::tab : theme::otherButton);
            made["view"] = entry.name;
            // One node serves two members here: the outer view's member and the inner view's
            // sprite.
            made["bind"] = OrderedJson::array();
            made["bind"].push_back(member.name);
            if (!sprite.empty()) made["bind"].push_back(sprite);
            if (!label.empty()) made["nodes"][0]["bind"] = label;
            if (!on.empty()) made["on"] = on;
            (member.list ? tabs_ : buttons_).push_back({168, theme::button, std::move(made)});
            return;
        }
        // The inner view is built anew on each call. window() may hand the rows to columns()
        // twice, once to measure and once to place, and a used Plain could not answer again.
        rows_.push_back([&entry, name, bound = std::string(member.name)](float width) {
            Plain inner(entry);
            // Sorted as small and placed as a cell, whatever shape the inner view has by itself.
            inner.sort(true);
            OrderedJson made{{"view", entry.name}};
            inner.cell(made);
            made["name"] = name;
            made["bind"] = bound;
            // Shrinks to fit but does not grow: a width of 260 gives 260 / 500 = 0.52 and a height
            // of 47.84.
            const float scale = std::min(1.0f, width / cellWidth);
            made["scale"] = std::round(scale * 1000) / 1000;
            return Placed{std::move(made), cellHeight * scale};
        });
    }

    void authored(const Member& member, const std::string& name, const std::string& text) {
        // Exceptions are off and comments are allowed. Text that fails to parse gives a value that
        // is no object, and the size of a cell is assumed below.
        const OrderedJson layout = OrderedJson::parse(text, nullptr, false, true);
        float width = cellWidth, height = cellHeight;
        if (layout.is_object() && layout.contains("size")) width = layout["size"][0], height = layout["size"][1];
        OrderedJson made{{"name", name}, {"copy", member.type}, {"bind", member.name}};
        // Small views join the icons at full size; wider ones become rows and are scaled down to
        // the width.
        if (width <= 140) {
            icons_.push_back({width, height, std::move(made)});
            return;
        }
        rows_.push_back([=](float wide) {
            const float scale = std::min(1.0f, wide / width);
            // Works on a copy, which leaves the captured node whole for another call.
            OrderedJson scaled = made;
            scaled["scale"] = std::round(scale * 1000) / 1000;
            return Placed{std::move(scaled), height * scale};
        });
    }

    void list(const Member& member) {
        // The cell's class is known by its schema function alone, so the entries are searched for
        // the one that has it. The name stays empty if none does.
        const char* cell = "";
        for (const ClassEntry* entry = ClassEntry::first(); entry; entry = entry->next)
            if (entry->schema == member.hint.cell) cell = entry->name;
        OrderedJson node{{"name", member.name}, {"bind", member.name}};
        // The height is 0 for now, since the space left is not known before window() has placed
        // the strips.
        node["panel"] = {{"clip", "soft"}, {"size", {cellWidth + 8, 0}}, {"depth", 1}};
        node["cell"] = cell;
        node["cellSize"] = pair(cellWidth, cellHeight + 6);
        const ClassEntry* entry = ClassEntry::find(member.type);
        if (entry && entry->schema().find("movement")) node[entry->name] = {{"movement", 1}};  // vertical
        lists_.push_back(std::move(node));
    }

    // ---- placing

    // Icons stand in lines of their own, before the rows.
    void gatherIcons() {
        if (icons_.empty()) return;
        // Moves the icons into a row that goes to the front, and breaks them into lines for the
        // width it is given.
        rows_.insert(rows_.begin(), [icons = std::move(icons_)](float width) {
            float x = 0, height = 0, line = 0;
            for (const Item& icon : icons) {
                // The test for x lets an icon wider than the row stand alone instead of opening an
                // empty line above it.
                if (x > 0 && x + icon.width > width) {
                    height += line + gap;
                    x = line = 0;
                }
                x += icon.width + gap;
                line = std::max(line, icon.height);
            }
            height += line;
            // The captured icons are constant and may be needed again, so flow() gets a copy to
            // work on.
            std::vector<Item> copies = icons;
            return Placed{flow("icons", copies, width, height, false), height};
        });
    }

    // Places from the outside in: frame and header, tabs from the top, buttons from the bottom,
    // then lists and rows in what is left. The origin is the middle and y grows upwards.
    void window(OrderedJson& root, View::Shape shape) {
        const bool page = shape == View::Shape::Page, overlay = shape == View::Shape::Overlay,
                   framed = !page && !overlay;
        // Has to come before the size is chosen, because the icons then count as a row in the
        // trial below.
        gatherIcons();
        float width = overlay ? 1290 : 1160, height = overlay ? 736 : 664;
        // A question or a short message needs no large window.
        if (float used = 0; framed && lists_.empty() && tabs_.size() <= 3 && buttons_.size() <= 3 &&
                            shape != View::Shape::FullScreen && !columns(rows_, 520, 330, 1, &used).is_null()) {
            // The trial width of 520 fits what the rows get later: 600 - 48 - 28 = 524.
            width = 600;
            // Header and lower margin, then the rows, then 64 for tabs and 64 for buttons. With
            // rows of 200 and buttons but no tabs it comes to 76 + 24 + 228 + 64 = 392.
            height =
                76 + 24 + (rows_.empty() ? 60 : used + 28) + (tabs_.empty() ? 0 : 64) + (buttons_.empty() ? 0 : 64);
        }
        const float inner = width - 48;
        // The two ends of the free space. A framed window of 664 starts with top at 332 - 76 = 256
        // and bottom at -308.
        float top = height / 2 - (framed ? 76 : page ? 136 : 24), bottom = -height / 2 + 24;

        OrderedJson nodes = OrderedJson::array();
        if (!page) root["panel"] = {{"depth", 0}};
        if (shape == View::Shape::FullScreen) {
            OrderedJson back = frame("background", theme::plain, 4000, 3000);
            back["color"] = color(theme::night);
            back["touch"] = true;
            // The depths build the ground in layers: background -10, shadow and body -9, header
            // -8, the panel behind the rows -7.
            back["depth"] = -10;
            nodes.push_back(std::move(back));
        }
        if (framed) {
            OrderedJson shadow = frame("shadow", theme::shadow, width + 48, height + 48);
            shadow["at"] = {0, -6};
            OrderedJson body = frame("body", theme::window, width, height);
            body["touch"] = true;
            shadow["depth"] = body["depth"] = -9;
            OrderedJson header = frame("header", theme::header, width, 60);
            header["at"] = pair(0, height / 2 - 30);
            header["depth"] = -8;
            // The ending of the class name is dropped for the caption, so "BagWindow" reads as
            // "Bag". A class called just "Window" keeps its name, since the rest would be empty.
            std::string name = entry_.name;
            for (std::string_view tail : {"Window", "WIndow", "Wnd"})
                if (name.size() > tail.size() && name.ends_with(tail)) name.resize(name.size() - tail.size());
            OrderedJson text = label("title", caption(name), width - 160, 44, theme::title, theme::gold);
            text["effect"] = "shadow";
            if (!title_.empty()) text["bind"] = title_;
            header["nodes"] = only(std::move(text));
            for (OrderedJson* one : {&shadow, &body, &header}) nodes.push_back(std::move(*one));
        } else if (!title_.empty()) {
            // Without a header the title becomes a row. It is inserted after the icons were, and
            // so stands above them.
            rows_.insert(rows_.begin(), [this](float wide) {
                OrderedJson text = leftLabel("title", "", wide, 40, 26, theme::gold);
                text["bind"] = title_;
                return Placed{std::move(text), 44};
            });
        }
        const auto strip = [&](const char* name, std::vector<Item>& items, bool above) {
            if (items.empty()) return;
            // One line will do while the items fit at 0.7 of 178 each. With an inner width of 1112
            // that holds for 8 items (997), while 9 (1121) take two lines.
            const int lines = float(items.size()) * 178 * 0.7f <= inner ? 1 : 2;
            const float tall = float(lines) * (theme::button + gap) - gap;
            OrderedJson area = flow(name, items, inner, tall, true);
            // Placed against its end of the free space, which the next statement shortens by the
            // strip and a margin of 12.
            area["at"] = pair(0, above ? top - tall / 2 : bottom + tall / 2);
            (above ? top : bottom) += above ? -tall - 12 : tall + 12;
            nodes.push_back(std::move(area));
        };
        strip("tabs", tabs_, true);
        strip("buttons", buttons_, false);

        float left = -inner / 2;
        // Read after both strips, which have moved top and bottom by now.
        const float middle = (top + bottom) / 2, tall = top - bottom;
        for (OrderedJson& list : lists_) {
            const float room = inner - (rows_.empty() ? 0 : 300);
            // Lists share the room evenly, less 300 if there are rows. Three lists with rows in
            // 1112 get 812 / 3 - 12 = 258.7 each, a scale of about 0.49.
            const float wide = std::min(cellWidth + 24, room / float(lists_.size()) - 12),
                        scale = wide / (cellWidth + 24);
            // Built at full width and then scaled as a whole, so the height is divided by the
            // scale to come out as tall on the screen.
            OrderedJson area = frame(std::string(list["name"]) + "Area", theme::panel, cellWidth + 24, tall / scale);
            area["touch"] = area["forward"] = true;
            // Fills in the height that list() left at 0, which must happen before the node is
            // moved into the area.
            list["panel"]["size"][1] = std::lround(tall / scale - 16);
            area["nodes"] = only(std::move(list));
            area["at"] = pair(left + wide / 2, middle);
            if (scale < 1) area["scale"] = std::round(scale * 1000) / 1000;
            nodes.push_back(std::move(area));
            left += wide + 12;
        }
        if (!rows_.empty()) {
            // Overlays keep to the corner and leave the scene free.
            const float wide = overlay && rows_.size() < 24 ? 300 : inner / 2 - left;
            float used = tall - 28;
            OrderedJson area = columns(rows_, wide - 28, tall - 28, 100, &used);
            // In an overlay the panel shrinks to the height the rows used and hangs from the top;
            // elsewhere it fills the free height.
            OrderedJson back = frame("info", theme::panel, wide, overlay ? used + 28 : tall);
            back["at"] = pair(left + wide / 2, overlay ? top - used / 2 - 14 : middle);
            back["depth"] = -7;
            area["at"] = pair(left + wide / 2, middle);
            nodes.push_back(std::move(back));
            nodes.push_back(std::move(area));
        }
        if (!closing_.is_null()) {
            // The same height as the middle of the header, 34 in from the right edge.
            closing_["at"] = pair(width / 2 - 34, height / 2 - 30);
            nodes.push_back(std::move(closing_));
        }
        for (OrderedJson& node : hidden_) nodes.push_back(std::move(node));
        root["nodes"] = std::move(nodes);
    }

    // Fills one strip: icons from the left, buttons from the right, texts in between. The root
    // itself is the cell's frame, so nothing is drawn behind it.
    void cell(OrderedJson& root) {
        root["sprite"] = theme::cell;
        root["size"] = pair(cellWidth, cellHeight);
        root["touch"] = root["forward"] = true;
        OrderedJson nodes = OrderedJson::array();
        float left = -cellWidth / 2 + 10, right = cellWidth / 2 - 10;
        // One click handler is the cell's own; more of them get buttons.
        if (buttons_.size() == 1 && buttons_[0].node.contains("on") && !buttons_[0].node["nodes"][0].contains("bind")) {
            // A button whose text a label was bound to does not get here, since clearing it would
            // leave the label nowhere to show.
            root["on"] = buttons_[0].node["on"];
            buttons_.clear();
        }
        if (!closing_.is_null()) {
            closing_["at"] = pair(right - 20, 0);
            // Keeps the buttons clear of the closing button: it stands at 220, and the space for
            // the others now ends at 190.
            right -= 50;
            nodes.push_back(std::move(closing_));
        }
        // Centres a group in its width at one end of the free space and moves that end inwards, so
        // the order of the calls decides who gets room first.
        const auto group = [&](const char* name, std::vector<Item>& items, float wide, bool atLeft) {
            if (items.empty()) return;
            OrderedJson area = flow(name, items, wide, cellHeight - 16, false);
            area["at"] = pair(atLeft ? left + wide / 2 : right - wide / 2, 0);
            (atLeft ? left : right) += atLeft ? wide + gap : -wide - gap;
            nodes.push_back(std::move(area));
        };
        tabs_.insert(tabs_.end(), std::make_move_iterator(buttons_.begin()), std::make_move_iterator(buttons_.end()));
        for (Item& tab : tabs_) tab.node["forward"] = true;
        // 72 for the first icon and 42 for each further one, up to 160: 72, 114, 156, 160. With no
        // icons the subtraction wraps to a huge number, but group() returns before it uses the
        // width.
        group("icons", icons_, std::min(72 + float(icons_.size() - 1) * 42, 160.0f), true);
        group("buttons", tabs_, tabs_.size() > 2 ? 200 : 110, false);
        // A cell has no columns, so rows are made at a fixed width of 260 and flow along with the
        // texts.
        for (const Maker& row : rows_) {
            Placed made = row(260);
            texts_.push_back({260, made.height, std::move(made.node)});
        }
        // Comes last to take what the other groups left. The minimum keeps a usable width when
        // they left little or nothing.
        group("texts", texts_, std::max(right - left, 80.0f), true);
        for (OrderedJson& list : lists_) hidden_.push_back(std::move(list));
        for (OrderedJson& node : hidden_) nodes.push_back(std::move(node));
        root["nodes"] = std::move(nodes);
    }

    // A reference, so the entry must outlive this object.
    const ClassEntry& entry_;
    const std::unique_ptr<View> one_;
    // Finished nodes with the width and height that flow() places them by.
    std::vector<Item> tabs_, buttons_, icons_, texts_;
    // Functions from a width to a node and its height, called while placing.
    std::vector<Maker> rows_;
    // Nodes that wait without a place: lists until window() has room for them, and clips, panels
    // and anchored nodes for good.
    std::vector<OrderedJson> lists_, hidden_;
    // Null until a handler for closing turns up, which is also how the placing methods tell that
    // there is one.
    OrderedJson closing_;
    std::string title_;  // the member that shows it
};

// A node a line, with those below it at the end: as authors write them.
void write(const OrderedJson& node, const std::string& indent, std::string& text) {
    text += indent + "{";
    // An open brace at the end of the text marks the first key, which takes no comma. A dumped
    // value cannot end in one, so later keys are told apart reliably.
    for (const auto& [key, value] : node.items())
        if (key != "nodes") text += (text.back() == '{' ? "\"" : ", \"") + key + "\": " + value.dump();
    if (node.contains("nodes")) {
        text += ", \"nodes\": [";
        for (const OrderedJson& below : node["nodes"]) {
            // The open bracket plays the same part for the first child.
            text += text.back() == '[' ? "\n" : ",\n";
            write(below, indent + "  ", text);
        }
        text += "]";
    }
    text += "}";
}

}  // namespace

// A name without a ClassEntry gives an empty text, which callers can tell from a layout, as that
// has at least its braces.
std::string plainLayout(std::string_view view) {
    const ClassEntry* entry = ClassEntry::find(view);
    std::string text;
    if (entry) write(Plain(*entry).layout(), "", text);
    return text;
}

}  // namespace engine::ui
