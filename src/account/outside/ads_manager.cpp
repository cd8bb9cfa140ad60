/*
 * Picks a source that can give a rewarded video, shows it now or as soon as it has loaded, and
 * reports a watched one to the server. A request goes through ShowRewardedAd, which may first wait
 * for the tracking identifier, then through OnShowRewardedAd to PrepareShow of one source.
 * OnUpdate has to run regularly, as it alone notices that a waiting source is ready or too late.
 * The source ends the path with OnAdsSuccessFinish, which leads to GiveReward.
 */
#include "account/outside/ads_manager.h"

#include "account/reply.h"
#include "content/native_utils.h"
#include "core/game_time.h"
#include "engine/assets/settings.h"
#include "net/network_manager.h"
#include "schema/player.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

static const GameDataEntry<AdsManager> entry{"AdsManager"};

// ---- one source

void AdsBase::ShowAd() {
    // Clearing bHasReward lets the new ad earn its one reward.
    bWaitShow = bHasReward = bHasError = false;
    OnShowAd();
}

void AdsBase::PrepareShow(AdRewardType rewardType) {
    // While one request waits, a further one changes neither its reward type nor its deadline.
    if (bWaitShow) return;
    RewardType = rewardType;
    if (CanShowAd()) return ShowAd();
    constexpr float ADS_WAIT_TIME = 10;
    OnLoadAd();
    bWaitShow = true;
    bNextShowTime = GameTime::Time() + ADS_WAIT_TIME;
}

bool AdsBase::Update() {
    if (!bWaitShow || bHasError) return false;
    // Asked at second 50, the wait ends after second 60. The error makes HaveAd() false, so the
    // source is passed over until a reset clears it.
    if (GameTime::Time() > bNextShowTime) {
        bWaitShow = false;
        bHasError = true;
        return false;
    }
    if (!IsCanShowAd()) return false;
    ShowAd();
    return true;
}

void AdsBase::ReSetAd() {
    bWaitShow = bHasError = false;
    OnReSetAd();
}

void AdsBase::OnAdsSuccessFinish() {
    // The exchange lets a source that reports the end twice still earn only one reward per ad.
    if (!std::exchange(bHasReward, true) && AdsManager::Instance) AdsManager::Instance->GiveReward(RewardType);
}

// ---- all of them

void AdsManager::Init() {
    Instance = this;
    Clear();
    for (const auto& source : adsList) source->Init();
    idfa_ = NativeUtils::actionUpdateiDFA.add([this](const std::string& identifier) { OnIdfaUpdate(identifier); });
}

void AdsManager::Clear() {
    idfa_.end();
    for (const auto& source : adsList) source->Clear();
    adsList.clear();
}

void AdsManager::OnUpdate() {
    // The search stops at the first source that has shown its ad. The reset then ends the waits of
    // the others; it leaves bHasReward alone, so the ad on the screen can still earn its reward.
    if (std::ranges::any_of(adsList, [](const auto& source) { return source->Update(); }))
        for (const auto& source : adsList) source->ReSetAd();
}

void AdsManager::ShowRewardedAd(AdRewardType rewardType) {
    mRewardType = rewardType;
    // With a known identifier the right side isn't run, so the player isn't asked and the ad
    // starts at once.
    waitsForIdfa_ = NativeUtils::iDFA.empty() && NativeUtils::RequestATTracking();
    if (!waitsForIdfa_) OnShowRewardedAd();
}

void AdsManager::OnIdfaUpdate(const std::string& identifier) {
    // An identifier that no request waits for is ignored, and one answer goes on with one request
    // only.
    if (!std::exchange(waitsForIdfa_, false)) return;
    constexpr int allowTracking = 3308;
    if (identifier.empty())
        GameNotice::ShowConfrimWindow(allowTracking);
    else
        OnShowRewardedAd();
}

void AdsManager::OnShowRewardedAd() {
    if (AdCD() >= 1) return;
    constexpr int loading = 93;
    if (std::ranges::any_of(adsList, [](const auto& one) { return one->HaveAd() && one->IsWaitShow(); }))
        return GameNotice::ShowNotcie(loading);
    const auto usable = std::ranges::find_if(adsList, [](const auto& one) { return one->HaveAd(); });
    // With no usable source, the reset clears old errors so that the next request can try them all
    // again.
    if (usable != adsList.end())
        (*usable)->PrepareShow(mRewardType);
    else
        for (const auto& source : adsList) source->ReSetAd();
    // With two sources A and B, the next request tries B first.
    std::ranges::reverse(adsList);
}

void AdsManager::GiveReward(AdRewardType rewardType) {
    // Only MONEY starts the pause anew; the server is told of both kinds.
    if (rewardType == AdRewardType::MONEY) SetLastRewardTime(GameTime::CurrentTime());
    NetworkManager::Instance().ImportantSend(NFMsg::WatchAdsReq{.isMoney = int(rewardType)});
}

void AdsManager::BuyAds() { NetworkManager::Instance().SendMsgToServer(NFMsg::BuyAdsReq{}); }

// ---- the pause between two

static constexpr const char* gameAdsTimeKey = "TarnwickAdsTimeKey";

std::int64_t AdsManager::LastRewardTime() {
    constexpr int longAgo = 180;
    // With no readable saved time the last reward counts as 180 seconds ago, longer than the
    // pause, so the first ad needn't wait.
    if (mLastRewardTime < 0)
        mLastRewardTime =
            toNumber(engine::settings().getText(gameAdsTimeKey)).value_or(GameTime::CurrentTime() - longAgo);
    return mLastRewardTime;
}
void AdsManager::SetLastRewardTime(std::int64_t time) {
    mLastRewardTime = time;
    engine::settings().setText(gameAdsTimeKey, std::to_string(time));
}
std::int64_t AdsManager::AdCD() {
    constexpr int pause = 10;
    // Rewarded at 1000 and asked at 1004, this gives 1000 + 10 - 1004 = 6; once the pause is over
    // it stays at 0.
    return std::max<std::int64_t>(0, LastRewardTime() + pause - GameTime::CurrentTime());
}

}  // namespace game
