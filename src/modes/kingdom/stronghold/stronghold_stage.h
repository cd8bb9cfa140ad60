// The war has no scene: its map is a window.
#pragma once
#include "start/stage/player_stage.h"

namespace game {

class StrongholdStage : public PlayerStage {
public:
    DECLARE_COMPONENT(StrongholdStage)

protected:
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
};

}  // namespace game
