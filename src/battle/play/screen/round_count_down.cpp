#include "battle/play/screen/round_count_down.h"

#include "battle/play/control/combat_manager.h"

namespace game {

DEFINE_COMPONENT(RoundCountDown)

void RoundCountDown::Show(BattleState state) {
    const CombatManager* combat = CombatManager::Instance;
    if ((state != BattleState::UseSkill && state != BattleState::EnemyUseSkill) || !combat->IsByServer()) return Stop();
    bWaitRoundEnd = state == BattleState::UseSkill;
    countTime->object().setActive(!combat->IsRePlay());
    countTime->SetTargetTime(GameTime::GetCurDataTime(combat->GetRoundCountTime()));
}

void RoundCountDown::Stop() {
    bWaitRoundEnd = false;
    ui::setActive(ui::nodeOf(countTime), false);
}

void RoundCountDown::onUpdate() {
    if (!bWaitRoundEnd || CombatManager::Instance->GetRoundCountTime() > GameTime::CurrentTime()) return;
    bWaitRoundEnd = false;
    CombatManager::Instance->SetUseSkillFinish(true);
}

}  // namespace game
