#include "tasks/lessons/teach_end_window.h"

#include "battle/engine/combat.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "kit/currency/currency_window.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "net/network_manager.h"
#include "tasks/task_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

class TeachBattleResult final : public BattleResultLocal {
    void OnReqBattleResult(const Korvane::KorCombat& combat) override {
        NetworkManager::Instance().ImportantSend(
            NFMsg::TeachResultReq{.config = combat.configID,
                                  .win = IsWin(combat),
                                  .verification = CombatManager::Instance->GetVerification()});
    }
};

const BattleKindEntry lessonKind{BattleType::teach,
                                 [](BattleKind& kind) { kind.result = MakeResult<TeachBattleResult>; }};

}  // namespace

DEFINE_VIEW(TeachEndWindow)

void TeachEndWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP); }

void TeachEndWindow::OnOpenWindow() {
    constexpr int adviceRow = 3;
    const TeachTaskInfo* lesson = TaskManager::Instance->lessons.OfFight(msg.combatID);
    const RewardPtr reward = lesson ? lesson->TaskReward() : nullptr;
    if (!reward) return OnClickClose();
    ShowOutcome(msg.win);
    if (msg.win)
        showReward(*reward);
    else
        ShowAdvice(adviceRow);
}

void TeachEndWindow::showReward(const RewardInfo& reward) {
    ui::setActive(mTrCoins, msg.isReward);  // only the first win has a reward
    mLabExp->setText(reward.money());
    mLabGold->setText(reward.gold());
    std::vector<ItemPtr> items;
    if (msg.isReward) std::ranges::copy(reward.GetAwardItems(), std::back_inserter(items));
    mTrReward->setActive(!items.empty());
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, finalItemList, 0.95f);
    FitPanel(!msg.isReward ? 180 : items.empty() ? 260 : 390);
}

void TeachEndWindow::OnClickAgain() {
    GameUtils::PlaySound("click");
    TaskManager::Instance->lessons.StartTeachCombat(msg.combatID);
}

void TeachEndWindow::OnClickVideo() {
    GameUtils::PlaySound("click");
    if (const TeachTaskInfo* lesson = TaskManager::Instance->lessons.OfFight(msg.combatID)) lesson->PlayVideo();
}

}  // namespace game
