// What the player sees and does on the battle screen.
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/hurt_data.h"
#include "battle/play/screen/battle_begin_window.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/details/battle_actor_window.h"
#include "battle/play/screen/details/battle_buff_show_window.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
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

// Needs at least one fighter of that career on the side asked for with true.
engine::Vec3 firstOfCareer(int career) {
    return BattleFieldController::Inst().GetCareer(career, true).at(0)->GetPos(ActorPlace::center);
}

// Ends turns until it has been drawn.
const BattleSkillCard& awaitCard(sample::Play& play, int skill) {
    // The skill must be one that this side can draw, for the loop ends only once the card is in
    // the hand. Ending the turn gives it away, so each pass waits for the next own turn and takes
    // the window afresh.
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
    // Read before the card is played; the check after the hit needs the cost to have been taken
    // from it.
    const int mp = field.ownerMp;
    press(card);
    station("card");
    MUST(battle.skillUI->centerCard->working());
    // The drag stops once on the way and once over the archer, because the card looks different at
    // each stage. Only the release plays it.
    moveTo(Vec2(640, 300));
    station("dragged");
    moveTo(firstOfCareer(ofArchers));
    station("aimed");
    release();
    // The hurt text is the sign that the blow has landed. Four frames later it can be seen in the
    // picture.
    UNTIL(battle.object().getInChildren<BattleHurtTextUI>());
    frames(4);
    snapshot("hit");
    MUST(field.ownerMp < mp);
    MUST(battle.mySkillQueue->object().getInChildren<BattleSkillQueueItem>());

    sample::awaitOwnTurn(*this);
    // Asks for the living, as the arrows may just have felled someone.
    tap(field.GetAliveActorSide(false).back()->GetPos(ActorPlace::center));
    station<BattleActorWindow>("enemy");
    tap(firstOfCareer(ofArchers));
    station<BattleActorWindow>("hero");
    tap(battle.roundBtn);
    tap(battle.timeScaleBtn);
    // A single tap on the button takes the engine's clock to four times the speed, and the rest of
    // the fight runs at that.
    MUST_EQ(engine::clock().timeScale, 4.0f);
    tap(battle.autoBtn);
    // No step closes the fighter's window by name, so this also checks that it has gone by the
    // time auto is on.
    UNTIL(battle.bAutoBattle && !opened<BattleActorWindow>());
    snapshot("auto");
    sample::fightToEnd(*this);

    tap("TestEndWindow/statistics");
    station<SoldierSettlementWindow>("statistics");
    tap("myTeam/dealt");
    station("dealt");
    tap("SoldierSettlementWindow/close");
    tap("TestEndWindow/close");
    station("MainWindow", "city");
}

// A fight against another player that ends by surrender. The requests are counted, so a button
// that sends twice fails the walk.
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
    // The first skill request of the walk is this one, since awaitCard does nothing but end turns.
    // It must carry the cell aimed at, 19.
    MUST_EQ(sent<NFMsg::KorUseSkillReq>().at(0).pos, cellInFront);
    sample::awaitOwnTurn(*this);

    tap("BattleWindow/surrender");
    station("question");
    MUST(seesNotice(36));
    confirm();
    UNTIL(!opened<BattleWindow>());
    MUST_EQ(sent<NFMsg::KorCombatGiveUpReq>().size(), 1);
    // Opened by hand after the battle window has gone. Its contents come later than the window, so
    // the rival's name is waited for, and one request must have been enough to fetch them.
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
    UNTIL(window<SoldierSettlementWindow>().enemyTeam->mLabName->text() == rival.name);
    station("statistics");
    MUST_EQ(sent<NFMsg::KorSettlementReq>().size(), 1);
}

// What no plain fight shows at once, on a record that the server writes by hand.
WALK(BattleScreenMarks) {
    using Flag = Korvane::KorSkillFlag;
    // The id ties the messages below together: record, start, turn and soldier must all name
    // combat 7. The knight is the one soldier of the player's side and the holder of all the
    // cards.
    constexpr std::int64_t id = 7, knight = 1;
    constexpr int playerAgainstPlayer = 2, bleeding = 4, bombCell = 26;
    NFMsg::MsgKorPlayer own{.id = player01, .mp = 3, .name = "Rowan"}, other{.id = 20002, .name = "[b]Eve"};
    own.soldiers = {{.soldierID = knight,
                     .configID = 1005,
                     .combatPos = 12,
                     .hp = 600,
                     .maxhp = 1000,
                     .hpcap = 150,
                     .sp = 200,
                     .xueqi = 80}};
    own.soldiers[0].buffList = {{1, bleeding, 1}, {2, 10, 2}};
    // Gives soldiers 11 to 14 on cells 20, 27, 32 and 39; for i = 1 the cell is 20 + 6 + 1. The
    // bomb's cell 26 stays free.
    for (int i = 0; i < 4; ++i)
        other.soldiers.push_back({.soldierID = 11 + i,
                                  .configID = 1006 + i,
                                  .combatPos = 20 + 6 * i + i % 2,
                                  .hp = 50,
                                  .maxhp = 100,
                                  .dir = 4});
    // Eight cards with ids 1 to 8, where the id is the count so far plus one. The configs
    // alternate between 107 and 108. Card 2 gets xiaohuiExitRound, and card 3 gets xiaohuiByUse
    // and is the only one whose last value is -1; the steps below pick cards by these ids.
    for (const Flag flag : {Flag::suoding, Flag::xiaohuiExitRound, Flag::xiaohuiByUse, {}, {}, {}, {}, Flag{}})
        own.skills.push_back({std::ssize(own.skills) + 1, 107 + int(own.skills.size()) % 2, knight, int(flag),
                              flag == Flag::xiaohuiByUse ? -1 : 0});
    // The order matters: the record opens the window, then the fight starts, and only the turn
    // message makes it the player's turn.
    receive(NFMsg::KorCombatAck{NFMsg::KorCombatInfo{
        .combatID = id, .configID = playerAgainstPlayer, .teams = {{player01, {own}}, {other.id, {other}}}}});
    BattleWindow& battle = station<BattleWindow>("opened");
    receive(NFMsg::KorCombatStartAck{id});
    receive(NFMsg::KorTurnRoundAck{.combatID = id, .teamid = player01, .round = 1, .mp = {{player01, 3}}});
    sample::awaitOwnTurn(*this);

    BattleFieldController& field = BattleFieldController::Inst();
    field.CreateMapField(bombCell, 0, int(BattleFieldGridInfo::Bomb::yinbaobomb), 0, 2);
    battle.ticker->NEWOnGetServerChat({"theme/tab-on", "World", "Ann", "Anybody for the tower tonight?"});
    battle.SkillReleaseNotice(false, 12, 109);
    seconds(0.6);
    const HurtData hurts[] = {
        {1280, "", HurtShowType::Critical}, {-340}, {0, "", HurtShowType::Miss}, {-20, "PhysicalAttack"}};
    // Pairs by index: soldier 11 shows the critical 1280, 12 the 340, 13 the miss and 14 the blow
    // with a label. Both the record and the list must have four entries.
    for (int i = 0; i < 4; ++i) field.ShowActorHurt(*field.GetBattleActor(11 + i), hurts[i]);
    frames(4);
    snapshot("texts");
    MUST(sees("Miss") && sees("tonight"));

    // Pressed and released without a drag, so the card is looked at and stays in the hand.
    press(battle.skillUI->FindCard(2));
    station("fleeting");
    release();
    tap(firstOfCareer(4));
    receive(NFMsg::KorSoldierAck{id, knight, 341, 251, 209, {13, 14, 2}});
    station<BattleActorWindow>("page");
    // The 200 is the sp of the knight's record; none of the figures in the message just received
    // is 200.
    MUST(sees("Shield: 200"));
    battle.UseSkill(3);
    battle.UseSkill(6);
    seconds(0.6);
    snapshot("leaving");
    // Cards 3 and 6 were used out of eight, which leaves six.
    MUST_EQ(battle.skillUI->Cards().size(), 6);
}

}  // namespace game
