/*
 * Keeps a fighter's bars, bleeding mark, career icon and buff icons over it on the screen. Init
 * ties the view to a fighter and a camera, and Refresh works out the bars from the fighter's
 * points. Recycle cuts the ties on both sides before the canvas takes the view back.
 */
#include "battle/play/screen/overlay/battle_head_ui.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/screen/overlay/battle_scene_ui_canvas.h"
#include "content/hero_lookups.h"

namespace game {

DEFINE_VIEW(BattleHeadUI)

void BattleHeadUI::Init(BattleActor& actor, engine::Camera* camera) {
    actor_ = &actor;
    camera_ = camera;
    // Hides the icon that an earlier fighter may have left on.
    SetCareer(false, actor);
    RebindUIPos(actor);
    if (auto* fill = dynamic_cast<Sprite*>(hpBar->foreground.get()))
        fill->setSprite(actor.IsMyTeam ? "js-x1" : "js-x2");
    Refresh(actor);
}

void BattleHeadUI::Refresh(const BattleActor& actor) {
    // The bars share one scale, which stretches when the points exceed the maximum. With MaxHp
    // 100, Hp 90, a shield of 30 and no cap, the total is 120: the hit points fill 0.75, and the
    // shield bar, which counts both, fills 1.
    const double total = std::max<double>(actor.MaxHp, double(actor.Hp) + actor.SP + actor.HpCap);
    const auto share = [total](double points) { return total > 0 ? float(points / total) : 0; };
    hpBar->setValue(share(actor.Hp));
    hpcapBar->setValue(actor.MaxHp ? share(actor.HpCap) : 0);
    spBar->setValue(actor.MaxHp && actor.SP ? share(double(actor.SP) + actor.Hp) : 0);
    RefreshBuffs(actor);
}

void BattleHeadUI::RefreshBuffs(const BattleActor& actor) {
    constexpr int bleeding = 4;
    liuxueBG->setActive(std::ranges::count(actor.GetShowBuffList(), bleeding, &BattleBuffInst::ConfigId) > 0);
}

void BattleHeadUI::RebindUIPos(const BattleActor& actor) {
    follow(std::make_unique<TransformFollow>(camera_, actor.UITran()));
}

void BattleHeadUI::SetCareer(bool show, const BattleActor& actor) {
    if (!careerIcon) return;
    show = show && actor.GetCareer() != int(Korvane::CareerRace::cunming);
    careerIcon->object().setActive(show);
    if (show) careerIcon->setSprite(GameUtils::GetCareerRaceIcon(actor.GetCareer()));
}

void BattleHeadUI::ActiveArrow(bool on) {
    if (!arrow) return;
    // Stops a running bob first, or switching on twice would leave two of them moving the arrow.
    engine::tween::kill(*arrow);
    arrow->setActive(on);
    if (on) bobArrow();
}

void BattleHeadUI::bobArrow() {
    arrow->setLocalPosition({0, 0, 0});
    // Each end starts the next round from the top, so it goes on until ActiveArrow kills it.
    engine::tween::moveLocal(*arrow, {0, -10, 0}, 0.5f).done([this] { bobArrow(); });
}

BattleBuffUI& BattleHeadUI::GetBuffUI(std::size_t index) {
    // Grows up to the index and doesn't shrink: index 2 on an empty pool makes three copies.
    while (buffUIPool.size() <= index)
        buffUIPool.emplace_back(engine::copy(*buffPrefab, &buffGrid->object()).get<BattleBuffUI>());
    buffUIPool[index]->object().setActive(true);
    buffGrid->layout();
    return *buffUIPool[index];
}

void BattleHeadUI::HideBuffUI(std::size_t index) {
    if (index < buffUIPool.size()) buffUIPool[index]->object().setActive(false);
}

void BattleHeadUI::Recycle() {
    ActiveArrow(false);
    mPosProvider.reset();
    auto* actor = static_cast<BattleActor*>(std::exchange(actor_, nullptr).get());
    // The fighter may have been given another bar by now, and that one must stay.
    if (actor && actor->actorUI() == this) actor->SetActorUI(nullptr);
    if (BattleSceneUICanvas* layer = canvas()) layer->RecycleUI(*this);
}

}  // namespace game
