// The ways into a battle, up to the moment its scene stands.
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_recode_player.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/combat_stage.h"
#include "battle/play/control/history/battle_debug_recorder.h"
#include "battle/play/control/local/local_battle.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/records/battle_acks.h"
#include "content/battle_lookups.h"
#include "core/battle_type.h"
#include "engine/base/random.h"
#include "model/formation/formation_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "start/stage/exits.h"
#include "ui/notice/last_word.h"

namespace game {

namespace {

constexpr int otherBattleNotice = 43;
constexpr int testAgainstMonsters = 5, testAgainstFormation = 1;  // combat rows

const CombatData* combatRow(int id) {
    const CombatData* combat = row<CombatData>(id);
    if (!combat) engine::error("Can not find the CombatData = ", id);
    return combat;
}

bool hasTwoSides(const NFMsg::KorCombatInfo& combat) {
    const auto manned = [](const NFMsg::MsgKorTeam& team) { return !team.players.empty(); };
    if (combat.teams.size() == 2 && std::ranges::all_of(combat.teams, manned)) return true;
    engine::error("combat ", combat.combatID, " doesn't have two sides");
    return false;
}

// In a record of a fight against a copy of the player, that side has the negated id.
bool CheckMyTeam(const NFMsg::MsgKorTeam& team) {
    const std::int64_t own = TeamManager::Instance->id;
    return std::ranges::any_of(team.players,
                               [own](const auto& player) { return player.id == own || player.id == -own; });
}

// A replay is seen from the player's side, else from that of a real player.
std::int64_t homeTeamOfReplay(const std::vector<NFMsg::MsgKorTeam>& teams) {
    if (CheckMyTeam(teams[0])) return teams[0].id;
    return CheckMyTeam(teams[1]) || teams[0].id < 1 ? teams[1].id : teams[0].id;
}

// Against the computer the player may be watching somebody else's side.
std::int64_t homeTeamOfLiveBattle(const std::vector<NFMsg::MsgKorTeam>& teams) {
    if (teams[1].id < 1) return teams[0].id;
    return teams[0].id < 1 ? teams[1].id : TeamManager::Instance->id;
}

}  // namespace

// ---- Computed here

void CombatManager::StartCombat(const NFMsg::MsgCombat& msg, const std::vector<PartnerPtr>& partners, bool bSkipCombat,
                                const FormationInfo* enemy) {
    if (IsInCombat) BattleClear();
    mKorCombat.reset();
    mRePlayer.reset();
    bGiveup = false;
    CombatID = msg.id;
    mCombatData = combatRow(msg.combatid);
    if (!mCombatData) return;
    battleType = BattleType(msg.battleType);
    if (msg.byServer) {
        BattleRstHandle = MakeResult<BattleResultRemote>();  // it may be refused yet
        return;
    }

    CombatSoldierKillingResult.clear();
    const std::shared_ptr<LocalBattle> battle = std::make_shared<LocalBattle>(*this, msg, bSkipCombat);
    if (!battle->Build(*mCombatData, partners, enemy)) return engine::error("combat ", msg.combatid, " can't be built");
    mKorCombat = battle;
    if (bSkipCombat) {
        BattleRstHandle = BattleResultBase::Create(battleType);
        const std::shared_ptr<BattleResultBase> handler = BattleRstHandle;
        battle->PlayUnseen();
        handler->OnBattleFinish();
    } else {
        BattleFieldController::HomeTeam = TeamManager::Instance->id;
        CreateKorCombat(NewKorCombatAck(battle->combat));
    }
}

void CombatManager::TestCombat(const FormationInfo& formation, const FormationInfo* formation2) {
    NFMsg::MsgCombat msg{.battleType = int(BattleType::test),
                         .combatid = formation2 ? testAgainstFormation : testAgainstMonsters,
                         .randomSeed = engine::random().range(0, std::numeric_limits<int>::max())};
    if (const CombatData* combat = row<CombatData>(msg.combatid))
        for (const IntPair& mob : combat->ProtectMobs)
            msg.mobs.push_back({.id = std::ssize(msg.mobs) + 1, .config = mob.second, .pos = mob.first});
    testFormation1 = formation.index;
    testFormation2 = formation2 ? formation2->index : 0;
    StartCombat(msg, formation.GetPartners(), false, formation2);
    if (!formation2) return;
    battleType = BattleType::test;  // whatever its row says
    BattleRstHandle = BattleResultBase::Create(battleType);
}

// ---- Computed by the server

void CombatManager::OnKorCombatAckNormal(const NFMsg::KorCombatAck& ack) {
    mWaitConnectMsg = ack;
    if (!mWaitConnect) OnConnectEnd();
}

void CombatManager::OnConnectEnd() {
    mWaitConnect = false;
    if (!mWaitConnectMsg) return;
    const bool isOver = IsInCombat && hasResult_ && mWaitConnectMsg->combat->combatID != CombatID;
    if (std::exchange(mRePlayer, {}) || isOver) BattleClear();  // what the player only looks at gives way
    InternalCombatAck(*std::exchange(mWaitConnectMsg, {}));
}

void CombatManager::StartCombatRePlay(std::string_view text) {
    if (IsFighting()) return;
    if (IsInCombat) BattleClear();
    const std::shared_ptr<BattleRecodePlayer> replay = mRePlayer = std::make_shared<BattleRecodePlayer>(text);
    listenToReplay(*replay);
    replay->BeginBattle();
    if (!IsInCombat) mRePlayer.reset();  // it has opened no battle
}

void CombatManager::InternalCombatAck(NFMsg::KorCombatAck ack) {
    if (!hasTwoSides(*ack.combat)) return;
    if (IsInCombat) {
        if (ack.combat->combatID == CombatID)
            mMsgFilter.RouterCallback([this, ack = std::move(ack)] { SyncBattle(*ack.combat); });
        else
            GameNotice::ShowLastWord(otherBattleNotice, GameUtils::GotoLogin);
        return;
    }
    if (!combatRow(ack.combat->configID)) return;
    mKorCombat.reset();  // of a skipped battle
    bGiveup = false;
    CombatID = ack.combat->combatID;
    CreateKorCombat(std::move(ack));
}

void CombatManager::OnKorCombatSync(const NFMsg::KorCombatSync& ack) {
    if (IsByServer() && !hasTwoSides(*ack.combat)) return;
    if (!IsRePlay()) BattleDebugRecorder::Inst().Restart(ack);
    SyncBattle(*ack.combat);
}

// ---- The scene

void CombatManager::CreateKorCombat(NFMsg::KorCombatAck ack) {
    SetCombatConfigID(ack.combat->configID);
    battleType = BattleType(mCombatData->battleType);
    // The end may be told while the scene is still loading.
    BattleRstHandle = IsByServer() ? MakeResult<BattleResultRemote>() : BattleResultBase::Create(battleType);
    actionCombatPreEnd = nullptr;
    PreEndFlag = false;
    if (IsByServer()) adoptSides(ack.combat.edit());
    if (!IsViewer()) mMsgFilter.Reset();
    mMsgFilter.DoBlock();
    IsInCombat = true;
    hasResult_ = false;
    const auto param = std::make_shared<CombatStageParam>(CombatScene(), std::move(ack));
    CombatStageParam::latest = param;
    TeamManager::Instance->ChangeStage(StageType::CombatStage, param);
}

void CombatManager::adoptSides(NFMsg::KorCombatInfo& combat) const {
    for (NFMsg::MsgKorTeam& team : combat.teams) {
        if (team.id != -1) continue;
        team.players[0].name = GetCombatName(*mCombatData);
        team.players[0].head = GameUtils::GetHeadIcon(*mCombatData);
    }
    BattleFieldController::HomeTeam = IsRePlay() ? homeTeamOfReplay(combat.teams) : homeTeamOfLiveBattle(combat.teams);
}

void CombatManager::OnKorCombatInit(const NFMsg::KorCombatAck& ack) {
    IsInCombat = true;
    if (!IsRePlay()) BattleDebugRecorder::Inst().Restart(ack);
    const bool sameScene = std::exchange(mLastCombatSceneName, CombatScene()) == CombatScene();
    stateCtr_->Init();
    BattleFieldController::Inst().InitBattle(ack, sameScene && !HelpUtils::IsPvp(battleType));
    if (IsByServer() && ack.combat->cdTime != 0) startCountDown(ack.combat->cdTime, ack.combat->flag);
}

void CombatManager::startCountDown(std::int64_t serverSeconds, int combatFlag) {
    constexpr int pveWaitCD = 60, pvpWaitCD = 30;
    const bool pve = combatFlag & int(Korvane::KorCombatFlag::pve);
    stateCtr_->SetSkillCountTime(serverSeconds + (pve ? pveWaitCD : pvpWaitCD));
}

}  // namespace game
