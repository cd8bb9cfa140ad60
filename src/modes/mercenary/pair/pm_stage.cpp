// The scene of the hall and of a pair's preparations: windows only.
#include "modes/mercenary/pair/hall/mercenary_match_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pm_window.h"
#include "start/stage/player_stage.h"
#include "ui/ui_manager.h"

namespace game {

class PmStage : public PlayerStage {
public:
    COMPONENT(PmStage)

protected:
    void OnRunStart() override {
        if (PairMercenaryManager::Instance->IsUnderWay())
            UIManager::Instance()->OpenWindow<PmWindow>(true);
        else
            UIManager::Instance()->OpenWindow<MercenaryMatchWindow>(true);
        PlayerStage::OnRunStart();
    }
};

}  // namespace game
