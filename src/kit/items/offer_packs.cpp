/*
 * Builds one action that opens packs for a list of materials, and hands it both to Bind and to the
 * window that asks the player.
 */
#include "kit/items/offer_packs.h"

#include "model/item/item_info.h"
#include "player/partner_returns.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/items/auto_use_item_window.h"
#include "ui/notice/binding.h"
#include "ui/ui_manager.h"

namespace game {

void GameUtils::OfferPacks(const std::vector<ItemPtr>& materials) {
    // Captures its own copy of the list, because the answer may run after the caller's vector is
    // gone. Materials without a pack are skipped.
    GameNotice::Answer openPacks = [materials] {
        TeamManager& team = *TeamManager::Instance;
        for (const ItemPtr& material : materials)
            if (const ItemInfoPtr pack = team.returns->GetOptionalItemByMat(material->ConfigId()))
                team.requests->UseSelectableItem(pack->id,
                                                 material->Count() / team.returns->CountInPackage(material->ConfigId()),
                                                 material->ConfigId());
    };
    std::string seen = "packs";
    // Counts are part of the key, so another amount is another question: 30 of item 7 and 5 of
    // item 8 give "packs 7 30 8 5".
    for (const ItemPtr& material : materials) seen += engine::join(' ', material->ConfigId(), ' ', material->Count());
    if (!GameNotice::Bind(seen, openPacks)) return;
    UIManager::Instance()->OpenWindowByParam<AutoUseItemWindow>({.lackItems = materials, .onOK = std::move(openPacks)});
}

}  // namespace game
