#include "kit/runs/run_hero_cell.h"

#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RunHeroCell)

PartnerPtr RunHeroCell::info() const {
    const auto* hero = BetterScrollObject::Data().as<PartnerPtr>();
    return hero ? *hero : nullptr;
}

bool RunHeroCell::IsSelect(const PartnerPtr& hero) const { return hero && info() && info()->id == hero->id; }

void RunHeroCell::OnShow(const PartnerPtr& hero) {
    sprIcon->setSprite(hero ? hero->Icon() : "");
    sprRare->setSprite(hero ? hero->QualityIcon() : "");
    labLevel->object().setActive(hero != nullptr);
    mTrHasArray->setActive(hero && hero->Formation() >= 0);
    trSelect->setActive(false);
    if (!hero) {
        for (const auto& race : mSprRaces) race->object().setActive(false);
        return;
    }
    labLevel->setText(hero->Level());
    GameUtils::ShowCareerRaces(mSprRaces, {}, *hero);
}

void RunHeroCell::OnClickItem() {
    GameUtils::PlaySound("ui_toggle");
    if (const PartnerPtr hero = info()) actionClickItem(hero);
}

}  // namespace game
