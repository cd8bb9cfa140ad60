// The dragons, as one player knows them: player.of<Dragons>().all
#pragma once
#include "schema/dragons.wire.h"

namespace sample {

struct Dragons {
    struct Dragon {
        int pos;
        NFMsg::SinGragonAck state;
    };
    std::vector<Dragon> all;  // those that live
    bool came = false;        // the one that waits at the first sign-in
    std::int64_t lastId = 9000;

    Dragon& summon(int pos, std::int64_t now, const std::string& by);
};

}  // namespace sample
