// What the player is told of the changes in his store.
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/endless_state.h"
#include "player/player_looks.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"

namespace game {

void TeamManager::tellNotices() {
    using GameNotice::ShowPopShowWnd;
    actionItemUpdate.listen(
        [](const ItemInfoPtr& item, int added) { GameNotice::OnItemChange(item, added, item->Attribute()); });
    runes->actionRuneUpdate.listen([](const RunePtr& rune, bool added) {
        GameNotice::OnRuneUpdate({.icon = rune->Icon(),
                                  .name = rune->Name(),
                                  .count = 1,
                                  .qtype = QualityType(rune->Quality()),
                                  .itemtype = ItemSubType::Rune,
                                  .value = rune->Value()},
                                 added);
    });
    actionTeamPropertyChange.listen([this](AttributeName attribute, int old, int now) {
        GameNotice::OnTeamPropertyChange(attribute, old, now);
        if (old == now) return;
        if (attribute == AttributeName::mercenary_week_count) endless->CheckEndless(true);
        if (attribute == AttributeName::mercenary_endless_level) endless->CheckEndless(false);
    });
    actionPartnerChange.listen([](const PartnerPtr& hero, bool added) {
        if (!added) return;
        if (!hero->TextureName().empty()) ShowPopShowWnd(PopShowType::PartnerTexture, hero);
        ShowPopShowWnd(PopShowType::PartnerGet, hero);
    });
    looks->actionClothesUpdate.listen([this](int cloth) {
        const auto* data = row<PartnerClothesData>(cloth);
        if (data && GetPartnerByConfigID(data->partnerid)) ShowPopShowWnd(PopShowType::ClothGet, cloth);
    });
    actionPartnerFateUpdate.listen([](const FatePtr& fate, int before) {
        if (before < fate->PropertyLevel) ShowPopShowWnd(PopShowType::PartnerFate, fate);
    });
}

}  // namespace game
