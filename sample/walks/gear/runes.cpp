// From the bag: the rune shop, rune sets, and making a rune from a drawing.
#include "items/bag/bag_window.h"
#include "items/runes/rune_shop_window.h"
#include "items/runes/rune_tip_window.h"
#include "items/runes/select_rune_window.h"
#include "items/runes/sets/rune_set_window.h"
#include "items/runes/workshop/rune_combin_window.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "schema/gear.wire.h"

namespace game {

WALK(GearRuneShopAndSets) {
    const TeamManager& team = *TeamManager::Instance;
    UNTIL(team.runeSets->runeSetList().size() == 3);  // their runes aren't for sale
    tap("MainWindow/bag");
    tap("BagWindow/rune");
    tap("runes/filter");
    tap("RuneToggleUI#0/pick");
    tap("RuneToggleUI#1/icon");
    station<SelectRuneWindow>("kinds");
    tap("SelectRuneWindow/back");
    UNTIL(!opened<SelectRuneWindow>());

    tap("runes/shop");
    station<RuneShopWindow>("shop");
    tap("RuneShopUI#1/buy");  // the first orange rune: the red drawing stands before it
    tap("ItemConfirmWindow/ok");
    seconds(3);  // the toast passes
    station<RuneTipWindow>("bought");
    MUST_EQ(team.RunePoint(), 3000 - 1200);
    tap("RuneTipWindow/close");
    tap("RuneShopUI#1/buy");
    UNTIL(seesNotice(3014));
    tap("RuneShopWindow/close");

    tap("runes/sets");
    auto& sets = window<RuneSetWindow>();
    tap("RuneSetWindow/BagRuneCell#0");
    tap("curRuneTip/main");
    UNTIL(RunesOfSet(RuneSetOf(1))[0]);
    MUST_EQ(RunesOfSet(RuneSetOf(1))[0]->Quality(), 5);
    station("added");
    tap("RuneSetWindow/BagRuneCell#0");
    MUST(sets.switchTip->object().active());
    station("compared");
    tap("curRuneTip/back");

    tap("RuneSetWindow/rename");
    type("NameInputWindow/input", "Ambush");
    tap("NameInputWindow/ok");
    UNTIL(seesNotice(3346));
    tap("RuneSetWindow/rename");
    type("NameInputWindow/input", "Hunt");
    tap("NameInputWindow/ok");
    UNTIL(sets.labCurSetName->text() == "Hunt");

    tap("RuneSetCell#3");
    confirm();
    UNTIL(team.runeSets->runeSetList().size() == 4);
    station("fourth-set");
    tap("RuneSetWindow/close");
    window<BagWindow>();
}

WALK(GearRuneDrawing) {
    constexpr int drawing = 5021;
    tap("MainWindow/bag");
    auto& bag = window<BagWindow>();
    const BagItemType tab = ItemInfo::NewItemInfo(drawing, 1)->BagItemType();
    tap(tab == BagItemType::mat ? "BagWindow/mat" : "BagWindow/item");
    const auto& entries = bag.mScrollItem->items();
    const auto place = std::ranges::find_if(entries, [](const ScrollItem& entry) {
        const ItemInfoPtr& item = entry.as<BagEntry>()->item;
        return item && item->ConfigId() == drawing;
    });
    MUST(place != entries.end());
    if (bag.Selected() != *place->as<BagEntry>()) tap(engine::join("BagItemUI#", place - entries.begin()));
    tap("BagWindow/use");
    tap("RuneCombinWindow/ok");
    UNTIL(seesNotice(3287));
    tap("RuneToggleUI#0/pick");
    swipe("RuneToggleUI#3/pick", {0, 400});
    tap("text:Thorn");
    station<SelectRuneWindow>("kind");
    tap("SelectRuneWindow/ok");
    tap("RuneCombinWindow/tabs/3");
    tap("RuneCombinWindow/ok");
    station("material-missing");
    MUST(sent<NFMsg::RuneCombinReq>().empty());

    tap("leftPage/PartnerRuneUI#0");
    station("decompose");
    tap("leftPage/decompose");
    UNTIL(TeamManager::Instance->GetItemCountByConfigID(5016) == 10);
    window("PrizeWindow");
    seconds(0.6);
    tap(Vec2(40, 40));
    tap("RuneCombinWindow/ok");
    seconds(3);  // the toast passes
    station<RuneTipWindow>("made");
    MUST(TeamManager::Instance->runes->GetRune(
        [](const RuneItemInfo& rune) { return rune.Value() == 6 && rune.Quality() == 6 && rune.ItemType == 3; }));
    MUST(!opened<RuneCombinWindow>());
}

}  // namespace game
