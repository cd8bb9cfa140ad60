// The one manager of battles. Whoever computes a battle (the client's engine, the server, or nobody: a replay), the
// field gets the same stream of messages from here, and the player's inputs go back the same way.
// Its sources: combat_manager (life, queries), combat_start, combat_stream (replays too), combat_inputs.
#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/play/control/battle_msg_filter_queue.h"
#include "battle/play/control/battle_state.h"
#include "core/event_bus.h"
#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"
#include "schema/battle.wire.h"
#include "schema/battle_setup.wire.h"

namespace Korvane {
class KorCombat;
}

namespace game {

class BattleLoadingWatcher;
class BattleRecodePlayer;
class BattleResultBase;
class BattleStateCtr;
class LocalBattle;
enum class BattleType;
struct BattleKind;
struct CombatData;

class CombatManager : public IGameData {
public:
    static inline CombatManager* Instance = nullptr;
    CombatManager();
    ~CombatManager() override;
    void Init() override;
    void Clear() override;

    // ---- For the modes. A battle that the server computes needs no call: it opens when its message comes.

    // Builds the battle on the client, unless the message says `byServer`. A skipped one runs to its end unseen within
    // this call. `enemy`: one of the player's formations in place of the monsters.
    void StartCombat(const NFMsg::MsgCombat& msg, const std::vector<PartnerPtr>& partners, bool bSkipCombat = false,
                     const FormationInfo* enemy = nullptr);
    // A fight that counts for nothing: against fixed monsters, or another of the player's formations.
    void TestCombat(const FormationInfo& formation, const FormationInfo* formation2 = nullptr);
    void StartCombatRePlay(std::string_view text);
    // The mode has its result. The callback runs once the end has been performed, or at once after a skipped battle. It
    // doesn't run for a second answer, nor for one that comes when the player has left: that only renews what the mode
    // knows.
    void SetResultCallback(std::function<void()> callback);
    // In place of that: runs as soon as the end begins to show.
    void SetCallbackOnPreEnd(std::function<void()> callback);
    // Until the result is shown. From then on the player may begin something else, though the scene still stands.
    bool IsFighting() const;
    void BattleClear();  // forgets the battle; an end window calls it before it starts another one
    NFMsg::MsgComabtVerification GetVerification() const;
    void SetPmMobReward(std::vector<NFMsg::MsgMob> mobs) { mPmMobList = std::move(mobs); }
    const std::vector<NFMsg::MsgMob>& PmRewardList() const { return mPmMobList; }
    void SetCombatConfigID(int id);

    std::map<std::int64_t, int> CombatSoldierKillingResult;  // by fighter, of the client's own battle
    int testFormation1 = 0, testFormation2 = 0;              // of a test fight, own and enemy; 0: none

    // ---- The running battle

    std::int64_t CombatID = 0;
    BattleType battleType{};
    engine::Action<> actionCombatError;  // the server has refused a battle
    bool IsInCombat = false;
    bool IsWideField = false;  // seven rows of ten

    const BattleKind& Kind() const;
    bool IsByServer() const { return !mKorCombat; }  // also in a replay
    bool IsRePlay() const { return mRePlayer != nullptr; }
    bool IsViewer() const;
    bool RefuseViewer() const;                                         // true: he has been told that he only watches
    bool IsWaitCombat() const { return mWaitConnectMsg.has_value(); }  // one opens when the connection stands
    bool IsInBattle() const;
    bool IsInBattlePerform() const;
    BattleStateCtr* StateCtr() const { return stateCtr_.get(); }
    const Korvane::KorCombat* LocalCombat() const;  // none unless the client computes it
    std::int64_t GetRoundCountTime() const;         // server seconds at which the card turn ends

    // Of its row; 0, or the default map, without one.
    const CombatData* Combat() const { return mCombatData; }
    int CombatConfigID() const;
    int BattleID() const;
    int MaxTurn() const;
    std::string CombatScene() const;
    std::string CombatBgm() const;
    int MapRowCount() const;
    int MapColCount() const;

    std::string GetCombatName(const CombatData& data, bool last = false) const;  // of the computer's side
    SkillPtr GetSkill(std::int64_t actorId, int skillCfgId) const;  // the card of a fighter or a side (0); may be none
    SkillPtr GetMobSkill(std::int64_t actorId, int skillCfgId) const;  // none unless it is a monster that has it
    int GetRewardItemID(std::int64_t id) const;                        // what this enemy drops; 0: nothing
    int GetSkillCD(std::int64_t skillID, std::int64_t targeter, std::int64_t player) const;

    // ---- The player's inputs. In a replay they go nowhere.

    // `pos` is a cell as the engine numbers it.
    void UseSkill(std::int64_t skillID, std::int64_t targeter, int pos, std::int64_t skillRealUser);
    void SetUseSkillFinish(bool autoFinish);  // true: the time ran out, or no card can be played
    void SetAotoCombat(bool aoto);
    void GiveUp();
    void QuerySoldierInfo(std::int64_t id);  // its answer opens the fighter's window
    void QuerySoldierPropertyInfo(std::int64_t id);
    void QueryAllSkillInfo(std::int64_t teamId);  // its answer opens the list of cards
    // The statistics of the running battle, or of an earlier one on the server. Also in a replay.
    using SettlementCallback = std::function<void(const NFMsg::KorSettlementAck&)>;
    void GetKorSettlementAck(SettlementCallback callback, std::int64_t combatID = 0, int type = 0);
    void RePlayExit();

    // ---- What the stage and the field report

    void OnKorCombatInit(const NFMsg::KorCombatAck& ack);   // the scene is there
    void OnCombatReady();                                   // the opening is over
    void SetInitBattleState(BattleState state, int round);  // the same, for a battle that was running already
    void TryCombatDialog(bool /*start*/, const std::function<void()>& callback) const { callback(); }
    void OnPerformNext();   // a performance has ended
    void SetRoundFinish();  // and it was an action round
    bool NeedBattlePreEnd() const { return actionCombatPreEnd != nullptr; }
    void BattlePreEnd();     // the end begins to show
    void OnPerfromFinish();  // it has been shown; may clear the battle

    std::shared_ptr<BattleLoadingWatcher> GetBattleLoadingProcess();
    void ClearLoadingProcess();
    bool IsLoadEnd() const;
    float LoadActorProgress() const;

    // ---- The stream: from the server, the client's engine or a replay

    void OnKorCombatStart(const NFMsg::KorCombatStartAck& ack);
    void OnKorTurnRound(const NFMsg::KorTurnRoundAck& ack);
    void OnKorGetSkillnRound(const NFMsg::KorGetSkillRoundAck& ack);
    void OnKorUseSkill(const NFMsg::KorUseSkillAck& ack);
    void OnKorUseSkillEnd(const NFMsg::KorSkillRoundAck& ack);
    void OnKorCombatRound(const NFMsg::KorCombatRoundAck& ack);
    void OnKorCombatResult(const NFMsg::KorCombatResultAck& ack);
    void OnKorCombatSync(const NFMsg::KorCombatSync& ack);
    void OnKorAotoChange(const NFMsg::KorAotoAck& ack);
    void OnKorSoldierInfo(const NFMsg::KorSoldierAck& ack);
    void OnKorSoldierPropertyInfo(const NFMsg::KorSoldierPropertyAck& ack);
    void OnKorAllSkillInfo(const NFMsg::KorTeamAllSkillAck& ack);
    void OnKorUseSkillTips(const NFMsg::KorUseSkillTipAck& ack);
    void OnKorSettlement(const NFMsg::KorSettlementAck& ack);
    void SyncKorCombat();  // asks the server how the battle stands

    void OnLocalResult(const NFMsg::KorCombatResultAck& ack);  // the client's engine has decided the battle

private:
    void OnKorCombatAckNormal(const NFMsg::KorCombatAck& ack);
    void InternalCombatAck(NFMsg::KorCombatAck ack);
    void CreateKorCombat(NFMsg::KorCombatAck ack);
    void adoptSides(NFMsg::KorCombatInfo& combat) const;
    void OnConnectEnd();
    void SyncBattle(NFMsg::KorCombatInfo info);
    void SetCombatReady();
    void startCountDown(std::int64_t serverSeconds, int combatFlag);

    template <class Ack> using Handler = void (CombatManager::*)(const Ack&);
    template <class Ack> void deliver(Handler<Ack> handler, const Ack& ack);
    template <class Ack> void route(Handler<Ack> handler);
    template <class Ack, class Work> void attach(const Ack& ack, Work work);
    template <class Request, class Local> void input(const Request& request, Local local);
    void listenToServer();
    void listenToReplay(BattleRecodePlayer& replay);

    const CombatData* mCombatData = nullptr;
    std::shared_ptr<LocalBattle> mKorCombat;  // shared with each call into it, which may end in BattleClear
    std::shared_ptr<BattleRecodePlayer> mRePlayer;
    std::shared_ptr<BattleResultBase> BattleRstHandle;
    std::unique_ptr<BattleStateCtr> stateCtr_;
    std::shared_ptr<BattleLoadingWatcher> mLoadingProcess;
    std::vector<NFMsg::MsgMob> mPmMobList;
    std::string mLastCombatSceneName;
    bool bGiveup = false, hasResult_ = false;

    MsgListener messages_;
    BattleMsgFilterQueue mMsgFilter;
    EventListener mEventListener;
    bool mWaitConnect = false;
    std::optional<NFMsg::KorCombatAck> mWaitConnectMsg;

    SettlementCallback actionSettlementCallback;
    std::function<void()> actionCombatPreEnd;
    bool PreEndFlag = false;
};

}  // namespace game
