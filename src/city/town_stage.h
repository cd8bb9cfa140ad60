// The main city.
#pragma once
#include "start/stage/player_stage.h"

namespace game {

class TownStage : public PlayerStage {
public:
    DECLARE_COMPONENT(TownStage)

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
};

}  // namespace game
