// Changes of the scene.
#include "core/battle_type.h"
#include "doors/battle.h"
#include "doors/campaign.h"
#include "doors/fungame.h"
#include "doors/mercenary.h"
#include "doors/silent.h"
#include "doors/tavern.h"
#include "engine/ui/input.h"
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

// How the loading window follows the way into a stage. None: the stage has no source of its own.
static LoadingWatcher GetLoadingProcess(StageType stage) {
    switch (stage) {
        case StageType::CombatStage: return Door::GetBattleLoadingProcess();
        case StageType::MercenaryStage: return Door::GetMercenaryLoadingProcess();
        case StageType::PubStage: return Door::GetPubLoadingProcess();
        case StageType::SilentStage: return Door::GetSilentLoadingProcess();
        case StageType::AdventureStage: return Door::GetAdventureLoadingProcess();
        case StageType::FunGamePubStage: return Door::GetFunGamePubLoadingProcess();
        default: return nullptr;
    }
}

void TeamManager::ChangeStage(StageType target, StageArgs args) {
    engine::ui::cancelTouches();  // what a finger does from here on would reach into the next scene
    if (GetCurStageType() == StageType::TownStage) recordUIName = UIManager::Instance()->RecordCurrentNode("townUI");
    actionChangeStage(target);
    if (const auto map = mapType(target)) NetworkManager::Instance().SendMsgToServer(NFMsg::ChangeMapRep{.map = *map});
    GameNotice::untilNextScene += GameNotice::HoldNotices();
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
