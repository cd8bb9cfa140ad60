// The game's side of the store's own accounts (the channel): who is signed in there, and what the store is told of the
// player. Without a channel service nobody ever is.
#pragma once
#include <functional>
#include <optional>

#include "account/outside/outside_services.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace game {

class EventHandle : public engine::Component {
public:
    DECLARE_COMPONENT(EventHandle)
    static inline engine::Handle<EventHandle> Instance;
    using LoginCallback =
        std::function<void(const std::string& userId, const std::string& userName, const std::string& token)>;

    static bool HasChannel() { return outside().channel->present(); }

    // Each callback runs once; the next call replaces one that still waits.
    void Login(LoginCallback callback);
    void Logout(std::function<void()> callback);  // at once without a channel
    void ReInit();
    int GetChannelType() const { return outside().channel->channelType(); }
    std::string GetUserId() const { return outside().channel->userId(); }
    std::string UserName() const { return mUser ? mUser->userName : ""; }
    std::string Token() const { return mUser ? mUser->token : ""; }

    // Of the player who is in the game; set by his store.
    static inline std::function<ChannelRole()> GetRoleInfo;
    void onCreatRole() { tellRole(ChannelRoleEvent::Created); }
    void onEnterRole() { tellRole(ChannelRoleEvent::Entered); }
    void onUpdateRoleInfo() { tellRole(ChannelRoleEvent::Updated); }

    void checkContextCompat() { outside().channel->checkContextCompat(); }
    void onExit();  // asks first
    void CallFunction(ChannelFunction type);
    void onEnterUserCenter() { CallFunction(ChannelFunction::UserCenter); }
    void onEnterBBS() { CallFunction(ChannelFunction::Forum); }
    void onEnterCustomer() { CallFunction(ChannelFunction::CustomerCenter); }
    void onShowToolbar() { outside().channel->showToolbar(true); }
    void onHideToolbar() { outside().channel->showToolbar(false); }
    void onPauseGame();
    void onResumeGame();

    // ---- what the channel service tells
    void onInitSuccess();
    void onInitFailed(const std::string& message);
    void onLoginSuccess(const ChannelUser& user);
    void onSwitchAccountSuccess(const ChannelUser& user);
    void onLoginFailed(const std::string& message);
    void onLogoutSuccess();
    void onSucceed(const std::string& text);
    void onFailed(const std::string& message);
    void onExitSuccess();
    engine::Action<> actionSignedOut;  // not by the game: the player has to sign in anew

    void onCreated() override;

private:
    void tellRole(ChannelRoleEvent event);
    std::optional<ChannelUser> mUser;
    LoginCallback callbackLoginSuccess;
    std::function<void()> callbackLogoutSuccess;
};

}  // namespace game
