// Videos that players watch for a reward. Each source adapts one maker's ads; a build adds its own to adsList.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "core/game_data.h"
#include "engine/base/signal.h"

namespace game {

enum class AdRewardType { MONEY = 1, GOLD = 2 };

class AdsBase {
public:
    virtual ~AdsBase() = default;
    virtual void Init() = 0;
    virtual void Clear() = 0;
    virtual void OnShowAd() = 0;  // the one that is loaded; calls OnAdsSuccessFinish once it was watched to its end
    virtual bool IsInitFinish() const { return true; }
    virtual bool IsHaveAd() const { return true; }
    virtual bool IsCanShowAd() const { return true; }
    virtual void OnReSetAd() {}
    virtual void OnLoadAd() {}

    bool HaveAd() const { return !bHasError && IsInitFinish() && IsHaveAd(); }
    bool CanShowAd() const { return !bHasError && IsCanShowAd(); }
    bool IsWaitShow() const { return bWaitShow; }
    void ShowAd();
    void PrepareShow(AdRewardType rewardType);  // now, or as soon as one is loaded
    bool Update();                              // true: it has shown one
    void ReSetAd();
    void OnAdsSuccessFinish();

private:
    AdRewardType RewardType = AdRewardType::MONEY;
    bool bWaitShow = false;
    double bNextShowTime = 0;  // real time at which the wait ends
    bool bHasReward = false;   // of the ad on the screen
    bool bHasError = false;    // no ad came in time
};

class AdsManager : public IGameData {
public:
    static inline AdsManager* Instance = nullptr;
    std::vector<std::unique_ptr<AdsBase>> adsList;  // tried in this order, which turns after every request

    void Init() override;
    void Clear() override;
    void OnUpdate() override;

    void ShowRewardedAd(AdRewardType rewardType);
    void GiveReward(AdRewardType rewardType);
    std::int64_t AdCD();   // seconds until the next one
    static void BuyAds();  // the card that gives the rewards without the videos

private:
    std::int64_t LastRewardTime();
    void SetLastRewardTime(std::int64_t time);
    void OnIdfaUpdate(const std::string& identifier);
    void OnShowRewardedAd();
    AdRewardType mRewardType = AdRewardType::MONEY;
    bool waitsForIdfa_ = false;
    std::int64_t mLastRewardTime = -1;  // server time; -1: not read yet
    engine::Subscription idfa_;
};

}  // namespace game
