#include "start/stage/game_entry.h"

#include <charconv>
#include <map>

#include "content/asset_loader.h"
#include "core/game_setting.h"
#include "core/outside_links.h"
#include "core/session.h"
#include "net/msg_manager.h"
#include "player/team_manager.h"
#include "start/login/login_window_ex.h"
#include "start/stage/exits.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"

namespace game {

namespace {

std::multimap<int, FirstStage::Choose>& choices() {
    static std::multimap<int, FirstStage::Choose> all;
    return all;
}

// The server refuses this version: is there a newer application, or only newer content?
void askForUpdate(const std::optional<std::string>& answer) {
    int newest = 0;
    const std::string text = answer.value_or("");
    const auto number = std::from_chars(text.data(), text.data() + text.find(','), newest);
    const bool contentOnly = answer && number.ec == std::errc() && GameSetting::MainVersion() >= newest / 1000;
    UIManager::Instance()->CloseWindow<WaitForLoadingWindow>();
    if (contentOnly) {
        GameNotice::ShowConfrimWindow(1067, GameUtils::GotoLogin, GameUtils::GotoLogin);
        return;
    }
    const auto update = [] {
        GameUtils::GoAppStoreUpdate();
        GameUtils::GotoLogin();
    };
    GameNotice::ShowConfrimWindow(900002, update, GameUtils::GotoLogin);
}

}  // namespace

FirstStage::FirstStage(int order, Choose choose) { choices().emplace(order, std::move(choose)); }

StageType FirstStage::of(int mapType) {
    for (const auto& [order, choose] : choices())
        if (const auto stage = choose(mapType)) return *stage;
    return StageType::TownStage;
}

void GameEntry::Listen() {
    subscriptions_.clear();
    MsgManager& server = *MsgManager::Instance;
    // Also that of a player who was only just made.
    subscriptions_ += server.actionPlayerId.add([](std::int64_t id) { Session::accountPlayerID = id; });
    subscriptions_ += server.actionAccountFail.add([this](const NFMsg::AccountFailAck& ack) { OnAccountFail(ack); });
    subscriptions_ += server.actionLoadUserEnd.add(
        [this](const NFMsg::LoadUserEndAck& ack, bool reconnected) { OnLoadUserEnd(ack, reconnected); });
    subscriptions_ += TeamManager::Instance->actionGotoLogin.add(GameUtils::GotoLogin);
}

void GameEntry::OnAccountFail(const NFMsg::AccountFailAck& ack) {
    constexpr int refused = 1, oldVersion = 3;
    if (ack.ret == oldVersion) return AssetLoader::QueryVersion(askForUpdate);
    LoginWindowEx::StopWaiting();
    if (ack.ret == refused) GameNotice::ShowNotcie(32);
}

void GameEntry::OnLoadUserEnd(const NFMsg::LoadUserEndAck& ack, bool reconnected) {
    if (!reconnected) TeamManager::Instance->ChangeStage(FirstStage::of(ack.map_type));
}

}  // namespace game
