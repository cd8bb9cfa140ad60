#include "modes/mercenary/lobby/fates/mercenary_fate_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_setting.h"
#include "model/rows.h"
#include "modes/mercenary/lobby/fates/fate_rules.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryFatePage)

namespace {

constexpr float fateDetailsAway = 900;

// Which run brings the bond from this level to the next.
std::string fateCondition(int level) {
    constexpr int noticeActivate = 3039, noticeRaise = 3040;
    const auto* run = row<MercenaryData>(level + 2);
    if (!run) return {};
    const std::string name = engine::join("[89ff36]", MercenaryManager::Instance->GetMercenaryName(run, false), "[-]");
    const auto* notice = expectedRow<GameNoticeData>(level == 0 ? noticeActivate : noticeRaise);
    std::string text = notice ? LanguageManager::Format(notice->info, {name}) : "";
    std::erase(text, '\n');
    return engine::join("[dbdbdb]", text, "[-]");
}

}  // namespace

void MercenaryFatePage::OnInitPage() {
    PlaceX(trTip, fateDetailsAway);
    mScroll->WireCells<MercenaryFateItemUI>([this](MercenaryFateItemUI& cell) {
        cell.actionClickFate = [this](const FatePtr& fate) { OnClickFate(fate); };
        cell.IsSelect = [this](const PartnerFateInfo& fate) { return fate_.id() == fate.ConfigID(); };
        cell.GetLevel = [this] { return level; };
    });
}

void MercenaryFatePage::OnSetPageParams(const WndParam& params) {
    if (params) level = std::max(params.as<LobbyPageParams>().level, 2);
}

void MercenaryFatePage::OnOpenPage() {
    mToggle->setQuietly(GameSetting::FateShowUnlock);
    RefreshScroll();
}

void MercenaryFatePage::OnClosePage() { SlideX(trTip, fateDetailsAway); }

void MercenaryFatePage::OnToggleChange(bool on) {
    GameUtils::PlaySound("ui_toggle");
    GameSetting::FateShowUnlock = on;
    RefreshScroll();
}

void MercenaryFatePage::RefreshScroll() {
    constexpr int textReached = 410608;
    const std::vector<FatePtr> all = AllFates(), open = FatesToReach(level);
    const std::vector<FatePtr>& listed = GameSetting::FateShowUnlock ? open : all;
    mScroll->ShowList(listed, !IsRecovery());
    show(fate_.In(listed, &PartnerFateInfo::ConfigID));
    mLabUnlock->setText(LanguageManager::GetLanguage(textReached, LanguageManager::GetMercenaryHard(level),
                                                     engine::join(all.size() - open.size(), "/", all.size())));
}

void MercenaryFatePage::OnClickFate(const FatePtr& fate) {
    if (fate->ConfigID() == fate_.id()) return;
    fate_ = fate->ConfigID();
    show(fate);
}

void MercenaryFatePage::show(const FatePtr& fate) {
    info = fate ? TeamManager::Instance->GetPartnerFate(fate->ConfigID()) : nullptr;
    SlideX(trTip, info ? 0 : fateDetailsAway);
    if (info) RefreshUI();
}

void MercenaryFatePage::RefreshUI() {
    constexpr int textLocked = 115;
    mScroll->RefreshCurrent(true);
    mLabName->setText(info->Name());
    mLabDes->setText(GameUtils::InBrackets(info->Des()));
    mLabNowLevel->setText(info->level == 0 ? engine::join("[dd2121]", LanguageManager::GetLanguage(textLocked), "[-]")
                                           : GameUtils::GetLevelString(info->level));
    ShowFateHeads(mPartnerUIList, *info);
    showNextLevel();
    if (!GameUtils::HasWideSigns()) fitToCaptions();
}

void MercenaryFatePage::showNextLevel() {
    constexpr int highest = 6, textRewards = 245;
    const bool rises = info->level < highest;
    const int next = info->level + 1;
    mLabNextLevel->object().setActive(rises);
    mLabNextLevel->setText(GameUtils::GetLevelString(next));
    mLabel->object().setActive(rises);
    mLabel->setText(LanguageManager::GetLanguage(textRewards));
    GameUtils::RefreshFinalItemUI(*this, mGrid, rises ? FateRewards(*info, next) : std::vector<IconPtr>(),
                                  mFinalItemList, 1);
    mLabDes2->setText(rises ? fateCondition(info->level) : "");
}

void MercenaryFatePage::fitToCaptions() {
    float x = float(label1->width()) + 36.7f;
    for (const auto& head : mPartnerUIList) PlaceX(&head->object(), std::exchange(x, x + 69));
    PlaceX(&mGrid->object(), float(mLabel->width()) + 31);
}

}  // namespace game
