#include "battle/play/control/combat_stage.h"

#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_res_helper.h"
#include "content/audio_source_manager.h"
#include "engine/base/log.h"

namespace game {

void BattleLoadingWatcher::Update() {
    // A battle without any fighter has nothing to wait for.
    pubLoadEnd = pubLoadEnd || CombatManager::Instance->IsLoadEnd() || BattleFieldController::Inst().actorTab().empty();
}

float BattleLoadingWatcher::GetProgress() const {
    if (!Stage::GetStage<CombatStage>() || !CombatManager::Instance) return 0;
    return IsFinish() ? 1 : 0.5f + 0.5f * CombatManager::Instance->LoadActorProgress();
}

DEFINE_COMPONENT(CombatStage)

void CombatStage::EnterStartState() {
    const auto* param = GetStageArgs<CombatStageParam>();
    if (!param) {
        engine::error("the combat stage was entered without a battle");
        ChangeStage(StageType::TownStage, {});
        return PlayerStage::EnterStartState();
    }
    BattleResHelper::PreLoadBattleRes(param->combatmsg);
    CombatManager::Instance->IsWideField = param->scene.find("7x10") != std::string::npos;
    LoadScene(param->scene, [this] { RunState(); });
}

void CombatStage::OnInitScene(Completion completion) {
    PlayerStage::OnInitScene(std::move(completion));
    const auto* param = GetStageArgs<CombatStageParam>();
    if (!param) return;
    CombatManager::Instance->OnKorCombatInit(param->combatmsg);
    AudioSourceManager::Instance->PlayBGM(CombatManager::Instance->CombatBgm(), true);
}

void CombatStage::OnRunStart() {
    PlayerStage::OnRunStart();
    mProcess = CombatManager::Instance->GetBattleLoadingProcess();
}

void CombatStage::OnRunUpdate() {
    if (!mProcess) return;
    mProcess->Update();
    if (!mProcess->IsFinish()) return;
    mProcess.reset();
    CombatManager::Instance->ClearLoadingProcess();
}

// The manager may already hold the next battle: the player has asked for it here, even if he was leaving as it came.
void CombatStage::OnDestroyStage(Completion completion) {
    if (CombatManager* combat = CombatManager::Instance) {
        combat->ClearLoadingProcess();
        const auto latest = CombatStageParam::latest.lock();
        if (!latest || latest.get() == GetStageArgs<CombatStageParam>())
            combat->BattleClear();
        else if (nextStage() != StageType::CombatStage)
            BattleFieldController::Inst().BattleClear();
    } else {
        BattleFieldController::Inst().BattleClear();
    }
    PlayerStage::OnDestroyStage(std::move(completion));
}

}  // namespace game
