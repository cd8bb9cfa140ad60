// What a row of the reward table gives, as lists to show.
#pragma once
#include <optional>
#include <vector>

#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace game {

struct RewardData;

class RewardInfo {
public:
    static RewardPtr NewRewardInfo(int rewardId);  // none: there is no such reward
    explicit RewardInfo(const RewardData& data) : mAwardData(&data) {}

    const RewardData& Data() const { return *mAwardData; }
    int exp() const, money() const, gold() const, gcoin() const, peakcoin() const, teamExp() const;

    std::vector<IconPtr> GetPropertyList(int multiplier = 1) const;    // currencies
    const std::vector<IconPtr>& GetAwardItemList(int multiplier = 1);  // and items; stays as asked for first
    std::vector<ItemInfoPtr> GetAwardItems() const;                    // items alone, each once
    std::vector<ItemInfoPtr> GetRunes() const;                         // each in its best quality
    std::vector<ItemInfoPtr> GetAwardItemsRepeatCard() const;          // what can drop: one card a hero, and runes

private:
    const RewardData* mAwardData;
    std::optional<std::vector<IconPtr>> mListAward;
};

}  // namespace game
