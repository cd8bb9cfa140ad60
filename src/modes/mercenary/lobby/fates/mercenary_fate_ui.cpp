#include "modes/mercenary/lobby/fates/mercenary_fate_ui.h"

#include "content/time_texts.h"
#include "model/hero/partner_fate_info.h"

namespace game {

DEFINE_VIEW(MercenaryFateUI)

void MercenaryFateUI::SetInfo(const PartnerFateInfo& fate) {
    mLabName->setText(fate.Name());
    last->setText(GameUtils::GetLevelString(fate.level - 1));
    next->setText(GameUtils::GetLevelString(fate.level));
}

}  // namespace game
