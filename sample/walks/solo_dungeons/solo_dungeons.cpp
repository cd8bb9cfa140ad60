#include "core/game_setting.h"
#include "kit/rewards/reward_window.h"
#include "kit/rewards/treasure_window.h"
#include "modes/origin/origin_end_window.h"
#include "modes/origin/origin_manager.h"
#include "modes/origin/origin_select_window.h"
#include "modes/origin/origin_window.h"
#include "modes/tower/combat/floor_dialogs.h"
#include "modes/tower/combat/jialan_combat_window.h"
#include "modes/tower/combat/jialan_end_window.h"
#include "modes/tower/jialan_window.h"
#include "modes/trials/brave_end_window.h"
#include "modes/trials/brave_tip_window.h"
#include "modes/trials/brave_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(TowerClimb) {
    const JiaLanManager& tower = *JiaLanManager::Instance;
    tap("scene:jialan");
    station<JiaLanWindow>("floors");
    tap("JiaLanTowerPage/sweep");
    station("PrizeWindow", "swept");
    seconds(0.6);
    tap(Vec2(40, 40));
    UNTIL(window<JiaLanWindow>().IsSweep);
    seconds(1);
    snapshot("the tower scrolls");
    UNTIL(!window<JiaLanWindow>().IsSweep);

    tap("floors/1");
    station<JiaLanCombatWindow>("pyramid");
    tap("JiaLanCombatWindow/bans");
    station<JiaLanBanWindow>("bans");
    tap("JiaLanBanWindow/close");
    tap("JiaLanCombatWindow/drops");
    station<JiaLanDropWindow>("drops");
    tap("JiaLanDropWindow/close");
    tap("JiaLanCombatWindow/auto");
    tap("pyramid/2");
    tap("JiaLanCombatWindow/fight");
    station("ArrayWindow", "formation");
    tap("ArrayWindow/ok");
    for (int row = 1; row <= HelpUtils::pyramidRows; ++row) {
        UNTIL(!opened<JiaLanEndWindow>());
        sample::fightToEnd(*this);
        window<JiaLanEndWindow>();
    }
    station("the top is won");
    tap("JiaLanEndWindow/stop");
    tap("JiaLanEndWindow/close");
    station<TreasureWindow>("rewards");
    MUST_EQ(tower.NowLevel, 12);
    seconds(1.5);
    tap("TreasureWindow/skip");
    window("PrizeWindow");
    seconds(1);
    tap(Vec2(40, 40));

    const int coins = TeamManager::Instance->JiaLanGold();
    tap("tabs/JiaLanShop");
    station("shop");
    tap("mTrBuy/buy");
    UNTIL(TeamManager::Instance->JiaLanGold() < coins);
    tap("tabs/JiaLanRank");
    tap("RankCell#1");
    station("ranking");
    tap("JiaLanWindow/close");
    window("MainWindow");
}

WALK(OriginTree) {
    const OriginManager& tree = *OriginManager::Instance;
    tap("scene:qiyuan");
    tap("OriginCombatPage/chest1");
    station<RewardWindow>("a chest's contents");
    tap("RewardWindow/close");
    tap("mTrMap/3");
    station<OriginWindow>("stages");
    tap("OriginCombatPage/fight");
    station("ArrayWindow", "formation");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    station<OriginEndWindow>("won");
    MUST_EQ(tree.GetLevelRankStar(1, 3), 0b111);
    tap("OriginEndWindow/close");

    window<OriginWindow>();
    seconds(0.8);  // the stages appear
    station("the chest glows");
    MUST_EQ(tree.SelectIndex, 4);
    tap("OriginCombatPage/chest1");
    station("PrizeWindow", "claimed");
    seconds(0.6);
    tap(Vec2(40, 40));
    MUST(!tree.HasRewardToReceive(0));
    tap("OriginCombatPage/levels");
    station<OriginSelectWindow>("levels");
    tap("OriginSelectWindow/close");
    tap("tabs/OriginRank");
    tap("RankCell#0");
    station("ranking");
    tap("OriginWindow/close");
    window("MainWindow");
}

WALK(Trials) {
    const TeamManager& team = *TeamManager::Instance;
    station("its event in the city");
    tap("scene:king");
    station<BraveWindow>("a limited trial");
    tap("BraveWindow/days");
    station<BraveTipWindow>("opening days");
    tap("BraveTipWindow/close");
    tap("BraveUI#2");
    MUST_EQ(window<BraveWindow>().Chosen().trial, 103);
    tap("BraveUI#3");
    MUST_EQ(window<BraveWindow>().Chosen().trial, 101);
    tap("BraveWindow/challenge");
    station("ArrayWindow", "formation");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    station<BraveEndWindow>("won");
    tap("BraveEndWindow/close");

    MUST_EQ(station<BraveWindow>("the next level").Chosen().level, 2);
    tap("BraveWindow/level1");
    const int stamina = team.Vp();
    tap("BraveWindow/sweep");
    UNTIL(sees("Sweep 1"));
    MUST_EQ(team.Vp(), stamina);
    tap("BraveWindow/sweep");
    UNTIL(team.Vp() == stamina - 6);
    MUST_EQ(station<BraveWindow>("swept twice").Chosen().level, 1);
    tap("BraveWindow/close");
    window("MainWindow");
}

}  // namespace game
