/*
 * Shows how a fate battle ended: the copy, the stars before and after, and the rewards. The answer
 * and the earlier stars come in as the parameter, while the current best is read from the manager,
 * which updates it before this window opens.
 */
#include "modes/fate_battle/fate_battle_end_window.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "model/item/item_info.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FateBattleEndWindow)

void FateBattleEndWindow::OnOpenWindow() {
    constexpr int bestStarsText = 65018, difficultyText = 410775;
    const FateBattleManager& fate = *FateBattleManager::Instance;
    const auto& [msg, preStars] = param_;
    ShowOutcome(msg.iswin);
    sprContentBG->setSprite(msg.iswin ? "js-zd1" : "js-zd2");
    // An answer without a copy number falls back to the open copy.
    labCopyName->setText(fate.GetCopyName(msg.copyId != 0 ? msg.copyId : fate.copyID));
    labOriginalStarTip->setText(LanguageManager::GetLanguage(msg.iswin ? bestStarsText : difficultyText));
    labOriginalStars->setText(preStars);
    // Only a new best shows the change. With a best of 3, a win at 5 compares 3 with 5 and shows
    // it; a win at 2 leaves the best at 3 and hides it.
    trChanged->setActive(msg.iswin && preStars < fate.finishedStars);
    labFinishedStars->setText(fate.finishedStars);

    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& one : msg.reward)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(one)) items.push_back(std::move(item));
    // Judged by the items that could be created, so rewards that yield none leave the section
    // hidden and the panel short.
    mTrReward->setActive(!items.empty());
    GameUtils::RefreshFinalItemUI(*this, grid, items, finalItemList, 0.95f);
    FitPanel(items.empty() ? 260 : 390);
}

void FateBattleEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>(
        {.combatId = param_.msg.combatid, .mBattleType = int(BattleType::fatewar)});
}

}  // namespace game
