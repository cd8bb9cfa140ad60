#include "modes/mercenary/run/results/mercenary_result_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/shop/mercenary_shop_window.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/motion/curve.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryResultWindow)

static std::optional<std::string> asGain(std::optional<int> amount) {
    if (!amount) return std::nullopt;
    return engine::join("+", *amount);
}

// For streaks of 2, 3, and 4 or more: a table may list those of 0 and 1 before them.
static std::vector<int> streakBonuses(const std::vector<int>& listed) {
    return {listed.end() - std::min<std::ptrdiff_t>(std::ssize(listed), 3), listed.end()};
}

void MercenaryResultWindow::OnOpenWindow() {
    RefreshUI();
    prepareExpBar();
    mTrClose->setActive(false);
    // The shop comes next, with the new round's offers. After a battle the scene asks for them.
    if (GetCurStageType() == StageType::MercenaryStage) MercenaryManager::Instance->QueryShop();
    timers_.StartTimer(1.5f, TimeMode::Once, [this] { changed = true; });
    timers_.StartTimer(2, TimeMode::Once, [this] { mTrClose->setActive(true); });
}

void MercenaryResultWindow::RefreshUI() {
    constexpr int textOfAnEvent = 410019, highestInterest = 5, panelTop = 250;
    const MercenaryManager& run = *MercenaryManager::Instance;
    const auto& [msg, isEvent] = param_;
    ShowOutcome(msg.win, !isEvent);
    if (isEvent) mLabels.at(0)->setText(LanguageManager::GetLanguage(textOfAnEvent));

    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& reward : msg.rewarditem)
        if (ItemPtr item = ItemInfo::NewItemInfo(reward.config, 1)) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, finalItemList, 1);

    enum { Outcome, Streak, Interest, Protection, Experience, RowCount };
    std::vector<std::optional<std::string>> rows(RowCount);
    if (!isEvent) rows[Outcome] = msg.win ? asGain(run.Rules().winCoin) : engine::join("-", msg.subhp);
    rows[Streak] = asGain(ShowStreak(isEvent ? 0 : run.WinCount(), streakBonuses(run.Rules().extraCoinList)));
    if (const int interest = run.lastMercenaryCoin / 10; interest >= 1)
        rows[Interest] = asGain(std::min(interest, highestInterest));
    if (run.IsEndless && TeamManager::Instance->Level() <= GameParamData::Instance.infinityProtectLevel)
        rows[Protection] = "";
    rows[Experience] = asGain(msg.adexp);
    ShowRows(rows, !items.empty());
    PlaceY(mTrExp, float(panelTop - mSprBk->height()));
}

// The run has its experience already: the bar begins where it stood before.
void MercenaryResultWindow::prepareExpBar() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    const auto share = [](int exp, int of) { return std::clamp(float(exp) / float(std::max(of, 1)), 0.0f, 1.0f); };
    const bool grows = run.Level() < run.MaxLevel();
    const int before = run.Exp() - param_.msg.adexp;
    const auto* left = grows && before < 0 ? row<MercenaryLevelData>(run.Level() - 1) : nullptr;
    changed = false;
    isLevelUp = left != nullptr;
    changeExp = grows ? share(run.Exp(), run.MaxExp()) : 1;
    sliExp->setValue(!grows ? 1 : left ? share(left->exp + before, left->exp) : share(before, run.MaxExp()));
    labLevel->setText(run.Level() - isLevelUp);
    labLevel->object().setActive(false);
    mTrLevelUp->setActive(false);
}

void MercenaryResultWindow::OnUpdate() {
    constexpr float step = 0.05f;
    if (!changed) return;
    if (isLevelUp) labLevel->object().setActive(true);
    const float goal = isLevelUp ? 1 : changeExp, now = sliExp->value();
    sliExp->setValue(std::abs(goal - now) <= step ? goal : now + std::copysign(step, goal - now));
    if (isLevelUp && sliExp->value() >= 1) showLevelUp();
}

void MercenaryResultWindow::showLevelUp() {
    isLevelUp = false;
    sliExp->setValue(0);
    labLevel->setText(MercenaryManager::Instance->Level());
    GameUtils::PlaySound("growsuccess");
    mTrLevelUp->setActive(true);
    Curve::StartCurve(
        &*mTrLevelUp, "Curver3", Vec3(149, -20, 0), Vec3(149, 20, 0), 0.5f,
        [this](Vec3 at) { mTrLevelUp->setLocalPosition(at); }, [this] { mTrLevelUp->setActive(false); });
}

void MercenaryResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();  // also before the scene changes: no window stack may bring it back
    if (GetCurStageType() != StageType::MercenaryStage)
        return TeamManager::Instance->ChangeStage(StageType::MercenaryStage);
    UIManager::Instance()->OpenWindow<MercenaryShopWindow>(true);
}

}  // namespace game
