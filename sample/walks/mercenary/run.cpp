// The mercenary run: one that is won, one that is lost, and all that stands beside its road.
#include "sample/server/mercenary/run.h"
#include "battle/play/screen/battle_window.h"
#include "hero/bonds/partner_fate_window.h"
#include "hero/growth/partner_level_up_window.h"
#include "kit/runs/mercenary_skill_tip.h"
#include "kit/runs/mercenary_skill_window.h"
#include "model/item/equip_item_info.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_tip.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/run/events/mercenary_event_b_window.h"
#include "modes/mercenary/run/events/mercenary_event_e_window.h"
#include "modes/mercenary/run/events/mercenary_event_window.h"
#include "modes/mercenary/run/gear/mercenary_bag_window.h"
#include "modes/mercenary/run/hero/mercenary_partner_window.h"
#include "modes/mercenary/run/results/hp_bar_windows.h"
#include "modes/mercenary/run/results/mercenary_end_window.h"
#include "modes/mercenary/run/results/mercenary_result_window.h"
#include "modes/mercenary/run/results/mercenary_reward_window.h"
#include "modes/mercenary/run/results/mercenary_tip_window.h"
#include "modes/mercenary/run/results/unlock_windows.h"
#include "modes/mercenary/run/shop/mercenary_shop_tip.h"
#include "player/team_manager.h"
#include "sample/walks/mercenary/running.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "start/stage/exits.h"

namespace game {

using sample::hireOffer, sample::leaveRunShop, sample::placeRunHero, sample::runHeroCell;

static void startRunFromLobby(sample::Play& play, int difficulty, int bonds) {
    constexpr int firstInList = 6;
    play.tap("scene:mercenary");
    play.tap("MercenaryPrePage/normal");
    play.tap("MercenaryStartPage/difficulty");
    play.tap(engine::join("MercenaryStartPage/difficulties/", firstInList - difficulty));
    play.UNTIL(play.window<MercenaryReadyWindow>().Level() == difficulty);
    play.tap("MercenaryStartPage/start");
    for (int i = 0; i < bonds; ++i) play.tap(engine::join("FateSelectWindow/list/MercenaryFateItemUI#", i));
    play.tap("FateSelectWindow/ok");
}

static void spinTheReels(sample::Play& play, bool hurries) {
    play.tap("MercenaryWindow/continue");
    play.station<MercenaryEventWindow>("treasure");
    play.tap("MercenaryEventWindow/first");
    play.window<MercenaryEventBWindow>();
    play.seconds(hurries ? 1 : 5);
    if (hurries) play.tap("MercenaryEventBWindow/behind");
    play.snapshot("reels");
    play.seconds(hurries ? 1.2f : 0);
    play.MUST(!hurries || !play.opened<MercenaryEventBWindow>());
    play.UNTIL(!play.opened<MercenaryEventBWindow>());
    play.station("prize");
    play.tap("MercenaryEventWindow/first");
}

WALK(MercenaryRunWon) {
    constexpr int blade = 38001, captainsSword = 38011;
    constexpr int firstOfBond = 1009, secondOfBond = 1006;  // of the three that he chooses, one is completed
    const MercenaryManager& run = *MercenaryManager::Instance;
    const int gold = TeamManager::Instance->Gold();
    startRunFromLobby(*this, 2, 3);

    station<MercenaryShopWindow>("shop");
    tap("MercenaryShopWindow/bonds");
    station<MercenaryFateTip>("bonds");
    tap("MercenaryFateTip/close");
    const int first = hireOffer(*this, 0), second = hireOffer(*this, 1);
    MUST_EQ(hireOffer(*this, 2), first);
    window<PartnerLevelUpWindow>();
    seconds(2);
    station("raised");
    MUST_EQ(run.GetPartnerByConfigID(first)->Level(), 2);
    tap("PartnerLevelUpWindow/close");
    station("hired");
    leaveRunShop(*this);
    placeRunHero(*this, first, 2);
    placeRunHero(*this, second, 7);
    station("placed");

    tap("MercenaryWindow/continue");
    sample::fightToEnd(*this);
    UNTIL(canTap("MercenaryResultWindow/close"));
    station("won");
    tap("MercenaryResultWindow/close");

    MUST_EQ(hireOffer(*this, 3), firstOfBond);
    leaveRunShop(*this);
    spinTheReels(*this, true);

    leaveRunShop(*this);
    MUST_EQ(run.Round(), 3);
    tap("MercenaryWindow/continue");
    sample::fightToEnd(*this);
    UNTIL(canTap("MercenaryResultWindow/close"));
    seconds(1);
    station("streak");
    tap("MercenaryResultWindow/close");

    MUST_EQ(hireOffer(*this, 1), secondOfBond);
    leaveRunShop(*this);
    placeRunHero(*this, secondOfBond, 12);
    tap("MercenaryWindow/continue");
    station<MercenaryEventEWindow>("trader");
    tap("MercenaryEventEWindow/0/buy");

    UNTIL(run.Round() == 5 && canTap("MercenaryShopWindow/close"));
    leaveRunShop(*this);
    tap(runHeroCell(first));
    station<MercenaryPartnerWindow>("hero");
    const auto hero = [this] { return window<MercenaryPartnerWindow>().Hero(); };
    tap("slots/1");
    station("weapons");
    tap("MercenaryEquipUI#0/choose");
    UNTIL(hero()->GetEquip(1) && hero()->GetEquip(1)->ConfigId() == blade);
    tap("slots/1");
    tap("MercenaryEquipUI#0/choose");
    station("recipe");
    tap("MercenaryPartnerWindow/tip/ok");
    UNTIL(hero()->GetEquip(1) && hero()->GetEquip(1)->ConfigId() == captainsSword);
    tap("MercenaryPartnerWindow/equipAll");
    UNTIL(hero()->GetEquip(2));
    snapshot("combined");
    tap("equipment/back");
    tap("MercenaryPartnerWindow/fatesTab");
    tap("PartnerFateUI#0");
    station<PartnerFateWindow>("bond-of-a-hero");
    tap("PartnerFateWindow/close");
    tap("MercenaryPartnerWindow/topRight/close");

    tap("MercenaryWindow/continue");
    sample::fightToEnd(*this);
    station<MercenaryEndWindow>("summary");
    MUST(sees("Victory"));
    tap("MercenaryEndWindow/close");
    station<MercenaryRewardWindow>("reward");
    tap("MercenaryRewardWindow/close");
    station<MercenaryFateWindow>("bond");
    tap("MercenaryFateWindow/next");
    window<MercenaryEndSkillWindow>();
    seconds(1);
    station("skill");
    tap("MercenaryEndSkillWindow/close");
    window<MercenaryEndEquipWindow>();
    seconds(1);
    station("equipment");
    tap("MercenaryEndEquipWindow/close");
    station<MercenaryReadyWindow>("lobby");  // as he has left it
    tap("MercenaryReadyWindow/close");
    tap("MercenarySelectWindow/close");
    station("MainWindow", "city");
    MUST(TeamManager::Instance->Gold() > gold && !run.mercenaryData);
}

WALK(MercenaryRunLost) {
    startRunFromLobby(*this, 3, 0);
    const int lonely = hireOffer(*this, 0);
    leaveRunShop(*this);
    placeRunHero(*this, lonely, 2);
    tap("MercenaryWindow/continue");
    sample::awaitOwnTurn(*this).SwitchAutoBattle();
    until([this] { return opened<MercenaryFaildBarWindow>(); }, 200);
    MercenaryFaildBarWindow& bar = window<MercenaryFaildBarWindow>();
    seconds(0.4);
    snapshot("bolts");
    UNTIL(bar.sliFood->value() < 0.95f);
    snapshot("hurt");
    UNTIL(canTap("MercenaryResultWindow/close"));
    station("lost");

    GameUtils::GotoLogin();
    signIn();
    leaveRunShop(*this);
    MUST_EQ(MercenaryManager::Instance->Hp(), 10);
    MUST_EQ(MercenaryManager::Instance->GetPartnerByConfigID(lonely)->Formation(), 2);
    station("back");
    spinTheReels(*this, false);

    leaveRunShop(*this);
    tap("MercenaryWindow/continue");
    sample::fightToEnd(*this);
    station<MercenaryEndWindow>("summary");
    tap("MercenaryEndWindow/guide");
    tap("MercenaryTipWindow/groups");
    station("groups");
    tap("text:Shield and prayer");
    station<MercenaryTipWindow>("guide");
    tap("MercenaryEndWindow/guide");
    UNTIL(sees("Fell in round 3"));
    tap("MercenaryEndWindow/close");
    station("MainWindow", "city");
}

WALK_FROM_START(MercenaryRunSideways) {
    constexpr int teamSkillEvent = 2, exchangeEvent = 4;  // places in their table
    auto& mercenaries = player().of<sample::Mercenaries>();
    mercenaries.eventsMet = teamSkillEvent;
    signIn();
    const MercenaryManager& run = *MercenaryManager::Instance;
    startRunFromLobby(*this, 3, 1);
    const int kept = hireOffer(*this, 0), dismissed = hireOffer(*this, 1);
    press("MercenaryShopWindow/odds");
    station("odds");
    release();
    tap("offers/3/figure/playerPreview");
    station<MercenaryShopTip>("bonds");
    tap("MercenaryShopTip/back");
    drag(runHeroCell(dismissed), &*window<MercenaryShopWindow>().texRemove);
    confirm();
    UNTIL(run.GetPartnerCount() == 1);

    tap(runHeroCell(kept));
    tap("MercenaryPartnerWindow/skill0");
    station("skill");
    tap("skillPanel/back");
    tap("MercenaryPartnerWindow/attributeTab");
    station("stats");
    tap("MercenaryPartnerWindow/fatesTab");
    station("fates");
    tap("MercenaryPartnerWindow/stars");
    station("stars");
    tap("MercenaryPartnerWindow/topRight/close");
    leaveRunShop(*this);
    placeRunHero(*this, kept, 2);

    NFMsg::MercenaryAck& told = mercenaries.run.told;
    told.round = 2;
    told.equips = {{901, 0, 38001}, {902, 2, 38002, run.GetPartnerByConfigID(kept)->id}, {903, 0, 38012}};
    receive(told);
    UNTIL(canTap("MercenaryWindow/bag") && run.Round() == 2);
    seconds(1);
    tap("MercenaryWindow/bag");
    tap("MercenaryBagWindow/equip");
    tap("MercenaryItemUI#0");
    station<MercenaryBagWindow>("bag");
    tap("MercenaryItemUI#1");
    tap("MercenaryBagWindow/tip/ok");
    tap("ItemCombinUI#1");
    tap("ItemMatUI#1");
    station("material");
    tap("picker/EquipMatUI#0");
    tap("MercenaryBagWindow/tip/ok");
    UNTIL(run.GetAllEquips().size() == 2);
    tap("MercenaryBagWindow/topRight/close");

    tap("MercenaryWindow/continue");
    tap("MercenaryEventWindow/skill");
    station<MercenarySkillTip>("lesson");
    tap("MercenarySkillTip/back");
    tap("MercenaryEventWindow/first");
    UNTIL(sees("100%"));
    station("again");
    tap("MercenaryEventWindow/first");
    window<MercenaryEventSWindow>();
    seconds(3.2);
    station("learnt");
    tap("MercenaryEventSWindow/behind");
    UNTIL(canTap("MercenaryResultWindow/close"));
    station("reward");
    UNTIL(run.ShopOffers() == mercenaries.run.shop);  // those of the new round, before he sees them
    tap("MercenaryResultWindow/close");
    leaveRunShop(*this);
    tap("MercenaryWindow/skills");
    station<MercenarySkillWindow>("skills");
    tap("MercenarySkillWindow/close");

    mercenaries.eventsMet = exchangeEvent;
    told.round = 4;
    tap("MercenaryWindow/continue");
    tap("MercenaryEventWindow/first");
    tap("MercenaryEventPWindow/RunHeroCell#0/root");
    station<MercenaryEventPWindow>("exchange");
    tap("MercenaryEventPWindow/ok");
    UNTIL(!run.GetPartnerByConfigID(kept));
    seconds(3);
    tap("PartnerGetWindow/ok");
    UNTIL(canTap("MercenaryShopWindow/close"));
    leaveRunShop(*this);
    tap("MercenaryWindow/end");
    confirm();
    station<MercenaryReadyWindow>("lobby");
    MUST(!run.mercenaryData);
}

}  // namespace game
