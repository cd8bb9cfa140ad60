// The kingdom's two maps, as one player knows them. The other members' teams stand still.
#pragma once
#include <set>

#include <map>

#include "schema/kingdom_map.wire.h"

namespace sample {

struct MapTeam {
    NFMsg::KingdomMapTeam seen;
    NFMsg::KingdomMapTeamData own;
    std::vector<NFMsg::KingdomFormationPos> heroes{};
    std::vector<NFMsg::KingdomItem> items{};
    std::vector<int> rewards{};  // rows; paid when it is back
};

struct MapMob {
    NFMsg::KingdomMapMob seen;
    int hp = 10000;  // 0: beaten, until the map is refreshed
};

struct KingdomMaps {  // player.of<KingdomMaps>()
    struct Map {
        std::vector<MapMob> mobs;
        int bossExp = 0, refreshes = 0;
    };
    std::map<std::int64_t, Map> maps;  // by id; made at the first visit
    std::map<std::int64_t, MapTeam> teams;
    std::vector<NFMsg::MsgFormation> formations;
    std::vector<NFMsg::MsgKingdomMap> copies;
    std::set<int> emptiedPoints;
    std::int64_t lastId = 1000;  // of teams and their items
};

}  // namespace sample
