#include "modes/mercenary/run/shop/mercenary_shop_tip.h"

#include <algorithm>

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/lobby/fates/fate_rules.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryShopTip)

static constexpr float shopTipShown = -274, shopTipAway = 600;  // at the right edge

void MercenaryShopTip::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mScroll->WireCells<FateSatisfyUI>([this](FateSatisfyUI& cell) {
        cell.GetSelectID = [this] { return selectID; };
        cell.IsLimit = [this](int hero) { return limitList && std::ranges::count(*limitList, hero); };
    });
    for (const Page tab : {Incomplete, Complete}) {
        mBtns.at(tab)->SetInfo("grxx-js2", "grxx-js1", {1, 1, 1, 1}, {1, 1, 1, 1});
        TouchListener::of(mBtns[tab]->object()).click = [this, tab](Node&) {
            GameUtils::PlaySound("page");
            if (std::exchange(page, tab) != tab) RefreshScroll();
        };
    }
}

void MercenaryShopTip::OnRegisterEvent() {
    MercenaryManager& run = *MercenaryManager::Instance;
    whileOpen += run.actionPartnerRefresh.add([this](bool, const std::vector<int>& slots) {
        const bool isStillThere = std::size_t(shopIndex) < slots.size() && slots[std::size_t(shopIndex)] == selectID;
        if (!isStillThere) slideOut();
    });
    whileOpen += run.actionPartnerShopBuyResult.add([this](int slot, bool bought) {
        if (bought && slot == shopIndex) slideOut();
    });
    whileOpen +=
        TeamManager::Instance->endless->actionQueryMercenaryLimit.add([this](int, const std::vector<int>& heroes) {
            limitList = heroes;
            mScroll->RefreshCurrent(true);
        });
}

void MercenaryShopTip::OnOpenWindow() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    dock();
    if (!limitList) TeamManager::Instance->endless->MercenaryQueryLimit(run.configID);
    const std::vector<const PartnerData*> offers = run.ShopPartnerList();
    const PartnerData* offer = std::size_t(shopIndex) < offers.size() ? offers[std::size_t(shopIndex)] : nullptr;
    selectID = offer ? offer->id : 0;
    collectFates();
    RefreshScroll();
}

void MercenaryShopTip::OnCloseWindow() {
    shopIndex = -1;
    page = Incomplete;
    limitList.reset();
}

void MercenaryShopTip::dock() {
    const bool right = side() > 0;
    engine::ui::setParent(mTrTip, right ? mWdRight : mWdLeft);
    PlaceX(mTrTip, side() * (hasOpen ? shopTipShown : shopTipAway));
    if (!hasOpen) SlideX(mTrTip, side() * shopTipShown);
    PlaceX(mTrBack, right ? 213 : -211);
    mTrBack->setLocalScale({side(), 1, 1});
    PlaceX(&mLabDes->object(), right ? -239 : -162);
    PlaceX(&mBtns.at(Incomplete)->object(), right ? 61 : -186);
    PlaceX(&mBtns.at(Complete)->object(), right ? 192 : -55);
    PlaceX(mTrBK, side() * 37);
}

void MercenaryShopTip::slideOut() {
    SlideX(mTrTip, side() * shopTipAway, [this] { Close(); });
}

void MercenaryShopTip::collectFates() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    const std::vector<PartnerPtr> hired = run.GetPartnerList();
    std::vector<PartnerPtr> withOffer = hired;
    if (selectID >= 1 && !run.GetPartnerByConfigID(selectID))
        if (PartnerPtr offer = PartnerInfo::NewPartnerInfo(0, selectID)) withOffer.push_back(std::move(offer));

    mListFate1.clear();
    mListFate2.clear();
    for (const PartnerPtr& hero : withOffer)
        for (const FatePtr& fate : hero->GetFates()) {
            std::vector<FatePtr>& list = fate->CanWork(hired) ? mListFate2 : mListFate1;
            if (!IsFateReached(*fate, run.configID) && !std::ranges::count(list, fate)) list.push_back(fate);
        }
    std::ranges::sort(mListFate1, {}, [&](const FatePtr& fate) {
        return std::tuple(!std::ranges::count(fate->Partners(), selectID), fate->WorkNeedCount(withOffer),
                          fate->ConfigID());
    });
}

void MercenaryShopTip::RefreshScroll() {
    constexpr int textIncomplete = 410401, textComplete = 410402;
    const TeamManager& player = *TeamManager::Instance;
    const int raised = 2 + (player.MonthCard() > 0) + (player.SeasonCard() > 0);
    for (const Page tab : {Incomplete, Complete}) mBtns.at(tab)->RefreshSelect(tab == page);
    mScroll->ShowList(page == Incomplete ? mListFate1 : mListFate2);
    mLabDes->setText(LanguageManager::GetLanguage(page == Incomplete ? textIncomplete : textComplete, raised));
}

void MercenaryShopTip::OnClickClose() {
    GameUtils::PlaySound("click");
    slideOut();
}

}  // namespace game
