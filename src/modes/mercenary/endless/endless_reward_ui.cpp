/*
 * Draws one reward box and answers taps on it. The score, the card and the taken flags are read
 * from TeamManager at each call and not kept here, so a box looks out of date until Refresh runs
 * again. The tap handler repeats the same tests for itself and so doesn't depend on what was last
 * drawn.
 */
#include "modes/mercenary/endless/endless_reward_ui.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/rewards/reward_window.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {

DEFINE_VIEW(EndlessRewardUI)

static bool isScoreReached(const MercenaryInfinityRewardData& step) {
    return TeamManager::Instance->endless->EndlessSumScore() >= step.needValue;
}

// A node name that isn't a number gives -1, and the lookups then run with that id.
int EndlessRewardUI::rowId() const { return wire::readNumber<int>(object().name()).value_or(-1); }
bool EndlessRewardUI::isOpenToPlayer() const {
    return !paid || TeamManager::Instance->HasTeamFlag(TeamFlag::buyMercenaryCard);
}

bool EndlessRewardUI::isTaken() const {
    const TeamManager& team = *TeamManager::Instance;
    return paid ? team.EndlessMoneyRewardFlag(rowId()) : team.EndlessRewardFlag(rowId());
}

void EndlessRewardUI::Refresh(bool barHasArrived) {
    const auto* step = expectedRow<MercenaryInfinityRewardData>(rowId());
    if (!step) return;
    mSprMark->setActive(isTaken());
    mTrRoot->setActive(isOpenToPlayer());
    mTrBlack->setActive(!isOpenToPlayer());
    mLabValue->setText(paid ? "" : std::to_string(step->needValue));
    // All four conditions must hold for the glow. Any other state goes through CloseEffect, which
    // also ends a glow left from before, for instance once the reward is taken.
    if (!barHasArrived || !isOpenToPlayer() || isTaken() || !isScoreReached(*step)) return CloseEffect();
    glow_.Show(object(), true);
    mAnimation->play();
}

void EndlessRewardUI::CloseEffect() {
    glow_.Show(object(), false);
    mAnimation->playAutomatically = false;
    mAnimation->stop();
    mSprIcon->setLocalPosition(Vec3(0));
}

void EndlessRewardUI::OnClickReawardUI() {
    constexpr int title = 410072, explanation = 410330;
    GameUtils::PlaySound("click");
    if (!isOpenToPlayer()) return;
    const auto* step = row<MercenaryInfinityRewardData>(rowId());
    if (!step) return engine::error("MercenaryInfinityRewardData is NULL,ID:", rowId());
    // A box that can't be claimed now shows its contents instead. Paid boxes without the card have
    // already returned above.
    if (isTaken() || !isScoreReached(*step))
        return UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(
            LanguageManager::GetLanguage(title), paid ? step->paidReward : step->reward, explanation, true);
    MercenaryManager::Instance->EndlessReward(step->id, paid);
    GameNotice::HoldToastsForAnswer();
}

}  // namespace game
