// A run through the silent tower, and what comes after it.
#include "sample/server/silent/tower.h"

#include "doors/hero.h"
#include "hero/detail/partner_window.h"
#include "kit/rewards/prize_window.h"
#include "kit/rewards/reward_window.h"
#include "kit/rewards/treasure_window.h"
#include "kit/runs/eternal_reward_window.h"
#include "kit/runs/event_windows.h"
#include "kit/runs/mercenary_skill_window.h"
#include "kit/runs/silent_add_hp_window.h"
#include "kit/runs/silent_use_item_window.h"
#include "model/hero/partner_info.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/silent_rank_page.h"
#include "modes/silent/silent_shop_page.h"
#include "modes/silent/silent_window.h"
#include "modes/silent/tower/run_results.h"
#include "modes/silent/tower/silent_combat_window.h"
#include "modes/silent/tower/silent_event_window.h"
#include "modes/silent/tower/silent_item_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/silent/climbing.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {
namespace {

using sample::dismiss;
using sample::Play;
using sample::tapFloorCell;

// Of the first floor.
constexpr int startCell = 109, boxCell = 108, bonfireCell = 107, monsterCell = 101, eliteCell = 102, pedlarCell = 103,
              bellRingerCell = 104, otherMonsterCell = 105, bossCell = 111;

void startTheClimb(Play& play) {
    play.tap("scene:teamcopy");
    play.station<SilentWindow>("start-page");
    play.tap("SilentStartPage/start");
    play.until([&] { return play.seesNotice(1018); });
    play.tap("SilentStartPage/formation");
    play.station("ArrayWindow", "formation");
    play.tap("ArrayWindow/ok");
    play.station("team");
    play.tap("SilentStartPage/start");
    play.tap("SilentItemWindow/choose");
    for (const char* item : {"#0", "#0", "#0", "#1", "#2"})  // three balms, the map, the dust
        play.tap(std::string("TaskSelectUI") + item + "/mItem");
    play.tap("TaskSelectWindow/ok");
    play.station<SilentItemWindow>("items");
    play.tap("SilentItemWindow/ok");
}

void leaveFightResult(Play& play) {
    play.seconds(1);
    play.tap("SilentCombatEndWindow/close");
    play.until([&] { return !play.opened<SilentCombatEndWindow>() && play.canTap("SilentMapWindow/close"); });
}

void useRunItem(Play& play, int item) {
    play.tap("SilentMapWindow/items/" + std::to_string(item));
    play.tap("SilentUseItemWindow/use");
}

}  // namespace

WALK(SilentTowerRun) {
    const SilentManager& tower = *SilentManager::Instance;
    startTheClimb(*this);
    auto& team = station<SilentCombatWindow>("heroes");
    MUST_EQ(TeamManager::Instance->SilentWill(), 70);
    drag("SilentCombatWindow/heroes/2", sample::gridCell(*team.mFormationUI, 18));
    UNTIL(tower.GetPartner(sample::heroId(1002))->pos == 18);
    station("moved");
    tap("SilentCombatWindow/chat");
    tap("WorldChatWindow/close");

    tap("SilentCombatWindow/map");
    auto& floor = station<SilentMapWindow>("fog");
    tapFloorCell(*this, boxCell);
    MUST(sent<NFMsg::SilentEventReq>().empty());
    tapFloorCell(*this, startCell);
    tapFloorCell(*this, boxCell);
    station<TreasureWindow>("box");
    tap("TreasureWindow/skip");
    dismiss<PrizeWindow>(*this);
    tapFloorCell(*this, bonfireCell);
    station<SilentEventWindow>("bonfire");
    tap("SilentEventWindow/second");
    UNTIL(floor.mPorpertyList[0]->text() == "+5%");
    const PartnerPtr liss = TeamManager::Instance->GetPartnerByConfigID(1002);
    const int attack = liss->GetProperty(PropertyType::PhysicalAttack);
    Door::OpenPartner(liss);
    MUST_EQ(station<PartnerWindow>("hero-with-bonus").overview->mLabProperties[0]->text(),
            std::to_string(attack + attack * 5 / 100));
    tap("mWdRight/close");
    window<SilentMapWindow>();

    tapFloorCell(*this, monsterCell);
    tap("SilentEventWindow/second");
    sample::awaitOwnTurn(*this);
    MUST(sees("Silent Tower 1 - Monster battle"));
    station("battle");
    sample::fightToEnd(*this);
    station<SilentCombatEndWindow>("won");
    leaveFightResult(*this);
    station<SilentMapWindow>("back");
    MUST(std::ranges::any_of(tower.GetSilentParnterList(), [](const auto& hero) { return hero.HP < hero.fullHP; }));

    useRunItem(*this, SilentItem::heal);
    window<SilentAddHpWindow>();
    seconds(1.6);
    station("healed");
    dismiss<SilentAddHpWindow>(*this);
    MUST_EQ(station<SilentUseItemWindow>("item").mLabCount->text(), "Owned: 2");
    tap("SilentUseItemWindow/close");

    tapFloorCell(*this, eliteCell);
    station<SilentEventWindow>("elite");
    tap("SilentEventWindow/first");
    station<SilentCombatEndWindow>("settled");
    leaveFightResult(*this);

    tapFloorCell(*this, pedlarCell);
    UNTIL(sees("Some balm, Rowan"));
    tap("SilentEventWindow/first");
    UNTIL(sees("on his feet again"));
    station("outcome");
    tap("SilentEventWindow/first");
    tapFloorCell(*this, bellRingerCell);
    station<SilentEventWindow>("skill-offer");
    tap("SilentEventWindow/first");
    window<MercenaryEventSWindow>();
    seconds(2.5);
    station("skill");
    dismiss<MercenaryEventSWindow>(*this);
    MUST(!opened<SilentEventWindow>() && tower.SkillList().size() == 1);

    tap("SilentMapWindow/skip");
    UNTIL(seesNotice(3298));
    useRunItem(*this, SilentItem::openBoss);
    UNTIL(!opened<SilentUseItemWindow>());
    tapFloorCell(*this, bossCell);
    sample::fightToEnd(*this);
    MUST(window<SilentCombatEndWindow>().mTrWin->active());
    leaveFightResult(*this);

    tap("SilentMapWindow/skip");
    tapFloorCell(*this, otherMonsterCell);
    station<SilentCombatEndWindow>("skipped");
    MUST_EQ(sent<NFMsg::SilentEventReq>().back().skip, 1);
    leaveFightResult(*this);
    station("cleared");
    tap("SilentMapWindow/next");
    confirm();
    UNTIL(tower.NowFloor == 2);
    MUST(!station<SilentMapWindow>("second-floor").mTogSkip->object().active());

    tap("SilentMapWindow/close");
    tap("SilentCombatWindow/skills");
    station<MercenarySkillWindow>("skills");
    tap("MercenarySkillWindow/close");
    tap("SilentCombatWindow/end");
    confirm();
    station<EternalRewardWindow>("statistics");
    MUST(sees("Monsters: 2   Elites: 1   Bosses: 1"));
    tap("text:OK");
    station("rewards");
    tap("text:Done");
    UNTIL(canTap("SilentStartPage/reward") && sees("Best floor: 1"));
    MUST(tower.SilentID == 0 && tower.MapList().empty());
    station("city");
}

WALK_FROM_START(SilentTowerSpoils) {
    player().of<sample::SilentTower>() = {.best = 7, .claimed = 6, .bestPoints = 1050};
    signIn();
    const TeamManager& team = *TeamManager::Instance;
    MUST(team.GetDotShow(CityEventType::Silent));
    tap("scene:teamcopy");
    SilentWindow& entry = station<SilentWindow>("floors");
    tap("SilentStartPage/reward");
    station<PrizeWindow>("first-clear");
    dismiss<PrizeWindow>(*this);
    MUST(!team.GetDotShow(CityEventType::Silent));
    tap("SilentStartPage/reward");
    station<RewardWindow>("next-reward");
    MUST(sees("floor 8"));
    tap(Vec2(40, 40));

    tap("SilentWindow/SilentShop");
    station("shop");
    MUST(sees("Reach Floor 9 to buy 2 more."));
    const int gold = team.SilentGold();
    tap("SilentShopPage/mTrBuy/buy");
    UNTIL(team.SilentGold() == gold - 300);
    tap("GoodsRow#7");
    UNTIL(sees("Needs level 50"));
    MUST(!canTap("SilentShopPage/mTrBuy/buy"));
    station("locked-goods");

    tap("SilentWindow/SilentRank");
    station("ranking");
    const RankBoard& board = dynamic_cast<SilentRankPage&>(*entry.GetCurPage()).board;
    UNTIL(board.Chosen() != 0);
    MUST_EQ(board.Chosen(), board.Rows().at(0).id);
    tap("SilentRankUI#0");
    frames(3);
    MUST_EQ(board.Chosen(), board.Rows().at(0).id);
    tap("SilentRankUI#2");
    UNTIL(board.Chosen() == board.Rows().at(2).id);
    tap("SilentWindow/close");
    tap("scene:teamcopy");
    MUST_EQ(window<SilentWindow>().GetCurrPage(), SilentPageType::SilentStart);
}

}  // namespace game
