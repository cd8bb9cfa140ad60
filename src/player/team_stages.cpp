// Changes of the scene.
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/player.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

// The places that the server wants to know of.
static std::optional<int> mapType(StageType stage) {
    switch (stage) {
        case StageType::TownStage: return 0;
        case StageType::RoamStage: return 1;
        case StageType::MercenaryStage: return 2;
        case StageType::SilentStage: return 3;
        default: return std::nullopt;
    }
}

void TeamManager::ChangeStage(StageType target, StageArgs args) {
    if (GetCurStageType() == StageType::TownStage) recordUIName = UIManager::Instance()->RecordCurrentNode("townUI");
    actionChangeStage(target);
    if (const auto map = mapType(target)) NetworkManager::Instance().SendMsgToServer(NFMsg::ChangeMapRep{.map = *map});
    GameNotice::SetStopNotice(true);
    const LoadingWatcher loading = GetLoadingProcess(target);
    LoadingProcess::OpenLoadingWnd(loading ? loading : std::make_shared<AutoLoadingWatcher>());
    game::ChangeStage(target, std::move(args));
}

void TeamManager::ReturnLastStageBeforeCombat(BattleType type) {
    switch (type) {
        case BattleType::mercenary: return ChangeStage(StageType::MercenaryStage);
        case BattleType::eternal: return ChangeStage(StageType::EternalStage);
        case BattleType::pair_mercenary: return ChangeStage(StageType::PmStage);
        default: return ChangeStage(StageType::TownStage);
    }
}

}  // namespace game
