// How a battle comes onto the field, is set anew from a snapshot, and leaves it.
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_backround.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/battle_hurt_record.h"
#include "battle/play/perform/battle_schedule.h"
#include "battle/play/screen/battle_begin_window.h"
#include "battle/play/screen/battle_skill_ctr.h"
#include "battle/play/screen/battle_window.h"
#include "core/game_setting.h"
#include "core/logging.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// None: the player isn't in it.
const NFMsg::MsgKorPlayer* ownPlayerIn(const NFMsg::MsgKorTeam& team) {
    for (const NFMsg::MsgKorPlayer& player : team.players)
        if (BattleFieldController::IsMyPlayer(player.id)) return &player;
    return nullptr;
}

template <class Use> void eachSoldier(const NFMsg::KorCombatInfo& combat, Use use) {
    for (const NFMsg::MsgKorTeam& team : combat.teams)
        for (const NFMsg::MsgKorPlayer& player : team.players)
            for (const NFMsg::MsgKorSoldier& soldier : player.soldiers)
                use(soldier, BattleFieldController::IsMyTeam(team.id));
}

}  // namespace

BattleFieldController& BattleFieldController::Inst() { return engine::world().part<BattleFieldController>(); }
BattleFieldController::BattleFieldController() : mTargetRecord(std::make_unique<BattleHurtRecord>()) {}
BattleFieldController::~BattleFieldController() { battleSchedule.reset(); }  // its nodes point at the fighters

BattleWindow* BattleFieldController::uiCtr() const { return static_cast<BattleWindow*>(uiCtr_.get()); }
BattleCamera* BattleFieldController::GetBattleCamera() const { return mField ? mField->cam.get() : nullptr; }

void BattleFieldController::InitBattle(const NFMsg::KorCombatAck& msg, bool jumpCameraAnim) {
    if (InitMsg) return;
    Debuger::Log("Battle init", DebugerLayer::Combat);
    bWaitInit = true;
    GameSetting::SetShadowDistanceNormal();
    InitMsg = std::make_unique<NFMsg::KorCombatAck>(msg);
    combatFlag = msg.combat->flag;
    mCombatId = msg.combat->combatID;
    battleSchedule = std::make_unique<BattleSchedule>(*this);
    UIManager::Instance()->PreLoadWindow<BattleWindow>();
    *mTargetRecord = {};
    InitField(engine::world().get<BattleField>());
    InitBattleActors(*msg.combat);
    UpdateBattleFieldType(*msg.combat);
    waitSkillQueue.clear();

    if (jumpCameraAnim || !GetBattleCamera()) return OnCameraAnimEnd();
    GetBattleCamera()->PlayEntryAnimation([this, battle = battleNumber_] {
        if (battle == battleNumber_) OnCameraAnimEnd();
    });
}

void BattleFieldController::InitField(BattleField* field) {
    BattleFormationHelper::RowCount = std::max(CombatManager::Instance->MapRowCount(), 1);
    BattleFormationHelper::ColCount = CombatManager::Instance->MapColCount();
    if (!field) {
        engine::error("the scene ", engine::world().sceneName(), " has no BattleField");
        field = &engine::create("BattleField").add<BattleField>();  // so that the battle can be played to its end
        field->object().setLocalEuler({0, 90, 0});
    }
    mField = field;
    field->InitBattleField(BattleFormationHelper::RowCount, BattleFormationHelper::ColCount);
    field->onFrame = [this] {
        if (battleSchedule) battleSchedule->Update();
    };
}

void BattleFieldController::InitBattleActors(const NFMsg::KorCombatInfo& combat) {
    ClearActors();
    BattleFormationHelper::isHomeCourt = combat.teams.empty() || IsMyTeam(combat.teams.front().id);
    setTeamBuffs(combat);
    eachSoldier(combat, [this](const NFMsg::MsgKorSoldier& soldier, bool myTeam) {
        if (soldier.combatPos != -1 && BattleActor::Lives(soldier) && setUpFighter(soldier, myTeam))
            mTargetRecord->UpdateSoldier(soldier.soldierID, soldier.lTar);
    });
    for (const NFMsg::MsgKorTeam& team : combat.teams)
        if (const auto* player = IsMyTeam(team.id) ? ownPlayerIn(team) : nullptr) ownerMp = player->mp;
    SetupActorAbility(combat);
}

// Makes the fighter's actor what its record says, whether there is one already or not.
BattleActor* BattleFieldController::setUpFighter(const NFMsg::MsgKorSoldier& soldier, bool myTeam) {
    using Korvane::KorSoldierFlag;
    const int cell = BattleFormationHelper::HomeCourtPos(soldier.combatPos);
    BattleActor* actor = GetBattleActor(soldier.soldierID);
    if (!actor) {
        actor = CreateBattleActor(soldier, cell);
        if (!actor) return nullptr;
        if (!BattleActor::Lives(soldier)) actor->TakeOff();
    }
    actor->IsMyTeam = myTeam;
    if (soldier.soldierFlag & int(KorSoldierFlag::summon))
        actor->IsSummon = true;
    else if (soldier.soldierFlag & int(KorSoldierFlag::clone))
        actor->IsClone = true;
    actor->SetAttackRange(soldier.range);
    actor->ResetAllAbility();
    actor->ResetState(cell, soldier);
    return actor;
}

void BattleFieldController::SetupActorAbility(const NFMsg::KorCombatInfo& combat) {
    for (const NFMsg::MsgKorAbility& ability : combat.abilityList) {
        if (BattleActor* actor = GetBattleActor(ability.soldierID))
            actor->AddAbility(ability.id, ability.configID);
        else
            engine::warn("not find actor :", ability.soldierID, " for ability", ability.configID);
    }
}

void BattleFieldController::OnCameraAnimEnd() {
    auto* banner = UIManager::Instance()->OpenWindow<BattleBeginWindow>();
    if (!banner) return OnBeginAnimationEnd();
    banner->SetCallback([this, battle = battleNumber_] {
        if (battle == battleNumber_)
            OnBeginAnimationEnd();
        else
            engine::error("battle clear before!");
    });
}

void BattleFieldController::OnBeginAnimationEnd() {
    const NFMsg::KorCombatInfo& combat = *InitMsg->combat;
    InitBattleUI(combat);
    const BattleState state = BattleStateCtr::GetState(combat.state, combat.skillTeamID);
    if (state == BattleState::Init) {
        openingTimer_.StartTimer(1.5f, TimeMode::Once, [this] { OnBattleInitEnd(); });
        return;
    }
    bWaitInit = false;
    CombatManager::Instance->SetInitBattleState(state, combat.round);
}

void BattleFieldController::OnBattleInitEnd() {
    bWaitInit = false;
    CombatManager::Instance->OnCombatReady();
}

void BattleFieldController::InitBattleUI(const NFMsg::KorCombatInfo& combat) {
    uiCtr_ = UIManager::Instance()->OpenWindow<BattleWindow>();
    if (!uiCtr_) return;
    uiCtr()->RefreshRound(combat.round);
    for (const auto& actor : actors_)
        if (actor->bActive) CreateActorUI(*actor);
    for (const NFMsg::MsgKorTeam& team : combat.teams) showSide(team);
    for (const auto& [cell, grid] : mMapGrid) showRoundCounter(grid, grid.leftRound);
}

void BattleFieldController::CreateActorUI(BattleActor& actor) {
    if (uiCtr_) uiCtr()->CreateActorUI(actor, GetBattleCamera());
}

void BattleFieldController::showSide(const NFMsg::MsgKorTeam& team) {
    if (!IsMyTeam(team.id)) return uiCtr()->SetOther(team);
    if (team.players.empty()) return;
    const NFMsg::MsgKorPlayer* own = ownPlayerIn(team);
    const NFMsg::MsgKorPlayer& player = own ? *own : team.players.front();
    ownerMp = player.mp;
    uiCtr()->Init(team, &player, BattleSkillCtr::GetInst().Init(player.skills));
    uiCtr()->ReCalSkillCost(SkillCostChange());
}

void BattleFieldController::OnResetBattleFeild(const NFMsg::KorCombatInfo& combat, int currState) {
    if (!InitMsg) return;
    BattleSkillCtr::GetInst().Clear();
    mLastServerMp = -1;
    setTeamBuffs(combat);
    eachSoldier(combat, [this](const NFMsg::MsgKorSoldier& soldier, bool myTeam) { setUpFighter(soldier, myTeam); });
    SetupActorAbility(combat);
    UpdateBattleFieldType(combat);
    if (!uiCtr_) {
        InitMsg->combat = combat;  // the opening goes on, and shows this one
        return;
    }
    for (const auto& actor : actors_) {
        if (!actor->bActive) continue;
        if (!actor->actorUI()) CreateActorUI(*actor);
        actor->SetUIView(actor->IsUIView);  // obstacles are known only now
    }
    for (const NFMsg::MsgKorTeam& team : combat.teams) {
        if (IsMyTeam(team.id) && !ownPlayerIn(team)) engine::error("reset state not find home player ?");
        showSide(team);
    }
    uiCtr()->RefreshRound(combat.round);
    uiCtr()->ShowBattleCountTime(BattleState(currState));
}

bool BattleFieldController::IsActorLoadEnd() const { return LoadActorProgress() == 1; }

float BattleFieldController::LoadActorProgress() const {
    const auto loaded = std::ranges::count(actors_, true, &BattleActor::IsLoadEnd);
    return actors_.empty() ? 0 : float(loaded) / float(actors_.size());
}

void BattleFieldController::BattleClear() {
    engine::clock().timeScale = 1;
    ++battleNumber_;
    openingTimer_.StopAll();
    bWaitInit = false;
    waitSkillQueue.clear();
    if (battleSchedule) battleSchedule->CancelAll();
    battleSchedule.reset();
    InitMsg.reset();
    uiCtr_ = nullptr;
    if (UIManager* windows = UIManager::TryGetInstance()) windows->DistoryWindow<BattleWindow>();
    ClearActors();
    ClearMaps();
    HighlightField(false);
    thunderBulletCtrl.Revert();
    BattleBackroundManager::GetInst().Show();
    if (mField) mField->Clear();
    mLastServerMp = -1;
    logicPosTab.clear();
    clearCloneData();
}

void BattleFieldController::ClearActors() {
    hurtShowQueues.clear();
    for (const auto& actor : actors_) actor->Clear();
    posTab.clear();
    actors_.clear();
    clearTeamBuffs();
}

void BattleFieldController::clearCloneData() {
    clonePos.clear();
    IsCloneSkill = false;
}

}  // namespace game
