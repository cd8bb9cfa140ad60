// The running battle between the messages and the scene: it opens the field, knows who stands where, and hands the
// rounds to the playback schedule. All cells are in the player's view. Its sources are in controller/.
#pragma once
#include <deque>
#include <map>
#include <memory>
#include <variant>

#include "battle/play/field/battle_buff_inst.h"
#include "battle/play/field/battle_field.h"
#include "battle/play/field/battle_field_grid_info.h"
#include "core/timers.h"
#include "engine/base/signal.h"
#include "model/hero/effect_places.h"

namespace game {

class BattleHurtRecord;
class BattleSchedule;
class BattleWindow;

class BattleFieldController : public engine::Tracked {
public:
    using Vec3 = engine::Vec3;
    using Points = std::vector<engine::Object*>;

    static BattleFieldController& Inst();  // one for all battles; idle between them
    BattleFieldController();
    ~BattleFieldController();

    // The player's own side, and the player's id in it. Set before a battle begins.
    static inline std::int64_t HomeTeam = 0;
    static bool IsMyTeam(std::int64_t teamId) { return teamId == HomeTeam; }
    static bool IsMyPlayer(std::int64_t playerId) { return playerId == HomeTeam; }

    // ---- opening and end
    void InitBattle(const NFMsg::KorCombatAck& msg, bool jumpCameraAnim);
    void OnResetBattleFeild(const NFMsg::KorCombatInfo& combat, int currState);  // from a snapshot
    void BattleClear();
    bool IsInBattle() const { return bool(InitMsg); }
    bool IsActorLoadEnd() const;
    float LoadActorProgress() const;
    void CreateActorUI(BattleActor& actor);

    std::unique_ptr<NFMsg::KorCombatAck> InitMsg;    // none outside a battle
    std::unique_ptr<BattleSchedule> battleSchedule;  // likewise
    std::int64_t mCombatId = 0;
    int combatFlag = 0;
    engine::Handle<BattleField> mField;
    BattleWindow* uiCtr() const;  // none until the opening has shown it
    BattleCamera* GetBattleCamera() const;
    BattleHurtRecord& GetHurtRecord() const { return *mTargetRecord; }

    // ---- what performances leave here for each other
    std::vector<int> logicPosTab;  // cells that this turn's cards have taken, as the engine numbers them
    std::vector<Vec3> clonePos;
    bool IsCloneSkill = false;
    void clearCloneData();
    ParticleLoan thunderBulletCtrl;  // the effect that draws all lightning bullets

    // ---- fighters. "Selectable" are all but obstacles, also the dead.
    BattleActor* CreateBattleActor(const NFMsg::MsgKorSoldier& soldier, int mapPos);  // none, with an error
    BattleActor* BattlePreCreateActor(const NFMsg::MsgKorSoldier& soldier);           // hidden, and not yet on its cell
    BattleActor* GetBattleActor(std::int64_t soldierId) const;                        // or none
    BattleActor* GetActorByPos(int pos) const;                                        // the first that came
    void RemoveActorOnPos(BattleActor& actor);
    void ReAddActorOnPos(BattleActor& actor);
    void MoveActorPos(BattleActor& actor, int newPos);
    const std::vector<std::unique_ptr<BattleActor>>& actorTab() const { return actors_; }  // in the order they came
    BattleActors GetAllActor() const;                                                      // the selectable
    BattleActors GetSideActor(bool isMine) const;
    BattleActors GetAliveActorSide(bool isMine) const;      // without clones and the summoned
    BattleActors GetCareer(int career, bool isMine) const;  // not isMine: both sides
    BattleActors GetMinimumHpActorNotNull(bool isMine) const;
    BattleActor* GetDefaultTarget(const BattleActor& actor, bool ignoreRange = false) const;
    BattleActor* GetDefaultTargetByPos(const BattleActor& actor, int pos, bool ignoreRange = false) const;
    BattleActors GetAimEnemy(const BattleActor& actor) const;  // whose default target it is
    float GetTeamHpRate(bool isMyTeam) const;

    // ---- cells
    engine::Object* GetFieldPos(int pos) const;  // none: no such cell
    Points GetAllPos() const;
    Points GetEmptyPos() const;          // no fighter, terrain or delayed bomb
    Points GetEmptyNoBombPos() const;    // no fighter or delayed bomb
    Points GetGridTypeEmptyPos() const;  // no fighter or bomb
    Vec3 GetDirOutPoint(Vec3 beginPoint, Vec3 dir) const;
    int RaycastPosIndex(const engine::Ray& ray) const;
    const BattleFieldGridInfo* GetMapGrid(int pos) const;  // none: nothing ever lay there
    void CreateMapField(int mapPos, int type, int bombType, int typeFlg, int round);
    void RefreshMapRoundUI(int mapPos);
    void RefreshGridRoundUI(int mapPos, int round);
    void ClearMapField(int mapPos);
    void HighlightField(bool active);
    void Highlight(BattleField::FieldHLType hlType, const engine::Object* point, bool active);

    // ---- effects, numbers, loot. Without a fighter an effect stands at the origin. None: nothing is shown.
    ParticleCtrl* CreateEffectParticle(BattleActor* actor, const std::string& effectPath, EffectPlace place,
                                       EffectRotation rotation, EffectAttach attach, bool hideBg = false,
                                       std::int64_t otherActor = 0);
    ParticleCtrl* CreateEffectParticle(BattleActor* actor, const EffectData& row, std::int64_t otherActor = 0);
    void ShowActorHurt(BattleActor& actor, const HurtData& hurt);  // one after the other
    void TryLootBegin(const BattleActor& actor);
    void ShowLootUI(int lootId);

    // ---- messages, as the battle states release them
    void OnSkillUseResult(const NFMsg::KorUseSkillAck& msg);
    void OnSkillUseEndAppend(const NFMsg::KorSkillRoundAck& msg);
    void OnMainBattleRound(const NFMsg::KorCombatRoundAck& msg);
    void OnGetSkillRound(const NFMsg::KorGetSkillRoundAck& msg);
    void UpdateSkillCard(const NFMsg::KorTurnRoundAck& msg);
    void OnBattleFinish(const NFMsg::KorCombatResultAck& msg);
    void OnAutoBattleChange(bool isAutoBattle);
    bool IsWaitingBattle() const;  // busy
    std::string DebugLogIsBattle() const;
    void CancelPerform();
    void PreHandleBattleEnd();

    // ---- from the schedule and its nodes
    void OnSkillPerformEnd();
    void OnSkillPerformRoundEnd();
    void OnGetSkillROundEnd();
    void OnMainRoundEnd();
    engine::Action<> roundShown;  // an action round has been performed, and nothing else has begun
    void OnWinPerformEnd();
    void ShowNotice(bool isMy, std::int64_t useActor, int skillCfgId);  // a played card

    // ---- buffs of whole sides
    void OnChangeBuff(const NFMsg::MsgBuffChange& change);
    void OnChangeBuffUICount(bool myTeam, int count);
    const BattleBuffs& GetTeamBuffs(bool myTeam) const { return myTeam ? mTeamBuffTab1 : mTeamBuffTab2; }
    const BattleBuffInst* GetBuffByType(Korvane::BuffType type, bool myTeam) const;
    int SkillCostChange() const;  // what the side's buffs add to the cost of each card

    // ---- the player's MP and cards
    int ownerMp = 0;  // as it is shown
    void RefreshMp(int mp);
    void ChangeMp(int plusMp) { RefreshMp(ownerMp + plusMp); }
    bool IsMpEnough(std::int64_t actor, const SkillData& skill, int mpEx) const;
    int SkillCost(std::int64_t actor, int skillCfgId, int mpEx) const;  // with SkillCostChange; not below 0
    void UseSkill(std::int64_t skillInstId, std::int64_t actorId, int rawPos, std::int64_t skillRealUser);
    void DeletSkill(std::int64_t skillID, int mp, int configID);
    void TryUpdateServerMp();
    int GetSkillCD(int skillID, std::int64_t actorID, std::int64_t playerID) const;

private:
    using BattleWaitNode =
        std::variant<std::unique_ptr<NFMsg::KorUseSkillAck>, std::unique_ptr<NFMsg::KorSkillRoundAck>>;

    void InitField(BattleField* field);
    void InitBattleActors(const NFMsg::KorCombatInfo& combat);
    BattleActor* setUpFighter(const NFMsg::MsgKorSoldier& soldier, bool myTeam);
    void SetupActorAbility(const NFMsg::KorCombatInfo& combat);
    void OnCameraAnimEnd();
    void OnBeginAnimationEnd();
    void OnBattleInitEnd();
    void InitBattleUI(const NFMsg::KorCombatInfo& combat);
    void showSide(const NFMsg::MsgKorTeam& team);
    void ClearActors();
    BattleActor* registerActor(const NFMsg::MsgKorSoldier& soldier, int mapPos);

    void UpdateBattleFieldType(const NFMsg::KorCombatInfo& combat);
    void ClearMaps();
    void hideRoundCounter(const BattleFieldGridInfo& grid);
    void showRoundCounter(const BattleFieldGridInfo& grid, int round);
    BattleFieldGridInfo* gridOf(int mapPos);
    Points emptyPoints(bool (*free)(const BattleFieldGridInfo&)) const;

    ParticleCtrl* CreateScreenEffectParticle(const BattleActor* actor, const std::string& effectPath);
    void DoShowActorHurt(BattleActor& actor, const HurtData& hurt);

    void InternalSkillUse(const NFMsg::KorUseSkillAck& msg);
    void InternalSkillEnd(const NFMsg::KorSkillRoundAck& msg);
    bool DequeueWaitQueue();  // false: nothing waits

    void setTeamBuffs(const NFMsg::KorCombatInfo& combat);
    void showTeamBuffEffect(const BattleBuffInst& buff);
    void clearTeamBuffs();

    std::vector<std::unique_ptr<BattleActor>> actors_;
    std::map<int, BattleActors> posTab;
    std::map<int, BattleFieldGridInfo> mMapGrid;
    ParticleLoan mMapEffect;

    BattleBuffs mTeamBuffTab1, mTeamBuffTab2;             // the player's side, the other
    std::map<std::string, ParticleLoan> teamBuffEffects;  // by path, whichever side asked
    int mLastServerMp = -1;                               // shown when the card's performance has ended

    std::unique_ptr<BattleHurtRecord> mTargetRecord;
    std::map<const BattleActor*, HurtQueue> hurtShowQueues;

    engine::Handle<engine::Component> uiCtr_;
    std::deque<BattleWaitNode> waitSkillQueue;  // cards that were played while the field was busy
    bool bWaitInit = false;
    int battleNumber_ = 0;  // tells the late callbacks of an earlier opening
    TimerCtrl openingTimer_;
};

}  // namespace game
