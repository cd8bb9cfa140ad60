// The bases of all effects, and the few words that most of them are written in.
#pragma once
#include <optional>

#include "battle/engine/data.h"
#include "battle/engine/hooks.h"

namespace Korvane {

struct ImpactClass;

// A holder's stats with all that its effects give it, added up anew after one of them changed.
struct StatSums {
    PropertyTypes asked = PropertyTypes::all();  // the sums don't tell: worked out by an effect, or changed
    bool stale = true;
    bool ending = false;  // some buffs are felt in their last action: see KorBuffUser::Action
    AttributeProtectSet sums;
    std::array<int32_t, 5> scaled{};  // the stats that have a rate, with it

    // Those; the rate of each stands behind it.
    static constexpr std::array scaledTypes{PropertyType::MaxHp, PropertyType::PhysicalAttack,
                                            PropertyType::PhysicalDefense, PropertyType::MagicDefense,
                                            PropertyType::Speed};
    static constexpr int32_t scaledAt(PropertyType type) {  // -1: it has none
        for (size_t i = 0; i < scaledTypes.size(); ++i)
            if (scaledTypes[i] == type) return static_cast<int32_t>(i);
        return -1;
    }
    static constexpr PropertyType rateOf(PropertyType type) {
        return static_cast<PropertyType>(static_cast<int32_t>(type) + 1);
    }
    void scale(size_t at);

    void change() {
        if (std::exchange(stale, true)) return;
        asked = PropertyTypes::all();
        for (StatSums* s = followers; s; s = s->next) s->change();
    }
    // Adds a set so many times. Sums that are out of date are made anew anyway.
    void shift(const AttributeProtectSet& set, int32_t times) {
        if (!stale) shiftCurrent(set, times);
        if (ending) ask(set.keys());
    }
    // From now on the sums don't tell these: each is worked out when it is asked for.
    void ask(const PropertyTypes& types) { asked.add(types); }
    void follow(StatSums& side) { next = std::exchange(side.followers, this); }  // the side's stats are part of these

private:
    void shiftCurrent(const AttributeProtectSet& set, int32_t times);

    StatSums *followers = nullptr, *next = nullptr;
};

// The own stats of a fighter or side. Each change is noted, so a value can't be changed through a reference.
class OwnStats {
public:
    explicit OwnStats(StatSums& s) : sums(s) {}
    OwnStats& operator=(const OwnStats& other) { return *this = other.values; }
    OwnStats& operator=(const AttributeProtectSet& other) { return write() = other, *this; }
    operator const AttributeProtectSet&() const { return values; }

    int32_t GetAttributeValue(PropertyType type) const { return values.GetAttributeValue(type); }
    void SetAttributeValue(PropertyType type, int32_t value) { write().SetAttributeValue(type, value); }
    void AddAttributeValue(PropertyType type, int32_t amount) { write().AddAttributeValue(type, amount); }
    void AddAttributeProtectSet(const AttributeProtectSet& other) { write().AddAttributeProtectSet(other); }
    template <class F> void change(F f) { write().change(f); }

    class Value {
    public:
        Value(OwnStats& s, PropertyType t) : set(s), type(t) {}
        operator int32_t() const { return set.GetAttributeValue(type); }
        void operator=(int32_t value) { set.SetAttributeValue(type, value); }

    private:
        OwnStats& set;
        PropertyType type;
    };
    Value operator[](PropertyType type) { return {*this, type}; }

private:
    AttributeProtectSet& write() { return sums.change(), values; }

    StatSums& sums;
    AttributeProtectSet values;
};

// The stats an effect lends its holder. Few effects have any, and mostly they are a set of the design tables, once for
// each stack: that is not copied.
class ImpactStats {
public:
    int32_t GetAttributeValue(PropertyType type) const {
        return set ? wrapMul(set->GetAttributeValue(type), times) : 0;
    }
    void SetAttributeValue(PropertyType type, int32_t value);
    void AddAttributeValue(PropertyType type, int32_t amount) {
        SetAttributeValue(type, wrapAdd(GetAttributeValue(type), amount));
    }
    void SubAttributeValue(PropertyType type, int32_t amount) {
        SetAttributeValue(type, wrapSub(GetAttributeValue(type), amount));
    }
    void AddAttributeProtectSet(const AttributeProtectSet* other);  // null adds nothing
    // Becomes so many times the other, which stays as it is for the battle. Null: all 0.
    void SetAttributeProtectSet(const AttributeProtectSet* other, int32_t factor = 1);
    void SetAttributeProtectSet(const ImpactStats& other);
    void Clear() { SetAttributeProtectSet(nullptr); }

    PropertyTypes keys() const { return set ? set->keys() : PropertyTypes(); }
    bool empty() const { return !set || set->keys().empty(); }
    void addTo(AttributeProtectSet& sum) const {
        if (set) sum.AddAttributeProtectSet(*set, times);
    }

    void bind(Arena& a, StatSums* of) { arena = &a, holder = of; }  // null: nobody keeps a sum
    // From now on, or no longer, they are part of the holder's sums, which follow each change. Otherwise a change makes
    // the sums out of date.
    void count(bool on) {
        if (set) holder->shift(*set, on ? times : wrapSub(0, times));
        counted = on;
    }

private:
    template <class Edit> void edit(Edit change);

    const AttributeProtectSet* set = nullptr;
    int32_t times = 1;
    bool counted = false;
    AttributeProtectSet* own = nullptr;  // for values that are in no table
    Arena* arena = nullptr;
    StatSums* holder = nullptr;
};

// How `give` and `take` record what they do. Without any of these words the record names the effect's holder as
// attacker and stands before what the buff causes; the holder is the buff's creator and the effect its cause.
enum GiveFlag : uint8_t {
    After = 1,  // the record comes after what the buff causes
    NoCreator = 2,
    NoAttacker = 4,
    NoCause = 8,
    Nameless = NoCreator | NoAttacker,
    FromNobody = NoCreator | NoAttacker | NoCause,
};
constexpr GiveFlag operator|(GiveFlag a, GiveFlag b) {
    return static_cast<GiveFlag>(static_cast<int>(a) | static_cast<int>(b));
}

// Marks an effect for the time of what it starts itself: Busy own(run(intParam));
class Busy {
public:
    explicit Busy(int32_t& flag) : mark(flag) { mark = 1; }
    ~Busy() { mark = 0; }
    Busy(const Busy&) = delete;
    Busy& operator=(const Busy&) = delete;

private:
    int32_t& mark;
};

class KorImpact {
public:
    const ImpactClass* impactClass = nullptr;
    KorSoldier* soldier = nullptr;  // the holder; null for a side's effect
    KorTeam* team = nullptr;        // the side of a side's effect
    int64_t id = 0;
    ImpactStats propertySet;
    ParamSet paramSet;  // run-time parameters

    KorCombat& combat() const { return *battle; }
    KorTeam* side() const;
    KorPlayer* player() const;  // the holder's; for a side's effect the side's first

    void InitSoldier(KorSoldier* holder, KorTeam* holdingSide);
    int32_t stat(KorSoldier* s, PropertyType type, SoldierPropertyType part);  // worked out or from its set
    PropertyTypes given() const;                                               // the stats that it has or works out

    // ---- What effects are written with

    // Parameters: configured, run-time, both.
    virtual int32_t GetConfigParam(ParamType) const { return 0; }
    int32_t GetParam(ParamType p) const { return paramSet.GetAttributeValue(p); }
    void SetParam(ParamType p, int32_t value) { paramSet.SetAttributeValue(p, value); }
    int32_t GetSumParam(ParamType p) const { return wrapAdd(GetConfigParam(p), GetParam(p)); }
    int32_t cfg(ParamType p) const { return GetConfigParam(p); }
    int32_t& run(ParamType p) { return paramSet[p]; }
    int32_t sum(ParamType p) const { return GetSumParam(p); }
    bool IsAwake() const { return cfg(awakeParam) == 1; }

    // Chance: always exactly one draw, also when the outcome is certain.
    bool IsProbability() const { return IsProbabilityParam(sum(probabilityParam)); }
    bool IsProbabilityParam(int32_t percent) const;
    int32_t random(int32_t n) const;  // 0 to n - 1
    // One of a list that isn't empty; it is gone from the list.
    template <class T> T drawFrom(List<T>& list) const {
        int32_t at = random(list.size());
        T one = list[at];
        list.removeAt(at);
        return one;
    }

    // Stacks of a buff, with their record. `take` without a count takes all.
    KorBuffImpact* give(KorBuffUser* to, int32_t buffID, KorBaseInfo& info, GiveFlag how = {}, int32_t count = 1);
    KorBuffImpact* take(KorBuffUser* from, int32_t buffID, KorBaseInfo& info, GiveFlag how = {}, int32_t count = -1);
    // The same with another fighter, or nobody, in the holder's place.
    KorBuffImpact* giveFor(KorSoldier* creater, KorBuffUser* to, int32_t buffID, KorBaseInfo& info, GiveFlag how = {},
                           int32_t count = 1);
    // To the target of a damage record that stands already.
    KorBuffImpact* giveInto(KorDamage& wd, int32_t buffID, KorBaseInfo& info, GiveFlag how = {}, int32_t count = 1);
    // Without any record: nobody is told.
    KorBuffImpact* giveSilently(KorBuffUser* to, int32_t buffID, GiveFlag how = {}, int32_t count = 1);
    // Gives or takes what the holder's stacks differ from a count; answers that difference.
    int32_t stacksTo(int32_t buffID, int32_t count, KorBaseInfo& info, GiveFlag how = {});
    // Damage of a status, from the given fighter or nobody, and healing by the holder. `mark` may touch the record
    // before it is applied.
    KorDamage& harm(KorSoldier* target, int32_t amount, KorBaseInfo& info, KorSoldier* from, DamageAction mark = {});
    KorDamage& heal(KorSoldier* target, int32_t amount, KorBaseInfo& info, DamageAction mark = {});
    // Swallows a fighter whole: past all modifiers, and no death follows.
    static void devour(KorSoldier* victim, KorBaseInfo& info, KorSoldier* by = nullptr);
    static void addPercent(KorDamage& wd, int32_t rate) { wd.hp = wrapAdd(wd.hp, percent(wd.hp, rate)); }

    // ---- Its own life

    virtual void OnInit() {}

    // ---- Hooks: the fighter's and side's functions of the same names say who is asked

    // Round
    virtual void AfterStartCombat() {}
    virtual void OnBeforeEnterRound(KorRoundInfo&) {}
    virtual void OnEnterRound(KorRoundInfo&) {}
    virtual void OnAfterEnterRound(KorRoundInfo&) {}
    virtual void OnExitRound(KorRoundInfo&) {}
    virtual int32_t GetActionCount() { return 0; }
    virtual int32_t GetAttackCount() { return 0; }
    virtual int32_t GetExEnterroundTime() { return 0; }  // repeats the holder's OnEnterRound of abilities
    virtual int32_t GetDuoFaCount() { return 0; }

    // Choosing a target
    virtual bool IsSpecialFindTarget(KorSkillImpact*) { return false; }
    virtual KorSoldier* SpecialWayGetTarget(KorSoldier*, int32_t /*row*/, int32_t /*col*/, int32_t /*range*/,
                                            SoldierCamp) {
        return nullptr;
    }
    virtual bool SpecialAttackType(KorBaseInfo&) { return false; }  // true: it acted in place of a move
    virtual bool LineAttack(KorSkillImpact*) { return false; }
    virtual void OnBeattackChangeTarget(TargetChange&) {}

    // An attack
    virtual void OnStartAttack(Attack&) {}
    virtual void OnAfterOnceAttack(Attack&) {}
    virtual void OnEndAttack(Attack&) {}
    virtual void OnCombatSoldierEndAttack(Attack&) {}
    virtual void OnEndBeAttack(Attack&) {}
    virtual void OnOnceAttackCrit(Attack&) {}
    virtual void OnCombatSoldierHurtsCrit(KorSoldier* /*attacker*/, KorBaseInfo&) {}

    // A hit: the attacker's effects, those named Be the target's. From OnHitTarget on the HP has changed, and h.wd.hp
    // is what the shield let through.
    virtual PropertyAtkType GetPropertyAtkType() { return PropertyAtkType::Physical; }
    virtual void OnBeforeHit(BeforeHurt&) {}
    virtual void OnBeforeBeHit(BeforeHurt&) {}
    virtual void OnAfterCalculateDamage(Hurt&) {}  // target
    virtual void OnProcessKorDamage(Hurt&) {}
    virtual void OnHitTarget(Hurt&) {}
    virtual void OnHurtResult(Hurt&) {}  // dodged or not
    virtual void OnDodge(Hurt&) {}       // target
    virtual void OnBeHit(Hurt&) {}
    virtual void OnAfterBeHit(Hurt&) {}
    virtual void OnAfterBeHurt(Hurt&) {}
    virtual void OnAfterHurt(Hurt&) {}
    virtual void OnCrit(Hurt&) {}
    virtual void OnHitTargetAddBuff(Hurt&) {}
    virtual void HitTargetOnAddBuff(HitBuff&) {}
    virtual void OnKill(Hurt&) {}

    // The damage formula
    virtual int32_t GetExtraAtk(KorSkillImpact*, KorDamage&) { return 0; }
    virtual int32_t GetExMagicDefense() { return 0; }
    virtual int32_t GetExtraProperty(PropertyType, KorSkillImpact*, KorDamage&) { return 0; }
    virtual int32_t GetExtraJianSheRate(int32_t /*rate*/, KorDamage&) { return 0; }
    virtual void OnBearDamageBefore(DamageStep&) {}

    // A damage on its way: Add asks the attacker's effects, Sub the target's
    virtual void OnYiChangDamageAdd(DamageStep&) {}
    virtual void OnYiChangDamageSub(DamageStep&) {}
    virtual void OnDamageAdd(DamageStep&) {}
    virtual void OnDamageSub(DamageStep&) {}
    virtual void OnNatureDamageAdd(DamageStep&) {}
    virtual void OnNatureDamageSub(DamageStep&) {}
    virtual void OnAttackRangeDamageAdd(DamageStep&) {}
    virtual void OnAttackRangeDamageSub(DamageStep&) {}
    virtual void OnSkillAbilityDamageAdd(DamageStep&) {}
    virtual void OnSkillAbilityDamageSub(DamageStep&) {}
    virtual void ZhenShiDamageAdd(DamageStep&) {}  // true damage: changes trueDamage
    virtual void ZhenShiDamageSub(DamageStep&) {}
    virtual void OnCareerDamageSub(DamageStep&) {}
    virtual void OnCauseHP(DamageStep&) {}  // attacker; healing too
    virtual void OnBearHp(DamageStep&) {}   // target; healing too
    virtual void OnDelayHp(DamageStep&) {}
    virtual void OnBearSP(DamageStep&) {}
    virtual void OnPoDun(DamageStep&) {}  // the shield broke
    virtual void OnSPChange(ShieldChange&) {}
    virtual void OnHpChange(DamageStep&) {}
    virtual void OnSoldierHpChange(DamageStep&) {}  // anyone's

    // Death
    virtual void OnDie(Death&) {}
    virtual void OnCombatSoldierDie(Death&) {}  // anyone's
    virtual bool CanLianHun(Death&) { return true; }

    // Buffs of the holder
    virtual bool CanAddBuff(BuffGate&) { return true; }
    virtual void OnBuffChange(BuffChange&) {}
    virtual void OnTeamBuffChange(BuffChange&) {}
    virtual int32_t BuffMaxRoundEX(KorBuffImpact&) { return 0; }

    // Stats and prohibitions
    // A stat that the effect works out, in place of the one in its set. The class names all that it is asked for:
    // static constexpr PropertyTypes workedOut{PropertyType::Dodge};
    virtual int32_t GetProperty(KorSoldier*, PropertyType, SoldierPropertyType) { return 0; }
    virtual int32_t GetAddAttackRange() { return 0; }
    virtual int32_t GetAddMoveRange() { return 0; }
    virtual bool ProhibitGoTurn() { return false; }
    virtual bool ProhibitUseSkill() { return false; }
    virtual bool ProhibitAttack() { return false; }
    virtual bool ProhibitWalk() { return false; }
    virtual bool ProhibitBeMove() { return false; }
    virtual bool ProhibitBeTakenAway() { return false; }
    virtual bool ProhibitXiaoHuiCard() { return false; }
    virtual bool IsYinShen() { return false; }  // invisible
    virtual bool RequiredForMovement() { return false; }

    // Moves and cells
    virtual void OnMove(Move&) {}
    virtual void OnPassGrid(const Cells&, KorBaseInfo&) {}
    virtual void OnEnterGrid(KorMapGird*, KorBaseInfo&) {}
    virtual void OnLeaveGrid(KorMapGird*, KorBaseInfo&) {}
    virtual void OnGridChange(TerrainChange&) {}
    virtual void OnSetMapGrid(TerrainChange&) {}

    // Cards and MP
    virtual void UseSkill(CardPlay&) {}
    virtual int32_t UseSkillMayFail() { return 0; }  // percent
    virtual int32_t GetExtraMP(int32_t /*round*/) { return 0; }
    virtual int32_t GetExtraSkillImpact(int32_t /*round*/) { return 0; }
    virtual int32_t AddSkillCost() { return 0; }
    virtual void OnSkillImpactGet(List<KorAttrChange>&) {}
    virtual void OnSkillRoundGetSkill(const Cards& /*drawn*/, Cards& /*more*/) {}
    virtual void OnTeamGetSkill(CardGain&) {}
    virtual void OnBeforeGetSkill(Rounds&) {}
    virtual void OnPlayerUseSkillXiaoHui(CardLoss&) {}

    // Fighters that come
    virtual void OnSoldierCreat(KorBaseInfo&) {}  // the holder itself
    virtual void OnCreateSoldier(Spawn&) {}       // made by the holder
    virtual void OnNatureAttack(KorSoldier* /*attacker*/, SkillNature, KorBaseInfo&) {}

    // ---- Battle events
    virtual void actionSoldierMove(Move&) {}
    virtual void actionSoldierUseSkill(CardPlay&) {}
    virtual void actionSoldierAddBuff(BuffChange&) {}
    virtual void actionMapGirdChange(KorMapGird*, KorBaseInfo&) {}
    virtual void actionSoldierStartAttack(Attack&) {}
    virtual void actionSoldierEndAttack(Attack&) {}
    virtual void actionSoldierEndAttackTwo(Attack&) {}
    virtual void actionSoldierHPChangeByBuff(KorSoldier*, BuffType, int32_t /*value*/, KorBaseInfo&, bool /*isMove*/) {}
    virtual void actionSoldierEnterBattle(Spawn&) {}
    virtual void actionSoldierZhaoHuan(Spawn&) {}
    virtual void actionSoldierFuHuo(Spawn&) {}
    virtual void actionSoldierTunshiYinBao(KorSoldier*, KorSoldier*, KorBaseInfo&, bool /*isYinBao*/) {}
    virtual void actionSoldierHitTarget(Hurt&) {}
    virtual void actionSoldierDodge(Hurt&) {}
    virtual void OnstartChangeTarget(TargetChange&) {}
    virtual void actionZhuiJiaDamage(DamageStep&) {}
    virtual void actionSoldierAfterHurt(Hurt&) {}
    virtual void actionOnExitRound(KorRoundInfo&) {}
    virtual void actionOnComeBack(KorSoldier*, KorBaseInfo&) {}
    virtual void actionSoldierBeforeOnDamage(DamageStep&) {}
    virtual void actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo&) {}
    virtual void actionSoldierDelayHP(DamageStep&) {}
    virtual void actionBeforeAddSP(ShieldChange&) {}
    virtual void actionSpChange(ShieldChange&) {}
    virtual void actionYiChangDamageAdd(DamageStep&) {}
    virtual bool actionBeforeAddBuff(BuffGate&) { return true; }

protected:
    KorCombat* battle = nullptr;
};

class KorAbilityImpact : public KorImpact {
public:
    const KorAbilityData* abilityData = nullptr;
    static constexpr bool likeBuff = false;  // true: its stats count as a buff's, not as the fighter's own

    AbilityType abilityType() const { return abilityData->abilityType; }
    int32_t GetConfigParam(ParamType p) const final { return abilityData->paramSet.GetAttributeValue(p); }
    int32_t cfg(ParamType p) const { return GetConfigParam(p); }  // here without a virtual call

    void AddBuff(KorBaseInfo& info, KorSoldier* from);  // the configured buff to the holder
    void FloatAbility(KorBaseInfo& info);               // shows the ability's name
    void fired();                                       // the host may show that the ability acted

    virtual bool IsGuangHuanAbility() { return false; }  // an aura
    virtual PropertyAtkType AtkType() { return PropertyAtkType::Physical; }
    virtual SkillNature abilityNature() { return SkillNature::normal; }

    // The holder becomes someone else, or itself again.
    virtual void BeforeChangeData(KorBaseInfo&) {}
    virtual void AfterChangeAbility(KorBaseInfo&) {}
    virtual void RemoveAllBuffer(KorBaseInfo&) {}      // takes back what it has handed out
    virtual void RefreshBuff(KorBaseInfo&) {}          // hands out again
    virtual void CopyFrom(const KorAbilityImpact&) {}  // what parameters and stats don't hold

    virtual void AfterHurt(Hurt&) {}                                                        // JieZhen only
    virtual void OnEnemyGetSkillImpact(Cards& /*drawn*/, int32_t /*round*/, KorPlayer*) {}  // ChengJieTwo only
};

class KorBuffImpact : public KorImpact {
public:
    const KorBuffData* buffData = nullptr;
    KorSoldier* mCreater = nullptr;
    bool isTeamBuff = false;                  // given to a fighter on behalf of its side
    static constexpr bool forCareer = false;  // true: on a side, its stats are for the career that intParam names

    int32_t BuffID() const { return buffData->configID; }
    BuffType buffType() const { return buffData->buffType; }
    BuffRoundType RoundType() const { return buffData->roundType; }
    BuffClass buffClass() const { return buffData->negative; }

    int32_t Round() const { return GetParam(roundParam); }
    void SetRound(int32_t rounds) { SetParam(roundParam, rounds); }
    int32_t MaxRound();                                             // 0 or less: for ever
    int32_t Overlying() const { return GetParam(overlyingParam); }  // stacks
    void SetOverlying(int32_t stacks);
    int32_t MaxOverlying() const { return cfg(overlyingParam); }

    // With what the creator adds to its buffs of this id.
    int32_t GetConfigParam(ParamType p) const final;
    int32_t cfg(ParamType p) const {
        int32_t own = buffData->paramSet.GetAttributeValue(p);
        return mCreater ? withMore(own, p) : own;
    }
    const AttributeProtectSet* GetConfigPropertySet() const;  // null: none

    CareerRace EffectCareer() const;  // whose stats it changes on a side; None: everybody's
    virtual void OnUpdateOverlying() {}
    virtual void OnBuffRound(KorDamage&, KorBaseInfo&) {}   // a round less
    virtual void OnBuffRemove(KorDamage&, KorBaseInfo&) {}  // the last stack is gone

private:
    int32_t withMore(int32_t own, ParamType p) const;
};

// The base of a buff that acts through its holder. A card may put any buff on a side: there it is a plain `Base`.
template <class Base> struct OnFighter : Base { using OnSide = Base; };

// What a card is played on.
struct KorSkillUseParam {
    KorSoldier* tarSoldier = nullptr;  // who uses it
    List<int32_t> targetPos;           // chosen cells; may be empty
};

// One play of a card.
struct CardUse {
    KorSkillUseParam& param;
    KorRoundInfo& info;
    Rounds& rounds;  // further records may follow

    KorSoldier* user() const { return param.tarSoldier; }
};

// Any card may be played on nobody, and any may belong to a side. Without whom it needs it is spent and does nothing.
enum class CardNeeds : uint8_t { user, actor, nobody };

class KorSkillImpact : public KorImpact {
public:
    static constexpr int32_t neverUsed = -101;

    const KorSkillData* skillData = nullptr;
    int32_t useRound = neverUsed;  // round of the last draw or play; below -101 the first wait is shorter
    int32_t initCdEx = 0;
    int32_t cdEx = 0;
    int32_t mpEx = 0;

    SkillType skillType() const { return skillData->skillType; }
    int32_t ConfigID() const { return skillData->configID; }
    int32_t GetConfigParam(ParamType p) const final { return skillData->paramSet.GetAttributeValue(p); }
    int32_t cfg(ParamType p) const { return GetConfigParam(p); }

    void SetCdEx(int32_t ex) { initCdEx = ex; }
    void SetJianGeCDEx(int32_t ex) { cdEx = ex; }
    void SetMpEx(int32_t ex) { mpEx = ex; }
    int32_t GetCD() const { return wrapSub(skillData->CD, cdEx); }
    int32_t CostMp();
    bool HasFlag(KorSkillFlag f) const { return GetParam(flagParam) & static_cast<int32_t>(f); }
    bool SetFlag(KorSkillFlag f);                           // false: it was set
    bool RemoveFlag(KorSkillFlag f);                        // false: it was not
    void enter(std::initializer_list<KorSkillFlag> flags);  // made during the battle
    bool CanUse();                                          // not locked, not cooling down
    bool CDMoreThanOne();                                   // ready for more than one round
    bool CanPassSelectUse() const;
    bool IsHuDunSkill() const;  // gives a shield
    bool CanUseSkillSoldier(KorSoldier* user);
    bool mayReachUnable() const;   // some users under a status that forbids cards
    bool suits(KorSoldier* user);  // the rest of the question

    bool Play(CardUse& use, int64_t skillRealUser);  // false: not in the hand, or it failed
    void BeforeUseSkill(CardUse& use) { OnBeforeUseSkill(use); }
    void UseOnceSkill(CardUse& use);  // its effect and nothing else
    // The card's own fighter; for a side's card the user stands in.
    KorSoldier* actor(const CardUse& use) const { return soldier ? soldier : use.user(); }

    virtual CardNeeds needs() const { return CardNeeds::user; }
    int32_t InitCD() { return wrapSub(skillData->initCD, initCdEx); }
    virtual int32_t GetMpEx() { return mpEx; }
    virtual bool CanUseByAI() { return true; }
    virtual bool IsLegalAISoldier(KorSoldier* user);
    virtual bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips);
    virtual void OnBeforeUseSkill(CardUse&) {}
    virtual void OnUseSkill(CardUse&) {}
    virtual void OnAddBuff(KorSoldier* target, KorBaseInfo& info);
    virtual void TeamSkillOnAddBuff(KorSoldier* target, KorBaseInfo& info);
    virtual bool NeedAttackTarget() { return false; }
    virtual KorSoldier* FindAttackTarget(KorSoldier* user);
    virtual int32_t GetAtkRate(KorSoldier* /*target*/) { return sum(rateParam); }
    virtual int32_t GetSkillRange() { return 0; }
    virtual Soldiers GetDirectSkillTargets(KorSoldier* user);  // the first is whom it would hit

    // The computer's choices: they change nothing, but may draw. The list holds possible users; without one they are
    // looked for.
    virtual int32_t OnAiChoosePosition(const Soldiers& users);
    virtual std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* users);
    virtual std::optional<KorSkillUseParam> OnAiRealSkillUserChooseTarget(Soldiers*) { return {}; }

    virtual void GetOil(KorBaseInfo&) {}  // SetMapOil only: its oil burnt
};

}  // namespace Korvane
