#include "modes/kingdom/stronghold/stronghold_stage.h"

#include "content/audio_source_manager.h"
#include "doors/kingdom.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/stronghold/map/stronghold_window.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(StrongholdStage)

void Door::EnterStronghold() { TeamManager::Instance->ChangeStage(StageType::StrongholdStage); }

void StrongholdStage::OnInitScene(Completion completion) {
    AudioSourceManager::Instance->PlayBGM("bgm_arena_ready", true);
    PlayerStage::OnInitScene(std::move(completion));
}

void StrongholdStage::OnRunStart() {
    UIManager& windows = *UIManager::Instance();
    const std::string recorded = std::exchange(StrongholdWar().recordUIName, {});
    // Any other way here leads through the city, which has taken the record off the stack.
    if (!recorded.empty() && StrongholdWar().record && lastStage == StageType::CombatStage)
        windows.RecoveryNode(recorded);
    if (!windows.IsOpen<StrongholdWindow>()) {
        KingdomManager::Instance->SendKingdom(false);
        windows.OpenWindow<StrongholdWindow>(true);
    }
    PlayerStage::OnRunStart();
}

}  // namespace game
