#include "app/wiring.h"

#include <map>

#include "content/asset_loader.h"
#include "core/battle_type.h"
#include "core/loading_process.h"
#include "doors/battle.h"
#include "engine/base/log.h"
#include "kit/entrances.h"
#include "start/game_data_manager.h"
#include "ui/help/problem_report.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"

namespace game {

namespace {

// "PopShowType::Sign", as the compiler spells it; empty for a number that is no enumerator.
template <auto Value> std::string_view enumeratorName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("= ") + 2);
    name = name.substr(0, name.find_first_of(";]"));
    if (name.starts_with("game::")) name.remove_prefix(6);
    return name.starts_with('(') ? std::string_view() : name;
}

// Taken from the enumeration itself, so that a new kind can't be forgotten here.
template <class Enum> std::map<Enum, std::string_view> enumerators() {
    constexpr int beyondAll = 64;
    auto all = []<int... Numbers>(std::integer_sequence<int, Numbers...>) {
        return std::map<Enum, std::string_view>{{Enum(Numbers), enumeratorName<Enum(Numbers)>()}...};
    }
    (std::make_integer_sequence<int, beyondAll>());
    std::erase_if(all, [](const auto& one) { return one.second.empty(); });
    return all;
}

class WiringCheck {
public:
    std::vector<std::string> run() {
        for (auto* one = engine::ClassEntry::first(); one; one = one->next) ++classes_[one->name];
        managers();
        stages();
        popUps();
        for (const auto& [type, name] : enumerators<BattleType>()) expect(name, Door::HasBattleKind(type));
        for (const auto& [type, name] : enumerators<CityUIType>())
            if (type != CityUIType::None) expect(name, Entrance::Count(type));
        for (const auto& [type, name] : enumerators<LinkType>())
            if (type != LinkType::None) expect(name, Entrance::Count(type));
        joints();
        for (const auto& [name, count] : classes_)
            if (count > 1) fault("two classes are called ", name);
        return faults_;
    }

private:
    template <class... Parts> void fault(const Parts&... parts) { faults_.push_back(engine::join(parts...)); }

    void expect(std::string_view name, int made) {
        if (made == 0) fault(name, " is missing");
        if (made > 1) fault(name, " is registered twice");
    }

    void managers() {
        std::map<std::string_view, int> factories;
        for (auto* one = GameDataFactory::first(); one; one = one->next) ++factories[one->name];
        for (const std::string_view name : GameDataManager::Names()) {
            expect(name, factories[name]);
            factories.erase(name);
        }
        for (const auto& [name, count] : factories) fault(name, " has no place in the order of the managers");
    }

    void stages() {
        for (const auto& [type, name] : enumerators<StageType>())
            if (type != StageType::None && type != StageType::CreateRoleStage)
                expect(ToString(type), classes_.contains(ToString(type)));
    }

    void popUps() {
        std::map<PopShowType, int> windows;
        for (auto* one = GameNotice::PopShow::first(); one; one = one->next) ++windows[one->type];
        for (const auto& [type, name] : enumerators<PopShowType>()) expect(name, windows[type]);
    }

    void joints() {
        const std::pair<const char*, bool> all[] = {
            {"AssetLoader::askVersion", bool(AssetLoader::askVersion)},
            {"GameNotice::showAttributeNotices", bool(GameNotice::showAttributeNotices)},
            {"LoadingProcess::openWindow", bool(LoadingProcess::openWindow)},
            {"LoadingProcess::closeWindow", bool(LoadingProcess::closeWindow)},
            {"ProblemReport::lastServer", bool(ProblemReport::lastServer)},
            {"ProblemReport::post", bool(ProblemReport::post)}};
        for (const auto& [name, set] : all)
            if (!set) fault(name, " isn't set");
    }

    std::map<std::string_view, int> classes_;
    std::vector<std::string> faults_;
};

}  // namespace

std::vector<std::string> WiringFaults() { return WiringCheck().run(); }

void CheckWiring() {
    for (const std::string& fault : WiringFaults()) engine::error("wiring: ", fault);
}

}  // namespace game
