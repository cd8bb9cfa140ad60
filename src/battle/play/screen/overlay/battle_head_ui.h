// The bar over a fighter: hit points, shield and cap, and its career while a card may be played on it.
#pragma once
#include "battle/play/screen/overlay/battle_buff_ui.h"
#include "battle/play/screen/overlay/battle_scene_ui_base.h"

namespace game {

class BattleHeadUI : public BattleSceneUIBase {
public:
    DECLARE_VIEW(BattleHeadUI)
    UI(Sprite, careerIcon)
    UI(Bar, hpBar)
    UI(Bar, hpcapBar)
    UI(Bar, spBar)      // runs behind the hit points and beyond them
    UI(Node, liuxueBG)  // it bleeds
    UI(Node, arrow)
    UI(Grid, buffGrid)
    UI(Node, buffPrefab)

    void Init(BattleActor& actor, engine::Camera* camera);
    void Refresh(const BattleActor& actor);
    void RefreshBuffs(const BattleActor& actor);
    void RebindUIPos(const BattleActor& actor);  // its model has changed
    void SetCareer(bool show, const BattleActor& actor);
    void ActiveArrow(bool on);                   // it bobs over the bar
    BattleBuffUI& GetBuffUI(std::size_t index);  // shown; made when there are fewer
    void HideBuffUI(std::size_t index);
    void Clear() { Recycle(); }
    void Recycle() override;  // its fighter forgets it: it may serve another

private:
    void bobArrow();
    std::vector<engine::Handle<BattleBuffUI>> buffUIPool;
    engine::Handle<engine::Camera> camera_;
    engine::Handle<engine::Tracked> actor_;
};

}  // namespace game
