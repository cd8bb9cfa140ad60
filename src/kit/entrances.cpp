#include "kit/entrances.h"

#include <map>

#include "account/notices/board_window.h"
#include "kit/unlocks.h"
#include "start/outside/ads_window.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

std::multimap<CityUIType, Entrance::Enter>& buildings() {
    static std::multimap<CityUIType, Entrance::Enter> all;
    return all;
}

struct LinkTarget {
    std::function<void(int)> enter;
    FunType feature;
};
std::multimap<LinkType, LinkTarget>& links() {
    static std::multimap<LinkType, LinkTarget> all;
    return all;
}

// Of windows that stand below this floor.
const Entrance board{CityUIType::board, [] { UIManager::Instance()->OpenWindow<BoardWindow>(); }};
const Entrance film{LinkType::video,
                    [] { UIManager::Instance()->OpenWindowByParam<AdsWindow>({AdRewardType::MONEY}); }};

}  // namespace

Entrance::Entrance(CityUIType building, Enter enter) { buildings().emplace(building, enter); }
Entrance::Entrance(LinkType link, Enter enter, FunType feature) {
    links().emplace(link, LinkTarget{[enter](int) { enter(); }, feature});
}
Entrance::Entrance(LinkType link, EnterAt enter, FunType feature) { links().emplace(link, LinkTarget{enter, feature}); }

void Entrance::Open(CityUIType building) {
    const auto found = buildings().find(building);
    if (found != buildings().end()) found->second();
}

void Entrance::Follow(LinkType link, int param) {
    const auto found = links().find(link);
    if (found != links().end() && CheckUnlocked(found->second.feature)) found->second.enter(param);
}

int Entrance::Count(CityUIType building) { return int(buildings().count(building)); }
int Entrance::Count(LinkType link) { return int(links().count(link)); }

}  // namespace game
