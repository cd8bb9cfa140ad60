#include "start/stage/exits.h"

#include "account/outside/event_handle.h"
#include "core/stage_type.h"
#include "net/network_manager.h"
#include "start/game_data_manager.h"
#include "ui/ui_manager.h"

namespace game::GameUtils {

void GotoLogin() {
    NetworkManager::Instance().DisconnectToServer();
    GameDataManager::Instance().ClearGameData();
    LoadingProcess::Reset();  // what was loading will never tell that it is done
    UIManager::Instance()->DestoryWnds();
    ChangeStage(StageType::LaunchStage);
    if (EventHandle::Instance) EventHandle::Instance->ReInit();
}

}  // namespace game::GameUtils
