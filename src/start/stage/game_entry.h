// What the game server's answers to a sign-in lead to: a stage of the game, or a word to the player.
#pragma once
#include <functional>
#include <optional>

#include "core/stage_type.h"
#include "engine/base/signal.h"

namespace NFMsg {
struct AccountFailAck;
struct LoadUserEndAck;
}  // namespace NFMsg

namespace game {

// Modes in which a player may have been interrupted say so, lowest order first; the others leave it open. Nobody: the
// city.
//     static const FirstStage kingdom(20, [](int) { return mapId >= 1 ? std::optional(...) : std::nullopt; });
struct FirstStage {
    using Choose = std::function<std::optional<StageType>(int mapType)>;
    FirstStage(int order, Choose choose);
    static StageType of(int mapType);
};

class GameEntry {
public:
    void Listen();  // to the present feature managers

private:
    void OnAccountFail(const NFMsg::AccountFailAck& ack);
    void OnLoadUserEnd(const NFMsg::LoadUserEndAck& ack, bool reconnected);
    engine::Subscriptions subscriptions_;
};

}  // namespace game
