// One fighter as the player sees it. It decides nothing: the nodes of the playback tell it what has happened.
// The field controller owns it until the battle is cleared; what may come later keeps an engine::Handle.
// Its sources are in actor/.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "battle/engine/core/ids.h"
#include "battle/play/field/battle_buff_inst.h"
#include "battle/play/perform/battle_tallybook.h"
#include "battle/play/perform/fwd.h"
#include "figures/actor.h"

namespace game {

class ActorBulletNode;
class AttackNode;
class BattleHeadUI;
class BattleThunderNode;

// What a damage record does to one fighter.
struct Hurt {
    int flags = 0, flags2 = 0;  // KorDamageFlag, KorDamageFlag2
    int value = 0;              // below 0: healing
    engine::Vec2 dir{0};        // from the attacker to the target
};

// A hurt that something carries to its target.
struct CarriedHurt {
    NodePtr node;
    ContainerNode* carrier = nullptr;  // in `node`; what is added to it plays on impact. May be none.
    int damageEffectId = 0;            // to be shown at the target
};

class BattleActor : public IActorController, public engine::Tracked {
public:
    using Vec3 = engine::Vec3;
    using BuffType = Korvane::BuffType;
    using AbilityType = Korvane::AbilityType;

    // With its model, at the origin. None, with an error: no row describes it.
    static std::unique_ptr<BattleActor> Create(std::int64_t soldierID, int configID, int clothID, int soldierType,
                                               bool bChangeModel, int modelID);
    static BattleActor* Of(const Actor* model);  // the fighter behind a model, or none
    BattleActor() : mTallybook(*this) {}
    BattleActor(const BattleActor&) = delete;
    ~BattleActor() override;

    // ---- who it is
    std::int64_t ID = 0;
    std::int64_t masterID = 0;  // who summoned it, or whose clone it is
    bool IsMyTeam = false, IsBoss = false, IsElite = false, IsSummon = false, IsClone = false;
    int MobId = 0;
    const ModelData* mModel = nullptr;      // as it looks now; never none
    const PartnerData* mPartner = nullptr;  // none: a monster
    int mModelId = 0, mChangeModelId = 0;   // its own look, and the transformed one
    bool HasChangeModel = false, ReadyToChangeModel = false;
    std::string BattleName;

    int GetAttackType() const;
    int GetCareer() const;
    bool IsCareerRace(int careerRace) const;
    int DamageEffecId() const;
    int BulletEffectId() const;

    // ---- what its bars show
    int Hp = 0, MaxHp = 0;
    int HpCap = 0;    // the part of MaxHp that is blocked
    int SP = 0;       // shield points
    int XueQiHp = 0;  // the second bar

    void InitData(int pos, int hp, int maxHp, int hpCap, int sp, int xueqi);
    void ChangeHitSate(int damage);
    void UnDeadHit(int damage);  // it doesn't count as dead, whatever is left
    void ChangeHP(int value);
    void ChangeXueQiHP(int value) { XueQiHp = value; }
    void DoHPChange(int value);  // as it comes, and unseen
    void SetHpCap(int delta);

    // ---- its HP after all records that have become nodes, played or not
    BattleTallybook mTallybook;
    bool logicDead = false;
    void ResetTallybook();
    void ClearTallybook();  // the performance is over: what is shown catches up
    bool IsTallybookDead() const;
    void NoticeTallyBookSync();

    // ---- where it stands, in the player's view
    int RawPos = -1;  // -1: not on the field. The field controller moves it.
    int Dir = 0;
    int SaveNextTargetPos = -1;
    int BackDir() const { return (Dir + 4) % 8; }
    void InitDir(int dir);  // turns the model too
    void SetDir(int dir) { Dir = dir; }
    void DoRotateTo(int dir);  // the model only
    void SaveNextTarget(int pos) { SaveNextTargetPos = pos; }
    void ResetNextTarget() { SaveNextTargetPos = -1; }
    void BattleBegin(const engine::Object* point);
    int AttackRange() const;
    void SetAttackRange(int range);  // 0 changes nothing

    // ---- its model. Without one all of this does nothing, and its points are that of its cell.
    Actor* OwnerActor() const { return mActor; }
    engine::Object* Model() const { return mActor ? &mActor->object() : nullptr; }
    engine::Object* UITran() const;
    Vec3 GetPos(ActorPlace place) const;
    Vec3 GetBasePostion() const { return GetPos(ActorPlace::bottom); }
    Vec3 GetBulletPos() const { return GetPos(ActorPlace::shoot); }
    float BaseScale = 1;
    Vec3 ScaleVector() const { return Vec3(BaseScale); }
    bool IsModelView = false, IsLoadEnd = false;
    void ShowActor(bool shown);
    void SetModelView(bool shown);  // with the head display
    void Idle(bool rebirth = false);
    bool HasAnimClip(const std::string& name) const;
    ParticleCtrl* ShowEffect(ActorPlace place, const std::string& name, EffectRotation rotation, EffectAttach attach);
    void Highlight(bool active);
    void OnHover(bool active);
    void DoModelChange(bool change, const BattleActor* target, int modelId, int configId);
    void DoModelScaleChange(float scale, bool grow, float seconds);

    // ---- its head display
    bool IsUIView = false;  // wanted; it is seen when the model is too
    BattleHeadUI* actorUI() const;
    void SetActorUI(BattleHeadUI* display);
    void SetUIView(bool wanted);
    void DestoryActorUI();
    void RefreshUI();
    void ReBindUIPos();

    // ---- life and death
    bool bActive = false;   // alive, and on the field
    bool UndeadFlg = true;  // not dead, whatever its HP
    bool IsDying = false, isFakeDying = false;
    void SetDying();
    void SetFakeDying();
    void DeadEnd();
    void TakeOff();  // the same, without loot
    void Rebirth();
    void Disappear(std::function<void()> done);
    void ResetState(int mapPos, const NFMsg::MsgKorSoldier& soldier);  // whatever it was doing
    void Clear();

    // ---- buffs
    BattleBuffs mBuffTab;
    void OnChangeBuff(const NFMsg::MsgBuffChange& change);
    void UpdataBuff(const std::vector<NFMsg::MsgKorBuff>& buffs);  // these and no others
    void RefreshEffect();                                          // its idle pose and the look of its body
    void RefreshBuffEffect();
    void SetBuffEffectView(bool shown);
    const BattleBuffInst* GetBuff(BuffType type) const;
    bool HasBuff(BuffType type) const { return GetBuff(type); }
    bool HasHideBuff() const { return FindBuffEffect(RendererState::Transparent); }
    bool FindBuffEffect(RendererState look) const;
    bool FindFreezeEffect() const;
    std::string FindBuffIdle() const;
    RendererState GetBuffBodyEffect() const;  // of the first that has one
    BattleBuffs GetShowBuffList() const;      // by id

    // ---- abilities
    struct AbilityInst {
        std::int64_t ID;
        const AbilityData* mData;  // none: unknown
        AbilityType GetAbilityType() const;
    };
    std::vector<AbilityInst> mAbilityTab;
    void AddAbility(std::int64_t id, int configId);
    void ResetAllAbility() { mAbilityTab.clear(); }
    const AbilityInst* FindAbilityType(AbilityType type) const;
    const AbilityData* FindAbilityTypeData(AbilityType type) const;
    bool HasAbility(AbilityType type) const { return FindAbilityType(type); }

    // ---- questions
    bool IsActive() const { return bActive; }
    bool IsDead() const { return !UndeadFlg && Hp <= 0; }
    static bool Lives(const NFMsg::MsgKorSoldier& soldier);  // it has HP, or is a spirit that needs none
    bool IsSpirit() const;                                   // as long as it is one it can't die
    bool CanPerform() const { return bActive && !IsDying && RawPos >= 0; }
    bool CanSearch() const { return bActive && !HasHideBuff() && CanBeChoosen(); }
    bool CanBeChoosen() const;
    bool IsObstacle() const;
    bool CanPlayBattleAnim() const { return !FindFreezeEffect() && FindBuffIdle().empty(); }
    bool IsYinShen() const;  // hidden from enemies
    bool CanMove() const;
    bool CanYiShenMove() const;
    bool CanAttackOther(const BattleActor* target) const;
    bool CanAttackOtherByPos(const BattleActor* target, int pos) const;

    // ---- nodes that show what it does. Any may be none.
    NodePtr GetMoveNode(int pos, int dir, std::vector<int> path = {});
    NodePtr GetJumpNode(int pos);
    NodePtr GetDashNode(int pos);
    NodePtr GetFlybackNode(int pos);
    NodePtr GetSkillbackNode(int pos);
    NodePtr GetTeletportNode(int pos);
    NodePtr GetTeletportTwoNode(int pos);
    NodePtr GetYouHunTeletportNode(int pos);
    NodePtr GetPreMoveNode(int pos);
    static NodePtr GetChangeSoldierNode(BattleActor* a, BattleActor* b, int posA);
    static NodePtr GetChangePosNode(BattleActor* a, BattleActor* b, int posA, int posB);
    static NodePtr GetNoChangePosNode(BattleActor* a, BattleActor* b);
    NodePtr GetCreateNode(bool doScale);
    NodePtr GetCreateCloneNode(bool doScale);
    NodePtr GetReCreateNode(int pos, int hp, int maxHp, int dir, int createType, int hpCap, int sp, int xueqi);
    NodePtr GetWinNode();

    // What is added to these plays at the hit. Without a target they aim at `targetPos`.
    Owned<AttackNode> GetSkillNode(BattleActor* target, const SkillData* skill, bool rotate, BattleActor* protector,
                                   Vec3 targetPos = Vec3(0));
    Owned<AttackNode> GetAbilityNode(BattleActor* target, const AbilityData* ability, bool rotate, Vec3 targetPos,
                                     BattleActor* protector);
    Owned<AttackNode> GetActorActionNode(BattleActor* target, const SkillActionData* action, bool rotate,
                                         Vec3 targetPos, BattleActor* protector);
    Owned<ActorBulletNode> GetBulletNode(BattleActor* target, const SkillActionData* action);
    Owned<ActorBulletNode> GetBulletNode(BattleActor* target, int bulletEffectId);
    Owned<BattleThunderNode> GetThunderNode(BattleActor* target, const SkillData* skill, float delay);
    Owned<BattleThunderNode> GetThunderNode(BattleActor* target, const AbilityData& ability);
    NodePtr GetPrepareEffectNode(const SkillData* skill);
    NodePtr GetAbilityEffectNode(const std::vector<int>& effectIds);
    NodePtr GetAbilityPerformNode(const AbilityData& ability, int bulletEffectId, Vec3 endPos);

    // ---- nodes that show what happens to it. Building a hurt books it in the tallybook.
    NodePtr GetHurtNode(const Hurt& hurt);
    CarriedHurt GetDeadDrainHurtNode(BattleActor& attacker, int bulletEffectId, const Hurt& hurt);
    CarriedHurt GetLiushiHurtNode(BattleActor& attacker, const Hurt& hurt);
    CarriedHurt GetZheYiHurtNode(BattleActor& attacker, const Hurt& hurt);
    CarriedHurt GetDuoFaHurtNode(BattleActor& attacker, const Hurt& hurt);
    CarriedHurt GetEffectHurtNode(BattleActor& attacker, int bulletEffectId, const Hurt& hurt);
    CarriedHurt GetThunderHurtNode(BattleActor& attacker, const Hurt& hurt);
    CarriedHurt GetThunderHurtNode2(BattleActor& attacker, const Hurt& hurt);
    CarriedHurt GetDianQiuHurtNode(BattleActor& target, const Hurt& hurt);  // one of its balls strikes the target
    CarriedHurt GetBombNode(const Hurt& hurt);
    NodePtr GetChangeHPNode(int value);
    NodePtr GetChangeXueQiHPNode(int value);
    NodePtr GetHPChangeNode(int value);
    NodePtr GetAttackRangeChangeNode(int value);
    NodePtr GetModelChangeNode(bool change, BattleActor* attacker, int modelId, int configId);
    NodePtr GetModelScaleChangeNode(float scale, bool grow);
    NodePtr GetBuffsNode(const std::vector<NFMsg::MsgBuffChange>& changes);
    NodePtr GetBuffNode(const NFMsg::MsgBuffChange& change);
    NodePtr GetRangeBuffNode(std::int64_t buffId);
    bool HasRangeBuff(std::int64_t& buffId) const;

private:
    bool InitActor(int modelId, int nameId, float scale);
    void CreateActorModel();
    void RecycleActorModel();
    void exchangeModel(const ModelData& row);
    const ModelData* chooseModel(bool change, const BattleActor* target, int modelId, int configId);
    void resetLiving(int mapPos, const NFMsg::MsgKorSoldier& soldier);
    void showHeadDisplay();
    void setHp(std::int64_t value);

    void onBuffAdded(const BattleBuffInst& buff);
    void onBuffRemoved(const BattleBuffInst& buff);
    void showBuffEffect(const BattleBuffInst& buff);
    void showBodyLook(RendererState look);
    void showIdlePose(const std::string& clip);
    void clearBuffLooks();
    void playOnce(const EffectData* effect);
    void AddPropertyText(const BattleBuffInst& buff);
    bool canAim(const BattleActor* target) const;

    engine::Handle<Actor> mActor;
    engine::Handle<engine::Component> actorUI_;
    std::map<std::int64_t, int> takenEarly_;  // by buff: stacks whose removal was recorded ahead of their coming
    ParticleLoan hoverEffect;
    float mConfigScale = 1;
    int attackRange = -1;  // -1: that of its model
};

}  // namespace game
