// The seconds that a card turn has left in a battle of the server. When the player's own run out, it ends his turn.
#pragma once
#include "battle/play/control/battle_state.h"
#include "ui/widgets/small_widgets.h"

namespace game {

class RoundCountDown : public engine::Component {
public:
    DECLARE_COMPONENT(RoundCountDown)
    REF(UICountTime, countTime)

    void Show(BattleState state);
    void Stop();
    void onUpdate() override;

private:
    bool bWaitRoundEnd = false;
};

}  // namespace game
