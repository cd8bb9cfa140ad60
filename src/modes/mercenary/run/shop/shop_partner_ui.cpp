#include "modes/mercenary/run/shop/shop_partner_ui.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/gear/gear_looks.h"
#include "kit/heroes/hero_badges.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_tip.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/shop/mercenary_shop_tip.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ShopPartnerUI)

void ShopPartnerUI::onCreated() {
    WireRaceBadges(
        mSprTypes, [this] { return partner; }, RacesWindow::countOfTheRun);
    stars = {star};
}

void ShopPartnerUI::SetData(const PartnerData* offer) {
    offer_ = offer;
    partner = nullptr;
    RefreshCost();
    root->setActive(partner != nullptr);
    sprBk->setSprite(engine::join("zhaomu-pd", partner ? offer->quality : 1));
    if (!partner) return mPreviewCtrl->Recycle();

    const MercenaryManager& run = *MercenaryManager::Instance;
    const PartnerPtr own = TeamManager::Instance->GetPartnerByConfigID(offer->id), shown = own ? own : partner;
    mTrSelectTip->setActive(run.ShowSelectFate(offer->id));
    ShowQualityName(*mLabName, partner->Name(), offer->quality);
    GameUtils::ShowCareerRaces(mSprTypes, mLabTypes, *partner);
    mPreviewCtrl->PreviewActor(*shown);
    mTrStars->setActive(!run.IsEndless);
    showStars(std::clamp(shown->Star(), 1, maxHeroStars));
}

void ShopPartnerUI::showStars(int count) {
    while (std::ssize(stars) < count) stars.emplace_back(&engine::copy(*star, mTrStars));
    for (int i = 0; const auto& one : stars) {
        one->setActive(i < count);
        one->setLocalPosition({0, float(-30 * i++), 0});
    }
}

void ShopPartnerUI::RefreshCost() {
    using LanguageManager::GetLanguage;
    constexpr int textLevel = 280, textHeld = 32, textHire = 96, textHighestLevel = 97;
    if (!offer_) return;
    const MercenaryManager& run = *MercenaryManager::Instance;
    const PartnerPtr hired = run.GetPartnerByConfigID(offer_->id);
    partner = hired ? hired : PartnerInfo::NewPartnerInfo(0, offer_->id, PartnerPlace::mercenary);
    if (!partner) return;
    const int held = run.GetItemCountByConfigID(offer_->partnerContract);
    const bool highest = run.IsPartnerMaxLevel(partner->Level());
    ShowPrice(*mLabCost, run.HirePrice(*offer_), run.MercenaryCoin());
    GameUtils::setGrey(mTrHire, highest);
    mLabBtn->setText(GetLanguage(highest ? textHighestLevel : textHire));
    labNum->object().setActive(hired != nullptr);
    labNum->setText(held < 1 || highest ? GetLanguage(textLevel, partner->Level())
                                        : GetLanguage(textHeld, engine::join(held, "/", partner->GetLevelUpNeedExp())));
}

void ShopPartnerUI::ShowWin() {
    if (partner) mPreviewCtrl->ShowWin();
}

void ShopPartnerUI::OnClickItem() {
    GameUtils::PlaySound("ui_buy");
    if (offer_) actionClickItem(*offer_);
}

void ShopPartnerUI::OnClickPartner() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    if (offer_ && !run.IsEndless && !run.IsFirstDifficulty())
        UIManager::Instance()->OpenWindowByParam<MercenaryShopTip>(index);
}

void ShopPartnerUI::OnClickPartnerTip() {
    GameUtils::PlaySound("click");
    if (offer_ && !MercenaryManager::Instance->IsFirstDifficulty())
        UIManager::Instance()->OpenWindowByParam<MercenaryFateTip>(offer_);
}

}  // namespace game
