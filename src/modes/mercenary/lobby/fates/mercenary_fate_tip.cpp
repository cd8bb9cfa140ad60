#include "modes/mercenary/lobby/fates/mercenary_fate_tip.h"

#include "content/language_manager.h"
#include "model/hero/partner_fate_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryFateTip)

void MercenaryFateTip::OnOpenWindow() {
    constexpr int explanation = 100000502;
    mLabDes->setText(LanguageManager::GetLanguage(explanation));
    MercenaryManager& run = *MercenaryManager::Instance;
    const std::vector<PartnerPtr> placed = run.GetCombatPartners();
    std::vector<FatePtr> fates = run.GetSelectFate(mPartner ? mPartner->id : 0);
    std::ranges::sort(fates, {},
                      [&](const FatePtr& fate) { return std::pair(!fate->CanWork(placed), fate->ConfigID()); });
    for (std::size_t i = 0; i < mListUI.size(); ++i) {
        mListUI[i]->object().setActive(i < fates.size());
        if (i < fates.size()) mListUI[i]->SetFate(*fates[i], fates[i]->CanWork(placed));
    }
}

void MercenaryFateTip::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
