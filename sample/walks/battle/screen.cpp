// What the player sees and does on the battle screen.
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_begin_window.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/details/battle_actor_window.h"
#include "battle/play/screen/details/battle_buff_show_window.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "city/hud/main_window.h"
#include "engine/base/clock.h"
#include "model/formation/formation_info.h"
#include "player/team_manager.h"
#include "sample/server/battle/battles.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

namespace {

engine::Vec3 firstOfCareer(int career) {
    return BattleFieldController::Inst().GetCareer(career, true).at(0)->GetPos(ActorPlace::center);
}

// Ends turns until it has been drawn.
const BattleSkillCard& awaitCard(sample::Play& play, int skill) {
    for (;;) {
        BattleWindow& battle = sample::awaitOwnTurn(play);
        if (const BattleSkillCard* card = battle.skillUI->GetCardByConfig(skill)) return *card;
        play.tap(battle.roundBtn);
    }
}

}  // namespace

WALK(BattleScreenHand) {
    constexpr int twinArrows = 102, ofArchers = 3;
    CombatManager::Instance->TestCombat(*TeamManager::Instance->GetFormationByIndex(1));
    window<BattleBeginWindow>();
    seconds(0.6);
    snapshot("banner");
    BattleWindow& battle = sample::awaitOwnTurn(*this);
    const BattleSkillCard& card = awaitCard(*this, twinArrows);
    station("hand");

    const BattleFieldController& field = BattleFieldController::Inst();
    const int mp = field.ownerMp;
    press(card);
    station("card");
    MUST(battle.skillUI->centerCard->working());
    moveTo(Vec2(640, 300));
    station("dragged");
    moveTo(firstOfCareer(ofArchers));
    station("aimed");
    release();
    UNTIL(battle.object().getInChildren<BattleHurtTextUI>());
    frames(4);
    snapshot("hit");
    MUST(field.ownerMp < mp);
    MUST(battle.mySkillQueue->object().getInChildren<BattleSkillQueueItem>());

    sample::awaitOwnTurn(*this);
    tap(field.GetAliveActorSide(false).back()->GetPos(ActorPlace::center));
    station<BattleActorWindow>("enemy");
    tap(firstOfCareer(ofArchers));
    station<BattleActorWindow>("hero");
    tap(battle.roundBtn);
    tap(battle.timeScaleBtn);
    MUST_EQ(engine::clock().timeScale, 4.0f);
    tap(battle.autoBtn);
    UNTIL(battle.bAutoBattle && !opened<BattleActorWindow>());
    snapshot("auto");
    sample::fightToEnd(*this);

    tap("TestEndWindow/statistics");
    station<SoldierSettlementWindow>("statistics");
    tap("myTeam/dealt");
    station("dealt");
    tap("SoldierSettlementWindow/close");
    tap("TestEndWindow/close");
    station<MainWindow>("city");
}

WALK(BattleScreenSurrender) {
    constexpr int playerAgainstPlayer = 2, powderTrap = 119, ofKnights = 4, cellInFront = 19;
    sample::Side own = sample::playerSide(player(), {{2, sample::heroId(1005)}, {11, sample::heroId(1009)}});
    own.buffs = {42, 63};  // two traits with icons
    sample::Side rival = sample::rivalSide(sample::rival(8));
    rival.buffs = {41};
    sample::fight(*server().sessions().front(), {.combat = playerAgainstPlayer, .first = own, .second = rival},
                  [](sample::Session&, const sample::Outcome&) {});
    BattleWindow& battle = sample::awaitOwnTurn(*this);
    MUST(battle.countDown->countTime->working());
    station("count-down");
    tap(battle.myTeam->buffGrid);
    station<BattleBuffShowWindow>("buffs");
    tap("BattleBuffShowWindow/close");
    tap(firstOfCareer(ofKnights));
    station<BattleActorWindow>("hero");

    press(awaitCard(*this, powderTrap));
    moveTo(BattleFieldController::Inst().GetFieldPos(cellInFront)->position());
    station("cell");
    release();
    MUST_EQ(sent<NFMsg::KorUseSkillReq>().at(0).pos, cellInFront);
    sample::awaitOwnTurn(*this);

    tap("BattleWindow/surrender");
    station("question");
    MUST(seesNotice(36));
    confirm();
    UNTIL(!opened<BattleWindow>());
    MUST_EQ(sent<NFMsg::KorCombatGiveUpReq>().size(), 1);
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
    MUST_EQ(station<SoldierSettlementWindow>("statistics").enemyTeam->mLabName->text(), rival.name);
    MUST_EQ(sent<NFMsg::KorSettlementReq>().size(), 1);
}

}  // namespace game
