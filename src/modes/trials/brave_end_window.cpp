#include "modes/trials/brave_end_window.h"

#include "battle/play/control/combat_manager.h"
#include "content/language_manager.h"
#include "formation/window/array_window.h"
#include "kit/currency/currency_window.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "modes/trials/brave_manager.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BraveEndWindow)

BravePtr BraveEndWindow::held() const { return BraveManager::Instance->GetBraveInfo(msg.configId / 100); }

void BraveEndWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP); }

void BraveEndWindow::OnOpenWindow() {
    constexpr int trialAdvice = 5;
    const bool won = msg.win == 1;
    ShowOutcome(won);
    if (won)
        showVictory();
    else
        ShowAdvice(trialAdvice);

    const BravePtr trial = held();
    const bool closed = !trial || (trial->IsLimit() && (trial->LeftDayCount() < 1 || trial->IsOver()));
    mTrAgain->setActive(won && !closed && TeamManager::Instance->Vp() >= trial->VP());
}

void BraveEndWindow::showVictory() {
    constexpr int withinRounds = 410103;
    if (const CombatData* combat = CombatManager::Instance->Combat())
        mLabStars[1]->setText(LanguageManager::GetLanguage(withinRounds, combat->starTurn));
    ShowStars(mSprStars, mLabStars, {}, msg.star);
    ShowExpHeroes(mGridPartner, *mPartnerUI, OwnHeroes(msg.partners), showGains());

    std::vector<ItemPtr> items;
    for (const NFMsg::MsgRewardItem& one : msg.items)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(one)) items.push_back(std::move(item));
    mTrItem->setActive(!items.empty());
    GameUtils::RefreshFinalItemUI(*this, mGrid, items, finalItemList, 0.95f);
    FitPanel(430, 0);
}

// Only a fight that cost stamina gives the player experience.
int BraveEndWindow::showGains() {
    const BravePtr trial = held() ? held() : BraveInfo::NewBraveInfo(msg.configId / 100);
    const RewardPtr reward = trial ? RewardInfo::NewRewardInfo(trial->GetRewardID(msg.configId % 100)) : nullptr;
    std::vector<IconPtr> gains = reward ? reward->GetPropertyList() : std::vector<IconPtr>();
    std::erase_if(gains, [](const IconPtr& one) {
        return static_cast<const PropertyIconInfo&>(*one).pName == AttributeName::exp;
    });
    if (reward && reward->teamExp() > 0 && (trial->LeftFreeCount() < 0 || trial->FreeCount() == 0))
        gains.push_back(std::make_shared<PropertyIconInfo>(AttributeName::teamExp, reward->teamExp()));
    GameUtils::RefreshRewardPropertyUI(*this, mGridProperty, gains, propertyUIList, 1);
    for (std::size_t i = 0; i < std::min(gains.size(), propertyUIList.size()); ++i)
        propertyUIList[i]->labNum->setText(engine::join('+', gains[i]->Count()));
    return reward ? reward->exp() : 0;
}

void BraveEndWindow::OnClickAgain() {
    GameUtils::PlaySound("click");
    const BravePtr trial = held();
    const int level = msg.configId % 100;
    if (!trial || !CheckTrialStamina(*trial)) return;
    OpenTrialFormation(*trial, level, [trial, level](const FormationInfo& formation, int) {
        CombatManager::Instance->BattleClear();
        BraveManager::Instance->SendBraveCombatReq(trial->ConfigID(), level, formation.mListPos);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    });
}

}  // namespace game
