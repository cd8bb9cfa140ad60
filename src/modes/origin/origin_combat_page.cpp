/*
 * Shows one level of the tree and turns clicks into a chosen stage, a fight or a claimed chest.
 * RefreshUI redraws everything from OriginManager, which holds the stars, the claimed chests and
 * the chosen stage; the page keeps the level it shows, its maps and its icons. Opening the page,
 * an answer with the tree or a fight's result, and the level window's callback lead to RefreshUI,
 * while a claimed chest redraws the chests alone.
 */
#include "modes/origin/origin_combat_page.h"

#include <algorithm>

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/base/log.h"
#include "kit/rewards/reward_window.h"
#include "model/rows.h"
#include "modes/origin/origin_manager.h"
#include "modes/origin/origin_select_window.h"
#include "modes/origin/origin_stage_rules.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(OriginRewardGroup)
DEFINE_VIEW(OriginCombatPage)

void OriginRewardGroup::OnClickReward() {
    GameUtils::PlaySound("click");
    if (actionClick) actionClick();
}

void OriginCombatPage::OnInitPage() {
    int number = 0;
    // Chests are numbered from 1 in list order. Each handler captures its own copy of the number,
    // the one that the manager's chest methods expect.
    for (const auto& chest : mListReward) chest->actionClick = [this, number = ++number] { OnClickReward(number); };
}

void OriginCombatPage::OnRegisterEvent() {
    whileOpen += OriginManager::Instance->actionQueryOrigin.add([this] { RefreshUI(); });
    whileOpen += OriginManager::Instance->actionOriginReward.add([this](int) { RefreshReward(); });
}

void OriginCombatPage::OnUnRegisterEvent() {
    // RefreshReward lights the glow again, where it is due, when the page next opens.
    for (const auto& chest : mListReward)
        if (chest) chest->glow.Show(chest->object(), false);
}

void OriginCombatPage::OnOpenPage() {
    mTrAuto->setActive(GameSetting::ShowOriginAuto);
    RefreshUI();
}

void OriginCombatPage::RefreshUI() {
    OriginManager& tree = *OriginManager::Instance;
    NowLevel = tree.NowLevel();
    // Runs only while the chosen stage is closed, and ends at the highest open one. With stages 1
    // to 4 won and 8 chosen, 10 down to 6 fail, 5 is taken and the loop stops. If none is open,
    // the choice stays as it was.
    for (int index = OriginManager::stagesInLevel; index >= 1 && !tree.CanCombat(NowLevel, tree.SelectIndex); --index)
        if (tree.CanCombat(NowLevel, index)) tree.SelectIndex = index;
    showStars();
    // The map must be in place before RefreshLevel, which draws the stages on mOriginLevelUI.
    takeMap();
    RefreshLevel(true);
    RefreshReward();
}

void OriginCombatPage::showStars() {
    constexpr int neededText = 410736;
    const int stars = OriginManager::Instance->GetLevelStar(NowLevel);
    const auto* level = row<TreeData>(NowLevel);
    const int needed = level ? level->unlockNext : 0;
    const std::string count = engine::join(stars, "/", needed);
    // Without a level row, or with no stars asked for the next level, there is no goal to show.
    mLabCombatDes->object().setActive(needed >= 1);
    mLabCombatDes->setText("[f8e3c0]" + LanguageManager::GetLanguage(neededText) + "[-]" +
                           (stars < needed ? "[ff4c39]" + count + "[-]" : count));
    // The cast keeps the fraction: 12 stars of 30 fill 0.4 of the bar, where integer division
    // would give 0.
    mSliReward->setValue(float(stars) / OriginManager::starsInLevel);
    mLabStar->setText(OriginStarText(stars, OriginManager::starsInLevel));
}

void OriginCombatPage::takeMap() {
    const int number = OriginLevelUI::TemplateOf(NowLevel);
    // Maps are kept by template and used again: levels 1 and 4 both take number 2. A number met
    // for the first time gets an empty handle here, which is filled below.
    Handle<OriginLevelUI>& map = mListLevelUI[number];
    if (IUIResHolder* holder = GameUtils::GetUIHolder(this); holder && !map)
        map = GetNewUI<OriginLevelUI>(*holder, mTrMap, engine::join(OriginLevelUI::kind, number));
    for (const auto& [other, one] : mListLevelUI)
        if (one) one->object().setActive(other == number);
    mOriginLevelUI = map;
    if (!map) return;
    // Set before RefreshLevel, because RefreshOrigin copies this action into each stage. A click
    // on the stage already chosen changes nothing; another choice redraws without the appearing
    // animation.
    map->actionClickIndex = [this](int index) {
        if (std::exchange(OriginManager::Instance->SelectIndex, index) != index) RefreshLevel(false);
    };
}

// ---- the chosen stage

void OriginCombatPage::RefreshLevel(bool refresh) {
    const OriginManager& tree = *OriginManager::Instance;
    const int id = OriginManager::StageId(NowLevel, tree.SelectIndex);
    GameUtils::setGrey(&mSprCombat->object(), !tree.CanCombat(NowLevel, tree.SelectIndex));
    if (mOriginLevelUI) mOriginLevelUI->RefreshOrigin(NowLevel, tree.SelectIndex, refresh);
    const auto* stage = row<TreeRankData>(id);
    if (!stage) return engine::error("TreeRankData is null!!! ID = ", id);

    const int earned = tree.GetLevelRankStar(NowLevel, tree.SelectIndex);
    const std::vector<IconPtr> reward = FirstClearReward(*stage);
    if (IUIResHolder* holder = GameUtils::GetUIHolder(this))
        GameUtils::RefreshFinalItemUI(*holder, mGridReward, reward, mListFinalItemUI, 1);
    // One star is enough to tick all the rewards, since they belong to the first clear. The count
    // stays within the icons that exist, because tickRewards indexes them.
    tickRewards(earned >= 1 ? std::min(reward.size(), mListFinalItemUI.size()) : 0);
    if (!ShowOriginConditions(*stage, mListLabDes)) return;
    // The stars are a mask, not a number: 5 marks the first and third conditions and leaves out
    // the second.
    for (std::size_t i = 0; i < mListSprDes.size(); ++i)
        mListSprDes[i]->setActive(OriginManager::IsFlagTrue(earned, int(i)));
}

// Each on its icon, however the grid has placed and shrunk them.
void OriginCombatPage::tickRewards(std::size_t count) {
    // The first tick is the pattern for the copies, so an empty list stays empty. Ticks left from
    // a longer reward list are hidden below, not removed.
    while (!mListReawrdFlag.empty() && mListReawrdFlag.size() < count)
        mListReawrdFlag.emplace_back(&engine::copy(*mListReawrdFlag.front(), mListReawrdFlag.front()->parent()));
    for (std::size_t i = 0; i < mListReawrdFlag.size(); ++i) {
        Node& tick = *mListReawrdFlag[i];
        tick.setActive(i < count);
        if (i >= count) continue;
        // The icon's world position is turned into the space of the tick's parent, as the two need
        // not share one; the tick then sits 6 units higher.
        tick.setLocalPosition(tick.parent()->toLocal(mListFinalItemUI[i]->object().position()) + engine::Vec3(0, 6, 0));
        tick.setLocalScale(mGridReward->object().localScale());
    }
}

void OriginCombatPage::OnClickCombat() {
    constexpr int notOpen = 3168;
    const OriginManager& tree = *OriginManager::Instance;
    GameUtils::PlaySound("click");
    if (!tree.CanCombat(NowLevel, tree.SelectIndex)) return GameNotice::ShowNotcie(notOpen);
    OpenOriginFormation(OriginManager::StageId(NowLevel, tree.SelectIndex), false);
}

void OriginCombatPage::OnClickAuto() {
    GameUtils::PlaySound("click");
    GameSetting::ShowOriginAuto = !GameSetting::ShowOriginAuto;
    mTrAuto->setActive(GameSetting::ShowOriginAuto);
}

void OriginCombatPage::OnClickChangeLevel() {
    GameUtils::PlaySound("click");
    // The handle is tested when the callback runs, as the page may be gone by then.
    UIManager::Instance()->OpenWindowByParam<OriginSelectWindow>({[page = Handle<OriginCombatPage>(this)] {
        if (page) page->RefreshUI();
    }});
}

// ---- chests

void OriginCombatPage::RefreshReward() {
    const OriginManager& tree = *OriginManager::Instance;
    const auto* level = row<TreeData>(NowLevel);
    mTrDot->setActive(tree.HasRewardToReceive(0, NowLevel));
    // The chest at position i owns bit i + 1, so a mask of 6 means that chests 1 and 2 are
    // claimed.
    for (std::size_t i = 0; level && i < std::min(level->RewardList.size(), mListReward.size()); ++i) {
        OriginRewardGroup& chest = *mListReward[i];
        chest.Num->setText(level->RewardList[i].first);
        chest.Flag->setActive(OriginManager::IsFlagTrue(tree.GetLevelReward(NowLevel), int(i) + 1));
        chest.glow.Show(chest.object(), tree.CanRewardToReceive(NowLevel, int(i) + 1));
    }
}

void OriginCombatPage::OnClickReward(int chest) {
    constexpr int titleText = 410744, holdsText = 410330;
    if (OriginManager::Instance->CanRewardToReceive(NowLevel, chest)) {
        // Nothing is marked as claimed yet: the server's answer raises actionOriginReward, and
        // that redraws the chests.
        OriginManager::Instance->OriginReward(NowLevel, chest);
        return GameNotice::HoldToastsForAnswer();
    }
    // A chest that is already claimed or still lacks stars shows its contents instead.
    const auto [stars, reward] = OriginManager::GetLevelRewardConfig(NowLevel, chest);
    UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(
        LanguageManager::GetLanguage(titleText, NowLevel, stars), reward, holdsText, true);
}

}  // namespace game
