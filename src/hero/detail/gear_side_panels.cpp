#include "hero/detail/gear_side_panels.h"

#include "doors/campaign.h"
#include "hero/detail/hero_rules.h"
#include "hero/detail/partner_window.h"
#include "items/equipment/partner_forge_tip.h"
#include "items/runes/partner_rune_tip.h"
#include "items/runes/select_rune_window.h"
#include "items/runes/sets/rune_exchange_tip.h"
#include "items/runes/workshop/partner_forge_reset_tip.h"
#include "items/runes/workshop/rune_decompose_tip.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/partner_returns.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GearSidePanels)

void GearSidePanels::Init(PartnerWindow& window) {
    window_ = &window;
    adventure_.Init(mTrAdventurePage);
    forge_.Init(mTrForgeTip);
    runes_.Init(mTrRuneTip);
    reset_.Init(mTrRuneResetTip);
    decompose_.Init(mTrRuneDecompose);
}

void GearSidePanels::Listen(engine::Subscriptions& whileOpen) {
    using Glow = PartnerForgeResetTip::Glow;
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.returns->actionPartnerForge.add(
        [this](std::int64_t hero, int slot, bool succeeded) { OnPartnerForge(hero, slot, succeeded); });
    whileOpen += team.runes->actionRuneUpdate.add([this](const RunePtr& rune, bool) { OnRuneUpdate(*rune); });
    whileOpen += team.runes->actionRuneReset.add([this](const RunePtr& rune, bool rolled) {
        if (mRuneResetTip && rune->PartnerID == window_->Hero()->id)
            mRuneResetTip->RefreshUI(rolled ? Glow::Waiting : Glow::Current);
    });
    whileOpen += team.runes->actionRuneSell.add([this](const std::vector<NFMsg::MsgRewardItem>&) {
        if (!decompose_.IsOpen()) return;
        mRuneResetTip->RefreshUI();
        mRuneDecomposeTip->ShowList();
    });
    whileOpen += team.runeSets->actionEquipRuneSet.add([this](const NFMsg::EquipRuneSetAck&) {
        if (mRuneExchangeTip) mRuneExchangeTip->EquipRuneSetRefresh();
    });
}

template <class Tip> Tip* GearSidePanels::Make(Handle<Tip>& tip, Node* place) {
    if (!tip) tip = GetNewUI<Tip>(*window_, place, Tip::kind);
    window_->ReSortPanel();
    return tip.get();
}

// ---- one at a time

void GearSidePanels::ShowOnly(SlidePanel* shown) {
    if (shown != &adventure_) window_->equipPanel->MarkLevel(level_ = 0);
    if (shown != &forge_ && mPartnerForgeTip) mPartnerForgeTip->ResetTargetLevel();
    if (shown != &runes_ && runes_.IsOpen()) {
        mPartnerRuneTip->RefreshTip(false);
        window_->equipPanel->PreviewRune(nullptr);
        SelectRuneWindow::SlideOut();
    }
    decompose_.Show(false);
    for (SlidePanel* panel : {&adventure_, &forge_, &runes_, &reset_}) panel->Show(panel == shown);
    mTrAdventureBk->setActive(shown != nullptr);
    side_ = shown == &forge_   ? Side::Forge
            : shown == &runes_ ? Side::Runes
            : shown == &reset_ ? Side::RuneReset
                               : Side::None;
}

void GearSidePanels::BringBack(Side side) {
    if (side == Side::Forge) ToggleForge();
    if (side == Side::Runes) ToggleRunes();
    if (side == Side::RuneReset) ToggleRuneReset();
}

void GearSidePanels::CloseAll() { ShowOnly(nullptr); }

void GearSidePanels::Park() {
    SelectRuneWindow::CloseNow();
    CloseAll();
    for (SlidePanel* panel : {&adventure_, &forge_, &runes_, &reset_, &decompose_}) panel->Park();
    HideRuneSets();
}

void GearSidePanels::OnClickCloseAdventure() { Closer()(); }

std::function<void()> GearSidePanels::Closer() {
    return [this] {
        GameUtils::PlaySound("page");
        CloseAll();
    };
}

std::function<void(int)> GearSidePanels::SlotChooser() {
    return [this](int slot) { window_->ChangeEquipType(slot); };
}

void GearSidePanels::ShowLevel(int level) {
    window_->equipPanel->MarkLevel(level_ = level);
    Door::ShowLevelPanel(*window_, *mTrLevelPlace, level);
    ShowOnly(&adventure_);
}

// ---- forge

void GearSidePanels::ToggleForge() {
    const PartnerPtr& hero = window_->Hero();
    if (!CheckUnlocked(FunType::duanzao) || Door::CheckRoamMap(true) || !hero->GetEquip(window_->nowItemType())) return;
    if (forge_.IsOpen()) return CloseAll();
    if (!Make(mPartnerForgeTip, mTrForgeTip)) return;
    mPartnerForgeTip->SetParnter(hero, window_->nowItemType(), Closer(), SlotChooser());
    ShowOnly(&forge_);
}

void GearSidePanels::OnPartnerForge(std::int64_t hero, int slot, bool succeeded) {
    window_->MarkStale();
    if (hero != window_->Hero()->id || slot != window_->nowItemType() || !forge_.IsOpen()) return;
    mPartnerForgeTip->ShowSuccess(succeeded, [window = Handle(window_)] {
        if (window) window->MarkStale();
    });
}

// ---- runes

void GearSidePanels::ToggleRunes() {
    constexpr int opensAtLevel = 1030;
    const PartnerInfo& hero = *window_->Hero();
    const int level = FunManager::GetOpenLevel(FunType::rune);
    if (!FunManager::IsOpen(FunType::rune) || hero.Level() < level) return GameNotice::ShowNotcie(opensAtLevel, level);
    if (Door::CheckRoamMap(true) || !hero.GetEquip(window_->nowItemType())) return;
    runes_.IsOpen() ? CloseAll() : OpenRunes();
}

void GearSidePanels::OpenRunes() {
    if (!Make(mPartnerRuneTip, mTrRuneTip)) return;
    ShowOnly(&runes_);
    mPartnerRuneTip->SetParnter(window_->Hero(), window_->nowItemType(),
                                {.closed = Closer(),
                                 .runeChosen = [this](const RunePtr& rune) { window_->equipPanel->PreviewRune(rune); },
                                 .showEquipPage = [this](bool show) { window_->ShowEquipPage(show); },
                                 .slotChosen = SlotChooser(),
                                 .wearerChosen = [this](std::int64_t hero, int slot) { OnWearerChosen(hero, slot); }});
}

void GearSidePanels::OnWearerChosen(std::int64_t hero, int slot) {
    const PartnerPtr wearer = TeamManager::Instance->GetPartner(hero);
    if (!wearer) return;
    window_->ResetWindow(wearer);
    window_->ChangeEquipType(slot);
    OpenRunes();
}

void GearSidePanels::OnRuneUpdate(const RuneItemInfo& rune) {
    window_->MarkStale();
    if (mPartnerRuneTip) mPartnerRuneTip->RefreshScroll();
    if (rune.PartnerID < 1 || rune.PartnerID != window_->Hero()->id) return;
    if (rune.ItemType == window_->nowItemType()) window_->equipPanel->ShowRuneEffect();
    if (!runes_.IsOpen()) window_->ShowSlotEffect(rune.ItemType);
}

void GearSidePanels::ToggleRuneReset() {
    const RunePtr rune = TeamManager::Instance->runes->GetRuneByPartner(window_->Hero()->id, window_->nowItemType());
    if (!rune || QualityType(rune->Quality()) != QualityType::Red || Door::CheckRoamMap(true)) return;
    if (reset_.IsOpen()) return CloseAll();
    if (!Make(mRuneResetTip, mTrRuneResetTip)) return;
    mRuneResetTip->SetPartner(window_->Hero(), window_->nowItemType(), SlotChooser(), Closer(),
                              [this] { OnRuneNotEnough(); });
    ShowOnly(&reset_);
}

void GearSidePanels::OnRuneNotEnough() {
    const RunePtr rune = TeamManager::Instance->runes->GetRuneByPartner(window_->Hero()->id, window_->nowItemType());
    const auto* kind = rune ? expectedRow<RuneData>(rune->Value()) : nullptr;
    if (!kind || !Make(mRuneDecomposeTip, mTrRuneDecompose)) return;
    PlaceX(&mRuneDecomposeTip->object(), -590);
    mRuneDecomposeTip->SetDatas(kind, row<RuneCombinData>(kind->drawId));
    mRuneDecomposeTip->ShowList();
    decompose_.Show(true);
}

bool GearSidePanels::ToggleRuneSets() {
    if (!CheckUnlocked(FunType::rune) || Door::CheckRoamMap(true)) return false;
    if (mRuneExchangeTip && mRuneExchangeTip->object().activeInHierarchy() &&
        std::abs(mRuneExchangeTip->object().localPosition().x) <= 1) {
        HideRuneSets();
        return false;
    }
    if (!Make(mRuneExchangeTip, &object())) return false;
    mRuneExchangeTip->SetPartner(window_->Hero());
    return true;
}

void GearSidePanels::HideRuneSets() {
    if (mRuneExchangeTip) mRuneExchangeTip->ShowPage(false);
}

}  // namespace game
