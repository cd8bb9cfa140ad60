#include "modes/mercenary/pair/pair_roles.h"

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "modes/mercenary/pair/heroes/pm_team_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

bool IsVanguard() { return PairMercenaryManager::Instance->IsXianfeng(); }

void OpenPairCurrency(MyWindow& owner) {
    CurrencyWindow::OpenFor(owner, IsVanguard() ? CurrencyType::PmXianfeng : CurrencyType::PmHouqin);
}

void OpenPairTeamAndCurrency(MyWindow& owner) {
    UIManager::Instance()->OpenRelatedWindow<PmTeamWindow>(&owner);
    OpenPairCurrency(owner);
}

void AskToLeavePair() {
    constexpr int question = 3091;
    GameNotice::ShowConfrimWindow(question, [] { PairMercenaryManager::Instance->PmEnter(0); });
}

bool CheckVanguard() {
    constexpr int noticeOnlyVanguard = 3092;
    if (!IsVanguard()) GameNotice::ShowNotcie(noticeOnlyVanguard);
    return IsVanguard();
}

bool CheckLogistics() {
    constexpr int noticeOnlyLogistics = 3093;
    if (IsVanguard()) GameNotice::ShowNotcie(noticeOnlyLogistics);
    return !IsVanguard();
}

bool CheckPairGold(int price) {
    if (price <= PairMercenaryManager::Instance->Gold()) return true;
    GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
    return false;
}

bool CheckPairMoney(int price) {
    constexpr int noticeLacking = 3035;
    if (price <= PairMercenaryManager::Instance->Money()) return true;
    GameNotice::ShowNotcie(noticeLacking, LanguageManager::GetLanguage(textPairMoney));
    return false;
}

}  // namespace game
