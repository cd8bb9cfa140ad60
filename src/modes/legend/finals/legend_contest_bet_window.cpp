#include "modes/legend/finals/legend_contest_bet_window.h"

#include <bit>

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "engine/text/literal.h"
#include "kit/heroes/fill_grid.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/legend/legend_contest_manager.h"
#include "ui/mode_widgets.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- LegendBetUI

DEFINE_VIEW(LegendBetUI)

void LegendBetUI::SetUI(const NFMsg::MsgLegendBetGroup& match) {
    data = match;
    ShowHead(sprIconP1, sprFrameP1, match.iconP1);
    ShowHead(sprIconP2, sprFrameP2, match.iconP2);
    labNameP1->setText(engine::literal(match.nameP1));
    labNameP2->setText(engine::literal(match.nameP2));
    showSupport();
    RefreshBetState();
}

void LegendBetUI::showSupport() {
    constexpr int support = 65229;
    const std::int64_t all = std::int64_t{data.supportP1} + data.supportP2;
    const std::int64_t first = all > 0 ? data.supportP1 * std::int64_t{100} / all : 0;
    labSupportP1->setText(engine::join(LanguageManager::GetLanguage(support), first, "%"));
    labSupportP2->setText(engine::join(LanguageManager::GetLanguage(support), all > 0 ? 100 - first : 0, "%"));
}

void LegendBetUI::RefreshBetState() {
    constexpr const char *sprCanBet = "cqs-jc1", *sprBetted = "cqs-jc2";
    const LegendBetState state = Legend::GetBetState(data.state);
    sprSupportP1->setSprite(state == betOpen ? sprCanBet : state == betOnFirst ? sprBetted : "");
    sprSupportP2->setSprite(state == betOpen ? sprCanBet : state == betOnSecond ? sprBetted : "");
}

void LegendBetUI::OnClickSupportP1() { betOn(data.idP1); }
void LegendBetUI::OnClickSupportP2() { betOn(data.idP2); }

void LegendBetUI::betOn(std::int64_t player) const {
    constexpr int bettingIsClosed = 3354, hasBetAlready = 3355;
    GameUtils::PlaySound("click");
    if (data.state == betOnFirst || data.state == betOnSecond) return GameNotice::ShowNotcie(hasBetAlready);
    if (data.state == betClosed) return GameNotice::ShowNotcie(bettingIsClosed);
    LegendContestManager::Instance->ReqLegendFinalBet(player);
}

// ---- LegendContestBetWindow

DEFINE_VIEW(LegendContestBetWindow)

// The fewer matches are left, the more a right bet brings.
static int betPrize(std::size_t matches) {
    constexpr int rewardOfFinal = 1344, roundsBefore = 3, withoutRow = 233;
    const int halvings = std::max(int(std::bit_width(matches)) - 1, 0);
    const RewardPtr reward = RewardInfo::NewRewardInfo(rewardOfFinal - std::min(halvings, roundsBefore));
    const std::vector<ItemInfoPtr> items = reward ? reward->GetAwardItems() : std::vector<ItemInfoPtr>();
    return items.empty() ? withoutRow : items[0]->Count();
}

void LegendContestBetWindow::OnRegisterEvent() {
    whileOpen += LegendContestManager::Instance->OnBetted.add([this](std::int64_t) { RefreshUI(); });
    RegisterEvent(GeneratorType::ReConnectEnd, [] { LegendContestManager::Instance->QueryLegendBetGroups(); });
}

void LegendContestBetWindow::OnOpenWindow() {
    if (!LegendContestManager::Instance->IsFinal) return;
    RefreshUI();
    scroll->reset();
}

void LegendContestBetWindow::RefreshUI() {
    constexpr int rewardForBet = 65232;
    const std::vector<NFMsg::MsgLegendBetGroup>& matches = LegendContestManager::Instance->BetGroups();
    labTip->setText(LanguageManager::GetLanguage(rewardForBet, betPrize(matches.size())));
    FillGrid(*grid, *firstMatch, uis, matches.size(),
             [&](LegendBetUI& cell, std::size_t i) { cell.SetUI(matches[i]); });
}

void LegendContestBetWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
