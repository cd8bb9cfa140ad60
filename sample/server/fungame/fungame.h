// A player's FunGame arena.
#pragma once
#include "schema/fungame.wire.h"

namespace sample {

class Session;

struct FunGame {
    NFMsg::FunGameAck all{};  // the event begins on the day of his first request
    bool signedUp = false;
    std::vector<int> heroOffer, skillOffer;
    int heroOffers = 0, refreshes = 0;  // so far
    std::vector<NFMsg::MsgFunGamePlayer> opponents;
    std::vector<NFMsg::FunGameHistroyRecord> history;

    static FunGame& of(Session& session);
};

}  // namespace sample
