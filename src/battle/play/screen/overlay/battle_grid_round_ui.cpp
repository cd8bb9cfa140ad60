/*
 * Keeps a number over a cell: Init makes it follow the cell through the camera and sets the text,
 * and Recycle drops both ties before the canvas takes it back.
 */
#include "battle/play/screen/overlay/battle_grid_round_ui.h"

#include "battle/play/screen/overlay/battle_scene_ui_canvas.h"

namespace game {

DEFINE_VIEW(BattleGridRoundUI)

void BattleGridRoundUI::Init(Node* cell, engine::Camera* camera, int round) {
    target = cell;
    follow(std::make_unique<TransformFollow>(camera, cell));
    valueNumLabel->setFontSize(20);
    Refresh(round);
}

void BattleGridRoundUI::Recycle() {
    mPosProvider.reset();
    target = nullptr;
    if (BattleSceneUICanvas* layer = canvas()) layer->RecycleUI(*this);
}

}  // namespace game
