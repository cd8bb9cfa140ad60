#include "hero/growth/partner_progress_up_window.h"

#include "kit/heroes/ability_rows.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "ui/notice/pop_queue.h"

namespace game {

DEFINE_VIEW(PartnerProgressUpWindow)

static const GameNotice::PopWindow<PartnerProgressUpWindow> progressUpPopUp{
    PopShowType::MercenaryProgressUp, GameNotice::InStage<StageType::MercenaryStage, StageType::PmStage>};

void PartnerProgressUpWindow::OnOpenWindow() {
    celebrate(engine::ui::nodeOf(mLabTitle));
    const AbilityPtr ability = mPartner ? mPartner->GetAbilityInfo(mPartner->ProgressAbility()) : nullptr;
    if (!ability) return;
    ShowAbilityIcon(*mSprAbility, *ability);
    mLabAbility->setText(ability->Name());
    mLabDes->setText(ability->Des("[82e12d]"));
}

}  // namespace game
