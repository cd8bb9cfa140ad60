#include "ui/kept.h"

#include "engine/scene/component.h"

namespace game {

namespace {
template <class Call> void forEachKeeper(const engine::Object& view, Call call) {
    for (engine::Component* one : view.components())
        if (auto* keeper = dynamic_cast<Keeper*>(one); keeper && !keeper->kept.empty()) call(view, *keeper);
    for (const engine::Object* child : view.children())
        if (!child->dying()) forEachKeeper(*child, call);
}
}  // namespace

void BeginAnew(const engine::Object& view) {
    forEachKeeper(view, [](const engine::Object&, Keeper& keeper) {
        for (KeptValue* one : keeper.kept) one->BeginAnew();
    });
}

void SaveKept(const engine::Object& view, KeptRecord& record) {
    forEachKeeper(view, [&record](const engine::Object& at, Keeper& keeper) {
        std::vector<std::any>& values = record[at.path()];
        values.clear();
        for (const KeptValue* one : keeper.kept) values.push_back(one->Save());
    });
}

void PutBackKept(const engine::Object& view, KeptRecord& record) {
    if (record.empty()) return;
    forEachKeeper(view, [&record](const engine::Object& at, Keeper& keeper) {
        const auto saved = record.extract(at.path());
        for (std::size_t i = 0; saved && i < std::min(keeper.kept.size(), saved.mapped().size()); ++i)
            keeper.kept[i]->PutBack(saved.mapped()[i]);
    });
}

}  // namespace game
