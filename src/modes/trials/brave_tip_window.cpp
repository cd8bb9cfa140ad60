#include "modes/trials/brave_tip_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "doors/hero.h"
#include "engine/base/log.h"
#include "kit/heroes/fill_grid.h"
#include "kit/rewards/reward_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/trials/brave_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

const BraveData* trialOfDay(int id) {
    const auto* trial = row<BraveData>(id);
    if (!trial) engine::error("can not find brave id = ", id, " in BraveOpenDay");
    return trial;
}

std::string fullTrialName(const BraveData& trial) {
    constexpr int trialText = 244;
    return LanguageManager::GetLanguage(trial.nameLid) + LanguageManager::GetLanguage(trialText);
}

}  // namespace

DEFINE_VIEW(BraveDayEntry)
DEFINE_VIEW(BraveDayColumn)
DEFINE_VIEW(BraveTipWindow)

void BraveDayEntry::Show(const BraveData& trial) {
    const LanguageType language = GameSetting::LanguagePackage;
    const bool terse = language == LanguageType::Chinese || language == LanguageType::ChineseTraditional;
    trial_ = &trial;
    mLabName->setText(terse ? fullTrialName(trial) : LanguageManager::GetLanguage(trial.nameLid));
}

void BraveDayEntry::OnClickTrial() {
    constexpr int mayDropText = 410329;
    GameUtils::PlaySound("click");
    if (!trial_) return;
    UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(fullTrialName(*trial_), trial_->dropPreview,
                                                                mayDropText, false);
}

// ---- a day

void BraveDayColumn::Show(int weekday, const BraveOpenDayData* day) {
    mLabDay->setText(LanguageManager::GetWeekName(weekday + 1));
    std::vector<const BraveData*> trials;
    for (const int id : day ? day->normalBraveList : std::vector<int>())
        if (const BraveData* trial = trialOfDay(id)) trials.push_back(trial);
    FillGrid(*mGridDetails, *mSprCareerIcon, entries_, trials.size(),
             [&](BraveDayEntry& entry, std::size_t i) { entry.Show(*trials[i]); });
    showHero(day);
}

void BraveDayColumn::showHero(const BraveOpenDayData* day) {
    const BraveData* special =
        day && day->specBraveList.size() >= 2 ? trialOfDay(day->specBraveList[1].first) : nullptr;
    hero_ = special ? special->dropIcon : 0;
    const PartnerPtr hero = hero_ > 0 ? PartnerInfo::NewConfigPartner(hero_, 1) : nullptr;
    mSprIcon->object().setActive(hero != nullptr);
    if (!hero) return;
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(engine::join("txk-", int(hero->Quality())));
}

void BraveDayColumn::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (const PartnerPtr hero = PartnerInfo::NewConfigPartner(hero_, 1)) Door::OpenPartner(hero);
}

// ---- the week

void BraveTipWindow::OnOpenWindow() {
    constexpr float columnWidth = 147, sunday = -441;
    PlaceX(mTrToday, sunday + columnWidth * float(GameTime::dayOfWeek(GameTime::ServerDataTime())));
    const std::vector<const BraveOpenDayData*> days = BraveManager::GetBraveOpenDay();
    for (std::size_t i = 0; i < mListDay.size(); ++i) mListDay[i]->Show(int(i), i < days.size() ? days[i] : nullptr);
}

void BraveTipWindow::OnClickTips() {
    constexpr int titleText = 410319, rulesText = 410320;
    ShowHelp(titleText, rulesText);
}

void BraveTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
