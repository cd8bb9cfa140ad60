#include "modes/trials/brave_cells.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/text_format.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "modes/trials/brave_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BraveUI)
DEFINE_VIEW(BraveSweepUI)
DEFINE_VIEW(BraveSweepPanel)

std::string TrialCaption(const BraveInfo& trial) {
    constexpr int trialText = 244;
    const std::string suffix = LanguageManager::GetLanguage(trialText);
    const bool apart = GameSetting::LanguagePackage == LanguageType::English && !suffix.starts_with(' ');
    return trial.Lineup() + (apart ? " " : "") + suffix;
}

std::string OpeningDays(int trial) {
    constexpr std::size_t week = 7;
    std::vector<std::string> names;
    int number = 0;
    for (const BraveOpenDayData* day : BraveManager::GetBraveOpenDay()) {
        ++number;
        if (std::ranges::count(day->normalBraveList, trial) > 0) names.push_back(LanguageManager::GetWeekName(number));
    }
    if (names.empty() || names.size() >= week) return {};
    return names.size() == 1 ? names.front() : GameUtils::Range(names.front(), names.back());
}

// ---- a trial

void BraveUI::OnShow(const BravePtr& trial) {
    constexpr int lastNarrow = 200;
    shown_ = trial;
    mLabName->setText(TrialCaption(*trial));
    mSprIcon->setSprite(trial->Icon());
    const int side = trial->Icon().starts_with("w-") || trial->ConfigID() <= lastNarrow ? 63 : 76;
    mSprIcon->setSize(side, side);
    mTrNewFlag->setActive(trial->IsNew());
    mTrDot->setActive(trial->LightsDot());
    mSprBK->setSprite(funcRefreshSelect && funcRefreshSelect(*trial) ? "yzfb-d2" : "yzfb-d1");
    mLabTime->setText(trial->IsLimit() ? "" : OpeningDays(trial->ConfigID()));
}

void BraveUI::onUpdate() {
    if (shown_ && shown_->IsLimit())
        mLabTime->setText(shown_->IsOver() ? "" : Utils::GetNormalCDString(int(shown_->LeftTime())));
}

void BraveUI::OnClickBrave() {
    GameUtils::PlaySound("ui_toggle");
    const BravePtr trial = shown_;
    if (!trial) return;
    trial->isNew = false;
    mTrNewFlag->setActive(false);
    if (actionClickBrave) actionClickBrave(trial);
}

// ---- sweeps

void BraveSweepUI::OnShow(const SweepInfo& info) {
    SweepUI::OnShow(info);
    mLabGold->object().setActive(info.amount >= 1);
}

void BraveSweepPanel::Add(const NFMsg::BraveSweepAck& ack) {
    const auto* level = row<BraveCopyData>(ack.config * 100 + ack.level);
    const RewardPtr reward =
        level && !level->rewardList.empty() ? RewardInfo::NewRewardInfo(level->rewardList[0]) : nullptr;
    SlideX(&object(), 0);
    results_.Add(*mSCrollSweep, ack.exp, reward ? reward->money() : 0, ack.items);
}

void BraveSweepPanel::Hide(bool atOnce) {
    constexpr float hidden = -900;
    results_.Clear(*mSCrollSweep);
    atOnce ? PlaceX(&object(), hidden) : SlideX(&object(), hidden);
}

void BraveSweepPanel::OnClickCloseSweep() {
    GameUtils::PlaySound("click");
    Hide();
}

}  // namespace game
