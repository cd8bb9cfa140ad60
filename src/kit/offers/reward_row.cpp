#include "kit/offers/reward_row.h"

#include "model/item/reward_info.h"

namespace game {

DEFINE_VIEW(RewardRow)

void RewardRow::Show(int reward) {
    const RewardPtr info = RewardInfo::NewRewardInfo(reward);
    GameUtils::RefreshFinalItemBetterScroll(*this, mGrid, info ? info->GetAwardItemList() : std::vector<IconPtr>(),
                                            mListItemUI, iconScale);
}

}  // namespace game
