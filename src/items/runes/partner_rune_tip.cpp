#include "items/runes/partner_rune_tip.h"

#include "content/language_manager.h"
#include "items/runes/select_rune_window.h"
#include "model/hero/partner_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

constexpr std::size_t runesInPanelRow = 5;

DEFINE_VIEW(PartnerRuneTip)

void PartnerRuneTip::onCreated() {
    mScroll->WireCells<PartnerRuneUI>([this](PartnerRuneUI& cell) {
        cell.actionClickRune = [this](RunePtr rune) { OnClickRune(rune); };
        cell.actionDoubleClickRune = [this](RunePtr rune) { OnClickDoubleRune(rune); };
    });
    mTabs->chosen = [this](int slot) {
        if (const auto tell = host_.slotChosen) tell(slot);
        SetParnter(PartnerPtr(mPartner), slot, host_);
    };
}

RunePtr PartnerRuneTip::worn() const {
    return mPartner ? TeamManager::Instance->runes->GetRuneByPartner(mPartner->id, nowItemType) : nullptr;
}

void PartnerRuneTip::SetParnter(const PartnerPtr& hero, int slot, Host host) {
    if (!host.wearerChosen) host.wearerChosen = host_.wearerChosen;
    host_ = std::move(host);
    mPartner = hero;
    nowItemType = slot;
    mRuneInfo = worn();
    mTabs->RefreshEquipPage(slot, [hero](int one) { return hero && TakesRune(*hero, one); });
    mScroll->ShowList(Padded(RunesForSlot(slot, typeList), runesInPanelRow));
    RefreshPage();
}

void PartnerRuneTip::onUpdate() {
    if (!std::exchange(stale_, false)) return;
    if (mRuneInfo) mRuneInfo = TeamManager::Instance->runes->GetRune(mRuneInfo->ID);
    mScroll->ShowList(Padded(RunesForSlot(nowItemType, typeList), runesInPanelRow), false);
    RefreshPage();
}

// Each rune that comes off a hero is paid for.
int PartnerRuneTip::putOnCost() const {
    const RunePtr old = worn();
    return TakeOffCost(bool(old) + (mRuneInfo && mRuneInfo != old && mRuneInfo->PartnerID > 0));
}

void PartnerRuneTip::RefreshPage() {
    constexpr int replace = 410665, putOn = 410666;
    const RunePtr old = worn();
    const bool another = mRuneInfo && mRuneInfo != old;
    MarkRune(mTrSelect, *mScroll, mRuneInfo.get());
    mLabCost->object().setActive(old || (mRuneInfo && mRuneInfo->PartnerID > 0));
    mLabCost->setText(putOnCost());
    PlaceX(&mLabCost->object(), old && another ? 254 : 330);
    mTrBtn1->setActive(old != nullptr);
    PlaceX(mTrBtn1, another ? 329 : 413);
    mTrBtn2->setActive(another);
    mLabBtn2->setText(LanguageManager::GetLanguage(old ? replace : putOn));
    RefreshTip(true);
}

void PartnerRuneTip::RefreshTip(bool show) {
    const RunePtr old = worn();
    show&& old&& mRuneInfo&& mRuneInfo != old ? mTrRuneTip->ShowOnHero(*old, *mRuneInfo) : mTrRuneTip->Hide();
}

void PartnerRuneTip::OnClickRune(const RunePtr& rune) {
    mRuneInfo = rune;
    RefreshPage();
    if (const auto tell = host_.runeChosen) tell(rune);
    SelectRuneWindow::SlideOut();
}

void PartnerRuneTip::OnClickDoubleRune(const RunePtr& rune) {
    const auto tell = host_.wearerChosen;
    if (tell && rune->PartnerID > 0 && rune->PartnerID != mPartner->id) tell(rune->PartnerID, rune->ItemType);
}

void PartnerRuneTip::OnClickBtn1() {
    GameUtils::PlaySound("click");
    const RunePtr old = worn();
    if (!old) return;
    if (TeamManager::Instance->Gold() < TakeOffCost(1)) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    TeamManager::Instance->runes->RuneEquip(old->ID, mPartner->id, false);
}

void PartnerRuneTip::OnClickBtn2() {
    GameUtils::PlaySound("click");
    if (!mRuneInfo || mRuneInfo->PartnerID == mPartner->id) return;
    if (TeamManager::Instance->Gold() < putOnCost()) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    TeamManager::Instance->runes->RuneEquip(mRuneInfo->ID, mPartner->id, true);
}

void PartnerRuneTip::OnClickSelect() {
    GameUtils::PlaySound("click");
    if (const auto tell = host_.showEquipPage) tell(false);
    const auto filter = [self = Handle(this)](const RuneKinds& kinds) {
        if (!self) return;
        self->typeList = kinds;
        self->mScroll->ShowList(Padded(RunesForSlot(self->nowItemType, kinds), runesInPanelRow, 25));
        MarkRune(self->mTrSelect, *self->mScroll, self->mRuneInfo.get());
    };
    const auto back = [self = Handle(this)](bool show) {
        if (self && self->host_.showEquipPage) self->host_.showEquipPage(show);
    };
    UIManager::Instance()->OpenWindowByParam<SelectRuneWindow>({SelectRuneType::RuneScroll, filter, back, 0, typeList});
}

void PartnerRuneTip::OnClickClick() {
    RefreshTip(false);
    const Host host = host_;
    if (host.runeChosen) host.runeChosen(nullptr);
    if (host.closed) host.closed();
    SelectRuneWindow::CloseNow();
}

}  // namespace game
