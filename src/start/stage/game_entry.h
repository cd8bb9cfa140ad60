// What the game server's answers to a sign-in lead to: a stage of the game, or a word to the player.
#pragma once
#include <optional>

#include "core/stage_type.h"
#include "engine/base/signal.h"

namespace NFMsg {
struct AccountFailAck;
struct LoadUserEndAck;
}  // namespace NFMsg

namespace game {

// Where the player goes on: in the mode in which he was interrupted, or in the city. None: no change of stage.
std::optional<StageType> FirstStage(int mapType);

class GameEntry {
public:
    void Listen();  // to the present feature managers

private:
    void OnAccountFail(const NFMsg::AccountFailAck& ack);
    void OnLoadUserEnd(const NFMsg::LoadUserEndAck& ack, bool reconnected);
    engine::Subscriptions subscriptions_;
};

}  // namespace game
