/*
 * Drives the top players, each with a name plate that follows the figure over the scene, and a
 * herald who calls out at intervals. Show opens the plate and PlacePlate has to run each frame to
 * keep it in place; a tap on plate or figure counts the same and asks for the player's card. The
 * herald's clock runs in Update, and his invitation waits for the tutorial.
 */
#include "city/scene/city_showcase.h"

#include "city/scene/city_touches.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/campaign.h"
#include "doors/social.h"
#include "doors/tutorial.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "engine/ui/screen.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/over_scene.h"
#include "ui/ui_name.h"

namespace game {

// ---- top players

const ModelData* TopPlayerFigure::ModelOf(const std::optional<TopPlayer>& player) {
    constexpr int frames = 100000;
    // An icon of 300107 becomes 107; the digits above don't matter for the model.
    return player ? GameUtils::GetModelDataByIcon(player->topIcon % frames) : nullptr;
}

void TopPlayerFigure::Show(const TopPlayer& player, const Look& look) {
    topId = player.topId;
    greeting_ = look.greeting;
    // A player without a name still gets a figure, but no plate is opened for him.
    if (!figure_.Show(ModelOf(player), look.spot) || player.topName.empty()) return;
    // A second Show reuses the plate that is already open.
    if (!mUIName) {
        ui::Node* plate = ui::openView(UIName::kind, ui::root());
        if (!plate) return;
        plate->getOrAdd<ui::Panel>().setDepth(overSceneDepth);
        plate->setLocalScale(engine::Vec3(0.8f));
        mUIName = plate->get<UIName>();
    }
    mUIName->UpdateName(engine::literal(player.topName), true, LanguageManager::GetLanguage(look.title));
    PlacePlate();
}

void TopPlayerFigure::PlacePlate() {
    if (!mUIName || !figure_.mActor) return;
    const float raise = mUIName->mLabLLL->object().active() ? 38 : 20;
    mUIName->object().setActive(PlaceOverScene(mUIName->object(), figure_.mActor->GetPos(ActorPlace::top), raise));
}

std::int64_t TopPlayerFigure::IdAt(const CityTouch& touch) const {
    return figure_.IsHit(touch) || touch.Hits(ui::nodeOf(mUIName)) ? topId : 0;
}

void TopPlayerFigure::OnTap() {
    figure_.Say(greeting_);
    Door::QueryPlayerCard(topId);
}

void TopPlayerFigure::Revert() {
    figure_.Revert();
    engine::destroy(ui::nodeOf(mUIName));
}

// ---- the herald

namespace {
constexpr float test_npc_wait_time = 30, firstCallAfter = 5;
constexpr int heraldCall = 410531, heraldInvitation = 410533;  // texts
constexpr int tutorialBeforeTests = 103;
}  // namespace

void TestFigure::Show(const CityActorInfo::Spot& spot) {
    testActor.Show(expectedRow<ModelData>(model), spot);
    // Starting at 25 of 30 seconds brings the first call after 5; later ones are about 30 apart.
    test_npc_dialog = test_npc_wait_time - firstCallAfter;
}

void TestFigure::Update() {
    if (!testActor.mActor) return;
    if (test_npc_dialog < test_npc_wait_time) {
        test_npc_dialog += engine::clock().deltaTime();
        return;
    }
    // Reset even with the city UI hidden, so a missed call isn't made up but waits for the next
    // turn.
    test_npc_dialog = 0;
    if (GameSetting::CityUIShow) testActor.Say(heraldCall);
}

void TestFigure::OnRelease(const CityTouch& touch) {
    if (testActor.IsHit(touch) && Door::IsTutorialEnd(tutorialBeforeTests) && !Door::IsUIAllowModel())
        Door::ShowTestInvitation(model, heraldInvitation);
}

}  // namespace game
