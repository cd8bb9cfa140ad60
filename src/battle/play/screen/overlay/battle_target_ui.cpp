/*
 * Shows the portrait and name of the fighter that a BattleSelectActor event carries, and hides
 * when the event carries none; it listens only while enabled and starts hidden until the first
 * event comes.
 */
#include "battle/play/screen/overlay/battle_target_ui.h"

#include "battle/play/field/battle_actor.h"
#include "core/generator_type.h"
#include "engine/text/literal.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

DEFINE_VIEW(BattleTargetUI)

void BattleTargetUI::onEnabled() {
    HideUI();
    mEventListener.RegisterEvent(GeneratorType::BattleSelectActor,
                                 [this](BattleActor* actor) { actor ? ShowUI(*actor) : HideUI(); });
}

void BattleTargetUI::ShowUI(const BattleActor& actor) {
    showNode->setActive(true);
    head->setSprite(actor.mModel->icon);
    targetName->setText(engine::literal(actor.BattleName));
}

}  // namespace game
