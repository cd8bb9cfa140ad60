#include "tasks/season/battle_pass_windows.h"

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "kit/currency/currency_window.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/battle_pass.h"
#include "player/team_manager.h"
#include "schema/gifts.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {

DEFINE_VIEW(BattlePassBuyLvWindow)
DEFINE_VIEW(BattlePassLegendWindow)

void BattlePassOfferWindow::OnCloseWindow() {
    if (auto* bar = UIManager::Instance()->FindWindow<CurrencyWindow>()) bar->SetType(CurrencyType::VPGoldMoney);
}

void BattlePassOfferWindow::ShowRewards(const std::vector<IconPtr>& rewards) {
    GameUtils::RefreshFinalItemBetterScroll(*this, mGrid, rewards, cells_, 1);
    mScroll->reset();
}

void BattlePassOfferWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- levels

void BattlePassBuyLvWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void BattlePassBuyLvWindow::OnOpenWindow() {
    count_ = 1;
    RefreshLabels();
    RefreshPreview();
}

void BattlePassBuyLvWindow::OnUpdate() {
    if (previewAt_ && engine::clock().time() > *previewAt_) RefreshPreview();
}

int BattlePassBuyLvWindow::MostLevels() const {
    return SeasonTrack::GetMaxBuyLvCount(now_, TeamManager::Instance->Money());
}

void BattlePassBuyLvWindow::RefreshLabels() {
    constexpr int levelNow = 65215, levelAfter = 65216;
    mInputNum->setQuietly(std::to_string(count_));
    mLabNow->setText(LanguageManager::GetLanguage(levelNow, now_.level));
    mLabTarget->setText(
        "[dbdbdb]" + LanguageManager::GetLanguage(levelAfter, engine::join("[-][25c65e]", now_.level + count_, "[-]")));
    mLabPrice->setText(std::to_string(SeasonTrack::GetCostByCount(now_, count_)));
}

void BattlePassBuyLvWindow::RefreshPreview() {
    previewAt_.reset();
    mTrSpinner->setActive(false);
    mGrid->object().setActive(true);
    const SeasonTrack::Span bought{now_.level, now_.level + count_};
    ShowRewards(SeasonTrack::Rewards(
        bought, TeamManager::Instance->battlePass->IsLegendBattlePass() ? bought : SeasonTrack::Span{}));
}

void BattlePassBuyLvWindow::SetCount(int count) {
    count_ = count;
    RefreshLabels();
    previewAt_ = engine::clock().time() + 1;
    mTrSpinner->setActive(true);
    mGrid->object().setActive(false);
}

void BattlePassBuyLvWindow::Step(int count) {
    GameUtils::PlaySound("click");
    if (count != count_) SetCount(count);
}

void BattlePassBuyLvWindow::OnClickPlus() { Step(count_ < MostLevels() ? count_ + 1 : count_); }
void BattlePassBuyLvWindow::OnClickMinus() { Step(count_ > 1 ? count_ - 1 : count_); }
void BattlePassBuyLvWindow::OnClickMin() { Step(1); }
void BattlePassBuyLvWindow::OnClickMax() { Step(std::max(MostLevels(), 1)); }

void BattlePassBuyLvWindow::OnInputChange() {
    if (mInputNum->text().empty()) return;
    const int typed = wire::readNumber<int>(mInputNum->text()).value_or(0);
    SetCount(typed < 1 ? 1 : std::min(typed, MostLevels()));
}

void BattlePassBuyLvWindow::OnClickBuy() {
    GameUtils::PlaySound("click");
    if (IsUnderWay<NFMsg::BuyBattlePassLevelReq>()) return;                   // the price isn't known yet
    if (std::exchange(now_, SeasonTrack::Now()) != now_) return SetCount(1);  // the next levels cost something else
    if (TeamManager::Instance->Money() < SeasonTrack::GetCostByCount(now_, count_))
        return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    TeamManager::Instance->battlePass->ReqBuyBattlePassLevel(count_);
    Close();
}

// ---- the pass

void BattlePassLegendWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Purchase); }

void BattlePassLegendWindow::OnOpenWindow() {
    constexpr int totalValue = 65213;
    constexpr float gap = 22;
    const BattlePassParamData& rules = BattlePassParamData::Instance;
    mLabPrice->setText(rules.braveOpenMoney);
    mLabTotal->setText(engine::join(LanguageManager::GetLanguage(totalValue), rules.totalMoney));
    PlaceX(mTrCurrency, mLabTotal->object().localPosition().x + float(mLabTotal->width()) + gap);
    ShowRewards(SeasonTrack::Rewards({}, {0, int(LoaderManager::Instance->GetAllConfigData<BattlePassData>().size())}));
}

void BattlePassLegendWindow::OnClickBuy() {
    GameUtils::PlaySound("click");
    if (TeamManager::Instance->Legend() < BattlePassParamData::Instance.braveOpenMoney)
        return GameUtils::OnCurrencyNotEnough(AttributeName::legend_coin);
    TeamManager::Instance->battlePass->ReqBuyBattlePass();
    Close();
}

}  // namespace game
