// A layout that begins with another one.
#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/ui/layout.h"
#include "engine/ui/layout_json.h"

namespace engine::ui {

// The first of these keys with a non-empty string gives the name: {"bind": "mLabGold", "text":
// "5"} is "mLabGold". A "bind" that is a list is passed over. From a sprite the part behind the
// last "/" is taken, so "theme/close" gives "close".
std::string nodeName(const nlohmann::json& node) {
    for (const char* key : {"name", "bind", "view", "copy", "cell", "text"})
        if (node.contains(key) && node[key].is_string() && !node[key].get<std::string>().empty()) return node[key];
    const std::string picture = node.contains("sprite") && node["sprite"].is_string() ? node["sprite"] : "";
    return picture.empty() ? "node" : picture.substr(picture.rfind('/') + 1);  // a "/" divides names
}

// A missing key gives an empty list; a value that is neither a string nor a list of strings
// throws.
std::vector<std::string> nameList(const nlohmann::json& node, const char* key) {
    const auto found = node.find(key);
    if (found == node.end()) return {};
    if (found->is_string()) return {found->get<std::string>()};
    return found->get<std::vector<std::string>>();
}

namespace {

// Merges a layout into the one it is like. The base is resolved first, with its own base, and the
// keys of the derived layout are then applied to the result.
class Inheritance {
public:
    using json = nlohmann::json;
    explicit Inheritance(std::vector<std::string>& problems) : problems_(problems) {}

    json resolve(const std::string& text) {
        json own = readJson(text);
        if (!own.contains("like")) return own;
        const std::string like = own["like"];
        // A name that was followed before counts as having no text. That ends a ring with a
        // problem, and the layout is used without its base.
        const auto baseText = followed_.insert(like).second ? authoredLayout(like) : std::nullopt;
        if (!baseText) {
            problems_.push_back(join("can't be like ", like));
            return own;
        }
        json layout = resolve(*baseText);

        json names = own.value("rename", json::object());
        // The base's view name becomes the new one throughout, so copies, cells and class values
        // that refer to it follow.
        if (layout.contains("view") && own.contains("view")) names[layout["view"].get<std::string>()] = own["view"];
        rename(layout, names);

        const std::vector<std::string> without = nameList(own, "without");
        // Begins with what the base itself left out, already renamed. drop() adds the members and
        // handlers that vanish along with dropped nodes, and Reader::check() later keeps quiet
        // about these names.
        std::vector<std::string> unbound = nameList(layout, "without");
        unbound.insert(unbound.end(), without.begin(), without.end());
        drop(layout, {without.begin(), without.end()}, unbound);
        layout["without"] = unbound;

        const json changes = own.value("change", json::object());
        for (const auto& [name, values] : changes.items())
            if (json* node = named(layout, name)) node->merge_patch(values);
        // A node without "into" goes to the top. The search runs on the growing layout, so a node
        // may go into one added earlier in the same list.
        for (const json& node : own.value("nodes", json::array()))
            if (json* parent = node.contains("into") ? named(layout, node["into"]) : &layout)
                (*parent)["nodes"].push_back(node);

        // These keys are used up. Left in, "nodes" and "without" would replace the merged lists in
        // the patch below instead of adding to them.
        for (const char* key : {"like", "rename", "without", "change", "nodes"}) own.erase(key);
        layout.merge_patch(own);
        return layout;
    }

private:
    // A name is looked up once here, so two names can trade places. Of "on" the handlers are
    // renamed, not the events.
    static void rename(json& node, const json& names) {
        const auto swap = [&names](json& name) {
            if (const auto found = names.find(name.get<std::string>()); found != names.end()) name = *found;
        };
        for (const char* key : {"name", "bind", "view", "copy", "cell", "on", "without"})
            if (node.contains(key))
                for (json& name : node[key]) swap(name);  // a single name counts as a list of one
        for (const auto& [from, to] : names.items())
            if (from[0] >= 'A' && from[0] <= 'Z' && node.contains(from) && to != from) {  // the values of a class
                node[to.get<std::string>()] = std::move(node[from]);
                node.erase(from);
            }
        if (node.contains("nodes"))
            for (json& child : node["nodes"]) rename(child, names);
    }

    // What goes with a dropped node is left out on purpose, too.
    static void drop(json& parent, const std::set<std::string>& names, std::vector<std::string>& unbound) {
        if (!parent.contains("nodes")) return;
        json kept = json::array();
        for (json& node : parent["nodes"]) {
            if (strip(node, names)) {
                // The members and handlers of the whole branch are noted, or the view would be
                // reported for lacking them.
                noteUses(node, unbound);
                continue;
            }
            drop(node, names, unbound);
            kept.push_back(std::move(node));
        }
        parent["nodes"] = std::move(kept);
    }

    // Takes the names from a node. True: it was there for them alone.
    static bool strip(json& node, const std::set<std::string>& names) {
        if (names.contains(nodeName(node))) return true;
        std::vector<std::string> members = nameList(node, "bind");
        // A node bound to several members loses the named ones and stays for the rest: without
        // "a", ["a", "b"] becomes ["b"].
        if (std::erase_if(members, [&](const std::string& name) { return names.contains(name); })) {
            node["bind"] = members;
            if (members.empty()) return true;
        }
        if (!node.contains("on")) return false;
        auto& handlers = node["on"].get_ref<json::object_t&>();
        std::erase_if(handlers, [&](const auto& one) { return names.contains(one.second); });
        // A node whose last handler went is dropped too, unless a member is still bound to it.
        return handlers.empty() && members.empty();
    }

    static void noteUses(const json& node, std::vector<std::string>& uses) {
        for (const char* key : {"bind", "on"})
            if (node.contains(key))
                for (const json& name : node[key]) uses.push_back(name);
        if (node.contains("nodes"))
            for (const json& child : node["nodes"]) noteUses(child, uses);
    }

    // Searches depth first, so the first of several nodes with one name is found; the outermost
    // node itself is not looked at. The pointer is good until a list that holds the node changes.
    static json* find(json& parent, const std::string& name) {
        if (!parent.contains("nodes")) return nullptr;
        for (json& node : parent["nodes"])
            if (json* found = nodeName(node) == name ? &node : find(node, name)) return found;
        return nullptr;
    }
    json* named(json& layout, const std::string& name) {
        json* node = find(layout, name);
        if (!node) problems_.push_back(join("no node ", name, " to change or add to"));
        return node;
    }

    std::vector<std::string>& problems_;
    std::set<std::string> followed_;  // a ring would never end
};

}  // namespace

nlohmann::json parseLayout(const std::string& text, std::vector<std::string>& problems) {
    return Inheritance(problems).resolve(text);
}

}  // namespace engine::ui
