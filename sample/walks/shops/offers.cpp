// The limited offers, on a Saturday, when all of them are open.
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "shops/gifts/gift_select_window.h"
#include "shops/offers/gift_window.h"
#include "ui/notice/toasts.h"

namespace game {

WALK_FROM_START(ShopOffers) {
    server().clock.advance(3 * sample::Clock::day);
    signIn();
    const TeamManager& team = *TeamManager::Instance;
    const auto takePrize = [this] {
        window("PrizeWindow");
        seconds(1);
        tap(Vec2(40, 40));
        UNTIL(!opened("PrizeWindow"));
        MUST(!GameNotice::StopItemNotice());
    };
    tap("MainWindow/offers");
    station<GiftWindow>("event-packs");

    tap("mGrid/BargainPrice1");
    tap("mPack1/mTrBuy");
    UNTIL(seesNotice(3174));
    tap("mTrCard/slot");
    tap("GiftSelectUI#1");
    seconds(2);
    station<GiftSelectWindow>("choose-card");
    tap("GiftSelectWindow/ok");
    station("day-pack");
    const int cards = team.GetItemCountByConfigID(6011);
    tap("mPack1/mTrBuy");
    takePrize();
    MUST_EQ(team.GetItemCountByConfigID(6011), cards + 1);
    MUST(!canTap("mGrid/BargainPrice1"));

    tap("mGrid/BargainPrice7");
    tap("mPack2/slot");
    tap("GiftSelectWindow/ok");
    UNTIL(seesNotice(3286));  // the card of before is no hero
    tap("GiftSelectUI#2");
    seconds(2);
    station("choose-hero");
    tap("GiftSelectWindow/ok");
    tap("mPack2/mTrBuy");
    UNTIL(sees("Bought") && !GameNotice::StopItemNotice());
    seconds(6);
    station("week-packs");

    tap("mGrid/WeekGift");
    tap("mTrFree");
    UNTIL(team.HasTeamFlag(TeamFlag::weekFreeGift));
    station("weekend");
    tap("WeekGiftPage/mTrBuy");
    UNTIL(!canTap("mGrid/WeekGift"));

    tap("mGrid/NewbieGift");
    seconds(5);
    station("newcomer");
    tap("NewbieGiftPage/buy");
    takePrize();

    tap("mGrid/LevelGift");
    tap("LevelGiftPage/0/mTrBtn");
    takePrize();
    MUST_EQ(team.LevelGiftFlag(), 1);
    seconds(6);
    station("level-gifts");

    tap("mGrid/FirstPurchase");
    station("first-purchase");
    tap("FirstPurchasePage/claim");
    UNTIL(team.GetPartnerByConfigID(1010) && canTap("PartnerTextureWindow/close"));
    seconds(1);
    tap("PartnerTextureWindow/close");
    UNTIL(canTap("PartnerGetWindow/ok"));
    seconds(1.5);
    tap("PartnerGetWindow/ok");
    UNTIL(canTap("mGrid/RechangeGift") && !canTap("mGrid/FirstPurchase"));
    tap("mGrid/RechangeGift");
    tap("RechangeGiftUI#0/mSprBtn");
    takePrize();
    seconds(8);
    station("recharge");
    tap("RechangeGiftUI#3/mSprBtn");
    UNTIL(seesNotice(3300));
}

}  // namespace game
