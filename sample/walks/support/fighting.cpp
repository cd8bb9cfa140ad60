#include "sample/walks/support/fighting.h"

#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/hand/skill_use_rules.h"
#include "core/generator_type.h"
#include "model/rows.h"
#include "schema/tables/skill_rows.wire.h"

namespace sample {

namespace {

constexpr double longestRound = 120, longestBattle = 900;

const game::BattleActor* targetOf(const game::BattleSkillCard& card) {
    const auto* skill = game::row<game::SkillData>(card.ConfigId());
    if (!skill || card.Cost().value_or(0) > game::BattleFieldController::Inst().ownerMp) return nullptr;
    const auto choice = game::BattleSkillCtr::FindSelect(Korvane::SkillTargetType(skill->targetType), *skill);
    if (choice.selectType != game::BattleSkillSelectInfo::SelectType::Actor) return nullptr;
    for (const game::BattleActor* actor : choice.selectActors)
        if (game::SkillUseRules::CanUseSkill(*skill, actor, !actor->IsMyTeam) == game::SkillUseError::None)
            return actor;
    return nullptr;
}

}  // namespace

game::BattleWindow& awaitOwnTurn(Play& play) {
    play.until(
        [&play] {
            const game::CombatManager& combat = *game::CombatManager::Instance;
            const auto* window = play.opened<game::BattleWindow>();
            return window && combat.StateCtr()->CurrState() == game::BattleState::UseSkill &&
                   !combat.IsInBattlePerform() && play.canTap(window->roundBtn);
        },
        longestRound, "it is the player's turn");
    play.seconds(1);  // the cards fly in
    return play.window<game::BattleWindow>();
}

void playCard(Play& play) {
    for (int turn = 0; turn < 3; ++turn) {
        game::BattleWindow& window = awaitOwnTurn(play);
        for (const game::BattleSkillCard* card : window.skillUI->Cards()) {
            const game::BattleActor* target = targetOf(*card);
            if (!target) continue;
            const std::int64_t id = card->ID();
            play.drag(card, target->GetPos(game::ActorPlace::center));
            play.until([id] { return !game::BattleSkillCtr::GetInst().GetSkillInst(id); }, 5,
                       "the card has left the hand");
            return;
        }
        play.tap(window.roundBtn);
        play.frames(3);
    }
    play.fail("no card in the hand can be played on a fighter");
}

void fightToEnd(Play& play) {
    bool ended = false;
    game::EventListener events;
    events.RegisterEvent(game::GeneratorType::BattleEnd, [&ended] { ended = true; });
    game::BattleWindow& window = play.window<game::BattleWindow>();
    game::CombatManager& combat = *game::CombatManager::Instance;
    play.until([&] { return ended || play.canTap(window.timeScaleBtn); }, 20, "the buttons of the battle show");
    if (ended) return;
    window.SetTimeScale(int(game::BattleSpeed::Speed3));
    if (!window.bAutoBattle) combat.SetAotoCombat(true);  // also where the button is hidden
    play.until([&ended] { return ended; }, longestBattle, "the battle has ended");
}

void cutConnection(Play& play) {
    for (Session* session : play.server().sessions()) session->ending = true;
}

}  // namespace sample
