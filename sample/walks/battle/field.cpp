// How the field looks: the flight in, fighters under their conditions, what lies on cells, and the marks of aiming.
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/details/battle_actor_window.h"
#include "content/language_manager.h"
#include "model/formation/formation_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

// Each of the living gets the sample's first buff with the next look.
void showConditions(BattleFieldController& field) {
    using enum RendererState;
    // Looks are taken from the back, so the first actor gets Fire, the second Ice, and the fifth
    // Transparent. The check on the hero at the end of the walk counts on Fire being handed out
    // first.
    std::vector looks{Transparent, Petrified, Posion, Ice, Fire};
    for (BattleActor* actor : field.GetAllActor()) {
        for (const BuffData& buff : LoaderManager::Instance->GetAllConfigData<BuffData>()) {
            if (RendererState(buff.bodyEffect) != looks.back()) continue;
            actor->OnChangeBuff({.buffId = buff.id, .buffCfgId = buff.id, .buffCount = 1});
            break;
        }
        // Popped even when no buff had this look, so one missing look costs one actor its buff and
        // does not shift the rest.
        looks.pop_back();
        // With more than five actors the list runs out, and back() must not be called on an empty
        // vector.
        if (looks.empty()) return;
    }
}

}  // namespace

WALK(FieldLooks) {
    CombatManager::Instance->TestCombat(*TeamManager::Instance->GetFormationByIndex(1));
    BattleFieldController& field = BattleFieldController::Inst();
    UNTIL(field.IsInBattle() && !opened("LoadingWindow"));
    seconds(0.4);
    snapshot("flight");
    // A copy, since the camera moves on: by the player's first turn it must stand more than half a
    // unit away from here.
    const Vec3 inFlight = field.GetBattleCamera()->object().position();
    sample::awaitOwnTurn(*this);
    station("opening");
    MUST(glm::distance(inFlight, field.GetBattleCamera()->object().position()) > 0.5f);

    BattleActor& hero = *field.GetSideActor(true).front();
    tap(hero.GetPos(ActorPlace::center));
    station<BattleActorWindow>("fighter").Close();

    using enum BattleField::FieldHLType;
    // One lambda for both ways, so that exactly the marks put on are taken off again before the
    // conditions are shown.
    const auto markAll = [&](bool on) {
        field.HighlightField(on);
        field.Highlight(eff_batring03, field.GetFieldPos(0), on);
        field.Highlight(eff_batring03_red, field.GetFieldPos(5), on);
        field.Highlight(eff_batring_arrow01, field.GetFieldPos(hero.RawPos), on);
        field.Highlight(eff_batring3x3_S1, field.GetFieldPos(32), on);
        hero.Highlight(on);
        hero.OnHover(on);
    };
    markAll(true);
    station("marks");
    markAll(false);

    showConditions(field);
    field.GetAllActor().back()->OwnerActor()->SetExEffect(ExActorEffect::EffectType::dianqiu, 5);
    // Terrain n lies on cell 5 * (n - 1), so 1 to 7 take cells 0, 5 and so on up to 30. The bombs
    // take 35 to 37 and the two last kinds 38 and 33, so no cell is used twice.
    for (int terrain = 1; terrain <= 7; ++terrain) field.CreateMapField(5 * (terrain - 1), terrain, 0, 0, 0);
    for (int bomb = 1; bomb <= 3; ++bomb) field.CreateMapField(34 + bomb, 0, bomb, 0, 2);
    field.CreateMapField(38, 0, 0, int(Korvane::KorMapGirdExType::jianzhenshow), 0);
    field.CreateMapField(33, 0, 0, int(Korvane::KorMapGirdExType::bingzhenshow), 0);
    seconds(2);
    // The last wait of the walk looks for the name of this same item, 3001.
    field.mField->DoLoot(3001, 3);
    frames(8);
    snapshot("conditions");
    MUST(hero.OwnerActor()->GetRenderHelper().State() == RendererState::Fire);
    UNTIL(sees(LanguageManager::GetLanguage(row<BagItemData>(3001)->nameLid)));
}

}  // namespace game
