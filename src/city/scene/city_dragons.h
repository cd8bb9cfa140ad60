// A figure for each living dragon.
#pragma once
#include "city/scene/city_actor_info.h"

namespace game {

class CityDragons {
public:
    static constexpr int model = 107;
    struct Dragon : CityActorInfo {
        std::int64_t bossid = 0;
    };

    void ShowBossActor();                             // all anew; one that stood already keeps its place
    std::int64_t IdAt(const CityTouch& touch) const;  // 0: it hits none
    void Revert();
    const std::vector<Dragon>& All() const { return bossList; }

private:
    std::vector<Dragon> bossList;
};

}  // namespace game
