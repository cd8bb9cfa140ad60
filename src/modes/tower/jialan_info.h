// A floor of the tower, a sub-stage of a floor, and what the tower's shop sells: values over their rows.
#pragma once
#include <optional>

#include "schema/tables/solo_dungeon_rows.wire.h"
#include "shops/shop_goods.h"

namespace game {

struct CombatData;

struct JiaLanInfo {
    static std::optional<JiaLanInfo> NewJiaLanInfo(int level);  // none, with an error: it has no row
    const JiaLanData* mJiaLanData;

    int Level() const { return mJiaLanData->id; }
    int RewardID() const { return mJiaLanData->reward; }
    int FirstRewardID() const { return mJiaLanData->firstReward; }
    const std::vector<int>& BanPartnerList() const { return mJiaLanData->BanPartnerList; }
    bool Bans(int heroConfig) const;
    bool IsFinished() const;
    const char* GetIconName() const;
};

struct JiaLanSubInfo {
    static std::optional<JiaLanSubInfo> NewJiaLanSubInfo(int id);  // none, with an error: it has no row
    static constexpr int Id(int floor, int index) { return floor * 100 + index; }
    const JiaLanSubData* mJiaLanData;
    bool operator==(const JiaLanSubInfo&) const = default;

    int ID() const { return mJiaLanData->id; }
    int Level() const { return ID() / 100; }  // its floor
    int LowID() const { return ID() % 100; }  // its place in the pyramid
    int StrengthCareer() const { return mJiaLanData->race; }
    int MaxPartner() const { return mJiaLanData->maxPartner; }
    std::string Icon() const;
    std::vector<int> GetFormationList() const;  // its enemies' rows, without those that are missing

    // On the floor that is being climbed.
    bool CanMoveNext() const, IsFinished() const, IsIngore() const;
    bool CanCombat() const { return CanMoveNext() && !IsFinished() && !IsIngore(); }
};

struct JiaLanShopInfo : ShopGoods {
    JiaLanShopInfo(const JiaLanShopData& row, int count);
    int TotalCount;  // 0: the floors that are reached set it
    int PriceType;
    int LeftCount() const override;  // before any is allowed: what the first floor that allows some will
};

}  // namespace game
