#include "start/stage/player_stage.h"

#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "start/main_game.h"
#include "start/stage/loading_window.h"
#include "ui/ui_manager.h"
#include "ui/under_way_window.h"
#include "ui/wait_for_loading_window.h"

namespace game {

DEFINE_COMPONENT(PlayerStage)

void PlayerStage::onCreated() {
    Instance = this;
    Stage::onCreated();
}

void PlayerStage::InitStateMachine() {
    Stage::InitStateMachine();
    fsm::State& runstart = mainloop->Child("runstartState");
    fsm::State& runing = mainloop->Child("runingState");
    fsm::State& reconnect = mainloop->Child("reconnect");
    runstart.onEnter = [this](const fsm::Event&) { EnterRunstartState(); };
    runing.onEnter = [this](const fsm::Event&) { EnterRuningState(); };
    runing.onExit = [this](const fsm::Event&) { ExitRuningState(); };
    runing.onAction = [this] { UpdateRuningState(); };
    reconnect.onEnter = [this](const fsm::Event&) { EnterReconnectState(); };
    reconnect.onExit = [this](const fsm::Event&) { ExitReconnectState(); };
    reconnect.onAction = [this] { UpdateReconnectState(); };
    runstart.Add(runing, PlayerEventType::Runing);
    runing.Add(reconnect, PlayerEventType::Reconnect);
    reconnect.Add(runstart, PlayerEventType::Runing);
}

void PlayerStage::EnterStartState() {
    LoadScene("Empty", [this] { RunState(); });
}

void PlayerStage::OnBuildScene(Completion completion) {
    if (completion) timers_.StartFramer(2, TimeMode::Once, std::move(completion));
}

// ---- away from here

void PlayerStage::OnResetScene() {
    mEventListener.UnRegisterAll();
    AudioSourceManager::Instance->TurnOffBGM();
    Stage::OnResetScene();
}

void PlayerStage::EnterChangeStageState(StageType type, StageArgs args) {
    timers_.StartFramer(1, TimeMode::Once,
                        [this, type, args = std::move(args)] { Stage::EnterChangeStageState(type, args); });
}

void PlayerStage::OnDestroyStage(Completion completion) {
    Stage::OnDestroyStage(std::move(completion));
    UIManager::Instance()->CloseAllWnd(LoadingWindow::kind);  // else the old scene would flash up
}

// ---- the connection

void PlayerStage::UpdateRuningState() {
    if (NetworkManager::Instance().Connected()) {
        showWhetherSlow(NetworkManager::Instance().IsSlow());
        OnRunUpdate();
    } else if (TeamManager::Instance && !TeamManager::Instance->IsKicked) {
        stateMachine.Send(PlayerEventType::Reconnect);
    }
}

void PlayerStage::showWhetherSlow(bool slow) {
    UIManager& windows = *UIManager::Instance();
    if (slow == windows.IsOpen<UnderWayWindow>()) return;
    if (slow)
        windows.OpenWindow<UnderWayWindow>();
    else
        windows.CloseWindow<UnderWayWindow>();
}

void PlayerStage::EnterReconnectState() {
    mEnterTime_ = GameTime::Time();
    showWhetherSlow(false);
    UIManager::Instance()
        ->OpenWindowByParam<WaitForLoadingWindow>({LanguageManager::GetLanguage(314)})
        ->CoverQuestion();
    OnReconnect();
}

void PlayerStage::UpdateReconnectState() {
    const double now = GameTime::Time(), patience = NetworkManager::Instance().Connected() ? 30 : 10;
    if (NetworkManager::Instance().KnowsPlayer()) {
        if (now - mEnterTime_ < 2) return;
        stateMachine.Send(PlayerEventType::Runing);
    } else if (TeamManager::Instance && TeamManager::Instance->IsKicked) {
        stateMachine.Send(PlayerEventType::Runing);
    } else if (now - mLastReconnectTime_ > patience) {
        OnReconnect();
    }
}

void PlayerStage::ExitReconnectState() { UIManager::Instance()->CloseWindow<WaitForLoadingWindow>(); }

void PlayerStage::OnReconnect() {
    mLastReconnectTime_ = GameTime::Time();
    MainGame::Instance->Reconnect();
}

}  // namespace game
