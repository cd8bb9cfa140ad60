#include "formation/lineups/lineup_level_up.h"

#include "model/formation/lineup_info.h"
#include "model/item/item_info.h"
#include "model/item/pack_sharing.h"
#include "player/team_manager.h"
#include "schema/tables/cells.wire.h"

namespace game {

bool LineupLevelUp::IsCareer(const LineupInfo& lineup) { return lineup.ConfigID() < 100; }

int LineupLevelUp::FamilyLevel(const LineupInfo& lineup) {
    int total = 0;
    for (const LineupPtr& one : TeamManager::Instance->GetAllLineupInfo(&LineupInfo::IsShow))
        if (IsCareer(*one) == IsCareer(lineup)) total += one->Level();
    return total;
}

LineupLevelUp::LineupLevelUp(const LineupInfo& lineup)
    : lacksLevel(TeamManager::Instance->Level() < lineup.NeedPlayerLevel()),
      lacksGold(TeamManager::Instance->Gold() < lineup.NeedGold()),
      lacksFamilyLevels(lineup.NeedTotalLevel() >= 1 && FamilyLevel(lineup) < lineup.NeedTotalLevel()) {
    PackSharing packs;
    for (const IntPair& cost : lineup.NeedItem()) {
        const ItemInfoPtr material = ItemInfo::NewItemInfo(cost.first, 1);
        const int shortage = cost.second - TeamManager::Instance->GetItemCountByConfigID(cost.first);
        if (material && shortage > 0 && !packs.Cover(*material, shortage)) missing.push_back(material);
    }
    fromPacks = packs.Taken();
}

}  // namespace game
