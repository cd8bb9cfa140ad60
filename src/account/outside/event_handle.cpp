/*
 * Passes the game's requests to the store's channel and takes its answers back. Login and Logout
 * keep a callback, which onLoginSuccess and onLogoutSuccess use up; mUser holds who is signed in
 * between the two. Leaving the game takes the same two-step way: onExit asks the channel to exit,
 * and onExitSuccess quits the world. What is told of the player comes from GetRoleInfo, which has
 * to be set first.
 */
#include "account/outside/event_handle.h"

#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/logging.h"
#include "engine/scene/world.h"
#include "ui/notice/last_word.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"

namespace game {

DEFINE_COMPONENT(EventHandle)

namespace {
void showLog(const std::string& title, const std::string& message) {
    Debuger::Log("title: " + title + ", message: " + message);
}
std::string nameOf(const ChannelUser& user) { return user.userId + " " + user.userName; }
}  // namespace

void EventHandle::onCreated() {
    Instance = this;
    // The channel is asked at each call, not once here.
    GameSetting::channelCode = [] { return outside().channel->channelType(); };
}

// ---- signing in and out

void EventHandle::Login(LoginCallback callback) {
    // The callback is stored before the channel is called, so even an immediate answer finds it.
    callbackLoginSuccess = std::move(callback);
    outside().channel->login();
}

void EventHandle::Logout(std::function<void()> callback) {
    callbackLogoutSuccess = std::move(callback);
    // Without a channel the callback runs before Logout returns.
    if (HasChannel())
        outside().channel->logout();
    else
        onLogoutSuccess();
}

void EventHandle::ReInit() { outside().channel->init(); }

void EventHandle::onInitSuccess() { showLog("onInitSuccess", ""); }
void EventHandle::onInitFailed(const std::string& message) {
    showLog("onInitFailed", message);
    if (GameSetting::GAME_PLATFORM == GamePlatform::HUAWEI) ReInit();
}

void EventHandle::onLoginSuccess(const ChannelUser& user) {
    showLog("onLoginSuccess", nameOf(user));
    mUser = user;
    // The member is emptied before the call, so a callback that calls Login again doesn't lose its
    // new one. Without a waiting callback only mUser changes.
    if (const auto callback = std::exchange(callbackLoginSuccess, nullptr))
        callback(user.userId, user.userName, user.token);
}
void EventHandle::onSwitchAccountSuccess(const ChannelUser& user) {
    showLog("onSwitchAccountSuccess", nameOf(user));
    // Unlike a login, a switch runs no waiting callback.
    mUser = user;
}
void EventHandle::onLoginFailed(const std::string& message) { showLog("onLoginFailed", message); }

void EventHandle::onLogoutSuccess() {
    showLog("onLogoutSuccess", "");
    // A waiting callback means that the game asked for the sign-out itself; without one the
    // channel did it, and the listeners are told instead.
    if (const auto callback = std::exchange(callbackLogoutSuccess, nullptr))
        callback();
    else
        actionSignedOut();
    // The user goes last, so UserName() and Token() still answer for him while the callback or the
    // listeners run.
    mUser.reset();
}

// ---- the rest

void EventHandle::onSucceed(const std::string& text) {
    showLog("onSucceed", text);
    UIManager::Instance()->CloseWindow<WaitForLoadingWindow>();
}
void EventHandle::onFailed(const std::string& message) {
    showLog("onFailed", message);
    UIManager::Instance()->CloseWindow<WaitForLoadingWindow>();
}
void EventHandle::onExitSuccess() {
    showLog("onExitSuccess", "");
    engine::world().quit();
}

void EventHandle::onExit() {
    // A channel with its own dialog does the asking; otherwise the game's notice asks, and the
    // channel exits only from its callback.
    if (outside().channel->hasExitDialog()) return outside().channel->exit();
    constexpr int quitNotice = 54;
    GameNotice::ShowLastWord(quitNotice, [] { outside().channel->exit(); });
}

void EventHandle::tellRole(ChannelRoleEvent event) {
    // Without GetRoleInfo nothing is sent here, whereas CallFunction sends an empty role.
    if (GetRoleInfo) outside().channel->tellRole(event, GetRoleInfo());
}

void EventHandle::CallFunction(ChannelFunction type) {
    if (outside().channel->supports(type)) outside().channel->call(type, GetRoleInfo ? GetRoleInfo() : ChannelRole());
}
void EventHandle::onPauseGame() {
    // The game stops even if the channel doesn't support PauseGame.
    GameTime::StopGame(true);
    CallFunction(ChannelFunction::PauseGame);
}
void EventHandle::onResumeGame() { GameTime::StopGame(false); }

}  // namespace game
