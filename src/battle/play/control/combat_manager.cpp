// The manager's life, what it tells of the running battle, and how a battle's end meets its mode.
#include "battle/play/control/combat_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_stage.h"
#include "battle/play/control/local/local_battle.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/records/state_records.h"
#include "content/battle_lookups.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/generator_type.h"
#include "doors/battle.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

const GameDataEntry<CombatManager> combatManagerEntry{"CombatManager"};

// Without a row the queries answer as for a row that says nothing.
const CombatData& rowOrNone(const CombatData* combat) {
    static const CombatData none{};
    return combat ? *combat : none;
}

}  // namespace

CombatManager::CombatManager()
    : stateCtr_(std::make_unique<BattleStateCtr>([] { return BattleFieldController::Inst().IsWaitingBattle(); })) {}

CombatManager::~CombatManager() {
    if (Instance == this) Instance = nullptr;
}

void CombatManager::Init() {
    Instance = this;
    listenToServer();
    TeamManager::Instance->actionChangeStage.listen([](StageType target) {
        if (!Instance || target == StageType::CombatStage) return;
        Instance->CombatID = 0;
        Instance->mPmMobList.clear();
        if (Instance->BattleRstHandle) Instance->BattleRstHandle->Abandon();
    });
    for (const GeneratorType begin : {GeneratorType::FirstConnectBegin, GeneratorType::ReConnectBegin})
        mEventListener.RegisterEvent(begin, [this] { mWaitConnect = true; });
    mEventListener.RegisterEvent(GeneratorType::FirstConnectEnd, [this] { OnConnectEnd(); });
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [this] {
        OnConnectEnd();
        if (IsInCombat && !(BattleRstHandle && BattleRstHandle->HasResult())) SyncKorCombat();
    });
}

void CombatManager::Clear() {
    BattleRstHandle.reset();
    messages_.UnRegisterAll();
    mMsgFilter.Reset();
    mEventListener.UnRegisterAll();
}

void CombatManager::BattleClear() {
    IsInCombat = false;
    mKorCombat.reset();
    if (BattleRstHandle) BattleRstHandle->Abandon();
    stateCtr_->Init();
    BattleFieldController::Inst().BattleClear();
}

// ---- The running battle

const BattleKind& CombatManager::Kind() const { return BattleKind::Of(battleType); }
bool CombatManager::IsViewer() const { return Kind().isViewer && Kind().isViewer(); }
bool CombatManager::RefuseViewer() const {
    constexpr int onlyWatching = 3092;
    if (IsViewer()) GameNotice::ShowNotcie(onlyWatching);
    return IsViewer();
}
bool CombatManager::IsInBattle() const { return BattleFieldController::Inst().IsInBattle(); }
bool CombatManager::IsInBattlePerform() const { return BattleFieldController::Inst().IsWaitingBattle(); }
const Korvane::KorCombat* CombatManager::LocalCombat() const { return mKorCombat ? &mKorCombat->combat : nullptr; }
std::int64_t CombatManager::GetRoundCountTime() const { return stateCtr_->CountTime(); }

void CombatManager::SetCombatConfigID(int id) { mCombatData = row<CombatData>(id); }
int CombatManager::CombatConfigID() const { return rowOrNone(mCombatData).id; }
int CombatManager::BattleID() const { return rowOrNone(mCombatData).battleID; }
int CombatManager::MaxTurn() const { return rowOrNone(mCombatData).maxTurn; }
std::string CombatManager::CombatScene() const { return GameUtils::CombatScene(rowOrNone(mCombatData)); }
std::string CombatManager::CombatBgm() const { return GameUtils::CombatBgm(rowOrNone(mCombatData)); }
int CombatManager::MapRowCount() const { return GameUtils::MapRowCount(rowOrNone(mCombatData)); }
int CombatManager::MapColCount() const { return GameUtils::MapColCount(rowOrNone(mCombatData)); }

std::string CombatManager::GetCombatName(const CombatData& data, bool last) const {
    const BattleKind& ofRow = BattleKind::Of(BattleType(data.battleType));
    // A test fight may borrow the row of another type.
    if (const auto& nameOf = (!ofRow.combatName && battleType == BattleType::test ? Kind() : ofRow).combatName)
        if (std::optional<std::string> name = nameOf(data, last)) return *name;
    return LanguageManager::GetLanguage(data.nameLid);
}

SkillPtr CombatManager::GetSkill(std::int64_t actorId, int skillCfgId) const {
    if (Kind().card) return Kind().card(actorId, skillCfgId);
    if (SkillPtr ofMob = GetMobSkill(actorId, skillCfgId)) return ofMob;
    return TeamManager::Instance->GetSkillInfo(skillCfgId);
}

SkillPtr CombatManager::GetMobSkill(std::int64_t actorId, int skillCfgId) const {
    const BattleActor* actor = BattleFieldController::Inst().GetBattleActor(actorId);
    if (const MobData* mob = actor ? row<MobData>(actor->MobId) : nullptr)
        for (const IntPair& skill : pairs(mob->skills))
            if (skill.first == skillCfgId) return SkillInfo::NewSkillInfo(skillCfgId, skill.second);
    return nullptr;
}

int CombatManager::GetRewardItemID(std::int64_t id) const {
    const std::vector<NFMsg::MsgMob>& mobs = mKorCombat ? mKorCombat->message.mobs : mPmMobList;
    const auto mob = std::ranges::find(mobs, id, &NFMsg::MsgMob::id);
    return mob == mobs.end() ? 0 : mob->rewarditem->config;
}

NFMsg::MsgComabtVerification CombatManager::GetVerification() const {
    if (!mKorCombat) return {};
    return game::GetVerification(mKorCombat->combat, TeamManager::Instance->id, mKorCombat->message.randomSeed);
}

// ---- Loading

std::shared_ptr<BattleLoadingWatcher> CombatManager::GetBattleLoadingProcess() {
    if (!mLoadingProcess) mLoadingProcess = std::make_shared<BattleLoadingWatcher>();
    return mLoadingProcess;
}

void CombatManager::ClearLoadingProcess() {
    if (mLoadingProcess) std::exchange(mLoadingProcess, {})->Clear();
}

bool CombatManager::IsLoadEnd() const { return BattleFieldController::Inst().IsActorLoadEnd(); }
float CombatManager::LoadActorProgress() const { return BattleFieldController::Inst().LoadActorProgress(); }

// ---- The end. The mode's callback may start the next battle, and so replace the handler that runs it.

// Without a battle nobody waits for a result: the mode's manager has taken over what is new, and nothing opens.
void CombatManager::SetResultCallback(std::function<void()> callback) {
    if (const std::shared_ptr<BattleResultBase> handler = BattleRstHandle)
        handler->SetResultCallback(std::move(callback));
}

void CombatManager::SetCallbackOnPreEnd(std::function<void()> callback) {
    if (!BattleRstHandle || BattleRstHandle->HasResult()) return;
    BattleRstHandle->CancelWaitResult();
    actionCombatPreEnd = std::move(callback);
    if (PreEndFlag) BattlePreEnd();
}

bool CombatManager::IsFighting() const { return IsInCombat && !(BattleRstHandle && BattleRstHandle->IsAllFinish()); }

void CombatManager::BattlePreEnd() {
    if (actionCombatPreEnd)
        std::exchange(actionCombatPreEnd, {})();
    else
        PreEndFlag = true;
}

void CombatManager::OnLocalResult(const NFMsg::KorCombatResultAck& ack) {
    const std::shared_ptr<LocalBattle> battle = mKorCombat;
    if (const std::shared_ptr<BattleResultBase> handler = BattleRstHandle)
        handler->OnBattleDecided({battle, &battle->combat});
    if (!battle->skipped) OnKorCombatResult(ack);
}

void CombatManager::OnPerfromFinish() {
    if (IsInBattlePerform())
        engine::error("OnPerfromFinish on wait ", BattleFieldController::Inst().DebugLogIsBattle());
    if (IsRePlay())
        RePlayExit();
    else if (const std::shared_ptr<BattleResultBase> handler = BattleRstHandle)
        handler->OnBattleFinish();
    EventGenerator::FireEvent(GeneratorType::BattleEnd);
}

// ---- Doors

std::optional<BattleType> Door::ComingBattle() {
    const CombatManager* combat = CombatManager::Instance;
    return combat && combat->CombatID > 0 ? std::optional(combat->battleType) : std::nullopt;
}

bool Door::IsBattleOpenOrAwaited() {
    const CombatManager* combat = CombatManager::Instance;
    return combat && (combat->IsFighting() || combat->IsWaitCombat());
}

LoadingWatcher Door::GetBattleLoadingProcess() {
    return CombatManager::Instance ? CombatManager::Instance->GetBattleLoadingProcess() : nullptr;
}

bool Door::HasBattleKind(BattleType type) { return BattleKindEntry::Exists(type); }

void Door::SetResultCallback(std::function<void()> show) {
    if (CombatManager::Instance) CombatManager::Instance->SetResultCallback(std::move(show));
}

}  // namespace game
