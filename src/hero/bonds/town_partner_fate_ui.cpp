/*
 * Adds the cost of the next level to the bond cell and lets a click pay it. ShowState and Open
 * both take the cost from costOf, so the count on the label and the check on the click agree. Open
 * tests the mercenary run first and the item second, and changes nothing locally: it only sends
 * the request.
 */
#include "hero/bonds/town_partner_fate_ui.h"

#include "doors/items.h"
#include "doors/mercenary.h"
#include "engine/base/log.h"
#include "model/hero/partner_fate_info.h"
#include "model/item/item_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(TownPartnerFateUI)

// What the next level takes; none: an item of id 0.
static IntPair costOf(const PartnerFateInfo& fate) {
    const PartnerFateRankData* next = fate.GetRankData(fate.PropertyLevel + 1);
    // Only the first entry of mListNeedItem counts as the cost.
    return next && !next->mListNeedItem.empty() ? next->mListNeedItem.front() : IntPair{};
}

void TownPartnerFateUI::ShowState(const PartnerFateInfo& fate) {
    const bool highest = fate.IsMaxLevel();
    mTrLock->setActive(false);
    mSprDark->object().setActive(false);
    mTrMax->setActive(highest);
    mTrLevelUp->setActive(!highest);
    // With no cost, needed is 0, so the label never takes lossColor.
    const auto [item, needed] = costOf(fate);
    const int owned = TeamManager::Instance->GetItemCountByConfigID(item);
    mLabLevelUpCost->setText(engine::join(owned, "/", needed));
    mLabLevelUpCost->setColor(owned >= needed ? Color() : lossColor);
    const FateStat stat(fate);
    mLabNextProperty->object().setActive(!stat.next.empty());
    mLabNextProperty->setText(stat.next);
}

void TownPartnerFateUI::Open(const FatePtr& fate) {
    TeamManager& team = *TeamManager::Instance;
    const int difficulty = fate->PropertyLevel + 2;  // the mercenary run that has to be won first
    // The attribute has to be above the difficulty. At PropertyLevel 1 the difficulty is 3: a
    // mercenary_level of 3 still brings up the confirm window, 4 passes.
    if (difficulty >= team.GetTeamAttribute(AttributeName::mercenary_level)) {
        GameNotice::ShowConfrimWindow(3307, [difficulty] { ToMercenary(difficulty); }, {},
                                      {Door::MercenaryName(difficulty)});
        return;
    }
    const auto [item, needed] = costOf(*fate);
    if (team.GetItemCountByConfigID(item) >= needed) return team.requests->PartnerFateLevelUp(fate->ConfigID());
    GameNotice::ShowNotcie(3022);
    Door::OpenItem(ItemInfo::NewItemInfo(item, 1));
}

}  // namespace game
