#include "modes/kingdom/society/activities/kingdom_taxes_tip.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

struct DueTax {
    KingdomPaytaxesData terms;
    AttributeName currency;
    int left;
    bool Payable() const { return TeamManager::Instance->GetTeamAttribute(currency) >= terms.cost; }
};

DueTax taxOf(int kind, AttributeName currency, int paid) {
    const auto* terms = expectedRow<KingdomPaytaxesData>(kind);
    return {terms ? *terms : KingdomPaytaxesData(), currency, terms ? std::max(terms->times - paid, 0) : 0};
}

DueTax dueTax() {
    const TeamManager& team = *TeamManager::Instance;
    const DueTax gold = taxOf(KingdomTaxesTip::inGold, AttributeName::gold, team.KingdomTaxesGoldCount());
    return gold.left > 0 ? gold : taxOf(KingdomTaxesTip::inMoney, AttributeName::money, team.KingdomTaxesMoneyCount());
}

}  // namespace

DEFINE_VIEW(KingdomTaxesTip)

void KingdomTaxesTip::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { ShowTip(); });
}

void KingdomTaxesTip::ShowTip() {
    constexpr int taxesWord = 410220;
    const DueTax tax = dueTax();
    mLabCount->setText(engine::join(tax.left, "/", tax.terms.times));
    mSprCost->setSprite(GameUtils::GetAttributeIcon(tax.currency));
    mLabCost->setText(tax.terms.cost);
    mLabCost->setColor(tax.Payable() ? Color() : lossColor);
    mLabGain->setText(tax.terms.coin);
    mLabBtn->setText(GameUtils::GetAttributeName(tax.currency) + LanguageManager::GetLanguage(taxesWord));
}

void KingdomTaxesTip::OnClickGold() {
    constexpr int allPaid = 3124;
    GameUtils::PlaySound("click");
    const DueTax tax = dueTax();
    if (tax.left < 1) return GameNotice::ShowNotcie(allPaid);
    if (!tax.Payable()) return GameUtils::OnCurrencyNotEnough(tax.currency);
    KingdomManager::Instance->KingdomTaxes(tax.terms.id);
}

void KingdomTaxesTip::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
