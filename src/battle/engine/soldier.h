// One fighter of a battle: what it is, what it holds, and all it does. The functions stand in several sources: states,
// properties, hooks, rounds, attacks, hurts, damage.
#pragma once
#include "battle/engine/buffs.h"

namespace Korvane {

inline constexpr int32_t insectQueenModel = 508;

// How an attack is made. The defaults are a plain attack.
struct AttackOrder {
    KorSkillImpact* skill = nullptr;
    int32_t count = 1;  // its number within the turn or the card's use
    HurtHandle hurt;    // replaces the hurt
    int32_t rate = 100;
    SkillLimits limits;
    DamageAction onDamage;
    KorActionAttack* action = nullptr;  // one already made
    KorAbilityImpact* ability = nullptr;
    KorBuffImpact* buff = nullptr;
    bool isOnceAttack = true;
};

// How a hit is made. The defaults are an extra hit outside any attack.
struct HurtOrder {
    KorSkillImpact* skill = nullptr;
    KorAbilityImpact* ability = nullptr;
    int32_t rate = 100;
    DamageAction onDamage;
    SkillLimits limits;
    bool isOnceAttack = false;
    PropertyAtkType type = PropertyAtkType::Physical;  // anything else decides the kind
    bool isFenLie = false;                             // beside the target
    KorBuffImpact* buff = nullptr;
};

struct DamageOrder {
    KorSkillImpact* skill = nullptr;
    KorAbilityImpact* ability = nullptr;
    bool fromdie = false;   // no death follows
    bool frombear = false;  // made inside a bear hook: no bear hooks
    bool isOnceAttack = false;
    bool isOnceHurt = false;
};

// What a fighter's creator adds to the buffs it makes of one id.
struct KorExBuffData {
    KorExBuffData(Arena& a, int32_t id) : buffid(id), exbuffID(a) {}

    int32_t buffid;
    List<int32_t> exbuffID;  // further buffs whose parameters and stats are added

    int32_t GetConfigParam(const KorCombat& c, ParamType p) const;
    AttributeProtectSet GetConfigPropertySet(const KorCombat& c) const;
};

// A fighter's career, then its races. Some of its side's stats are for one of them, so each change is noted.
class Careers {
public:
    Careers(Arena& a, StatSums& s) : list(a), stats(s) {}
    operator const List<CareerRace>&() const { return list; }

    int32_t size() const { return list.size(); }
    bool empty() const { return list.empty(); }
    bool has(CareerRace c) const { return list.has(c); }
    const CareerRace* begin() const { return list.begin(); }
    const CareerRace* end() const { return list.end(); }
    CareerRace operator[](int32_t i) const { return list[i]; }
    CareerRace& operator[](int32_t i) { return stats.change(), list[i]; }  // to be written at once
    void add(CareerRace c) { list.add(c), stats.change(); }
    void addAll(const Careers& others) { list.addAll(others), stats.change(); }
    void clear() { list.clear(), stats.change(); }

private:
    List<CareerRace> list;
    StatSums& stats;
};

// A fighter's HP. Its life begins and ends with them, so it learns of that whoever changes them.
class Hp {
public:
    explicit Hp(KorSoldier& s) : soldier(s) {}
    Hp(const Hp&) = delete;  // where a template asks for one, int32_t{s->hp} is meant
    Hp& operator=(const Hp& other) { return *this = other.value; }
    operator int32_t() const { return value; }
    Hp& operator=(int32_t now);
    Hp& operator-=(int32_t lost) { return *this = value - lost; }

private:
    KorSoldier& soldier;
    int32_t value = 0;
};

class KorSoldier final : public KorBuffUser {
    // Every search and every stat asks for these, so they lie next to each other.
    alignas(64) KorTeam* winTeam;
    KorMapGird* under = nullptr;
    int32_t mMapPos = 0;
    int16_t row = 0, col = 0;
    // What searches and hooks ask of a fighter all the time, as its HP, buffs and abilities have it.
    enum Condition : int32_t { lingTi = 1, away = 2, silent = 4, hiding = 8, obstacle = 16, lost = 32, dead = 64 };
    int32_t condition = dead;

public:
    int32_t AttackRange = 0;
    Hp hp;
    HookSet heard;  // all that any effect of its has ever cared for
    int32_t dir = 0;
    int32_t soldierFlag = 0;
    List<KorExBuffData*> exbuffs;  // every buff of its asks for them
    ImpactList<KorAbilityImpact, AbilityType, abilityTypeCount> abilityImps;
    Cards skillPropertyImps;  // cards whose stats count while they act

    KorSoldier(Arena& a, KorPlayer& player);

    // ---- Set by whoever makes the fighter

    int64_t soldierID = 0;
    int32_t configID = 0;
    SoldierType soldierType{};
    int32_t clothesID = 0;
    int32_t initHpRate = 0;  // points of the most; 0: full
    int32_t combatPos = 0;   // formation position
    int32_t attackRange = 0;
    int32_t moveRange = 0;
    Careers careerRace;
    OwnStats propertySet{stats};
    AttributeProtectSet protectPropertySet;  // its PhysicalAttack is the least an attack does
    List<const KorAbilityData*> abilitys;
    List<const KorSkillData*> skills;
    List<int32_t> buffs;  // ids of what it starts with
    int32_t modelID = 0;
    int32_t SoldierKillingCount = 0;  // kills it brings along

    // ---- State

    int32_t causeDamage = 0, bearDamage = 0, healDamage = 0;  // statistics
    KorSoldier* Master = nullptr;                             // whose clone it is
    KorSoldier* Protector = nullptr;                          // who takes the attack in progress for it
    int32_t AttackCount = 0;
    int32_t SkillCount = 0;
    KorPlayer* winPlayer;
    List<KorSkillImpact*> skillImps;  // its own cards
    int32_t recoveryMp = 0;           // for its side at the end of the round
    int32_t hpCap = 0;                // the part of its most HP that stays empty
    int32_t sp = 0;                   // shield
    int32_t MoveRange = 0, ChangeModel = 0;
    int32_t beforeHurtPos = 0;
    bool IsCrit = false;  // a hit of the attack in progress was critical
    KorSoldier* curTargerSoldier = nullptr;
    KorSoldier* lastAttackSoldier = nullptr;
    bool IsLeftTeam = false;
    KorAction* nowAttackAction = nullptr;

    KorSoldier* asSoldier() override { return this; }
    KorPlayer* player() const { return winPlayer; }
    KorTeam* side() const { return winTeam; }

    // ---- Place (soldier_states.cpp). `oldPos` is the home of a protector who stands in for another; its cell and
    // the other's keep their fighters meanwhile. Only KorCombat::place changes fighter and cell together.

    int32_t oldPos = -1;
    int32_t bookedPos = -1;    // the cell that names it already, while it is still to move there
    int32_t strayedFrom = -1;  // the home of a protector that was moved while it stood in
    bool adrift = false;       // see KorCombat::setAdrift
    int32_t MapPos() const { return mMapPos; }
    int32_t PosRow() const { return row; }
    int32_t PosCol() const { return col; }
    void SetMapPos(int32_t pos);
    KorMapGird* cell() const { return under; }  // null: off the grid
    int32_t beforeHurtPosRow() const;
    int32_t beforeHurtPosCol() const;
    int32_t GetDistance(const KorSoldier* target) const;  // 0 for nobody
    // Who of a camp is near, row by row; itself too when it belongs to the camp.
    Soldiers around(int32_t range, SoldierCamp camp, bool invisibleToo = false) const;
    int32_t nearestEmpty() const;  // map position of the nearest empty cell, its facing decides; -1: none
    int32_t cellBeyond(const KorSoldier* from) const;  // the next cell away from another, if it is empty; -1: not
    void SetDir(int32_t d) {
        if (d >= 0 && d < 8) dir = d;
    }
    int32_t GetDir() const { return dir; }
    int32_t BackDir() const { return (dir + 4) % 8; }
    SoldierDirection GetWhichDirection(const KorSoldier* tar) const;

    // ---- Set-up and change of identity (soldier_setup.cpp)

    void StartCombat(bool left);
    void CloneSoldier(KorSoldier* target, int32_t mapPos, int32_t hp);
    void SetSoldierData(KorSoldier* target, KorBaseInfo& info, bool changeBack);
    void GetTargetProperty(const KorSoldier* target);
    void GetTargetAbilityImpacts(KorSoldier* target);
    void GetTargetSkillImpacts(KorSoldier* target);
    void GetTargetBuffImpacts(KorSoldier* target, KorBaseInfo& info);
    KorAbilityImpact* AddAbilityImpact(const KorAbilityImpact& like);
    KorAbilityImpact* AddAbilityImpact(const KorAbilityData& data, KorBaseInfo& info);
    // The same in mid-battle, where the fighter keeps what its reach has become.
    KorAbilityImpact* GainAbility(const KorAbilityData& data, KorBaseInfo& info);
    KorSkillImpact* AddSkillImpactBySkill(int32_t config, KorBaseInfo& info, std::initializer_list<KorSkillFlag> = {});
    KorSkillImpact* GetSkillImpactBySkill(int32_t config, std::initializer_list<KorSkillFlag> = {});
    KorExBuffData* GetExBuffData(int32_t buffid, bool create);
    int32_t GetBuffExConfigParam(int32_t buffid, ParamType p) const;
    AttributeProtectSet GetBuffExConfigPropertySet(int32_t buffid) const;
    void ClearAllState(KorDamage& wd, KorBaseInfo& info, KorBuffImpact* but = nullptr);
    void ClearAllState(KorDamage& wd, KorBaseInfo& info, BuffClass but);

    // ---- What it has and is (soldier_states.cpp)

    [[gnu::always_inline]] bool HasAbility(AbilityType type) const { return abilityImps.has(type); }
    bool HasUseSkillAddDunAbility() const;
    // The first of a class or type; null while abilities are not in effect.
    template <class T> T* GetAbilityImpact() const {
        if (AbilityEffect())
            for (KorAbilityImpact* a : abilityImps)
                if (T* t = dynamic_cast<T*>(a)) return t;
        return nullptr;
    }
    KorAbilityImpact* GetAbilityImpact(AbilityType type) const;
    template <class T> T* GetSkillImpact() const {
        for (KorSkillImpact* s : skillImps)
            if (T* t = dynamic_cast<T*>(s)) return t;
        return nullptr;
    }
    KorSkillImpact* GetSkillImpact(SkillType type) const;
    List<KorSkillImpact*> GetSkillsByType(SkillType type) const;
    // The holder of an ability that acts once for its whole side: the fastest.
    KorAbilityImpact* GetTeamOnlyAbility(AbilityType type) const;
    List<KorBuffImpact*> GetXuLiStateBuffs() const;  // charging
    int32_t GetNegativeCount() const;
    int32_t GetPositiveCount() const;
    bool HasNegativeBuff() const { return GetNegativeCount() > 0; }
    bool HasPositiveBuff() const { return GetPositiveCount() > 0; }
    Soldiers GetSelfCloneSoldiers() const;
    int32_t GetVerificationProperty(PropertyType type) const;  // for the server: nothing but the base
    int32_t GetSaveHp();                                       // points of the most HP, for the formation record
    bool IsInitPartner() const;
    bool IsInitMob() const;
    bool IsClone() const { return Master; }
    bool IsCalled() const { return IsClone() || HasSoldierFlag(KorSoldierFlag::summon); }  // a clone or a summon

    bool HasSoldierFlag(KorSoldierFlag f) const { return soldierFlag & static_cast<int32_t>(f); }
    void SetSoldierFlag(KorSoldierFlag f, bool on);
    bool IsObstacle() const { return HasSoldierFlag(KorSoldierFlag::obstacle); }
    CareerRace Career() const { return careerRace.empty() ? CareerRace::None : careerRace[0]; }
    KorMoveFlag MoveFlag() const { return Career() == CareerRace::cike ? KorMoveFlag::jump : KorMoveFlag::move; }
    bool IsCareerRace(CareerRace c) const { return careerRace.has(c); }
    bool IsSameRace(const KorSoldier* target) const;
    bool IsCamp(const KorSoldier* target, SoldierCamp camp) const;  // false for nobody
    SoldierCamp AttackSoldierCamp() const {
        return HasBuff(BuffType::HunLuan) ? SoldierCamp::team : SoldierCamp::enemy;
    }
    KorSoldier* GetBestSoldierByProperty(SoldierCamp camp, PropertyType type, int32_t distance);

    // These few are asked millions of times, in a unit so large that the compiler stops inlining by itself.
    [[gnu::always_inline]] bool IsLingTi() const { return condition & lingTi; }  // spirit body
    [[gnu::always_inline]] bool IsDie() const { return condition & dead; }
    bool isGone() const;  // dead for good and off the grid: past all healing. Only a revival brings it back
    [[gnu::always_inline]] bool CanFind() const { return !(condition & (dead | away)); }  // takes part in the battle
    [[gnu::always_inline]] bool AbilityEffect() const { return !(condition & silent); }   // its abilities act
    [[gnu::always_inline]] bool IsYinShen() const { return condition & hiding && hiddenByBuff(); }  // invisible
    bool CanBeAttack() const { return !(condition & obstacle) && !IsYinShen(); }
    bool CanAttackTargetSoldier(const KorSoldier* target) const;
    bool CanGoTurn() const;
    bool CanUseSkill() const;  // a card can be played on it
    bool CanAttack() const;
    bool CanWalk() const;
    bool CanBeMove() const;
    bool CanBeTakenAway() const;
    bool ProhibitXiaoHuiCard() const;
    bool RequiredForMovement() const;

    // ---- Stats (soldier_properties.cpp)

    // A card's stats count for its user while it acts.
    void lend(KorSkillImpact* card) { skillPropertyImps.add(card), stats.change(); }
    void takeBack(KorSkillImpact* card) { skillPropertyImps.remove(card), stats.change(); }

    int32_t GetPartProperty(PropertyType type, SoldierPropertyType part = SoldierPropertyType::all);  // a plain sum
    // With rate and floor. A hit asks for dozens by name: those are read from the sums in place.
    [[gnu::always_inline]] int32_t GetProperty(PropertyType type, SoldierPropertyType part = SoldierPropertyType::all) {
        if (!__builtin_constant_p(type) || !__builtin_constant_p(part) || part != SoldierPropertyType::all)
            return anyProperty(type, part);
        int32_t at = StatSums::scaledAt(type);
        if (at < 0) return whole(type);
        return stats.asked.has(type) || stats.asked.has(StatSums::rateOf(type)) ? scaledProperty(type, part)
                                                                                : stats.scaled[at];
    }
    int32_t MaxHp() { return GetProperty(PropertyType::MaxHp); }
    int32_t HpPercent();  // points
    int32_t fullHp();     // the most it can have now
    // Hurt, or able to turn healing beyond its HP into a shield.
    bool needsHealing() { return hp < MaxHp() || HasAbility(AbilityType::HuaDunSix); }
    void SetHpCap(int32_t value, KorSoldier* attacker, KorBaseInfo& info);
    void SetSp(int32_t value, KorDamage& wd);
    // Null for no change.
    KorDamage* AddSP(int32_t value, KorBaseInfo& info, bool isNormalAttack = false, DamageAction action = {});
    void PerformPropertyChange(KorPropertyType type, int32_t value, List<KorPropertyChange>& changes);
    int32_t GetFinalAttackRange();
    int32_t GetAddAttackRange() const;
    int32_t GetAddMoveRange() const;
    void RefreshAttackRange(KorBaseInfo& info);
    void RefreshAttackMoveRange(KorBaseInfo& info);
    bool HasChangeModel() const { return ChangeModel > 0; }

    // ---- Its part of a round, and moves (soldier_action.cpp)

    void BeforeEnterRound(KorRoundInfo& info);
    void EnterRound(KorRoundInfo& info);
    void AfterEnterRound(KorRoundInfo& info);
    void ExitRound(KorRoundInfo& info);
    void OnUseSkillRound(KorRoundInfo& info);
    int32_t GetExEnterroundTime() const;
    void ActionRound(KorRoundInfo& info);
    int32_t GetActionCount() const;
    void ActionOnce(KorBaseInfo& info, int32_t atkRate);  // an extra action
    bool IsSpecialAttack(KorBaseInfo& info);
    bool CanWalk(int32_t start, int32_t end, List<XyNode>& path);
    // Null when it stays where it is. Only a master that takes in its clone moves onto a living fighter.
    KorActionMove* PerformMove(int32_t pos, KorMoveFlag flag, const List<XyNode>& path, KorBaseInfo& info,
                               KorSoldier* from = nullptr, bool canBeStop = false);
    KorActionMove* PerformChangePosMove(int32_t pos, KorMoveFlag flag, const List<XyNode>& path, KorBaseInfo& info);
    // Its half of KorCombat::bookExchange. Null when something else has moved it meanwhile.
    KorActionMove* PerformBookedMove(KorMoveFlag flag, KorBaseInfo& info, KorSoldier* from);
    // Takes the other's cell and drives it to `pos`. Neither stands on a cell during the two moves.
    void Displace(KorSoldier* other, int32_t pos, KorMoveFlag flag, KorBaseInfo& info);
    // The illusion card: the clone is gone, and the master healed and strengthened.
    void TakeInClone(KorSoldier* clone, const KorSkillImpact& card, KorBaseInfo& info);
    void OnPassMapGird(const List<XyNode>& path, int32_t nowpos, int32_t oldpos, KorActionMove& move);

    // ---- Attacks (soldier_attack.cpp)

    KorSoldier* FindAttackTarget(KorSkillImpact* skill = nullptr, int32_t range = 0);
    KorSoldier* FindCiKeMarkAttack();
    bool IsSpecialFindTarget(KorSkillImpact* skill);
    KorSoldier* SpecialWayGetTarget(KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp);
    bool IsLineAttack(KorSkillImpact* skill);
    int32_t GetAttackCount();
    void PerformRoundAttack(KorSoldier* target, KorBaseInfo& info, int32_t atkRate);
    // One attack as an action of the record. Null when it can't attack.
    KorActionAttack* PerformOnceAttack(KorSoldier* target, KorBaseInfo& info, AttackOrder order = {});
    KorActionAbility* PerformOnceAbilityAttack(KorSoldier* target, KorAbilityImpact* ability, KorBaseInfo& info,
                                               AttackOrder order = {});
    // The same into a record that stands already, whether the fighter may act or not.
    void PerformAttack(KorSoldier* target, KorBaseInfo& info, AttackOrder order);
    void OnPerformRoundAttackHurtAttack(KorSkillImpact* skill, KorBaseInfo& info, int32_t rate);
    void OnEndAttack(Attack& a);

    // ---- Hits (soldier_hurt.cpp)

    KorDamage& PerformHurtAttack(KorSoldier* target, KorBaseInfo& info, HurtOrder order = {});
    List<KorDamage*> PerformHurtAttacks(const Soldiers& targets, KorBaseInfo& info, HurtOrder order = {});
    KorDamage& PerformHurtByFenLie(KorSoldier* target, KorBaseInfo& info, HurtOrder order = {});
    Soldiers GetFenLieSoldier();

    // ---- Damage, HP, death (soldier_damage.cpp)

    void OnDamage(KorDamage& wd, KorBaseInfo& info, DamageOrder order = {});
    void OnRecovery(KorDamage& wd, KorBaseInfo& info, DamageOrder order = {});
    void OnLoseHP(KorDamage& wd, KorBaseInfo& info, DamageOrder order = {});  // past all modifiers and shields
    KorDamage& ChangeHP(int32_t value, KorBaseInfo& info, DamageAction action = {});
    void OnDie(KorSoldier* attacker, KorDamage& wd, KorBaseInfo& info);
    // What an attack would do: all modifiers, no effect.
    KorDamage& GetDongChaDamage(KorSoldier* attacker, KorBaseInfo& info, int32_t atkRate, PropertyAtkType type,
                                bool ignorDodge, KorSkillImpact* skill);
    void OnDongChaDamage(KorDamage& wd, KorBaseInfo& info, DamageOrder order = {});
    bool HasFlagDamage(const KorBaseInfo& info, KorDamageFlag flag) const;
    bool HasNatureDamage(const KorBaseInfo& info, SkillNature nature) const;

    // ---- Hooks: they ask the fighter's abilities while those act, then its buffs while it can be found
    // (soldier_hooks.cpp says who else is asked)

    void AfterStartCombat();
    void OnStartAttack(Attack& a);
    void OnAfterOnceAttack(Attack& a) { tell<&KorImpact::OnAfterOnceAttack>(a); }
    void OnBeattackChangeTarget(TargetChange& c);
    void OnEndBeAttack(Attack& a);
    void OnOnceAttackCrit(Attack& a) { tellAbilities<&KorImpact::OnOnceAttackCrit>(a); }
    void OnComBatSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo& info);
    PropertyAtkType GetPropertyAtkType();
    void OnBeforeHit(BeforeHurt& h) { tell<&KorImpact::OnBeforeHit>(h); }
    void OnBeforeBeHit(BeforeHurt& h) { tell<&KorImpact::OnBeforeBeHit>(h); }
    void OnAfterCalculateDamage(Hurt& h) { tell<&KorImpact::OnAfterCalculateDamage>(h); }
    void OnProcessKorDamage(Hurt& h);
    void OnHitTarget(Hurt& h);
    void OnHurtResult(Hurt& h) { tell<&KorImpact::OnHurtResult>(h); }
    void OnDodge(Hurt& h) { tell<&KorImpact::OnDodge>(h); }
    void OnBeHit(Hurt& h);
    void OnCrit(Hurt& h) { tell<&KorImpact::OnCrit>(h); }
    void OnAfterBeHurt(Hurt& h) { tell<&KorImpact::OnAfterBeHurt>(h); }
    void OnAfterHurt(Hurt& h);
    void OnKill(Hurt& h);
    void OnHitTargetAddBuff(Hurt& h);
    void HitTargetOnAddBuff(KorBuffImpact* buff, Hurt& h);  // called by effects: this hit added a buff
    int32_t GetExtraJianSheRate(int32_t rate, KorDamage& wd);

    int32_t GetExtraAtk(KorSkillImpact* skill, KorDamage& wd);
    int32_t GetExtraProperty(PropertyType type, KorSkillImpact* skill, KorDamage& wd);
    int32_t GetExMagicDefense();
    void OnBearDamageBefore(DamageStep& s);
    void OnYiChangDamageAdd(DamageStep& s);
    void OnYiChangDamageSub(DamageStep& s) { tell<&KorImpact::OnYiChangDamageSub>(s); }
    void OnDamageAdd(DamageStep& s);
    void OnDamageSub(DamageStep& s);
    void OnNatureDamageAdd(DamageStep& s);
    void OnNatureDamageSub(DamageStep& s) { tell<&KorImpact::OnNatureDamageSub>(s); }
    void OnAttackRangeDamageAdd(DamageStep& s) { tell<&KorImpact::OnAttackRangeDamageAdd>(s); }
    void OnAttackRangeDamageSub(DamageStep& s) { tell<&KorImpact::OnAttackRangeDamageSub>(s); }
    void OnSkillAbilityDamageAdd(DamageStep& s) { tell<&KorImpact::OnSkillAbilityDamageAdd>(s); }
    void OnSkillAbilityDamageSub(DamageStep& s);
    void ZhenShiDamageAdd(DamageStep& s);
    void ZhenShiDamageSub(DamageStep& s) { tell<&KorImpact::ZhenShiDamageSub>(s); }
    void OnCareerDamageSub(DamageStep& s);
    bool canLianHun(KorDamage& wd, KorBaseInfo& info);

    void OnCauseHP(DamageStep& s);
    void OnBearHp(DamageStep& s) { tell<&KorImpact::OnBearHp>(s); }
    void OnDelayHP(DamageStep& s);
    void OnBearSP(DamageStep& s);
    void OnSPChange(ShieldChange& c);
    void OnPoDun(DamageStep& s);
    void OnSoldierHpChange(DamageStep& s) {
        if (!IsDie()) tell<&KorImpact::OnSoldierHpChange>(s);
    }
    void OnCombatSoldierDie(Death& d) { tell<&KorImpact::OnCombatSoldierDie>(d); }

    void OnMove(Move& m);
    void OnPassGrid(const Cells& grids, KorBaseInfo& info) { tellAbilities<&KorImpact::OnPassGrid>(grids, info); }
    void OnEnterMapGird(int32_t pos, KorBaseInfo& info);
    void OnLeaveMapGird(int32_t pos, KorBaseInfo& info);
    void OnEnterGrid(KorMapGird* grid, KorBaseInfo& info);
    void OnLeaveGrid(KorMapGird* grid, KorBaseInfo& info) { tellAbilities<&KorImpact::OnLeaveGrid>(grid, info); }
    void OnGridChange(TerrainChange& c) { tellAbilities<&KorImpact::OnGridChange>(c); }
    void OnSetMapGrid(TerrainChange& c) { tellAbilities<&KorImpact::OnSetMapGrid>(c); }

    KorBuffImpact* GetBuffImp(const KorBuffData& buff, KorSoldier* creater) override;
    void OnBuffChange(BuffChange& c) override;
    bool CanAddBuff(BuffGate& g) override;
    int32_t BuffMaxRoundEX(KorBuffImpact& buff) const;
    void OnTeamBuffChange(BuffChange& c) { tellAbilities<&KorImpact::OnTeamBuffChange>(c); }

    void UseSkill(CardPlay& play);
    int32_t UseSkillMayFail();  // percent that a card works
    int32_t GetExtraMP(int32_t round);
    int32_t GetExtraSkillImpact(int32_t round);
    void OnSkillImpactGet(List<KorAttrChange>& changes) { tell<&KorImpact::OnSkillImpactGet>(changes); }
    void OnSkillRoundGetSkill(const Cards& drawn, Cards& more) { tell<&KorImpact::OnSkillRoundGetSkill>(drawn, more); }
    void OnPlayerUseSkillXiaoHui(CardLoss& c);
    void OnTeamGetSkill(CardGain& g) { tellAbilities<&KorImpact::OnTeamGetSkill>(g); }
    void OnBeforeGetSkill(Rounds& rounds) { tellAbilities<&KorImpact::OnBeforeGetSkill>(rounds); }
    void OnNatureAttack(KorSoldier* attacker, SkillNature nature, KorBaseInfo& info) {
        tellAbilities<&KorImpact::OnNatureAttack>(attacker, nature, info);
    }
    int32_t GetDuoFaCount();
    void OnCreateSoldier(KorBaseInfo& info);  // it has just come onto the grid
    void OnZhaoHuanSoldier(Spawn& s) { tellAbilities<&KorImpact::OnCreateSoldier>(s); }

private:
    friend Hp;
    void noteCondition() override;
    Runaway& guard() const;
    int32_t momentary(PropertyType type);
    [[gnu::always_inline]] int32_t whole(PropertyType type) {
        return stats.asked.has(type) ? wholeAnew(type) : stats.sums.GetAttributeValue(type);
    }
    int32_t wholeAnew(PropertyType type);
    int32_t anyProperty(PropertyType type, SoldierPropertyType part);
    void addUpStats();
    int32_t partOf(PropertyType type, SoldierPropertyType part);
    int32_t scaledProperty(PropertyType type, SoldierPropertyType part);
    List<KorImpact*> answering;  // the effects that work out stats for it

    template <auto hook> bool mayCare() const { return heard.has(HookName<hook>::value); }
    template <auto hook, class... Args> void tellAbilities(Args&&... args) {
        if (abilityImps.cares<hook>() && AbilityEffect()) abilityImps.tell<hook>(guard(), args...);
    }
    template <auto hook, class... Args> void tell(Args&&... args) {
        if (mayCare<hook>()) tellBoth<hook>(args...);
    }
    template <auto hook, class... Args> [[gnu::noinline]] void tellBoth(Args&&... args) {
        tellAbilities<hook>(args...);
        if (buffImps.cares<hook>() && CanFind()) buffImps.tell<hook>(guard(), args...);
    }
    template <auto hook, class... Args> int32_t sum(Args&&... args) const {
        if (!mayCare<hook>()) return 0;
        int32_t total = abilityImps.cares<hook>() && AbilityEffect() ? abilityImps.sum<hook>(args...) : 0;
        return buffImps.cares<hook>() && CanFind() ? wrapAdd(total, buffImps.sum<hook>(args...)) : total;
    }
    template <auto hook> bool prohibited() const;
    bool hiddenByBuff() const;

    void takeExBuff(const ParamSet& config);
    KorAbilityImpact* makeAbility(const KorAbilityData& data, const KorAbilityImpact* like);
    KorSkillImpact* addCard(const KorSkillData& data);
    void dropAbilities();
    void addStartBuffs();
    template <class Keep> void clearState(KorDamage& wd, KorBaseInfo& info, Keep keep);
    void act(KorBaseInfo& info, int32_t atkRate, bool inRound);
    Soldiers attackable(int32_t range);
    KorSoldier* mostMarked(BuffType mark, int32_t range);
    void tickBuffs(BuffRoundType type, KorBaseInfo& info);
    template <auto hook> void tellRound(KorRoundInfo& info);
    bool makeRoom(int32_t pos, KorMoveFlag flag, KorBaseInfo& info);
    void standIn(KorSoldier* protector);
    void hitAgainstWall(KorSoldier* target, KorActionAttack& first, const AttackOrder& order);
    KorDamage& hurt(KorSoldier* target, KorBaseInfo& info, const HurtOrder& order, bool several);
    void takeDamage(DamageStep& s, int32_t apart, bool frombear);
    void takeFromShield(DamageStep& s);
    void takeHeal(DamageStep& s, bool frombear);
    void afterHpChange(DamageStep& s, int32_t oldHp, bool mayDie);
    void announceRevival(KorDamage& wd);
};

inline Hp& Hp::operator=(int32_t now) {
    bool turned = (now > 0) != (value > 0);
    value = now;
    if (turned) soldier.noteCondition();
    return *this;
}

}  // namespace Korvane
