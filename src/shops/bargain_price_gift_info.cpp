/*
 * Joins a fixed row of the pack table with what changes for the player, the times bought and the
 * finish time. The factory finds the row and fills in both through the same update that can be
 * called again later, and the getters read straight from the row.
 */
#include "shops/bargain_price_gift_info.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "model/rows.h"
#include "schema/tables/shop_rows.wire.h"

namespace game {

BPGiftPtr BargainPriceGiftInfo::NewBargainPriceGiftInfo(int id, int count, std::int64_t finishTime) {
    const auto* data = row<BargainPriceGiftData>(id);
    if (!data) {
        engine::error("Can not find the BargainPriceGift = ", id);
        return {};
    }
    // The object keeps a reference to the row, not a copy, so the row must outlive it.
    const auto made = std::make_shared<BargainPriceGiftInfo>(*data);
    made->UpdateMsg(count, finishTime);
    return made;
}

void BargainPriceGiftInfo::UpdateMsg(int bought, std::int64_t end) {
    count = bought;
    finishTime = end;
}

// The pack is over in the very second it names: a finish time of 500 counts as finished at 500.
bool BargainPriceGiftInfo::IsFinish() const { return finishTime >= 1 && finishTime <= GameTime::CurrentTime(); }

int BargainPriceGiftInfo::ConfigID() const { return mGiftData.id; }
int BargainPriceGiftInfo::Type() const { return mGiftData.type; }
int BargainPriceGiftInfo::NeedLv() const { return mGiftData.needLv; }
int BargainPriceGiftInfo::CostMoney() const { return mGiftData.needMoney; }
int BargainPriceGiftInfo::RewardID() const { return mGiftData.rewardID; }
BPGiftType BargainPriceGiftInfo::GiftType() const { return BPGiftType(mGiftData.cdDays); }
// The row holds the percent taken off: 30 there gives 70 here.
int BargainPriceGiftInfo::Discount() const { return 100 - mGiftData.discount; }
const std::vector<int>& BargainPriceGiftInfo::PartnerList() const { return mGiftData.parnterList; }
int BargainPriceGiftInfo::RndReward() const { return mGiftData.rndReward; }
std::string BargainPriceGiftInfo::Name() const { return LanguageManager::GetLanguage(mGiftData.nameLid); }

}  // namespace game
