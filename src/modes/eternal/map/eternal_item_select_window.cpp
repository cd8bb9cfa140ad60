/*
 * Lists the heroes that the item could help and asks EternalManager to use it on the chosen one.
 * OnOpenWindow picks the list by item, and OnClickOK checks the choice before UseEternalItem sends
 * it. Nothing is changed here on sending: the new count and health come back as events, which
 * refresh the display and drop the choice.
 */
#include "modes/eternal/map/eternal_item_select_window.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

void UseEternalItem(int item, const PartnerInfo& hero) {
    constexpr int noticeRevive = 3066;
    // Keeps the hero's id and not the reference, because a revival is sent only after the notice
    // is confirmed.
    const auto send = [item, id = hero.id] { EternalManager::Instance->UseItem(item, id); };
    // A hero in the wrong state, or another item, ends here without a word.
    if (item == Eternal::healingItem && Eternal::IsWounded(hero)) send();
    if (item == Eternal::revivalItem && Eternal::IsFallen(hero))
        GameNotice::ShowConfrimWindow(noticeRevive, send, {},
                                      {std::to_string(EternalManager::Instance->GetItemCountByConfigID(item))});
}

DEFINE_VIEW(EternalItemSelectWindow)

void EternalItemSelectWindow::OnRegisterEvent() {
    whileOpen += EternalManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshItem(); });
    whileOpen += TeamManager::Instance->actionPartnerAttributeChange.add(
        [this](PartnerInfo& hero, AttributeName name, int, int) {
            if (name != AttributeName::eternal_hp_rate) return;
            bool changed = false;  // after a sign-in they are told anew
            // The |= calls ShowChange on every cell of the hero; a || would stop at the first that
            // changed.
            for (EternalItemPartnerUI* cell : CellsOf(hero)) changed |= cell->ShowChange();
            // A new tap on OK then needs a new choice, so a second item isn't spent on the same
            // hero by accident.
            if (changed && nowChangePartner && nowChangePartner->id == hero.id) Choose(nullptr);
        });
}

void EternalItemSelectWindow::OnOpenWindow() {
    RefreshItem();
    // A revival offers the fallen whether or not they are in a team. Healing offers the wounded
    // with a team number above 0.
    ShowHeroes(TeamManager::Instance->GetPartnerList([this](const PartnerInfo& hero) {
        return itemid == Eternal::revivalItem ? Eternal::IsFallen(hero)
                                              : Eternal::IsWounded(hero) && hero.EternalTeamIdx() > 0;
    }));
}

void EternalItemSelectWindow::RefreshItem() {
    const bool heals = itemid == Eternal::healingItem;
    const int count = EternalManager::Instance->GetItemCountByConfigID(itemid);
    mItem = itemid != 0 ? ItemInfo::NewItemInfo(itemid, 1) : nullptr;
    mSprIcon->setSprite(mItem ? mItem->Icon() : "");
    // One is needed, so 3 in stock reads 1/3. With none left the 0 is coloured.
    mLabItemCount->setText(count < 1 ? "1/[ff8070]0[-]" : engine::join("1/", count));
    mLabTitle->setText(LanguageManager::GetLanguage(heals ? 410773 : 100000180));
    mLabDes->setText(LanguageManager::GetLanguage(heals ? 410774 : 100000179));
}

void EternalItemSelectWindow::OnClickOK() {
    constexpr int noticeChooseFirst = 3379, noticeMissing = 3035, noticeUnhurt = 3318;
    GameUtils::PlaySound("click");
    if (!nowChangePartner || !mItem) return GameNotice::ShowNotcie(noticeChooseFirst);
    if (EternalManager::Instance->GetItemCountByConfigID(itemid) < 1)
        return GameNotice::ShowNotcie(noticeMissing, mItem->Name());
    // Answered here because UseEternalItem would do nothing and give no reason.
    if (itemid == Eternal::healingItem && nowChangePartner->EternalHpRate() == Eternal::fullHp)
        return GameNotice::ShowNotcie(noticeUnhurt);
    UseEternalItem(itemid, *nowChangePartner);
}

}  // namespace game
