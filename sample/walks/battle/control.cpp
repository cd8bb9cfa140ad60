#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/history/play_replay.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "city/test_fight/test_end_window.h"
#include "model/formation/formation_info.h"
#include "player/team_manager.h"
#include "sample/server/battle/battles.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

namespace {

constexpr int playerAgainstPlayer = 2;  // a combat row

// Of all who have stood on the field.
std::map<std::int64_t, int> shownHitPoints() {
    std::map<std::int64_t, int> all;
    for (const auto& actor : BattleFieldController::Inst().actorTab())
        all[actor->ID] = actor->IsActive() ? actor->Hp : 0;
    return all;
}

}  // namespace

WALK(BattleOnClient) {
    CombatManager& combat = *CombatManager::Instance;
    combat.TestCombat(*TeamManager::Instance->GetFormationByIndex(1));
    BattleWindow& battle = sample::awaitOwnTurn(*this);
    station("turn");
    sample::playCard(*this);
    seconds(0.5);
    snapshot("card");
    sample::awaitOwnTurn(*this);
    tap(battle.roundBtn);
    seconds(3);
    snapshot("round");
    tap(battle.autoBtn);
    until([&combat] { return combat.StateCtr()->CurrState() == BattleState::BattleFinish; }, 300);
    seconds(1);
    snapshot("pose");
    MUST_EQ(station<TestEndWindow>("won").mLabTitle->text(), "Victory");
    MUST(sent<NFMsg::KorUseSkillReq>().empty());
    tap("TestEndWindow/close");
    station("MainWindow", "city");
}

WALK(BattleOnServer) {
    std::optional<sample::Outcome> outcome;
    sample::fight(*server().sessions().front(),
                  {.combat = playerAgainstPlayer,
                   .first = sample::rivalSide(sample::rival(8)),  // so the player sees it mirrored
                   .second = sample::playerSide(player())},
                  [&outcome](sample::Session&, const sample::Outcome& ended) { outcome = ended; });
    sample::playCard(*this);
    MUST_EQ(sent<NFMsg::KorUseSkillReq>().size(), 1);
    tap(sample::awaitOwnTurn(*this).roundBtn);
    seconds(2);
    snapshot("round");

    sample::cutConnection(*this);
    UNTIL(!sent<NFMsg::KorCombatSyncReq>().empty());
    seconds(3);
    sample::awaitOwnTurn(*this);
    station("rebuilt");
    sample::fightToEnd(*this);
    MUST(outcome);
    const std::map<std::int64_t, int> atTheEnd = shownHitPoints();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    window("MainWindow");

    const std::size_t inputs = sent<NFMsg::KorRoundFinishReq>().size();
    PlayReplay(ReplayHost::GameServer, outcome->replay, ReplayKind::Arena);
    window<BattleWindow>();
    seconds(5);
    snapshot("replay");
    sample::fightToEnd(*this);
    MUST(shownHitPoints() == atTheEnd);
    MUST_EQ(sent<NFMsg::KorRoundFinishReq>().size(), inputs);
    station("MainWindow", "city");
    MUST(!CombatManager::Instance->IsInCombat);
}

}  // namespace game
