#include "start/stage/exits.h"

#include "account/outside/event_handle.h"
#include "core/loading_process.h"
#include "core/stage_type.h"
#include "net/network_manager.h"
#include "start/game_data_manager.h"
#include "start/stage/player_stage.h"
#include "ui/ui_manager.h"

namespace game::GameUtils {

void GotoLogin() {
    NetworkManager::Instance().DisconnectToServer();
    GameDataManager::Instance().ClearGameData();
    LoadingProcess::Reset();  // what was loading will never tell that it is done
    UIManager::Instance()->DestoryWnds();
    // The scene without its windows would flash up until the next one loads.
    if (Stage::GetStage<PlayerStage>()) LoadingProcess::OpenLoadingWnd(std::make_shared<AutoLoadingWatcher>());
    ChangeStage(StageType::LaunchStage);
    if (EventHandle::Instance) EventHandle::Instance->ReInit();
}

}  // namespace game::GameUtils
