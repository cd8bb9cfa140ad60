/*
 * Finds the icon and quality for a fighter, either from the live actor or from the configuration
 * tables, and puts them on two sprites. The table lookup tries a hero first and a monster last.
 */
#include "battle/play/screen/details/fighter_portrait.h"

#include "battle/play/field/battle_actor.h"
#include "content/hero_lookups.h"
#include "engine/base/log.h"
#include "engine/ui/sprite.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

void FighterPortrait::Show(ui::Sprite& picture, ui::Sprite& frame) const {
    picture.setSprite(icon);
    frame.setSprite(engine::join("txk-", quality));
}

FighterPortrait PortraitOf(const BattleActor& actor) {
    // An actor without a partner gets quality 1.
    return {actor.mModel->icon, actor.mPartner ? actor.mPartner->quality : 1};
}

FighterPortrait PortraitOf(int configID, int soldierType) {
    const auto* hero = row<PartnerData>(configID);
    if (hero && Korvane::SoldierType(soldierType) == Korvane::SoldierType::partner)
        return {GameUtils::GetModelIcon(hero->modelID), hero->quality};
    // Here the configID itself serves as the model's id, not the hero row's modelID.
    if (hero && row<ModelData>(configID)) return {GameUtils::GetModelIcon(configID), hero->quality};
    const auto* mob = row<MobData>(configID);
    // With no row at all the icon stays empty.
    return {mob ? GameUtils::GetModelIcon(mob->modelID) : ""};
}

}  // namespace game
