// What the trials' window says of the chosen level.
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/text_format.h"
#include "engine/ui/unseen.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "modes/trials/brave_window.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

engine::Color redUnless(bool enough) { return engine::rgb(enough ? 0xffffff : 0xef4545); }

std::string counterText(int caption, const std::string& value) {
    return "[D0BAA0]" + LanguageManager::GetLanguage(caption) + "[-][e9e9e9]" + value + "[-]";
}

std::string careerNames(const std::vector<int>& careers) {
    using LanguageManager::GetLanguage;
    constexpr int noneText = 54, withoutCareer = 20, withoutCareerText = 2020;
    if (careers.empty()) return GetLanguage(noneText);
    std::string names = " ";
    for (const int career : careers) {
        const auto* lineup = row<LineupData>(career);
        if (lineup || career == withoutCareer) names += GetLanguage(lineup ? lineup->nameLid : withoutCareerText) + " ";
    }
    return names;
}

}  // namespace

void BraveWindow::showDetails() {
    const BraveInfo& trial = *mBraveInfo;
    const int stars = trial.GetLevelStar(chosen_.level), needed = trial.GetNeedLevel(chosen_.level);
    mLabName->setText(TrialCaption(trial));
    mLabNeedLevel->setText(GameUtils::GetLevelString(needed));
    mLabNeedLevel->setColor(redUnless(TeamManager::Instance->Level() >= needed));
    mLabNeedCareer->setText(careerNames(trial.GetNeedCareerList(chosen_.level)));
    for (std::size_t i = 0; i < mSprStars.size(); ++i) mSprStars[i]->setSprite(int(i) < stars ? "mx-x1" : "mx-x2");
    GameUtils::setGrey(mTrSweep, stars < 3 || trial.IsUsedUp() || trial.IsOver());
    showLevels();
    showCounters();
    showRewards();
    showStamina();
    SlideX(mTrRight, 0);
}

// Those that are open, and the next one with a lock.
void BraveWindow::showLevels() {
    const int open = mBraveInfo->Level();
    int number = 0;
    for (const auto& tab : levelBtnList) {
        tab->object().setActive(++number <= std::min(open + 1, mBraveInfo->MaxLevel()));
        tab->mTrLock->setActive(number > open);
        tab->RefreshSelect(number == chosen_.level);
    }
}

void BraveWindow::showCounters() {
    constexpr int timeLeftText = 100000081, fightsLeftText = 100000082, limitedCaption = 410025, weekdayCaption = 246;
    const BraveInfo& trial = *mBraveInfo;
    const bool capped = trial.IsLimit() || trial.DayCount() >= 1;
    mLabtt->setText(LanguageManager::GetLanguage(trial.IsLimit() ? limitedCaption : weekdayCaption));
    mLabLeftCount->object().setActive(capped || trial.IsFree());
    mLabLeftCount->setText(
        counterText(fightsLeftText, std::to_string(capped ? trial.LeftDayCount() : trial.LeftFreeCount())));
    mLabLeftTime->object().setActive(trial.IsLimit());
    mLabLeftTime->setText(counterText(timeLeftText, Utils::GetNormalCDString(std::max(int(trial.LeftTime()), 0))));
}

void BraveWindow::showRewards() {
    constexpr int moneyItem = 71;
    std::vector<ItemPtr> items;
    std::vector<IconPtr> gains;
    if (const RewardPtr reward = RewardInfo::NewRewardInfo(mBraveInfo->GetRewardID(chosen_.level))) {
        for (const ItemInfoPtr& item : reward->GetAwardItems()) {
            item->count = 0;
            items.push_back(item);
        }
        if (const ItemInfoPtr money = reward->money() > 0 ? ItemInfo::NewItemInfo(moneyItem, reward->money()) : nullptr)
            items.push_back(money);
        for (const auto& [name, amount] :
             {std::pair(AttributeName::exp, reward->exp()), {AttributeName::gold, reward->gold()}})
            if (amount > 0) gains.push_back(std::make_shared<PropertyIconInfo>(name, amount));
    }
    GameUtils::RefreshFinalItemUI(*this, mGridReward, items, finalItemList, 0.75f);
    GameUtils::RefreshRewardPropertyUI(*this, mGridProperty, gains, propertyUIList, 1);
}

void BraveWindow::showStamina() {
    const bool paid = mBraveInfo->VP() >= 1 && !mBraveInfo->IsFree();
    if (paid && !mLabVp->object().active()) engine::ui::standsForAnother(*mTrSweep);  // who taps on hasn't seen it yet
    mLabVp->object().setActive(paid);
    mLabVp->setText(mBraveInfo->VP());
    mLabVp->setColor(redUnless(TeamManager::Instance->Vp() >= mBraveInfo->VP()));
}

}  // namespace game
