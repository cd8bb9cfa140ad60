// The layer of widgets over the battle field: head bars, hit texts, and the rounds that bombs have left.
#pragma once
#include "battle/play/screen/overlay/battle_grid_round_ui.h"
#include "battle/play/screen/overlay/battle_head_ui.h"
#include "battle/play/screen/overlay/battle_hurt_text_ui.h"
#include "battle/play/screen/widget_pool.h"

namespace game {

class BattleSceneUICanvas : public ui::View {
public:
    DECLARE_VIEW(BattleSceneUICanvas)
    UI(Node, headPrefab)
    UI(Node, hurtTextPrefabStr)  // for words
    UI(Node, hurtTextPrefab)     // for numbers
    UI(Node, GridROundUIPrefab)
    UI_EVENT(press, OnPressActor, bool)

    void CreateHeadUI(BattleActor& actor, engine::Camera* camera);
    void CreateHurtUI(Node* target, engine::Camera* camera, const HurtData& hurt, float showTime);
    void CreateGridRoundUI(Node* target, engine::Camera* camera, int round);
    void RefreshUI(const Node* target, int round);
    void ReleaseGridUI(const Node* target);

    void RecycleUI(BattleHeadUI& widget) { headPool.Give(widget); }
    void RecycleUI(BattleHurtTextUI& widget) { (widget.jiantou ? hurtTextStrPool : hurtTextPool).Give(widget); }
    void RecycleUI(BattleGridRoundUI& widget) { GridRoundUIPool.Give(widget); }
    void Recycle();  // all of them

private:
    BattleGridRoundUI* counterOf(const Node* target);
    WidgetPool<BattleHeadUI> headPool;
    WidgetPool<BattleHurtTextUI> hurtTextStrPool, hurtTextPool;
    WidgetPool<BattleGridRoundUI> GridRoundUIPool;
};

}  // namespace game
