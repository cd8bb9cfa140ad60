// The tavern: a hero for gold, a refresh, a hero for coins.
#include "doors/tavern.h"

#include "hero/book/partner_book_window.h"
#include "hero/story/partner_get_window.h"
#include "hero/story/partner_texture_window.h"
#include "modes/tavern/pub_contract_tip_window.h"
#include "modes/tavern/pub_select_window.h"
#include "modes/tavern/pub_shop_detail_window.h"
#include "modes/tavern/pub_shop_window.h"
#include "modes/tavern/pub_stage.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "schema/shops.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/notice/weekly_confirm_window.h"

namespace game {

WALK(TavernRecruits) {
    constexpr int orla = 1004, tansy = 1016, heroCoin = 5;
    TeamManager& team = *TeamManager::Instance;
    const int gold = team.Gold(), coins = team.GetItemCountByConfigID(heroCoin);
    const auto welcome = [&](int hero) {
        UNTIL(team.GetPartnerByConfigID(hero));
        station<PartnerTextureWindow>("artwork");
        seconds(2);
        tap("PartnerTextureWindow/close");
        window<PartnerGetWindow>();
        seconds(3);
        station("reveal");
        tap("PartnerGetWindow/ok");
    };

    tap("scene:pub");
    UNTIL(canTap("PubShopWindow/1004/buy"));
    station("guests");
    tap("PubShopWindow/1004/buy");
    station<WeeklyConfirmWindow>("question");
    tap("WeeklyConfirmWindow/ok");
    welcome(orla);
    MUST_EQ(team.Gold(), gold - 8000);
    MUST(Stage::GetStage<PubStage>()->Actors()[2].IsEmpty());
    station("recruited");

    tap("PubShopWindow/refresh");
    UNTIL(sees("in 9 refreshes"));
    station("rare");
    tap("PubShopWindow/details");
    station<PubShopDetailWindow>("qualities");
    tap("PubShopDetailWindow/close");

    tap("PubShopWindow/choice");
    tap("text:Tansy");
    station<PubSelectWindow>("choice");
    tap("PubSelectWindow/choose");
    confirm();
    welcome(tansy);
    MUST_EQ(team.GetItemCountByConfigID(heroCoin), coins - 10);
    tap("PubSelectWindow/choose");
    UNTIL(seesNotice(3188));
    tap("PubSelectWindow/close");

    station<PubShopWindow>("back");
    tap("PubShopWindow/close");
    station("MainWindow", "city");
    tap("MainWindow/hero");
    station<PartnerBookWindow>("book");
    const auto isInTheBook = [&](int hero) { return canTap(engine::join("scroll/", hero, "/UnlockedBookUI/root")); };
    for (int swipes = 0; swipes < 4 && !(isInTheBook(orla) && isInTheBook(tansy)); ++swipes) {
        swipe(Vec2(640, 400), {0, 200});
        seconds(1);
    }
    MUST(isInTheBook(orla) && isInTheBook(tansy));
}

WALK(TavernContractGroups) {
    receive(NFMsg::LoadPubContractAck{.shopitems = {{302, 1}}});
    Door::OpenContractTip(ContractTipType::PubSelect);
    PubContractTipWindow& groups = station<PubContractTipWindow>("groups");
    MUST_EQ(groups.mListBk[2]->spriteName(), "fb-xqd1");
    MUST_EQ(groups.mListBk[1]->spriteName(), "fb-xqd1-1");
    tap(groups.mListIcon[14]);
    MUST(station<TipsWindow>("contract").mLabTitle->text().find("Tansy") != std::string::npos);
}

}  // namespace game
