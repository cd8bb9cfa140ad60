#include "kit/rewards/reward_window.h"

#include "content/language_manager.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RewardWindow)

// The best items first, then the currencies by their number.
static std::pair<bool, int> previewRank(const IconPtr& icon) {
    const auto* currency = dynamic_cast<const PropertyIconInfo*>(icon.get());
    return currency ? std::pair(true, int(currency->pName)) : std::pair(false, -int(icon->Quality()));
}

void RewardWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    mScroll->WireCells<DropUI>([this](DropUI& cell) { cell.IsShowCount = [this] { return isShowCount; }; });
}

void RewardWindow::ShowTips(const std::string& title, int rewardId, int desLid, bool showCount) {
    ShowTips(title, rewardId, LanguageManager::GetLanguage(desLid), showCount);
}

void RewardWindow::ShowTips(const std::string& title, int rewardId, const std::string& des, bool showCount) {
    isShowCount = showCount;
    mLabTitle->setText(title);
    mLabDes->setText(des);
    std::vector<IconPtr> icons;
    if (const RewardPtr reward = RewardInfo::NewRewardInfo(rewardId)) icons = reward->GetAwardItemList();
    std::ranges::stable_sort(icons, {}, previewRank);
    mScroll->ShowList(icons);
}

void RewardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
