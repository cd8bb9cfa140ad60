#include "start/main_game.h"

#include "account/account_check.h"
#include "account/account_manager.h"
#include "account/outside/event_handle.h"
#include "account/outside/notificstion_manager.h"
#include "account/services.h"
#include "content/asset_loader.h"
#include "content/audio_source_manager.h"
#include "content/bundle_load_helper.h"
#include "core/event_bus.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "core/loading_process.h"
#include "core/session.h"
#include "core/timers.h"
#include "engine/base/clock.h"
#include "engine/device/device_info.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "net/msg_manager.h"
#include "net/network_manager.h"
#include "player/explore_state.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "start/console/debug_console.h"
#include "start/game_data_manager.h"
#include "start/login/login_window_ex.h"
#include "start/outside/screen_capture.h"
#include "start/stage/exits.h"
#include "start/stage/loading_window.h"
#include "start/stage/player_stage.h"
#include "start/stage/stage.h"
#include "ui/motion/curve.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(MainGame)

MainGame& MainGame::Create() {
    engine::Object& object = engine::create("MainGame");
    engine::surviveSceneChange(object);
    auto& game = object.add<MainGame>();
    engine::world().setApplication(game);
    return game;
}

void MainGame::onCreated() {
    Instance = this;
    // A phone may keep the process when the player has quit, and start the game in it once more.
    Session::QuitFlag = false;
    Session::saveIp = Session::centerIp = "";
    LoadingProcess::Reset();
    engine::clock().timeScale = 1;
    auto& loader = object().add<AssetLoader>();
    subscriptions_ += loader.actionGetVersion.add([](bool success) { Session::getVersion = success; });
    object().add<AudioSourceManager>();
    StartServices(object());
    subscriptions_ += EventHandle::Instance->actionSignedOut.add(GameUtils::GotoLogin);
    engine::world().setSceneSource(
        [](std::string_view scene) { return BundleLoadHelper::GetInst().SceneBuilder(scene); });
    LoadingWindow::Connect();
    engine::keepScreenAwake(true);
}

void MainGame::onStarted() {
    GameSetting::SetInitQulity();
    NotificstionManager::InitLocalNotificstion();
    Stage::CreateStage(StageType::LaunchStage);
    subscriptions_ += NetworkManager::Instance().networkNotif.add([this](NetworkType type) { OnNetworkType(type); });
}

void MainGame::onUpdate() {
    NetworkManager::Instance().Update();
    Curve::Tick();
    TimerManager::Tick();
    Session::isUpdateFrame = (++Session::mainFrame & 3) == 3;
    if (!Session::isUpdateFrame) return;
    const double now = GameTime::Time();
    if (now - mHeartBeatTime_ > 8) {
        mHeartBeatTime_ = now;
        if (MsgManager::Instance && NetworkManager::Instance().Connected()) MsgManager::Instance->SendHeart();
    }
    GameDataManager::Instance().Tick();
}

// ---- the game server

bool MainGame::Connect(const std::string& address, int port) {
    ReconnectFlag_ = false;  // of an attempt that never succeeded
    if (!NetworkManager::Instance().ConncetToServer(address, port)) return false;
    mLastAddr_ = address;
    mLastPort_ = port;
    return true;
}

bool MainGame::Reconnect() {
    ReconnectFlag_ = true;
    return NetworkManager::Instance().ConncetToServer(mLastAddr_, mLastPort_);
}

void MainGame::OnNetworkType(NetworkType type) {
    if (type != NetworkType::ConnectSucceed) return;  // the stage notices a lost connection
    if (std::exchange(ReconnectFlag_, false))
        OnReconnect();
    else
        OnFirstConnect();
}

void MainGame::OnFirstConnect() {
    GameDataManager::Instance().ClearGameData();
    GameDataManager::Instance().InitGameData();
    gameEntry_.Listen();
    EventGenerator::FireEvent(GeneratorType::FirstConnectBegin);
    sendLogin();
}

void MainGame::OnReconnect() {
    MsgManager::Instance->CountReset();
    EventGenerator::FireEvent(GeneratorType::ReConnectBegin);
    sendLogin();
}

void MainGame::sendLogin() {
    const AccountManager& accounts = AccountManager::GetInst();
    const AccountInfo* account = accounts.GetCacheAccountData();
    const ServerPtr& server = accounts.GetLastServer();
    NFMsg::AccountReq request;
    request.idActor = Session::accountUserID;
    request.version = GameSetting::GameVersion();
    request.accountID = GameSetting::PaltformCode() + "_" + EventHandle::Instance->GetUserId();
    request.pwd = account ? account->Password : "";
    request.area = server ? server->area : 0;
    // The fields are parted by blanks and not quoted: one inside would move all that follow.
    if (AccountCheck::HasBlanks(request.accountID) || AccountCheck::HasBlanks(request.pwd)) {
        NetworkManager::Instance().DisconnectToServer();
        LoginWindowEx::StopWaiting();
        AccountErrorHandle::ShowError(AccountError::Psw_Illegal_Error);
        return;
    }
    NetworkManager::Instance().InitSerialNum();
    NetworkManager::Instance().SendMsgToServer(request);
}

// ---- the application

void MainGame::OnKey(const std::string& key) {
    // The connection stays: a lost one would cover the question, and the player may cancel.
    if (key == "AC Back") EventHandle::Instance->onExit();
#ifndef NDEBUG
    if (key == "F1") start(SaveScreenshot());
    if (key == "F2") {
        UIManager& windows = *UIManager::Instance();
        windows.IsOpen<DebugConsole>() ? windows.CloseWindow<DebugConsole>() : windows.OpenWindow<DebugConsole>();
    }
#endif
}

void MainGame::onPaused(bool paused) {
    if (paused) {
        engine::ui::cancelTouches();  // nobody tells when these fingers go up
        if (PlayerStage::Instance) {
            TeamManager::Instance->explore->OnExpNotificastion();  // some left while the reminders were off
            TeamManager::Instance->OnVpNoticficstion();
        }
        NotificstionManager::SetNotification();
    } else {
        NotificstionManager::InitLocalNotificstion();
    }
    actionApplicationPause(paused);
}
void MainGame::onQuit() { Session::QuitFlag = true; }

void MainGame::onDestroyed() {
    NetworkManager::Instance().DisconnectToServer();
    GameDataManager::Instance().ClearGameData();
    engine::keepScreenAwake(false);
}

}  // namespace game
