#include "hero/growth/partner_up_window.h"

#include "content/language_manager.h"
#include "doors/items.h"
#include "figures/preview_utils.h"
#include "kit/heroes/ability_rows.h"
#include "kit/heroes/hero_widgets.h"
#include "kit/items/offer_packs.h"
#include "model/hero/advancement.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/skill/ability_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/tips_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerUpWindow)

void PartnerUpWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshCost(); });
    whileOpen += team.actionPartnerAttributeChange.add([this](PartnerInfo& hero, AttributeName name, int old, int now) {
        if (!mPartner || name != AttributeName::up_level || hero.ConfigID() != mPartner->ConfigID()) return;
        if (now != old + 1 || now < 1 || now > 3) return;
        GameNotice::ShowPopShowWnd(PopShowType::PartnerProgress, hero.shared_from_this());
        Close();
    });
}

void PartnerUpWindow::OnUnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, false); }

void PartnerUpWindow::OnOpenWindow() {
    if (!mPartner) return;
    mLabName->setText(mPartner->Name());
    mPreviewCtrl->PreviewActor(*mPartner);
    const int granted = mPartner->ProgressAbility();
    ability = granted >= 1 ? AbilityInfo::NewAbilityInfo(granted, 1) : nullptr;
    trAbilityGroup->setActive(bool(ability));
    if (ability) ShowAbilityIcon(*mSprAbility, *ability);

    const Advancement next(*mPartner);
    mLabNowLevel->setText(next.levelBefore);
    mLabNextLevel->setText(next.levelAfter);
    GameUtils::ShowBasicStats(mLastProperty, *mPartner);
    GameUtils::ShowBasicStats(mNowProperty, *mPartner->GrownTo(mPartner->Level(), mPartner->PartnerProgress() + 1));
    const bool enough = mPartner->Star() >= next.needStar;
    trNeedStar3->setActive(!enough);
    labNeedStar->setText(LanguageManager::GetLanguage(65301, next.needStar));
    trUpBtn->setActive(enough);
    RefreshCost();
}

void PartnerUpWindow::RefreshCost() {
    if (!mPartner) return;
    std::vector<ItemPtr> costs;
    for (const auto& [item, count] : mPartner->ProgressCost())
        if (ItemPtr cost = ItemInfo::NewItemInfo(item, count)) costs.push_back(std::move(cost));
    GameUtils::RefreshFinalItemUIOnCost(*this, mGrid, costs, mListItem, 0.9f);
    for (const auto& cell : mListItem) cell->object().getOrAdd<engine::ui::DragForwarder>();
    scrollCost->reset();
}

void PartnerUpWindow::OnClickAbility() {
    GameUtils::PlaySound("click");
    if (ability) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(ability->Name(), ability->Des());
}

void PartnerUpWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (!mPartner || !mPartner->CanProgress()) return;
    const Advancement next(*mPartner);
    if (!next.fromPacks.empty()) {
        GameUtils::OfferPacks(next.fromPacks);
    } else if (next.missing) {
        GameNotice::ShowNotcie(3035, next.missing->Name());
        Door::OpenItem(next.missing);
    } else {
        GameNotice::ShowConfrimWindow(74,
                                      [id = mPartner->id] { TeamManager::Instance->requests->SendPartnerProgress(id); },
                                      {}, {mPartner->Name()});
    }
}

void PartnerUpWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
