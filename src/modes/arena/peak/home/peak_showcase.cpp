#include "modes/arena/peak/home/peak_showcase.h"

#include "content/hero_lookups.h"
#include "kit/heroes/hero_badges.h"
#include "model/hero/partner_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PeakShowcase)

void PeakShowcase::onCreated() {
    WireRaceBadges(mSprTypes, [this] { return mPartner; });
}

void PeakShowcase::Show(const PartnerPtr& hero) {
    object().setActive(hero != nullptr);
    const bool shownAlready = hero && mPartner && !isChanged && hero->ConfigID() == mPartner->ConfigID();
    mPartner = hero;
    if (!hero || shownAlready) return;
    mLabMatchPartner->setText(hero->Name());
    GameUtils::ShowCareerRaces(mSprTypes, mLabTypes, *hero);
    mSprChangeIcon->object().setActive(hero->ChangeModel() >= 1);
    showShape(false);
}

void PeakShowcase::showShape(bool changed) {
    const ModelPtr other = mPartner->ChangeModel() >= 1 ? ModelInfo::NewModelInfo(mPartner->ChangeModel()) : nullptr;
    isChanged = changed && other;
    mPreviewCtrl->PreviewActor(isChanged ? *other : *mPartner, {.showWin = true});
    if (other) mSprChangeIcon->setSprite(isChanged ? mPartner->Icon() : other->Icon());
}

void PeakShowcase::Recycle() {
    mPartner = nullptr;
    mPreviewCtrl->Recycle();
}

void PeakShowcase::OnClickChangeModel() {
    GameUtils::PlaySound("click");
    if (mPartner) showShape(!isChanged);
}

}  // namespace game
