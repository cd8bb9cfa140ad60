// Where the player signs in.
#pragma once
#include "start/stage/stage.h"

namespace game {

class LoginStage : public Stage {
public:
    DECLARE_COMPONENT(LoginStage)

protected:
    void InitStateMachine() override;
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnDestroyStage(Completion completion) override;
};

}  // namespace game
