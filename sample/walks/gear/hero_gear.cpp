// In the hero window: forging, a third rune of one kind, new stats for a red rune, a raised card, and a swap of runes.
#include "items/cards/up_star_window.h"
#include "items/equipment/forge_windows.h"
#include "items/runes/workshop/partner_forge_reset_tip.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "schema/gear.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

WALK(GearOfAHero) {
    const TeamManager& team = *TeamManager::Instance;
    const PartnerPtr liss = team.GetPartnerByConfigID(1002), pim = team.GetPartnerByConfigID(1003);
    int score = liss->GetScore();
    const auto hasRisen = [&] { return std::exchange(score, liss->GetScore()) < liss->GetScore(); };
    tap("MainWindow/hero");
    tap("scroll/1002/UnlockedBookUI/root");
    window("PartnerWindow");

    tap("PartnerWindow/slots/1");
    tap("equipment/forge");
    station("forge");
    tap("PartnerForgeTip/auto");
    tap("PartnerForgeTip/forge");
    tap("ForgeConfirmWindow/6");
    station("target");
    tap("ForgeConfirmWindow/ok");
    UNTIL(sees("Failed"));
    seconds(0.5);
    MUST(sees("Failed"));  // though the next step is under way
    snapshot("a-failure");
    station<ForgeFinishWindow>("finished");
    MUST(liss->GetEquip(1)->ForgeLevel() == 6 && liss->GetEquip(1)->UpLevel() == 1);
    MUST_EQ(sent<NFMsg::PartnerEquipForgeReq>().size(), 7);
    MUST(hasRisen() && !GameNotice::StopNotice());
    tap("ForgeFinishWindow/ok");
    station("at-its-cap");

    tap("equipment/rune");
    tap("PartnerRuneUI#0");
    tap("PartnerRuneTip/on");
    UNTIL(!liss->GetRuneAbilitys().empty());
    station("suit");
    MUST(hasRisen());

    tap("PartnerRuneTip/tabs/2");
    tap("equipment/runeReset");
    tap("PartnerForgeResetTip/reset");
    station<RuneReplaceConfirmWindow>("reset-question");
    tap("RuneReplaceConfirmWindow/confirm");
    UNTIL(team.runes->GetRuneByPartner(liss->id, 2)->isReset());
    station("new-stats");
    tap("PartnerForgeResetTip/replace");
    tap("RuneReplaceConfirmWindow/confirm");
    UNTIL(hasRisen());
    tap("PartnerForgeResetTip/close");
    tap("equipment/back");

    tap("tabs/partnercard");
    tap("group0/0");
    station("cards");
    tap("PartnerCardPage/raise");
    tap("UpStarWindow/raise");
    seconds(1);
    station<UpStarWindow>("raised");
    tap("UpStarWindow/mColBJ");
    tap("PartnerCardPage/put");
    UNTIL(hasRisen());
    MUST_EQ(liss->PartnerCard().at(0), 6058);
    station("card-in");
    tap("mTraPartnerCardLeft/close");

    tap("PartnerWindow/runeSets");
    tap("RuneExchangeTip/heroes");
    tap("RuneExchangeTip/careers/" + std::to_string(pim->Career()));
    tap("RunePartnerUI#0");
    station("swap");
    tap("RuneExchangeTip/swap");
    UNTIL(team.runes->GetRunesByPartner(pim->id).size() == 3 && team.runes->GetRunesByPartner(liss->id).size() == 1);
}

}  // namespace game
