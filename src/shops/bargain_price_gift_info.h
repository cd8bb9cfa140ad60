// A discounted pack that the server offers this player for a while.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace game {

struct BargainPriceGiftData;

enum class BPGiftType { all = 0, day = 1, week = 7, activity = 9999 };  // all: in queries only

class BargainPriceGiftInfo {
public:
    // None: there is no such pack.
    static std::shared_ptr<BargainPriceGiftInfo> NewBargainPriceGiftInfo(int id, int count, std::int64_t finishTime);
    explicit BargainPriceGiftInfo(const BargainPriceGiftData& data) : mGiftData(data) {}
    void UpdateMsg(int bought, std::int64_t end);

    int Count() const { return count; }                     // times bought
    std::int64_t FinishTime() const { return finishTime; }  // server seconds; below 1: never
    bool IsFinish() const;

    int ConfigID() const, Type() const, NeedLv() const, CostMoney() const, RewardID() const;
    bool CostsMoney() const { return Type() == 1; }
    BPGiftType GiftType() const;
    int Discount() const;                         // percent that is paid
    const std::vector<int>& PartnerList() const;  // heroes to choose one of
    int RndReward() const;                        // the reward row of hero cards to choose one of; below 1: none
    std::string Name() const;

private:
    const BargainPriceGiftData& mGiftData;
    int count = 0;
    std::int64_t finishTime = 0;
};
using BPGiftPtr = std::shared_ptr<BargainPriceGiftInfo>;

}  // namespace game
