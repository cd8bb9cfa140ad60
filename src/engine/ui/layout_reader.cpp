/*
 * Builds nodes and components from a layout's JSON and gathers what doesn't fit as problems.
 * readLayout() has the text parsed and merged with its base, then a Reader goes over the tree
 * twice: build() makes it from the top down, and check() looks for declared members that nothing
 * was bound to. Names are looked up from a node towards the top, so a view has to exist before
 * anything below it binds. A wrong single value is noted and reading goes on, while a JSON
 * exception gives up the whole layout.
 */
#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/base/log.h"
#include "engine/scene/clips.h"
#include "engine/scene/field_json.h"
#include "engine/ui/layout.h"
#include "engine/ui/layout_json.h"
#include "engine/ui/theme.h"

namespace engine::ui {

using nlohmann::json;

// Makes one object of the class and tries the casts on it, in this order; the first that fits
// counts. Results are kept by name, so a class is made once for this. An unknown name is not kept
// and is looked up again next time.
Made madeOf(std::string_view type) {
    static std::map<std::string, Made, std::less<>> known{{Node::kind, Made::Node}};
    if (const auto found = known.find(type); found != known.end()) return found->second;
    const ClassEntry* entry = ClassEntry::find(type);
    if (!entry) return Made::Unknown;
    const std::unique_ptr<Component> one(entry->make());
    // The null pointer just carries the type to test for.
    const auto is = [&]<class T>(T*) { return dynamic_cast<T*>(one.get()) != nullptr; };
    const Made made = is((Label*)nullptr)        ? Made::Label
                      : is((Sprite*)nullptr)     ? Made::Sprite
                      : is((Picture*)nullptr)    ? Made::Picture
                      : is((Button*)nullptr)     ? Made::Button
                      : is((Toggle*)nullptr)     ? Made::Toggle
                      : is((Input*)nullptr)      ? Made::Input
                      : is((Bar*)nullptr)        ? Made::Bar
                      : is((ScrollBar*)nullptr)  ? Made::ScrollBar
                      : is((Grid*)nullptr)       ? Made::Grid
                      : is((ScrollView*)nullptr) ? Made::Scroll
                      : is((Panel*)nullptr)      ? Made::Panel
                      : is((View*)nullptr)       ? Made::View
                                                 : Made::Other;
    known.emplace(type, made);
    return made;
}

namespace {

// The words of a layout for the values of an enum, for the get() that takes such a table.
template <class E> struct Names { std::vector<std::pair<std::string_view, E>> all; };
const Names<Pivot> pivots{{{"topLeft", Pivot::TopLeft},
                           {"top", Pivot::Top},
                           {"topRight", Pivot::TopRight},
                           {"left", Pivot::Left},
                           {"center", Pivot::Center},
                           {"right", Pivot::Right},
                           {"bottomLeft", Pivot::BottomLeft},
                           {"bottom", Pivot::Bottom},
                           {"bottomRight", Pivot::BottomRight}}};
const Names<Panel::Clip> clips{{{"none", Panel::Clip::None}, {"soft", Panel::Clip::Soft}, {"mask", Panel::Clip::Mask}}};
const Names<Label::Overflow> overflows{{{"shrink", Label::Overflow::Shrink},
                                        {"clamp", Label::Overflow::Clamp},
                                        {"grow", Label::Overflow::GrowFreely},
                                        {"growHeight", Label::Overflow::GrowHeight}}};
const Names<Label::Align> aligns{
    {{"left", Label::Align::Left}, {"center", Label::Align::Center}, {"right", Label::Align::Right}}};
const Names<Label::Effect> effects{
    {{"none", Label::Effect::None}, {"shadow", Label::Effect::Shadow}, {"outline", Label::Effect::Outline}}};
const Names<Sprite::Type> types{{{"simple", Sprite::Type::Simple},
                                 {"sliced", Sprite::Type::Sliced},
                                 {"tiled", Sprite::Type::Tiled},
                                 {"filled", Sprite::Type::Filled}}};
const Names<Sprite::Fill> fills{
    {{"horizontal", Sprite::Fill::Horizontal}, {"vertical", Sprite::Fill::Vertical}, {"radial", Sprite::Fill::Radial}}};
const Names<Bar::Direction> directions{{{"leftToRight", Bar::Direction::LeftToRight},
                                        {"rightToLeft", Bar::Direction::RightToLeft},
                                        {"bottomToTop", Bar::Direction::BottomToTop},
                                        {"topToBottom", Bar::Direction::TopToBottom}}};
const Names<ScrollView::Movement> movements{{{"horizontal", ScrollView::Movement::Horizontal},
                                             {"vertical", ScrollView::Movement::Vertical},
                                             {"both", ScrollView::Movement::Both}}};

// Serves one layout. The counts of bound members and nodes build up over the whole tree, so
// check() makes sense only after build() is through.
class Reader {
public:
    std::vector<std::string> problems;

    // Fills a node that exists already, empty or copied, and then its children. The order matters:
    // view, widgets, class values, bindings, clips, touches, position, cell, children.
    void build(const json& from, Node& node) {
        takeRoom(1);
        // add() and say() work on this node. The children set it to themselves, so it is set back
        // after them.
        at_ = &node;
        // The view comes first, as the bindings of this very node may already refer to its
        // members.
        if (from.contains("view") && !add(text(from, "view"))) say("unknown view ", text(from, "view"));
        const std::vector<std::string> binds = nameList(from, "bind");
        for (const std::string& name : binds)
            if (const Member* member = declared(node, name).member) wanted_.emplace_back(member->type);
        widgets(from, node);
        // Cleared before the children are built, or their widgets would take the classes that this
        // node's members asked for.
        wanted_.clear();
        for (const auto& [key, value] : from.items())  // "ClassName": {"member": value}
            if (key[0] >= 'A' && key[0] <= 'Z') {
                // A component that widgets() made is found here and gets the values; a second one
                // of its class is not added.
                Component* part = component(node, key);
                if (!part) part = add(key);
                if (!part)
                    say("unknown component ", key);
                else
                    values(*part, value);
            }
        for (const std::string& name : binds) bind(node, name);
        // Before touches(), which asks raisedByClip() whether an event comes from one of these
        // clips.
        addClips(from, node);
        touches(from, node);
        place(from, node);
        if (from.contains("cell")) cell(from, node);
        if (from.contains("nodes"))
            for (const json& child : from["nodes"]) {
                // A child with "copy" starts as a copy of that view's template, and its own keys
                // are then laid over it.
                build(child, child.contains("copy") ? copyOf(child, node) : create(nodeName(child), &node));
            }
        at_ = &node;
        if (from.contains("active")) node.setActive(from["active"]);
        // Comes after the widgets and class values, which may change the ways the view can move.
        if (const auto* panel = node.get<ScrollView>(); panel && panel->bar) panel->bar->setVertical(panel->canMoveY());
    }

    // Members of views that nothing was bound to, and the other way round.
    void check(Node& node) {
        for (Component* part : node.components())
            if (auto* view = dynamic_cast<View*>(part)) check(*view);
        for (Node* child : node.children()) check(*child);
    }
    // To be called before check(), which reports none of these names.
    void without(const json& from) {
        for (const std::string& name : nameList(from, "without")) without_.insert(name);
    }

private:
    // Ten copies of a view that holds ten copies of the next are soon millions.
    void takeRoom(int nodes) {
        constexpr int most = 20'000;
        nodes_ += nodes;
        // Thrown as a JSON exception so that readLayout() treats it like damaged text and destroys
        // what was built so far.
        if (nodes_ > most) throw json::other_error::create(501, "it has too many nodes", nullptr);
    }
    static int nodesOf(const Node& node) {
        int sum = 1;
        for (const Node* child : node.children()) sum += nodesOf(*child);
        return sum;
    }
    Node& copyOf(Node& original, Node& parent) {
        // Counted before copying, so a layout that is too large stops before the memory is used.
        takeRoom(nodesOf(original));
        return copy(original, &parent);
    }

    template <class... Parts> void say(const Parts&... parts) {
        problems.push_back(join(at_ ? at_->path() : std::string("layout"), ": ", parts...));
    }

    static std::string text(const json& from, const char* key) {
        const auto found = from.find(key);
        return found != from.end() && found->is_string() ? found->get<std::string>() : std::string();
    }
    // A missing key leaves `into` as it was and says nothing, so callers set their default first.
    // A value of the wrong kind is reported.
    template <class T> bool get(const json& from, const char* key, T& into) {
        const auto found = from.find(key);
        if (found == from.end()) return false;
        if (read(fieldOf(*found), into)) return true;
        say(key, " can't be ", found->dump());
        return false;
    }
    // Something other than a string counts as missing; an unknown word is reported.
    template <class E> bool get(const json& from, const char* key, const Names<E>& names, E& into) {
        const std::string name = text(from, key);
        if (name.empty()) return false;
        for (const auto& [known, value] : names.all)
            if (known == name) {
                into = value;
                return true;
            }
        say(key, " can't be ", name);
        return false;
    }

    Component* add(std::string_view className) { return at_->add(className); }
    // Compares the exact class name, so an object of a derived class is not found.
    static Component* component(const Node& node, std::string_view className) {
        for (Component* one : node.components())
            if (one->className() == className) return one;
        return nullptr;
    }
    // The widget of a kind: of the class that the bound member asks for, if it is one of these.
    template <class T> T& widget(Node& node, Made made) {
        // A widget that is there already, perhaps from a copy, is used again.
        if (T* there = node.get<T>()) return *there;
        // With "text" on a node bound to a member whose type derives from Label, that derived
        // class is added, so that the member can take it. The cast holds because madeOf() tried
        // the same one on that class.
        for (const std::string& type : wanted_)
            if (madeOf(type) == made) return *dynamic_cast<T*>(add(type));
        return node.add<T>();
    }

    // Goes through the schema of the class. A name that is unknown or can't be read is reported,
    // and the values after it are still set.
    void values(Component& part, const json& from) {
        if (!from.is_object()) return;
        for (const auto& [name, value] : from.items()) {
            const Member* member = part.schema().find(name);
            if (!member || !member->read)
                say(part.className(), " has no value ", name);
            else if (!member->read(member->in(part), fieldOf(value)))
                say(part.className(), "::", name, " can't be ", value.dump());
        }
    }

    struct Declared {
        Component* owner = nullptr;
        const Member* member = nullptr;
    };
    // The nearest component from here up that declares the name; the last declaration counts.
    static Declared declared(Node& from, std::string_view name) {
        // Begins at the node itself. When a cell inside a window declares the same name as the
        // window, nodes in the cell belong to the cell.
        for (Node* node = &from; node; node = node->parent())
            for (Component* part : node->components()) {
                const auto& members = part->schema().members;
                const auto found =
                    std::find_if(members.rbegin(), members.rend(), [&](const Member& m) { return m.name == name; });
                if (found != members.rend()) return {part, &*found};
            }
        return {};
    }

    void bind(Node& node, const std::string& name) {
        const auto [owner, member] = declared(node, name);
        if (!member || !member->attach) return say("no view has a member ", name);
        void* const at = member->in(*owner);
        // A node without the component gets one: the member says of which class.
        if (!member->attach(at, node) && !(add(member->type) && member->attach(at, node)))
            return say(name, " needs a ", member->type);
        // Counted, not just marked, since a list member takes several nodes and check() compares
        // their number.
        ++bound_[{owner, std::string(name)}];
    }

    void touches(const json& from, Node& node) {
        if (const auto touch = from.find("touch"); touch != from.end()) {
            auto& area = node.getOrAdd<TouchArea>();
            if (touch->is_boolean())
                area.followWidget = true;
            else if (touch->is_array() && touch->size() == 4)  // centre, size
                area.center = {(*touch)[0], (*touch)[1]}, area.size = {(*touch)[2], (*touch)[3]};
            else
                get(from, "touch", area.size);
        }
        // A string stays a string; anything else has to be a number, or get() throws.
        if (from.contains("param")) {
            auto& listener = node.getOrAdd<TouchListener>();
            if (from["param"].is_string())
                listener.setParam(from["param"].get<std::string>());
            else
                listener.setParam(from["param"].get<int>());
        }
        if (from.value("forward", false)) node.getOrAdd<DragForwarder>();
        if (from.contains("on"))
            for (const auto& [event, handler] : from["on"].items()) {
                const auto [owner, member] = declared(node, handler.get<std::string>());
                if (!member || !member->call) {
                    say("no view has a handler ", handler.get<std::string>());
                    continue;
                }
                // The text of a key goes away with the JSON, so a binding gets either the schema's
                // own text or a copy from keep().
                Bindings::add(node, member->type == event ? member->type : keep(event), *owner, *member);
                ++bound_[{owner, std::string(member->name)}];
                // "change", "submit" and the events of clips don't come from touches. The others,
                // such as "click", are reported when the node has no touch area; one from "touch"
                // was added above.
                const bool touched = event != "change" && event != "submit" && !raisedByClip(node, event);
                if (touched && !node.get<TouchArea>()) say(event, " needs a touch area");
            }
    }
    // Bindings refer to event names by view.
    static std::string_view keep(const std::string& name) {
        static std::set<std::string, std::less<>> all;
        // Entries of a set stay where they are when others are added, so views of them hold. Each
        // distinct name is stored once, until the program ends.
        return *all.insert(name).first;
    }

    // Many setters run only for keys that are present, so a copied node keeps its other values.
    // The widgets for sprite, picture and text come before the shared keys such as size and depth,
    // which apply to whichever widget the node has.
    void widgets(const json& from, Node& node) {
        if (const auto panel = from.find("panel"); panel != from.end()) {
            auto& made = widget<Panel>(node, Made::Panel);
            Panel::Clip clip = Panel::Clip::None;
            if (get(*panel, "clip", clips, clip)) made.setClip(clip);
            int depth = 0;
            if (get(*panel, "depth", depth)) made.setDepth(depth);
            float alpha = 1;
            if (get(*panel, "alpha", alpha)) made.setAlpha(alpha);
            Vec2 center(0), size = made.size(), soft;
            get(*panel, "center", center);
            // "center" counts only together with "size", as the region is set from both at once.
            if (get(*panel, "size", size)) made.setBaseClipRegion({center, size});
            if (get(*panel, "softness", soft)) made.setSoftness(soft);
        }
        if (const auto sprite = from.find("sprite"); sprite != from.end()) {
            auto& made = widget<Sprite>(node, Made::Sprite);
            const json& s = *sprite;
            // The short form is just the name. The long form also sets the atlas and the
            // inversion, to empty and false when they are left out.
            const std::string name = s.is_string() ? s.get<std::string>() : text(s, "name");
            made.setSprite(name);
            if (s.is_object()) {
                made.setAtlas(text(s, "atlas"));
                Sprite::Type type{};
                if (get(s, "type", types, type)) made.setType(type);
                Sprite::Fill fill{};
                if (get(s, "fill", fills, fill)) made.setFillDirection(fill);
                made.setFillInverted(s.value("inverted", false));
            } else if (name.starts_with("theme/")) {
                // Applies to the short form; an object with a theme name has to give its type
                // itself.
                made.setType(Sprite::Type::Sliced);
            }
            // After name and atlas are set, since the natural size is that of the sprite.
            if (!from.contains("size")) made.setNaturalSize();
        }
        if (from.contains("picture")) widget<Picture>(node, Made::Picture);
        if (const auto label = from.find("text"); label != from.end()) {
            auto& made = widget<Label>(node, Made::Label);
            // The default comes first, so that "color" further down can replace it. A copied label
            // therefore loses its colour when it gets a new text without one.
            made.setColor(theme::text);
            made.setText(label->get<std::string>());
            int number = 0;
            if (get(from, "font", number)) made.setFontSize(number);
            Label::Overflow overflow{};
            if (get(from, "overflow", overflows, overflow)) made.setOverflow(overflow);
            Label::Align align{};
            if (get(from, "align", aligns, align)) made.setAlign(align);
            Label::Effect effect{};
            if (get(from, "effect", effects, effect)) made.setEffect(effect);
            Color color;
            if (get(from, "effectColor", color)) made.setEffectColor(color);
            Vec2 spacing;
            if (get(from, "spacing", spacing)) made.setSpacing(spacing);
            if (get(from, "lines", number)) made.setMaxLines(number);
            if (from.contains("gradient") && from["gradient"].size() == 2) {
                Color top, bottom;
                if (read(fieldOf(from["gradient"][0]), top) && read(fieldOf(from["gradient"][1]), bottom))
                    made.setGradient(top, bottom);
            }
        }
        if (from.contains("size") || from.contains("color") || from.contains("alpha") || from.contains("pivot") ||
            from.contains("depth")) {
            // Uses the widget made above, and adds a plain one if the node has none; such a node
            // can still have a size, say for its touch area.
            auto* made = node.get<Widget>();
            if (!made) made = &node.add<Widget>();
            constexpr float largest = 100'000;
            Vec2 size;
            if (get(from, "size", size)) {
                // Limited before the conversion, because a float too large for an int has no
                // defined result. A width of 1000000 becomes 100000.
                size = glm::clamp(size, -largest, largest);
                made->setSize(int(size.x), int(size.y));
            }
            Color color;
            if (get(from, "color", color)) made->setColor(color);
            float alpha = 1;
            if (get(from, "alpha", alpha)) made->setAlpha(alpha);
            Pivot pivot{};
            if (get(from, "pivot", pivots, pivot)) made->setPivot(pivot);
            int depth = 0;
            if (get(from, "depth", depth)) made->setDepth(depth);
        }
        if (const auto button = from.find("button"); button != from.end()) {
            auto& made = widget<Button>(node, Made::Button);
            node.getOrAdd<ButtonScale>();
            // Given as an object, a button gets both sprites: one that is left out is set to an
            // empty name.
            if (button->is_object()) {
                made.setPressedSprite(text(*button, "pressed"));
                made.setDisabledSprite(text(*button, "disabled"));
            }
        }
        // The value is the state to start with: false still makes a toggle, one that is off.
        if (const auto toggle = from.find("toggle"); toggle != from.end())
            widget<Toggle>(node, Made::Toggle).setQuietly(*toggle == true);
        if (const auto input = from.find("input"); input != from.end()) {
            auto& made = widget<Input>(node, Made::Input);
            // All five settings are written, so a copied input goes back to the defaults for keys
            // that are left out.
            made.setPlaceholder(text(*input, "placeholder"));
            made.setPassword(input->value("password", false));
            made.setDigitsOnly(input->value("digits", false));
            made.setSelectAllOnFocus(input->value("selectAll", false));
            made.setLimit(input->value("limit", 0));
        }
        if (const auto bar = from.find("bar"); bar != from.end()) {
            auto& made = widget<Bar>(node, Made::Bar);
            Bar::Direction direction{};
            if (get(*bar, "direction", directions, direction)) made.setDirection(direction);
            float value = 1;
            if (get(*bar, "value", value)) made.setValue(value);
        }
        if (from.contains("scrollBar")) widget<ScrollBar>(node, Made::ScrollBar);
        // The keys are the names of the grid's members, since they go through its schema like
        // class values.
        if (const auto grid = from.find("grid"); grid != from.end()) values(widget<Grid>(node, Made::Grid), *grid);
        if (from.contains("scroll")) {
            auto& made = widget<ScrollView>(node, Made::Scroll);
            ScrollView::Movement movement{};
            if (get(from, "scroll", movements, movement)) made.movement = int(movement);
        }
    }

    void place(const json& from, Node& node) {
        if (const auto at = from.find("at"); at != from.end()) {
            // Two numbers leave the depth at 0: [560, 300] becomes (560, 300, 0). Any other count
            // than two or three is reported, and the node stays where it is.
            const std::vector<float> p = at->get<std::vector<float>>();
            if (p.size() == 2 || p.size() == 3)
                node.setLocalPosition({p[0], p[1], p.size() == 3 ? p[2] : 0});
            else
                say("at needs two or three numbers");
        }
        if (const auto turn = from.find("turn"); turn != from.end()) node.setLocalEuler({0, 0, turn->get<float>()});
        if (const auto scale = from.find("scale"); scale != from.end()) {
            // As in the tracks of clips, one number scales every axis, and a pair leaves the depth
            // at 1.
            if (scale->is_number())
                node.setLocalScale(Vec3(scale->get<float>()));
            else if (Vec2 two; get(from, "scale", two))
                node.setLocalScale({two, 1});
        }
        // Takes the position set above as the offset, so "at" has to be applied first: "topRight"
        // with "at" [-40, -30] gives an offset of (-40, -30) from that corner.
        Pivot side{};
        if (get(from, "anchor", pivots, side)) {
            auto& anchor = node.getOrAdd<Anchor>();
            anchor.side = int(side);
            anchor.offset = Vec2(node.localPosition());
        }
    }

    Node& copyOf(const json& from, Node& parent) {
        Node* const original = viewTemplate(text(from, "copy"));
        if (!original) say("no view ", text(from, "copy"));
        // Without a template an empty node stands in, so that its other keys and children are
        // still read and their problems reported.
        Node& made = original ? copyOf(*original, parent) : create(nodeName(from), &parent);
        made.setName(nodeName(from));
        isChecked(made);
        return made;
    }
    // Bindings inside a copy were made when its template was built, so bound_ has no counts for
    // them. Without this, check() would call these members unbound.
    void isChecked(const Node& node) {
        std::vector<View*> views;
        node.collect(views, true);
        checked_.insert(views.begin(), views.end());
    }

    // A list's cell: a copy of the cell class's own layout, bound as the list's template.
    void cell(const json& from, Node& node) {
        const std::string name = text(from, "cell");
        Vec2 size(500, 96);
        get(from, "cellSize", size);
        // Tells the components of this node the size of a cell, if they declare such members. This
        // comes after the class values and replaces a CellWidth or CellHeight given there. Without
        // "cellSize" it is 500 by 96.
        for (Component* part : node.components())
            for (const auto& [member, value] : {std::pair("CellWidth", size.x), std::pair("CellHeight", size.y)})
                if (const Member* known = part->schema().find(member); known && known->read)
                    known->read(known->in(*part), Field{{}, {value}, {}});
        Node* const original = viewTemplate(name);
        if (!original) return say("no cell ", name);
        Node& made = copyOf(*original, node);
        made.setName(name);
        isChecked(made);
        // Looked up from the copy towards the top, so the nearest "TargetCell" gets it, usually
        // that of the list on the node above.
        if (const auto [owner, member] = declared(made, "TargetCell"); member && member->attach)
            member->attach(member->in(*owner), made);
    }

    // Goes through the members from the last to the first and takes each name once, so it judges
    // the same declaration that declared() finds.
    void check(View& view) {
        if (checked_.contains(&view)) return;
        at_ = &view.object();
        std::set<std::string_view> seen;
        const auto& members = view.schema().members;
        for (auto member = members.rbegin(); member != members.rend(); ++member) {
            // A member with neither attach nor call is a plain value and needs no node.
            if (!(member->attach || member->call) || !seen.insert(member->name).second) continue;
            // A list without a fixed count may stay empty.
            if (without_.contains(member->name) || (member->list && member->hint.count == 0)) continue;
            const auto found = bound_.find({&view, std::string(member->name)});
            const int count = found == bound_.end() ? 0 : found->second;
            if (count == 0)
                say(view.className(),
                    member->call ? " has a handler that nothing calls: " : " has a member without a node: ",
                    member->name);
            else if (count && member->list && *member->hint.names && count < member->hint.count)
                say(view.className(), "::", member->name, " needs ", member->hint.count, " nodes, not ", count);
        }
    }
    Node* at_ = nullptr;
    int nodes_ = 0;
    std::vector<std::string> wanted_;  // types of the members that the node is bound to
    // How many nodes or events use a member, by its owner and name. Two views of one class are
    // counted apart.
    std::map<std::pair<Component*, std::string>, int> bound_;
    std::set<std::string, std::less<>> without_;
    std::set<const View*> checked_;  // copied cells: in their own layout
};

}  // namespace

// Small mistakes come back as problems beside a usable node. After a JSON exception there is no
// node.
Built readLayout(const std::string& text) {
    Built built;
    try {
        Reader reader;
        const json layout = parseLayout(text, reader.problems);
        reader.without(layout);
        // Stored before building, so that the handler below can destroy a half-built tree.
        built.node = &createTemplate(nodeName(layout));
        reader.build(layout, *built.node);
        reader.check(*built.node);
        built.problems = std::move(reader.problems);
    } catch (const json::exception& failure) {
        destroy(built.node);
        built.node = nullptr;
        // Replaces the problems gathered until then, as they speak of nodes that are gone.
        built.problems = {failure.what()};
    }
    return built;
}

}  // namespace engine::ui
