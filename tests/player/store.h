// A player's store in the city, without a connection: the test speaks for the server.
//     says(NFMsg::UserAttrAck{.id = 1, .attr = 50, .value = 60});
#pragma once
#include "net/msg_manager.h"
#include "net/msg_mgr.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "ui/windows.h"

namespace game {

struct Store : Windows {
    MsgManager server;
    TeamManager team;
    FunManager features;

    Store() {
        server.Init();
        team.Init();
        features.Init();
        team.id = 1;
    }
    ~Store() override {
        features.Clear();
        team.Clear();
        server.Clear();
        MsgManager::Instance = nullptr;
        FunManager::Instance = nullptr;
    }

    template <class Ack> void says(const Ack& ack) { MsgMgr::Instance().ProcessMsg(wire::Serialize(ack)); }
    void attribute(AttributeName name, int value) {
        says(NFMsg::UserAttrAck{.id = team.id, .attr = int(name), .value = value});
    }
};

}  // namespace game
