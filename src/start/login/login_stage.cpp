#include "start/login/login_stage.h"

#include "content/audio_source_manager.h"
#include "start/login/login_window_ex.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(LoginStage)

void LoginStage::InitStateMachine() {
    Stage::InitStateMachine();
    constexpr int enterGameEvent = EventType::USER_FIELD + 1;
    fsm::State& loadServers = mainloop->Child("LoadServersState");
    loadServers.Add(mainloop->Child("enterGame"), enterGameEvent);
}

void LoginStage::EnterStartState() {
    const bool fromGame = lastStage == StageType::CreateRoleStage || lastStage == StageType::CombatStage ||
                          lastStage == StageType::TownStage;
    if (fromGame)
        LoadScene("Empty", [this] { RunState(); });
    else
        RunState();
}

void LoginStage::OnInitScene(Completion completion) {
    UIManager::Instance()->OpenWindow<LoginWindowEx>();
    Stage::OnInitScene(std::move(completion));
    AudioSourceManager::Instance->PlayBGM("bgm_login", true);
}

void LoginStage::OnDestroyStage(Completion completion) {
    Stage::OnDestroyStage(std::move(completion));
    // All but the loading window: without it the screen would be black for a moment.
    UIManager::Instance()->DestoryWndByFlagType(UIFlagType::LoadingWnd, false);
}

}  // namespace game
