/*
 * Shows one place of a team and reports taps on it with its number and hero, which may be none.
 */
#include "kit/heroes/explore_select_ui.h"

#include "model/hero/partner_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ExploreSelectUI)

void ExploreSelectUI::SetPartner(int place, const PartnerPtr& hero) {
    index = place;
    mPartnerInfo = hero;
    // Empty names clear the pictures of the hero that stood here before.
    mSprIcon->setSprite(hero ? hero->Icon() : "");
    mSprRare->setSprite(hero ? hero->QualityIcon() : "");
    mSprIconBK->setSprite(hero ? hero->UpQualityIcon() : "");
}

void ExploreSelectUI::SetPartner(int place, const PartnerPtr& hero, bool locked) {
    // Without both of these widgets the lock is not drawn, but the hero is still set below.
    if (trSprLock && sprBG) {
        trSprLock->setActive(locked);
        sprBG->setGrey(locked);
        sprBG->setAlpha(locked ? 0.7f : 1);
        sprBG->setSprite(locked ? "hy-zzs" : "txk-di");
    }
    SetPartner(place, hero);
}

void ExploreSelectUI::OnClickSelect() {
    GameUtils::PlaySound("click");
    if (actionClickExploreInfo) actionClickExploreInfo(index, PartnerPtr(mPartnerInfo));  // it may empty this place
}

}  // namespace game
