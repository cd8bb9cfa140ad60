// The application object: the start of everything, the pump of each frame, and what a new connection means.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "net/network_type.h"
#include "start/stage/game_entry.h"

namespace game {

enum class LoadProgressType { none = 0, updateResProgress = 1, decompressionProgress = 2 };

class MainGame : public engine::Component {
public:
    DECLARE_COMPONENT(MainGame)
    static inline engine::Handle<MainGame> Instance;
    static MainGame& Create();  // on an object of its own, in the running world

    // Of the content update and of the design tables; the last is the whole size in bytes.
    engine::Action<LoadProgressType, float, std::int64_t> actionLoadProgress;
    engine::Action<bool> actionApplicationPause;

    bool Connect(const std::string& address, int port);  // to sign in
    bool Reconnect();                                    // to the last server, as the player who is signed in

    // From the keyboard: the device's back key, and in debug builds F1 for a picture and F2 for the console.
    void OnKey(const std::string& key);

    void onCreated() override;
    void onStarted() override;
    void onUpdate() override;
    void onPaused(bool paused) override;
    void onQuit() override;
    void onDestroyed() override;

private:
    void OnNetworkType(NetworkType type);
    void OnFirstConnect();
    void OnReconnect();
    void sendLogin();

    std::string mLastAddr_;
    int mLastPort_ = 0;
    bool ReconnectFlag_ = false;  // the next connection goes on with the player's data
    double mHeartBeatTime_ = 0;
    GameEntry gameEntry_;
    engine::Subscriptions subscriptions_;
};

}  // namespace game
