#include "modes/mercenary/run/shop/mercenary_shop_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/base/log.h"
#include "engine/ui/unseen.h"
#include "figures/preview_utils.h"
#include "hero/growth/partner_level_up_window.h"
#include "kit/currency/currency_window.h"
#include "kit/gear/gear_looks.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_tip.h"
#include "modes/mercenary/run/hero/dismissal.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/shop/hiring_rules.h"
#include "modes/mercenary/run/shop/mercenary_shop_tip.h"
#include "modes/mercenary/run/team/mercenary_team_window.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryShopWindow)

namespace {

int hintOfRound(int difficulty, int round) {
    constexpr int lineups = 410121, interest = 410122, locking = 410123, refreshing = 410124;
    switch (difficulty) {
        case 1: return round >= 4 ? interest : 0;
        case 2: return round % 2 == 0 ? interest : lineups;
        case 3: return round % 2 == 0 ? locking : refreshing;
        default: return 0;
    }
}

void showOdds(const std::vector<Handle<engine::ui::Label>>& labels, int level) {
    const auto* odds = row<MercenaryLevelData>(level);
    for (std::size_t i = 0; i < labels.size(); ++i)
        labels[i]->setText(
            odds && i < odds->protectShopPartnerRate.size() ? engine::join(odds->protectShopPartnerRate[i], "%") : "");
}

}  // namespace

void MercenaryShopWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (int slot = 0; const auto& cell : mShopPartnerList) {
        cell->actionClickItem = [this, slot](const PartnerData& offer) { OnClickItem(slot, offer); };
        cell->index = slot++;
    }
    TouchListener::of(*trPos).dragOver = [this](Node&, Node* dragged) { OnDragOver(dragged); };
}

void MercenaryShopWindow::OnOperateRelatedWindow() {
    UIManager::Instance()->OpenRelatedWindow<MercenaryTeamWindow>(this);
    CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMercenary);
}

void MercenaryShopWindow::OnRegisterEvent() {
    MercenaryManager& run = *MercenaryManager::Instance;
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    const auto refreshCosts = [this](auto&&...) {
        RefreshCosts();
        showPlaces();
    };
    whileOpen += run.actionPartnerRefresh.add([this](bool, const std::vector<int>&) { RefreshShopItem(); });
    whileOpen += run.actionShopLock.add([this](bool) { RefreshLock(); });
    whileOpen += run.actionItemUpdate.add(refreshCosts);
    whileOpen += run.actionAttributeChange.add(refreshCosts);
    whileOpen += run.actionPartnerChange.add(refreshCosts);
    whileOpen += run.actionReconnected.add([this] { RefreshShopItem(); });
    whileOpen += run.actionPartnerShopBuyResult.add([this](int slot, bool bought) {
        if (bought && std::size_t(slot) < mShopPartnerList.size())
            mShopPartnerList[std::size_t(slot)]->SetData(nullptr);
    });
    whileOpen += run.actionPartnerAttributeChange.add([this](PartnerInfo& hero, AttributeName name, int, int) {
        if (name != AttributeName::level) return;
        GameNotice::ShowPopShowWnd(PopShowType::MercenaryLevelUp,
                                   PartnerLevelUpWindow::Param{hero.shared_from_this(), PartnerPlace::mercenary});
        RefreshCosts();
    });
}

void MercenaryShopWindow::OnUnRegisterEvent() {
    dropReplica();
    trTips->setActive(false);
    for (const auto& cell : mShopPartnerList) cell->SetData(nullptr);
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void MercenaryShopWindow::OnOpenWindow() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    mTrLock->object().setActive(!run.IsFirstDifficulty());
    texRemove->object().setActive(!run.IsFirstDifficulty());
    mTrFateBtn->setActive(run.HasSelectFate());
    PlaceX(goTipBtn, run.HasSelectFate() ? -392 : -262);
    RefreshCosts();
    RefreshTip();
    showPlaces();
    showHint();
    showWin = true;
    RefreshShopItem();
    actorLoadEnd = true;
}

// ---- what is shown

void MercenaryShopWindow::RefreshShopItem() {
    const std::vector<const PartnerData*> offers = MercenaryManager::Instance->ShopPartnerList();
    for (std::size_t i = 0; i < mShopPartnerList.size(); ++i) {
        mShopPartnerList[i]->SetData(i < offers.size() ? offers[i] : nullptr);
        if (showWin) mShopPartnerList[i]->ShowWin();
    }
    if (showWin) engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    showWin &= offers.empty();                               // those of an event are still to come
    RefreshLock();
}

void MercenaryShopWindow::RefreshCosts() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    ShowPrice(*mLabRefreshGold, run.Rules().shopRefreshCost, run.MercenaryCoin());
    for (const auto& cell : mShopPartnerList) cell->RefreshCost();
}

void MercenaryShopWindow::RefreshLock() {
    mTrLock->setSprite(MercenaryManager::Instance->shopLock ? "zhaomu-suo1" : "zhaomu-suo2");
}

void MercenaryShopWindow::RefreshTip() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    const bool hasNext = run.Level() < run.MaxLevel();
    showOdds(rateList, run.Level());
    showOdds(nextRateList, run.Level() + 1);
    mTrRate2->setActive(hasNext);
    PlaceX(mTrRate1, !hasNext ? 30 : GameSetting::LanguagePackage == LanguageType::Chinese ? -35 : 0);
}

void MercenaryShopWindow::showPlaces() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    mLabPartner->setText(engine::join(run.GetCombatPartners().size(), "/", run.MaxFormationNum()));
}

void MercenaryShopWindow::showHint() {
    const int hint = hintOfRound(MercenaryManager::Instance->Rules().id, MercenaryManager::Instance->Round());
    trLabel->object().setActive(hint != 0);
    trLabel->setText(LanguageManager::GetLanguage(hint));
}

// ---- buttons

void MercenaryShopWindow::OnClickItem(int slot, const PartnerData& offer) {
    switch (const HireRefusal refusal = RefusalToHire(*MercenaryManager::Instance, offer)) {
        case HireRefusal::None: return MercenaryManager::Instance->BuyShop(slot);
        case HireRefusal::NoCoin: return GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
        default: return GameNotice::ShowNotcie(int(refusal));
    }
}

void MercenaryShopWindow::OnClickLock() {
    constexpr int noticeNothingToLock = 3037;
    MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    if (!run.shopLock && std::ranges::none_of(run.ShopPartnerList(), std::identity()))
        return GameNotice::ShowNotcie(noticeNothingToLock);
    run.LockShop();
}

void MercenaryShopWindow::OnClickRefresh() {
    constexpr int noticeLocked = 3036;
    MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    if (run.shopLock) return GameNotice::ShowNotcie(noticeLocked);
    if (run.MercenaryCoin() < run.Rules().shopRefreshCost)
        return GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
    showWin = true;
    run.RefreshShop();
}

void MercenaryShopWindow::OnClickPartnerTip() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<MercenaryFateTip>();
}

void MercenaryShopWindow::OnPressTip(bool pressed) { trTips->setActive(pressed); }

void MercenaryShopWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow<MercenaryShopTip>();
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- dismissal

// Nothing else of the window reacts, and the list that the hero came from stands still.
void MercenaryShopWindow::OnDragOver(Node* dragged) {
    auto* cell = dragged ? dragged->getInParents<MercenaryPartnerUI>() : nullptr;
    if (!cell || !cell->info() || goPartnerUI || MercenaryManager::Instance->IsFirstDifficulty()) return;
    dragPartner = cell->info();
    lastTouchIndex = engine::ui::currentTouchId();
    goPartnerUI = &engine::copy(cell->object(), trUI);
    TouchListener::of(*dragged).dragEnd = [self = Handle<MercenaryShopWindow>(this)](Node&) {
        if (self) self->UpdateDrag();
        if (self) self->OnDragEnd();
    };

    std::vector<TouchArea*> areas;
    object().collect(areas);
    for (TouchArea* area : areas)
        if (area->enabled() && &area->object() != trPos.get()) switchedOff_.emplace_back(area);
    switchedOff_.emplace_back(dragged->get<engine::ui::DragForwarder>());
    for (const auto& part : switchedOff_)
        if (part) part->setEnabled(false);
    UpdateDrag();
}

void MercenaryShopWindow::UpdateDrag() {
    if (!goPartnerUI) return;
    if (const engine::ui::Touch* finger = engine::ui::touch(lastTouchIndex))
        goPartnerUI->setPosition(engine::ui::screenToWorld(finger->position));
    else
        dropReplica();  // the finger was taken away
}

void MercenaryShopWindow::OnDragEnd() {
    if (!goPartnerUI) return;
    const Vec2 offset =
        glm::abs(engine::ui::toLayer(goPartnerUI->position()) - engine::ui::toLayer(texRemove->object().position()));
    if (offset.x < float(texRemove->width() / 2) && offset.y < float(texRemove->height() / 2))
        AskToDismiss(dragPartner);
    dropReplica();
}

void MercenaryShopWindow::dropReplica() {
    for (const auto& part : std::exchange(switchedOff_, {}))
        if (part) part->setEnabled(true);
    if (goPartnerUI) engine::destroy(goPartnerUI.get());
    dragPartner = nullptr;
}

}  // namespace game
