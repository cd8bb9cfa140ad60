#include "sample/server/eternal/expedition.h"

#include "formation/window/array_window.h"
#include "kit/arena/arena_wait_window.h"
#include "kit/rewards/reward_item_show_window.h"
#include "kit/runs/eternal_reward_window.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/entry/eternal_combat_page.h"
#include "modes/eternal/entry/eternal_drop_window.h"
#include "modes/eternal/entry/eternal_notice_window.h"
#include "modes/eternal/entry/eternal_rank_page.h"
#include "modes/eternal/entry/eternal_window.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/map/ecity_select_window.h"
#include "modes/eternal/map/eternal_combat_window.h"
#include "modes/eternal/map/eternal_item_select_window.h"
#include "modes/eternal/map/eternal_select_partner_window.h"
#include "modes/eternal/results/eternal_animation_window.h"
#include "modes/eternal/results/eternal_event_result_window.h"
#include "modes/eternal/results/eternal_random_end_window.h"
#include "modes/eternal/results/eternal_result_window.h"
#include "modes/eternal/results/eternal_science_result_window.h"
#include "modes/eternal/rooms/eternal_room_window.h"
#include "modes/eternal/science/eternal_alchemy_shop_window.h"
#include "modes/eternal/science/eternal_science_tip_window.h"
#include "modes/eternal/science/eternal_science_window.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/eternal/expedition_steps.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "ui/notice/holds.h"

namespace game {

using sample::awaitExpeditionMap;
using sample::heroId;
using sample::resumeExpedition;
using sample::sendTeam;

static const Vec2 besideThePopUp(30, 200);

static int expeditionHp(int hero) { return TeamManager::Instance->GetPartnerByConfigID(hero)->EternalHpRate(); }

WALK(EternalFirstSteps) {
    EternalManager& eternal = *EternalManager::Instance;
    tap("scene:yongheng");
    tap("EternalCombatPage/difficulty");
    station<EternalWindow>("difficulties");
    tap("EternalCombatPage/difficulty3");
    tap("EternalCombatPage/start");
    MUST(seesNotice(3012));
    tap("EternalCombatPage/rewards");
    tap("EternalDropWindow/difficulty1");
    station<EternalDropWindow>("rewards");
    tap("EternalDropWindow/close");
    tap("EternalCombatPage/start");
    station<EternalNoticeWindow>("question");
    tap("EternalNoticeWindow/ok");
    const EternalCombatWindow& map = awaitExpeditionMap(*this);
    station("map");
    MUST_EQ(eternal.EternalDiff, 1);
    MUST_EQ(map.mLabTongJi->text(), "0/10");
    tap("MapGirdUI_3");
    MUST(seesNotice(50));

    tap("MapGirdUI_2");
    tap("EcitySelectWindow/1");
    MUST(seesNotice(47));
    confirm();
    ArrayWindow& array = window<ArrayWindow>();
    for (const auto& [hero, cell] : {std::pair(1001, 2), {1002, 12}, {1003, 16}})
        drag(engine::join("ArrayWindow/heroes/", hero), sample::gridCell(*array.mFormationUI, cell));
    station("formation");
    tap("ArrayWindow/ok");
    station<EcitySelectWindow>("way");
    tap("EcitySelectWindow/1");
    station("free-places");
    tap("ConfirmFriendWindow/ok");
    sample::fightToEnd(*this);
    MUST_EQ(station<EternalResultWindow>("victory").mLabWaterCount->text(), "+5");
    tap("EternalResultWindow/close");

    station<EternalScienceTipWindow>("tip");
    MUST_EQ(window<EternalCombatWindow>().mListSprTeam[0]->object().localPosition().x, 4 * 59 - 25.0f);
    tap("EternalScienceTipWindow/upgrade");
    UNTIL(!opened<EternalScienceTipWindow>());
    MUST(eternal.FindRoom(EternalRoom::Stone).IsUnlocked(1) && eternal.HolyWater() == 0);

    tap("MapGirdUI_3");
    station<EcitySelectWindow>("teams");
    tap("EcitySelectWindow/1");
    window<EternalAnimationWindow>();
    seconds(0.9);
    snapshot("box");
    station<EternalEventResultWindow>("box-opened");
    tap(besideThePopUp);
    awaitExpeditionMap(*this);

    tap("MapGirdUI_4");  // the way there lies behind team 1, which is sent with the item
    tap("EcitySelectWindow/1");
    station<EcitySelectWindow>("event");
    const int before = expeditionHp(1001);
    tap("EcitySelectWindow/1");
    window<EternalRandomEndWindow>();
    seconds(2.3);
    snapshot("wounds");
    MUST_EQ(expeditionHp(1001), before - 2000);
    tap("EternalRandomEndWindow/next");
    station("event-gains");
    tap("EternalRandomEndWindow/take");
    awaitExpeditionMap(*this);
    MUST_EQ(eternal.GetItemCountByConfigID(1522), 0);
    MUST_EQ(eternal.GetTeamByIndex(1).mGirdNode.Col, 5);

    tap("EternalCombatWindow/items/1520");
    tap("SilentUseItemWindow/use");
    tap("EternalItemSelectWindow/1001");
    station<EternalItemSelectWindow>("healing-item");
    tap("EternalItemSelectWindow/ok");
    UNTIL(expeditionHp(1001) > before - 2000);
    tap("EternalItemSelectWindow/close");
    tap("SilentUseItemWindow/close");
    sendTeam(*this, 5);
    window<EternalEventResultWindow>();
    seconds(2.9);
    station("healed");
    tap(besideThePopUp);
    window<EternalScienceTipWindow>();
    tap(besideThePopUp);

    tap("EternalCombatWindow/rooms");
    tap("EternalScienceWindow/alchemy/level1");
    station<EternalScienceWindow>("science");
    tap("EternalScienceWindow/upgrade");
    tap("EternalScienceWindow/shop");
    station("shop");
    const int potions = eternal.GetItemCountByConfigID(1520);
    tap("slot1/buy");
    UNTIL(eternal.GetItemCountByConfigID(1520) == potions + 1);
    MUST(!canTap("slot1/buy"));
    tap("EternalScienceWindow/close");
    MUST_EQ(awaitExpeditionMap(*this).mLabTongJi->text(), "4/10");
    station("four-passed");
}

WALK(EternalBossAndEnd) {
    EternalManager& eternal = *EternalManager::Instance;
    resumeExpedition(*this, 10, [](NFMsg::MsgEternalCity& run) {
        run.stone[0].suo = run.alchemy[0].suo = run.alchemy[1].suo = run.medical[0].suo = 1;
        run.tombstone[0].suo = run.fun[0].suo = run.goddess[0].suo = 1;
        run.holyWater = 15;
        for (auto& hero : run.partners) hero.hp = 9000;
    });
    tap("EternalCombatWindow/skip");
    confirm();
    for (int i = 0; i < 2; ++i) swipe(Vec2(900, 215), {-700, 0});
    sendTeam(*this, 11);
    window<ArenaWaitWindow>();
    snapshot("waiting");
    MUST_EQ(sent<NFMsg::EternalCombatReq>().back().isJump, 1);
    station<EternalResultWindow>("boss-beaten");
    MUST(!opened<ArenaWaitWindow>());
    tap("EternalResultWindow/close");
    window<EternalScienceResultWindow>();
    seconds(2.6);
    MUST_EQ(station<EternalScienceResultWindow>("yield").mLabHp->text(), "20%");
    tap(besideThePopUp);
    MUST(station<EternalScienceTipWindow>("many-tips").mPanelList[0]->roomIndex == EternalRoom::Medical);
    tap(besideThePopUp);
    station<EternalAlchemyShopWindow>("offers");
    tap("offer1/buy");  // and then the other is too dear
    UNTIL(!opened<EternalAlchemyShopWindow>());
    MUST_EQ(eternal.GetItemCountByConfigID(1521), 2);
    station("level-done");

    tap("EternalCombatWindow/next");
    confirm();
    UNTIL(eternal.Level() == 2);
    station("second-level");
    MUST(!canTap("EternalCombatWindow/next"));
    tap("EternalCombatWindow/gains");
    station<RewardItemShowWindow>("so-far");
    tap("RewardItemShowWindow/close");
    const int gold = TeamManager::Instance->Gold();
    tap("EternalCombatWindow/end");
    confirm();
    EternalRewardWindow& end = station<EternalRewardWindow>("statistics");
    const std::size_t runs = sent<NFMsg::EternalReq>().size();
    sample::cutConnection(*this);
    seconds(8);
    MUST_EQ(sent<NFMsg::EternalReq>().size(), runs);  // no new one begins behind it
    tap("EternalRewardWindow/close");
    station("rewards");
    MUST_EQ(end.mLabGold->text(), "+1700");
    MUST_EQ(TeamManager::Instance->Gold(), gold + 1700);
    tap("EternalRewardWindow/close");

    tap("EternalWindow/EternalRank");
    UNTIL(canTap("EternalRankPage/addFriend"));
    station("ranking");
}

WALK(EternalDefeatAndRebirth) {
    EternalManager& eternal = *EternalManager::Instance;
    resumeExpedition(*this, 5, [](NFMsg::MsgEternalCity& run) {
        run.formations[0].formation.resize(1);
        for (auto& hero : run.partners) hero.hp = 1;
        run.maps[6].isfinish = 1;
        run.teams[0].girdCig = run.maps[6].configid;
    });
    swipe(Vec2(900, 215), {-500, 0});
    sendTeam(*this, 8);
    tap("EcitySelectWindow/1");
    tap("ConfirmFriendWindow/ok");
    sample::fightToEnd(*this);
    station<EternalResultWindow>("defeat");
    tap("EternalResultWindow/close");
    MUST_EQ(awaitExpeditionMap(*this).mLabTongJi->text(), "5/10");
    MUST_EQ(expeditionHp(1001), 0);

    tap("MapGirdUI_6");
    tap("EternalSelectPartnerWindow/ok");
    MUST(seesNotice(61));
    tap("EternalSelectPartnerWindow/1001");
    station<EternalSelectPartnerWindow>("fallen");
    tap("EternalSelectPartnerWindow/ok");
    window<EternalEventResultWindow>();
    seconds(2.9);
    station("reborn");
    tap(besideThePopUp);
    UNTIL(!GameNotice::StopItemNotice());
    MUST_EQ(expeditionHp(1001), 10000);
    MUST_EQ(eternal.GetTeamByIndex(2).mGirdNode.Row, 1);  // it has done the rebirth from where it stands
    awaitExpeditionMap(*this);
    tap("EternalCombatWindow/close");
    station<EternalWindow>("run-in-progress");
    MUST(sees("6/10"));
}

WALK(EternalRooms) {
    EternalManager& eternal = *EternalManager::Instance;
    resumeExpedition(*this, 1, [](NFMsg::MsgEternalCity& run) {
        run.holyWater = 40;
        for (auto& hero : run.partners) hero.hp = hero.partnerid == heroId(1003) ? 0 : 5734;
    });
    UIManager::Instance()->OpenWindow<EternalRoomWindow>(true);
    tap("EternalRoomWindow/EternalAlchemy");
    MUST(seesNotice(3070));
    MUST(!canTap("EternalRoomWindow/EternalMedical"));
    tap("EternalStonePage/position3/unlock");
    UNTIL(eternal.FindRoom(EternalRoom::Stone).UnlockedLevels() == 1);
    tap("EternalStonePage/position1");
    tap("EternalStonePage/EternalPartnerUI_3");
    MUST(seesNotice(3058));  // the fallen come last
    tap("EternalStonePage/EternalPartnerUI_0");
    station("stone");
    MUST(sees("+2"));

    tap("EternalRoomWindow/EternalAlchemy");
    tap("EternalAlchemyPage/position1/unlock");
    tap("EternalAlchemyPage/position1");
    tap("EternalAlchemyPage/EternalPartnerUI_2");
    MUST(seesNotice(3057));
    confirm();
    station("alchemy");
    MUST(!eternal.FindRoom(EternalRoom::Stone).GetPosList()[0]->partner);
    tap("EternalAlchemyPage/position1/remove");
    UNTIL(!eternal.FindRoom(EternalRoom::Alchemy).GetPosList()[0]->partner);

    tap("EternalRoomWindow/EternalMedical");
    tap("EternalMedicalPage/position1/unlock");
    tap("EternalMedicalPage/position1");
    tap("EternalMedicalPage/EternalPartnerUI_0");
    station("medical");
    MUST(sees("57% (+5%)"));
    tap("EternalRoomWindow/EternalTombstone");
    tap("EternalTombstonePage/position1/unlock");
    MUST(seesNotice(3035));
}

WALK(EternalLastRooms) {
    resumeExpedition(*this, 1, [](NFMsg::MsgEternalCity& run) { run.holyWater = 1000; });
    UIManager::Instance()->OpenWindow<EternalRoomWindow>(true);
    tap("EternalStonePage/position3/unlock");
    for (const std::string room : {"Alchemy", "Medical", "Tombstone", "Fun", "Goddess"}) {
        tap("EternalRoomWindow/Eternal" + room);
        tap("Eternal" + room + "Page/position1/unlock");
        tap("Eternal" + room + "Page/position1");
        station(room);
    }
    MUST(EternalManager::Instance->FindRoom(EternalRoom::Goddess).IsUnlocked(1));
}

}  // namespace game
