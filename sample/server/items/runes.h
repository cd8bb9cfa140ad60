// A player's runes: auto& runes = session.player->of<Runes>();
#pragma once
#include "schema/common.wire.h"
#include "schema/gear.wire.h"

namespace sample {

struct Runes {
    std::vector<NFMsg::MsgRune> all;

    // These tell the client nothing: send a RuneAck.
    NFMsg::MsgRune& make(int item, int slot, int quality);
    NFMsg::MsgRune* find(std::int64_t id);

private:
    std::int64_t lastId_ = 5000000;
};

}  // namespace sample
