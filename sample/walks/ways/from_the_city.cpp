// Every building, button and event of the city leads somewhere.
#include "city/events/event_kinds.h"
#include "city/events/event_ui.h"
#include "city/hud/main_window.h"
#include "city/overview/play_preview_window.h"
#include "city/scene/city_ui_ctr.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/walks/support/walk.h"
#include "sample/walks/ways/ways.h"
#include "schema/tables/city_rows.wire.h"
#include "social/community/taolun_window.h"

namespace game {

WALK(WaysOfBuildings) {
    sample::Ways ways(*this);
    std::vector<std::string> buildings;  // by name: the scene is made anew after other stages
    for (const auto& building : CityUICtr::Instance->UiList()) buildings.push_back(building->object().name());
    MUST_EQ(buildings.size(), int(CityUIType::None));
    for (const std::string& name : buildings) ways.take({.name = name, .enter = [&] { tap("scene:" + name); }});
    ways.finish();
}

WALK(WaysOfButtons) {
    sample::Ways ways(*this);
    const MainWindow& city = station<MainWindow>("city");
    std::vector<std::string> buttons;
    for (const engine::Object* node : sample::reachableNodes())
        if (node->isBelow(&city.object()) && !node->isBelow(&city.mGrid->object()) && node->name() != "fold")
            buttons.push_back(node->name());
    MUST(buttons.size() >= 15);
    for (const std::string& name : buttons) ways.take({.name = name, .enter = [&] { tap("MainWindow/" + name); }});
    for (const std::size_t entry : {0, 1, 2})
        ways.take({engine::join("community-", entry), [this] { tap("MainWindow/community"); },
                   [&] { tap(window<TaolunWindow>().mListBtn.at(entry)); }});
    ways.finish();
}

// The column has no room for all kinds, so each is shown alone.
WALK_FROM_START(WaysOfEvents) {
    constexpr int aTrial = 205;
    sample::makeKing(player(), server().clock);
    signIn();
    sample::Ways ways(*this);
    for (int number = 0; number <= int(CityEventType::UpTask); ++number) {
        const EventKind* kind = EventKind::Of(CityEventType(number));
        if (!kind) continue;
        const auto offer = [kind] {
            TeamManager::Instance->GetAllEvent().clear();
            TeamManager::Instance->NewCityEvent({kind->type, kind->type == CityEventType::Brave ? aTrial : 0});
        };
        ways.take({kind->typeName, offer, [&] { tap(engine::join("MainWindow/events/", kind->typeName)); }});
    }
    ways.finish();
}

// Its lines have no buttons: each must come into sight and say what opens its mode.
WALK(WaysOfTheOverview) {
    tap("MainWindow/community");
    tap(window<TaolunWindow>().mListBtn.at(0));
    station<PlayPreviewWindow>("first");
    for (const PlayCellData& mode : LoaderManager::Instance->GetAllConfigData<PlayCellData>()) {
        const std::string about = LanguageManager::GetLanguage(mode.desLid);
        if (!sees(about)) {
            swipe(Vec2(900, 360), {-400, 0});
            station(engine::join("mode-", mode.id));
        }
        MUST(sees(about) && sees(LanguageManager::GetLanguage(mode.nameLid)) && sees(GetRequirement(mode)));
    }
    tap("PlayPreviewWindow/close");
    tap("TaolunWindow/close");
    UNTIL(canTap("MainWindow/head"));
}

}  // namespace game
