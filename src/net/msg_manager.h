// Signing in on the game server, and the heartbeat that notices when it is gone. What the answers mean for the player
// and the screen is up to those who listen.
#pragma once
#include <cstdint>
#include <string_view>

#include "core/event_bus.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "schema/login.wire.h"

namespace game {

class MsgManager : public IGameData {
public:
    static inline MsgManager* Instance = nullptr;

    void Init() override;
    void Clear() override;

    // The server knows the player by this id from now on.
    engine::Action<std::int64_t> actionPlayerId;
    engine::Action<const NFMsg::AccountFailAck&> actionAccountFail;
    // All of the player's data has arrived. True: after a lost connection.
    engine::Action<const NFMsg::LoadUserEndAck&, bool> actionLoadUserEnd;

    void SendHeart();  // ends the connection instead when the server has missed too many
    void CountReset() { mReqHearCount = mAckHearCount = 0; }

private:
    void OnAccountSucAckBack(const NFMsg::AccountSucAck& ack);
    void OnCreateUserAck(const NFMsg::CreateUserAck& ack);
    void OnLoadUserEndAck(const NFMsg::LoadUserEndAck& ack);
    void loadUser(std::int64_t playerId);

    int mReqHearCount = 0, mAckHearCount = 0;
    bool bRecconnect = false;  // the login in progress follows a lost connection
    EventListener mEventListener;
};

}  // namespace game
