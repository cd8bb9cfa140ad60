// What the server keeps of a player's friends.
#pragma once
#include <map>
#include <vector>

#include "schema/friends.wire.h"

namespace sample {

struct Friends {
    std::map<std::int64_t, NFMsg::MsgFriend> friends, applicants;
    int sent = 0, collected = 0;
    int firstSuggested = 8;
    std::int64_t nextSuggestions = 0;
    std::vector<std::int64_t> lent;
};

}  // namespace sample
