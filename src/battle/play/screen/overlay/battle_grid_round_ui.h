// Over a cell with a delayed bomb: the rounds until it goes off.
#pragma once
#include "battle/play/screen/overlay/battle_scene_ui_base.h"

namespace game {

class BattleGridRoundUI : public BattleSceneUIBase {
public:
    DECLARE_VIEW(BattleGridRoundUI)
    UI(Label, valueNumLabel)
    engine::Handle<Node> target;

    void Init(Node* cell, engine::Camera* camera, int round);
    void Refresh(int round) { valueNumLabel->setText(round); }
    void Recycle() override;
};

}  // namespace game
