#include "shops/offers/rechange_gift_page.h"

#include "content/language_manager.h"
#include "model/rows.h"
#include "player/player_gifts.h"
#include "player/team_manager.h"
#include "schema/tables/shop_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RechangeGiftUI)
DEFINE_VIEW(RechangeGiftPage)

void RechangeGiftUI::OnShow(const RechargeGiftData* const& tier) {
    const PlayerGifts& gifts = *TeamManager::Instance->gifts;
    const bool claimed = gifts.RechargeGiftReceived(tier->id), due = gifts.CanReceiveRechargeGift(tier->id);
    mLabCost->setText(tier->needMoney);
    mReward->Show(tier->reward);
    mSprBtn->object().setActive(!claimed);
    mTrDone->setActive(claimed);
    mSprBtn->setColor(engine::rgb(due ? 0xffffff : 0));  // a black sprite is drawn grey
    mLabBtn->setText(due ? LanguageManager::GetLanguage(126)
                         : engine::join(gifts.RechargeMoney(), "/", tier->needMoney));
}

void RechangeGiftUI::OnClickOK() {
    constexpr int notReached = 3300;
    GameUtils::PlaySound("click");
    PlayerGifts& gifts = *TeamManager::Instance->gifts;
    const int tier = Data()->id;
    if (gifts.RechargeGiftReceived(tier)) return;
    if (!gifts.CanReceiveRechargeGift(tier)) return GameNotice::ShowNotcie(notReached);
    gifts.RechargeGift(tier);
    GameNotice::HoldToastsForAnswer();
}

// ---- the page

void RechangeGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->gifts->actionRechargeGiftSuccess.add([this](int) { mScroll->RefreshCurrent(true); });
}

void RechangeGiftPage::OnOpenPage() {
    std::vector<const RechargeGiftData*> tiers;
    for (const RechargeGiftData& tier : LoaderManager::Instance->GetAllConfigData<RechargeGiftData>())
        tiers.push_back(&tier);
    std::ranges::sort(tiers, {}, [](const RechargeGiftData* tier) {
        return std::pair(TeamManager::Instance->gifts->RechargeGiftReceived(tier->id), tier->id);
    });
    mScroll->ShowList(tiers);
}

}  // namespace game
