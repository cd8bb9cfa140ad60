// What the server keeps of a player's things, in the words of the messages that tell of them. Answers change it and
// send what changed: auto& state = session.player->of<PlayerState>();
#pragma once
#include <map>

#include "core/attribute_name.h"
#include "schema/common.wire.h"
#include "schema/login.wire.h"

namespace sample {

struct PlayerState {
    NFMsg::UserAck user;
    std::vector<NFMsg::MsgPartner> partners;
    std::vector<NFMsg::MsgEquip> equips;
    std::vector<NFMsg::MsgItem> items;
    std::vector<NFMsg::MsgFormation> formations;
    std::map<game::AttributeName, int> attributes;  // those that `user` lacks; each is told at the sign-in
    NFMsg::LoadUserEndAck end;                      // time and address are filled in

    PlayerState();  // a player who has come some way
    ~PlayerState();

    // These tell the client nothing; Stock does.
    int& attribute(game::AttributeName name);  // in `user`, or else in `attributes`
    void own(int item, int count);             // at least so many
    NFMsg::MsgItem& stack(int item);           // an empty one is begun
};

}  // namespace sample
