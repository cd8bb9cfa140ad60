// What the server keeps of a player's things, in the words of the messages that tell of them. Answers change it and
// send what changed: auto& state = session.player->of<PlayerState>();
#pragma once
#include "schema/common.wire.h"
#include "schema/login.wire.h"

namespace sample {

struct PlayerState {
    NFMsg::UserAck user;
    std::vector<NFMsg::MsgPartner> partners;
    std::vector<NFMsg::MsgEquip> equips;
    std::vector<NFMsg::MsgItem> items;
    std::vector<NFMsg::MsgFormation> formations;

    PlayerState();  // a player who has come some way
};

}  // namespace sample
