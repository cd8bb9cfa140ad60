// The hero windows where they show something else: a second form, the roaming map, and the tavern's contracts.
#include "campaign/roam/new_roam_map_window.h"
#include "doors/hero.h"
#include "hero/book/partner_book_window.h"
#include "hero/contracts/partner_shop_window.h"
#include "hero/detail/partner_window.h"
#include "kit/items/item_confirm_window.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "schema/hero.wire.h"
#include "schema/shops.wire.h"

namespace game {

WALK(HeroTransformed) {
    const PartnerPtr thessa = TeamManager::Instance->GetPartnerByConfigID(1011);
    Door::OpenPartner(thessa);
    PartnerWindow& window = station<PartnerWindow>("herself");
    const HeroOverview& overview = *window.overview;
    const std::string name = overview.mLabName->text();
    MUST_EQ(overview.mLabProperties[5]->text(), std::to_string(thessa->AttackRange()));
    tap("card/transform");
    MUST(overview.mLabName->text() != name);
    MUST_EQ(overview.mLabProperties[5]->text(), std::to_string(thessa->ChangeAttackRange()));
    station("transformed");
    tap("tabs/attribute");
    station("stats");

    tap("PartnerWindow/next");
    tap("PartnerWindow/previous");
    MUST_EQ(overview.mLabName->text(), name);
}

WALK(HeroOnTheRoamingMap) {
    TeamManager::Instance->ChangeStage(StageType::RoamStage);
    UNTIL(opened<NewRoamMapWindow>() && !opened("LoadingWindow"));
    Door::OpenPartnerBook();
    const PartnerBookWindow& book = station<PartnerBookWindow>("only-his-own");
    for (const ScrollItem& entry : book.mScroll->items()) MUST(entry.as<BookItemInfo>()->uiType < BookItemUIType::Line);

    tap("scroll/1002/UnlockedBookUI/root");
    station<PartnerWindow>("to-look-at");
    MUST(!canTap("PartnerWindow/comments"));
    tap("PartnerWindow/starUp");
    UNTIL(seesNotice(3232));
    MUST(sent<NFMsg::PartnerStarUpReq>().empty());
    tap("mWdRight/close");
    tap("PartnerBookWindow/close");
    window<NewRoamMapWindow>();
}

WALK(HeroTavernContracts) {
    constexpr int bramsContract = 2001;
    const TeamManager& team = *TeamManager::Instance;
    const int owned = team.GetItemCountByConfigID(bramsContract);
    Door::OpenPartnerShop(PartnerShopWindow::tavernPage);
    PartnerShopWindow& shop = window<PartnerShopWindow>();
    const auto offer = [&shop]() -> const engine::Component* {
        for (const auto& cell : shop.mScroll->cells())
            if (const auto* one = cell->Data().as<GoodsPtr>(); one && (*one)->ItemID() == bramsContract)
                return cell.get();
        return nullptr;
    };
    UNTIL(offer());
    tap(offer()->object().find("buy"));
    station<ItemConfirmWindow>("question");
    tap("ItemConfirmWindow/ok");
    UNTIL(team.GetItemCountByConfigID(bramsContract) == owned + 1);
    station("bought");
    MUST_EQ(sent<NFMsg::PubContractBuyReq>().size(), 1);
}

}  // namespace game
