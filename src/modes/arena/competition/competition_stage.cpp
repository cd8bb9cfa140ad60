#include "modes/arena/competition/challenge_arena_window.h"
#include "start/stage/player_stage.h"
#include "ui/ui_manager.h"

namespace game {

// The competition's windows have a stage without a scene.
class CompetitionStage : public PlayerStage {
public:
    COMPONENT(CompetitionStage)

protected:
    void OnRunStart() override {
        UIManager::Instance()->OpenWindow<ChallengeArenaWindow>(true);
        PlayerStage::OnRunStart();
    }
};

}  // namespace game
