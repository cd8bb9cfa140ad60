// Whoever taps on as quickly as he can gets more of the same, and never something else.
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "engine/ui/input.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"

namespace game {
namespace {

struct QuickTaps : Game {
    void tapOn(const sample::Target& target, int times) {
        constexpr int finger = 5;
        seconds(1);
        const Vec2 at = target.pixel().value();
        for (; times > 0; --times) {
            ui::touchDown(finger, at.x, at.y);
            frames();
            ui::touchUp(finger, at.x, at.y);
            frames(4);
        }
    }
};

}  // namespace

TEST_F(QuickTaps, CloseAllWindowsAndOpenNone) {  // below the last one lies the store
    tap("MainWindow/hero");
    tap("scroll/1002/UnlockedBookUI/root");
    window("PartnerWindow");
    tapOn("PartnerWindow/close", 40);
    EXPECT_TRUE(canTap("MainWindow/store"));
}

TEST_F(QuickTaps, ForgeButDontUpgrade) {
    const EquipPtr equip = TeamManager::Instance->GetPartnerByConfigID(1002)->GetEquip(1);
    tap("MainWindow/hero");
    tap("scroll/1002/UnlockedBookUI/root");
    tap("PartnerWindow/slots/1");
    tap("equipment/forge");
    const int upgrades = equip->UpLevel();
    tapOn("PartnerForgeTip/forge", 40);
    EXPECT_TRUE(equip->IsMaxForge());
    EXPECT_EQ(equip->UpLevel(), upgrades);
    tapOn("PartnerForgeTip/forge", 1);
    EXPECT_EQ(equip->UpLevel(), upgrades + 1);
}

TEST_F(QuickTaps, EndOneTurnOnly) {
    CombatManager::Instance->TestCombat(*TeamManager::Instance->GetFormationByIndex(1));
    const BattleStateCtr& state = *CombatManager::Instance->StateCtr();
    const sample::Target ok(sample::awaitOwnTurn(*this).roundBtn);
    const int round = state.PerfromRound();
    tapOn(ok, 150);
    EXPECT_EQ(state.PerfromRound(), round + 1);
    EXPECT_EQ(state.CurrState(), BattleState::UseSkill);
}

}  // namespace game
