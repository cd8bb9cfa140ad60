#include "city/town_stage.h"

#include "city/hud/main_window.h"
#include "content/audio_source_manager.h"
#include "model/rows.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(TownStage)

void TownStage::EnterStartState() {
    const auto* look = row<MainCityData>(TeamManager::Instance->MainCity());
    LoadScene(look ? look->scene : "maincity", [this] { RunState(); });
}

void TownStage::OnInitScene(Completion completion) {
    PlayerStage::OnInitScene(std::move(completion));
    AudioSourceManager::Instance->PlayBGM("bgm_town", true);
}

void TownStage::OnRunStart() {
    TeamManager& team = *TeamManager::Instance;
    // The windows of the last visit come back, unless there is news for the player.
    if (team.recordUIName.empty() || team.CheckNewEvent())
        UIManager::Instance()->OpenWindow<MainWindow>();
    else
        UIManager::Instance()->RecoveryNode(std::exchange(team.recordUIName, {}));
    if (lastStage == StageType::LoginStage) team.services->CheckBoardAndSign();
    PlayerStage::OnRunStart();
}

}  // namespace game
