#include "engine/ui/view.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/ui/layout.h"

namespace engine::ui {

DEFINE_COMPONENT(View)

namespace {

using Source = std::function<std::optional<std::string>(std::string_view)>;
Source& source() {
    static Source one;
    return one;
}

bool isView(const ClassEntry& entry) {
    const std::unique_ptr<Component> one(entry.make());
    return dynamic_cast<View*>(one.get()) && entry.name != std::string_view("View");
}

struct Templates {
    std::map<std::string, Handle<Node>, std::less<>> built;
    std::set<std::string, std::less<>> building;  // a cell that holds itself as a cell would never end
};

Built build(std::string_view view) {
    if (const auto text = authoredLayout(view)) {
        Built built = readLayout(*text);
        if (built.node) return built;
        for (const std::string& problem : built.problems) error("layout of ", view, " is damaged: ", problem);
        Built plain = readLayout(plainLayout(view));
        plain.problems.insert(plain.problems.begin(), built.problems.begin(), built.problems.end());
        return plain;
    }
    const ClassEntry* entry = ClassEntry::find(view);
    return entry && isView(*entry) ? readLayout(plainLayout(view)) : Built{};
}

}  // namespace

View::Shape View::shape() const {
    const std::string_view name = className();
    for (std::string_view tail : {"Window", "WIndow", "Wnd"})
        if (name.ends_with(tail)) return Shape::Window;
    return name.ends_with("Page") ? Shape::Page : Shape::Cell;
}

std::optional<std::string> authoredLayout(std::string_view view) { return source() ? source()(view) : std::nullopt; }

void setLayoutSource(Source from) { source() = std::move(from); }

void setLayoutFolder(std::string folder) {
    setLayoutSource([folder = std::filesystem::path(folder)](std::string_view view) -> std::optional<std::string> {
        // Names come from code and content; none leads out of the folder.
        if (view.find_first_of("/\\.") != view.npos) return std::nullopt;
        std::ifstream file(folder / (std::string(view) + ".json"));
        if (!file) return std::nullopt;
        std::ostringstream text;
        text << file.rdbuf();
        return std::move(text).str();
    });
}

Node* viewTemplate(std::string_view view) {
    auto& all = world().part<Templates>();
    if (const auto found = all.built.find(view); found != all.built.end() && found->second) return found->second;
    if (!all.building.emplace(view).second) return nullptr;
    Built built = build(view);
    all.building.erase(std::string(view));
    for (const std::string& problem : built.problems) warn("layout of ", view, ": ", problem);
    all.built[std::string(view)] = built.node;
    return built.node;
}

void dropTemplate(std::string_view view) {
    auto& all = world().part<Templates>().built;
    const auto found = all.find(view);
    if (found == all.end()) return;
    destroy(found->second);
    all.erase(found);
}

Node* openView(std::string_view view, Node* parent) {
    const Node* original = viewTemplate(view);
    if (!original) return nullptr;
    Node& made = copy(*original);  // "created" runs before the parent is set, as for every template
    if (parent) setParent(&made, parent);
    return &made;
}

Node* buildLayout(const std::string& text, std::string_view file) {
    const Built built = readLayout(text);
    for (const std::string& problem : built.problems) warn(file, ": ", problem);
    return built.node;
}

std::vector<std::string> checkView(std::string_view view) {
    Built built = build(view);
    if (!built.node) built.problems.push_back(join("no view ", view));
    destroy(built.node);
    return built.problems;
}

std::vector<std::string> viewClasses() {
    std::vector<std::string> all;
    for (const ClassEntry* entry = ClassEntry::first(); entry; entry = entry->next)
        if (isView(*entry)) all.emplace_back(entry->name);
    std::sort(all.begin(), all.end());
    return all;
}

}  // namespace engine::ui
