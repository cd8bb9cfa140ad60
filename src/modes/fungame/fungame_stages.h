#pragma once
#include "kit/tavern/pub_scene_stage.h"

namespace game {

class FunGameStage : public PlayerStage {
public:
    DECLARE_COMPONENT(FunGameStage)

protected:
    void OnRunStart() override;
};

// The heroes that can be drafted stand in the tavern.
class FunGamePubStage : public PubSceneStage {
public:
    DECLARE_COMPONENT(FunGamePubStage)

protected:
    void OnRunStart() override;

private:
    void OnShopUpdate(int recruited);
};

}  // namespace game
