#include "hero/returns/partner_fire_window.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "hero/returns/returned_items.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "net/network_manager.h"
#include "player/partner_returns.h"
#include "player/player_requests.h"
#include "player/prizes.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/hero.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerFireWindow)

void PartnerFireWindow::OnOpenWindow() {
    if (!mPartnerInfo) return;
    const int items = TeamManager::Instance->GetItemCountByConfigID(dismissal);
    mLabCost->setText(engine::join(items, "/1"));
    mLabCost->setColor(items < 1 ? lossColor : Color());
    mLabDes->setText(LanguageManager::GetLanguage(410233, engine::join("[39e12f]", mPartnerInfo->Name(), "[-]")));
    mItemList = Returns();
    GameUtils::RefreshFinalItemUI(*this, mGrid, mItemList, mListFinalItemUI, 1);
    mScroll->reset();
}

std::vector<IconPtr> PartnerFireWindow::Returns() const {
    const PartnerInfo& hero = *mPartnerInfo;
    std::vector<ItemInfoPtr> gear;
    for (const RunePtr& rune : TeamManager::Instance->runes->GetRunesByPartner(hero.id))
        if (ItemInfoPtr icon = ItemInfo::NewItemInfo(rune->ItemConfig(), 1)) {
            icon->SetRune(rune->Quality(), rune->ItemType, rune->ID, rune->ItemType);
            gear.push_back(std::move(icon));
        }
    for (const auto& [item, count] : PartnerReturns::GetParnterFireMat(hero))
        if (ItemInfoPtr icon = ItemInfo::NewItemInfo(item, count)) gear.push_back(std::move(icon));
    std::ranges::stable_sort(gear, {}, [](const ItemInfoPtr& one) {
        return std::pair(-(one->RuneId() ? one->RuneQuality() : int(one->Quality())), one->ConfigId());
    });
    std::vector<IconPtr> all(gear.begin(), gear.end());

    int gold = spentOnAbilities(hero, hero.InitAbility());
    addItems(all, PartnerReturns::GetParnterFireLevel(hero));
    addItems(all, PartnerReturns::GetParnterFireForge(hero, gold));
    auto awakening = PartnerReturns::GetParnterFireAwakeMat(hero, gold);
    constexpr int goldItem = 70;
    if (const auto found = awakening.extract(goldItem)) gold += found.mapped();
    addItems(all, awakening);
    addGold(all, gold);
    return all;
}

bool PartnerFireWindow::Allowed(const PartnerInfo& hero) {
    if (hero.Level() < needLevel) {
        GameNotice::ShowNotcie(3127);
        return false;
    }
    if (TeamManager::Instance->GetItemCountByConfigID(dismissal) >= 1) return true;
    const ItemInfoPtr item = ItemInfo::NewItemInfo(dismissal, 1);
    GameNotice::ShowNotcie(3035, item ? item->Name() : "");
    return false;
}

void PartnerFireWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    if (!mPartnerInfo || IsUnderWay<NFMsg::PartnerFireReq>() || !Allowed(*mPartnerInfo)) return;
    GameNotice::ShowConfrimWindow(3304,
                                  [self = Handle(this)] {
                                      if (self && self->HasOpen()) self->Dismiss();
                                  },
                                  {}, {mPartnerInfo->Name()});
}

// The answer names nobody, and the player may have closed the window by then.
void PartnerFireWindow::Dismiss() {
    const auto dismissed = [self = Handle(this), hero = mPartnerInfo->id, items = mItemList] {
        ShowPrize(Prizes{items});
        TeamManager::Instance->returns->ClearPartnerEquip(hero);
        if (self && self->HasOpen() && self->mPartnerInfo && self->mPartnerInfo->id == hero) self->Close();
    };
    TeamManager::Instance->requests->PartnerFire(mPartnerInfo->id);
    NetworkManager::Instance().KeepUntilAnswered(TeamManager::Instance->returns->actionPartnerFire.add(dismissed));
    GameNotice::HoldToastsForAnswer();
}

void PartnerFireWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
