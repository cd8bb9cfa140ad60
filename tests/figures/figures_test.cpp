#include "content/particle_pool.h"
#include "engine/base/clock.h"
#include "engine/scene/tween.h"
#include "figures/actor.h"
#include "figures/actor_pool.h"
#include "figures/preview.h"
#include "figures/preview_utils.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "support/game.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

using testing::ElementsAre;

struct Figures : Game {
    static Actor& take(int model = 1001) { return *ActorPool::Instance().GetModelActor(*row<ModelData>(model)); }
    static std::size_t effectsOn(const Actor& model) {
        std::vector<ParticleCtrl*> found;
        model.object().collect(found, true);
        return found.size();
    }
    auto note(std::string what) {
        return [this, what] { told.push_back(what); };
    }
    AnimFinish noteEnd(std::string clip) {
        return [this, clip](bool cancelled) { told.push_back(clip + (cancelled ? " cancelled" : " completed")); };
    }
    std::vector<std::string> told;
};

TEST_F(Figures, AClipEndsOnceAndFallsBackToTheIdleClip) {
    Actor& model = take();
    model.PlayAnimOnce("attack01", 1, nullptr, noteEnd("first"));
    model.PlayAnimOnce(
        "whirl", 1, [this](const std::string&) { told.push_back("hit"); }, noteEnd("second"));
    model.SetAniIdle("stun");
    EXPECT_TRUE(model.IsPlayAnim("whirl"));
    seconds(2);
    EXPECT_THAT(told, ElementsAre("first cancelled", "hit", "second completed"));
    EXPECT_TRUE(model.IsPlayAnim("stun"));

    model.Freeze();
    model.PlayAnimOnce("hit", 1, nullptr, noteEnd("silenced"));
    model.ClearAnimCallback("hit");
    seconds(1);
    EXPECT_EQ(told.size(), 3u);
    EXPECT_FALSE(model.IsPlayAnim("stun"));
}

TEST_F(Figures, MovesTakeTheirTimeAndAReplacedOneIsCancelled) {
    Actor& model = take();
    const auto timeOf = [this](std::size_t tellings) {
        const double began = engine::clock().time();
        UNTIL(told.size() == tellings);
        return engine::clock().time() - began;
    };
    model.MoveTo({9, 0, 0}, note("never"), note("replaced"));
    model.SetSpecialSpeed(2);
    model.MovePath({{0, 0, 2}, {2, 0, 2}}, note("walked"));
    EXPECT_NEAR(timeOf(2), 2, 0.1);
    EXPECT_NEAR(model.GetRotationForward().x, 1, 0.01);

    model.JumpTo({2, 0, 6}, note("landed"));
    seconds(0.25);
    EXPECT_NEAR(model.object().position().y, 1.3, 0.1);
    EXPECT_NEAR(timeOf(3), 0.25, 0.1);
    model.JumpTo({2, 1, 6}, note("rose"));
    frames();
    EXPECT_THAT(told, ElementsAre("replaced", "walked", "landed", "rose"));
    EXPECT_EQ(model.object().position(), Vec3(2, 1, 6));
}

TEST_F(Figures, AModelComesBackFromThePoolAsNew) {
    Actor& model = take(1007);
    const engine::Material own = *model.mBaseRenderer[0]->materials()[0];
    for (int i = 0; i < 2; ++i)
        model.ShowBuffEffect(ActorPlace::top, "eff_stun", EffectRotation::World, EffectAttach::Point);
    model.ShowEffect(ActorPlace::center, "eff_hit", EffectRotation::Actor, EffectAttach::Actor);
    model.SetExEffect(ExActorEffect::EffectType::Shenjian, 5);
    model.SetExEffect(ExActorEffect::EffectType::dianqiu, 4);
    model.SetExEffect(ExActorEffect::EffectType::dianqiu, 7);
    EXPECT_EQ(effectsOn(model), 1 + 1 + 3 + 4u);
    model.SetRenderState(RendererState::Ice);
    model.MoveTo({5, 0, 0}, note("arrived"), note("cancelled"));
    model.FreezeAfter(0.3f);
    engine::tween::scale(model.object(), Vec3(0.01f), 0.5f).done(note("shrunk"));

    ActorPool::Instance().RevertModelActor(&model);
    ASSERT_EQ(&take(1007), &model);
    seconds(2);
    EXPECT_THAT(told, ElementsAre());
    EXPECT_EQ(effectsOn(model), 0u);
    EXPECT_EQ(model.object().localScale(), Vec3(1));
    EXPECT_EQ(model.object().position(), Vec3(0));
    EXPECT_TRUE(model.IsPlayAnim("stand"));
    EXPECT_EQ(model.mBaseRenderer[0]->materials()[0]->colors, own.colors);
}

TEST_F(Figures, TheHighlightWinsOverAConditionAndOnlyOnThisModel) {
    Actor &model = take(), &twin = take();
    const auto look = [](Actor& of) { return *of.mBaseRenderer[0]->materials()[0]; };
    const engine::Material own = look(model);
    model.Highlight(true);
    model.SetRenderState(RendererState::Fire);
    EXPECT_EQ(look(model).colors.at("_Color"), own.colors.at("_Color"));
    EXPECT_NE(look(model).shader, own.shader);
    model.Highlight(false);
    EXPECT_EQ(look(model).name, "buff_Hit_Fire");
    EXPECT_EQ(look(twin).shader, own.shader);
    model.SetRenderState(RendererState::Transparent);
    EXPECT_EQ(look(model).colors.at("_Color"), own.colors.at("_Color"));
    EXPECT_FLOAT_EQ(look(model).colors.at("_AmbientColor").a, 0.3f);
}

TEST_F(Figures, AnEndedLoanLeavesTheEffectToItsNextUser) {
    ParticlePool& pool = ParticlePool::Instance();
    ParticleLoan first = pool.Show(EffectPath("eff_hit")), held = pool.Show(EffectPath("eff_stun"));
    const ParticleCtrl* effect = first.get();
    seconds(0.9);
    EXPECT_TRUE(first);
    seconds(0.2);
    const ParticleLoan second = pool.Show(EffectPath("eff_hit"));
    ASSERT_EQ(second.get(), effect);
    first.Revert();
    EXPECT_TRUE(second && second->object().activeInHierarchy());
    EXPECT_TRUE(held && held->TurnOn());

    auto* holder = GameUtils::GetUIEffect(&engine::create("holder"), 1);
    const engine::Handle<engine::Object> inWindow = GameUtils::ShowUIEffect(nullptr, holder, EffectPath("eff_hit"));
    seconds(1.1);
    EXPECT_FALSE(inWindow);
}

TEST_F(Figures, ABulletFadesOnlyAfterItsStrike) {
    const ParticleLoan bullet = ParticlePool::Instance().Show(EffectPath("eff_fire_bullet"));
    seconds(3);
    bullet->Strike();
    seconds(0.3);
    ASSERT_TRUE(bullet);
    EXPECT_FALSE(bullet->destroyGO->active());
    seconds(0.2);
    EXPECT_FALSE(bullet);
    const ParticleLoan again = ParticlePool::Instance().Show(EffectPath("eff_fire_bullet"));
    seconds(3);
    EXPECT_TRUE(again && again->destroyGO->active());
}

TEST_F(Figures, ABattleKeepsTheEffectsItNeedsAndThoseOfWindows) {
    ParticlePool& pool = ParticlePool::Instance();
    pool.ClearPool();
    for (const char* name : {"eff_hit", "eff_heal", "Ui/eff_UIReward"}) pool.Preload(EffectPath(name), 2);
    pool.ClearForNextBattle({EffectPath("eff_heal")});
    for (const auto& node : pool.nodes()) EXPECT_EQ(node.idle.size(), node.path.ends_with("eff_hit") ? 0u : 2u);
    EXPECT_EQ(pool.nowNum(), 4);
}

TEST_F(Figures, ThePreviewLightLastsAsLongAsOneWindowWantsIt) {
    PreviewUtils& previews = PreviewUtils::Instance();
    engine::Object& windows = engine::create("windows");
    const engine::Component &one = windows.add<engine::Body>(), &other = windows.add<PreviewCamera>();
    const engine::Environment city = engine::environment();
    previews.WindowActiveLight(one, true);
    previews.WindowActiveLight(other, true);
    previews.WindowActiveLight(one, false);
    EXPECT_TRUE(previews.goLight->active());
    EXPECT_NE(engine::environment().ambientSky, city.ambientSky);
    previews.WindowActiveLight(other, false);
    EXPECT_FALSE(previews.goLight->active());
    EXPECT_EQ(engine::environment().ambientSky, city.ambientSky);
    EXPECT_EQ(engine::environment().ambientGround, city.ambientGround);
}

TEST_F(Figures, PreviewsInUseNeverShareAPlace) {
    PreviewUtils& previews = PreviewUtils::Instance();
    const auto show = [&] { return previews.PreviewActor("Preview/UIPreview1", *row<ModelData>(1001), 1); };
    Preview *first = show(), *second = show();
    previews.Recycle(first);
    const Preview* third = show();
    EXPECT_GE(glm::distance(third->object().position(), second->object().position()), 50);
}

}  // namespace
}  // namespace game
