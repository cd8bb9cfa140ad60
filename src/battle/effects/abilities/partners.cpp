/*
 * Carries out abilities at a caller's order: the caller hands in the record `info` and, where
 * needed, the fighters concerned. The methods narrow those down, test chance or state, and then
 * give buffs, strike, heal or cleanse through the words of PassiveAbility. Their numbers come from
 * cfg(), and a slot such as countParam or intParam means something different from one method to
 * the next. The classes with empty bodies add no behaviour of their own. The function at the end
 * ties each class to its AbilityType.
 */
#include "battle/effects/abilities/partners.h"

#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {

bool spreadPoison(PassiveAbility& by, Soldiers pool, int32_t count, KorBaseInfo& info) {
    // Chosen once, before any poison is given; the loop keeps the list true by removal, not by
    // testing again.
    Soldiers first = by.select(pool, [](const KorSoldier* s) { return !isPoisoned(s) && !s->IsCalled(); });
    // With three in the pool, one of them clean, a count of 2 takes the clean one and then one of
    // the other two. A count of 4 poisons all three and answers false at the fourth draw. A count
    // of 0 or less does nothing and answers true.
    for (; count > 0; --count) {
        KorSoldier* s = by.pick(first.empty() ? pool : first);
        if (!s) return false;
        // pick() leaves its choice in the list, so it must go from both lists, or the fallback to
        // `pool` could draw the same fighter again.
        first.remove(s);
        pool.remove(s);
        by.give(s, by.cfg(buffParam), info);
    }
    return true;
}

void ChanShenAbilityImpact::ChanShen(KorSoldier* target, KorBaseInfo& info) {
    if (IsProbability()) give(target, cfg(buffParam), info, After);
}

void DuSanAbilityImpact::DuSan(KorSoldier* target, KorBaseInfo& info) {
    Soldiers pool = enemiesAround(target, cfg(rangeParam), true);
    // A living target is spared only while somebody else can take the poison: from {target, A} A
    // remains, but a target that stands alone stays in the pool.
    if (!target->IsDie() && pool.size() >= 2) pool.remove(target);
    // The answer is ignored: a pool smaller than the count simply poisons everyone in it.
    spreadPoison(*this, std::move(pool), cfg(countParam), info);
}

void EnterCombatAbilityImpact::EnterCombat(KorBaseInfo& info) {
    Soldiers visible = only(side()->enemy()->findable(), [](const KorSoldier* s) { return !s->IsYinShen(); });
    KorSoldier* target = GetBestSoldierByProperty(visible, PropertyType::PhysicalDefense, false);
    // The action is opened by act() only after these tests, so a holder that can't strike leaves
    // no empty action in the record.
    if (target && soldier->CanGoTurn() && soldier->CanAttack())
        strike(target, act(info, target)).SetFlag(KorDamageFlag::liushi);
}

void FuWeiAbilityImpact::FuWei(KorSoldier* healed, KorBaseInfo& info) {
    for (KorSoldier* s : healed->around(1, SoldierCamp::team, true)) {
        // The healed fighter, not the holder, is named as the source. The record joins `info` only
        // after the buff has been put into it.
        KorDamage& wd = info.make(s, healed);
        giveInto(wd, cfg(buffParam), info);
        info.append(wd);
    }
}

void HunLiAbilityImpact::HunLi(KorDamage& wd, KorBaseInfo& info) {
    fired();
    giveInto(wd, cfg(buffParam), info);
    Soldiers afflicted = combat().found<KorSoldier*>();
    // Either number at 0 limits the cleansing to the holder, as the list stays empty.
    if (cfg(countParam) != 0 && cfg(rangeParam) != 0) {
        afflicted =
            only(allies(cfg(rangeParam)), [this](KorSoldier* s) { return s != soldier && s->HasNegativeBuff(); });
        // The negated count puts the most afflicted first: counts 1, 3, 2 become 3, 2, 1, and a
        // cut to two keeps 3 and 2.
        sortBy(combat(), afflicted, [](const KorSoldier* s) { return -s->GetNegativeCount(); });
        // The test above lets a negative count through; max() turns it into an empty list.
        afflicted.cutTo(std::max(0, cfg(countParam)));
    }
    // The filter above leaves the holder out, so it is cleansed here, outside the configured
    // count. Without a count, cleanse() takes off all negative buffs.
    cleanse(soldier, nullptr, info);
    for (KorSoldier* s : afflicted) cleanse(s, nullptr, info);
}

void HunZhanAbilityImpact::HunZhan(KorSoldier* revived, KorBaseInfo& info) {
    Soldiers around = revived->around(1, SoldierCamp::enemy, true);
    KorBaseInfo& cut = info.act<KorActionAbility>(revived, nullptr, this).info;
    // The return type must be spelled out as a reference: a deduced one would copy the record, and
    // the wound below would be written into the copy. Frenzy ends with each call, so it covers the
    // attack but not the buff that follows.
    auto hit = [&](KorSoldier* s) -> KorDamage& {
        Frenzy frenzy(soldier);
        return revived->PerformHurtAttack(s, cut, {.ability = this});
    };
    for (KorSoldier* s : around) {
        KorDamage& wd = hit(s);
        // The wound is scaled by the HP of this very hit, and goes only to those who survived it.
        if (!s->IsDie()) deepenWound(s->AddBuff(revived, cfg(buffParam), 1, &wd, this, cut), wd.hp);
    }
}

void JiuShuAbilityImpact::JiuShu(KorSoldier* target, KorBaseInfo& info) {
    // The amount comes from the holder's attack, not the target's: attack 200 at a rate of 50
    // heals 100.
    if (target) heal(target, ofAttack(cfg(rateParam)), info, [](KorDamage& wd) { wd.SetFlag(KorDamageFlag::zhiliao); });
}

void JuZhongAbilityImpact::JuZhong(KorBaseInfo& info) {
    // run(intParam) is a busy mark: if the goblin's attack leads back here, the nested call ends
    // at once instead of sending another goblin.
    if (soldier->IsDie() || run(intParam)) return;
    KorSoldier* goblin = strongestOf(only(allies(cfg(rangeParam)), ofRace(CareerRace::gebulin)));
    KorSoldier* target = goblin ? goblin->FindAttackTarget() : nullptr;
    if (!target) return;
    // Set only when an attack will follow, and released at the end of the scope.
    Busy own(run(intParam));
    goblin->PerformOnceAttack(target, info, {.rate = cfg(rateParam)});
}

void MoveAddBuffToFriendsAbilityImpact::OnFollow(KorSoldier* companion, KorBaseInfo& info) {
    Soldiers friends = allies(cfg(rangeParam));
    // A positive intParam leaves the holder out of the blessing.
    if (cfg(intParam) > 0) friends.remove(soldier);
    giveAll(friends, cfg(buffParam), info, After);
    // Here countParam holds a buff ID, not a number of stacks.
    if (IsAwake()) give(companion, cfg(countParam), info);
    fired();
}

void NewMoonAbilityImpact::OnGetAbility(KorBaseInfo& info) {
    // Comes before the new buff, so it meets only what the holder carried already.
    cleanse(soldier, nullptr, info);
    giveAll(only(allies(cfg(rangeParam)), ofRace(CareerRace::jingling)), cfg(buffParam), info, Nameless);
}

void PoXiaoAbilityImpact::PoXiao(KorBaseInfo& info, int32_t count) {
    give(soldier, cfg(buffParam), info, After, count);
}

void QinShiAbilityImpact::QinShi(KorSoldier* attacker, const Soldiers& targets, KorBaseInfo& info) {
    // Each target has its own draw, and the draw comes before the test for death, so dead targets
    // use up a random number too.
    for (KorSoldier* s : targets)
        if (IsProbability() && !s->IsDie()) giveFor(attacker, s, cfg(buffParam), info, After);
}

void TuJinAbilityImpact::TuJin(KorBaseInfo& info) {
    giveAll(only(allies(1), ofRace(CareerRace::jianshi)), cfg(buffParam), info, After);
}

void YuJinAbilityImpact::YuJin(const Soldiers& targets, KorBaseInfo& info, const Cells& cells) {
    // An occupied cell costs no draw, as it is tested first. countParam is the number of rounds
    // the fire gets.
    for (KorMapGird* cell : cells)
        if (cell->IsEmpty() && IsProbability()) lay(cell, KorMapGirdType::fire, cfg(countParam), info);
    // The list may hold allies or the dead, who are passed over before the draw. This chance is
    // rateParam, apart from the one for fire, and intParam is the buff ID.
    for (KorSoldier* s : targets)
        if (isEnemy(s) && !s->IsDie() && IsProbabilityParam(cfg(rateParam))) give(s, cfg(intParam), info, After);
}

void ZhenSheAbilityImpact::ZhenShe(const Soldiers& targets, KorBaseInfo& info) {
    giveAll(targets, cfg(buffParam), info, After);
}

namespace {

// Markers. The battle's rules ask whether a fighter has them.
struct ObStacleAbilityImpact : PassiveAbility {};          // is never found, never acts
struct AttackDemonMarkAbilityImpact : PassiveAbility {};   // reaches the demon-marked from afar
struct ActionRoundFirstAbilityImpact : PassiveAbility {};  // acts before all others
struct TopGetSkillAbilityImpact : PassiveAbility {};       // its cards are drawn first
// These change nothing in a battle.
struct AttackAddBuffAbilityImpact : PassiveAbility {};
struct AbilityExAbilityImpact : PassiveAbility {};
struct CanNotZhanShaAbilityImpact : PassiveAbility {};
struct LiuXueAbilityImpact : PassiveAbility {};
struct HuaDunThreeAbilityImpact : PassiveAbility {};

}  // namespace

// The pairs must agree with the `type` constants in the header: partner<T>() looks up T::type and
// casts to T without a check, so a wrong pair would give a pointer to the wrong class.
void addPartnerAbilities(Registry& r) {
    r.add<ChanShenAbilityImpact>(AbilityType::ChanShen);
    r.add<DuSanAbilityImpact>(AbilityType::DuSan);
    r.add<EnterCombatAbilityImpact>(AbilityType::EnterCombat);
    r.add<FuWeiAbilityImpact>(AbilityType::FuWei);
    r.add<HunLiAbilityImpact>(AbilityType::HunLi);
    r.add<HunZhanAbilityImpact>(AbilityType::HunZhan);
    r.add<JiuShuAbilityImpact>(AbilityType::JiuShu);
    r.add<JuZhongAbilityImpact>(AbilityType::JuZhong);
    r.add<MoveAddBuffToFriendsAbilityImpact>(AbilityType::MoveAddBuffToFriends);
    r.add<NewMoonAbilityImpact>(AbilityType::NewMoon);
    r.add<PoXiaoAbilityImpact>(AbilityType::PoXiao);
    r.add<QinShiAbilityImpact>(AbilityType::QinShi);
    r.add<TuJinAbilityImpact>(AbilityType::TuJin);
    r.add<YuJinAbilityImpact>(AbilityType::YuJin);
    r.add<ZhenSheAbilityImpact>(AbilityType::ZhenShe);
    // The classes from here on have no `type` constant, so they can be asked for only by
    // AbilityType, not through partner<T>().
    r.add<ObStacleAbilityImpact>(AbilityType::Obstacle);
    r.add<AttackDemonMarkAbilityImpact>(AbilityType::AttackDemonMark);
    r.add<ActionRoundFirstAbilityImpact>(AbilityType::ActionRoundFirst);
    r.add<TopGetSkillAbilityImpact>(AbilityType::TopGetSkill);
    r.add<AttackAddBuffAbilityImpact>(AbilityType::AttackAddBuff);
    r.add<AbilityExAbilityImpact>(AbilityType::AbilityEx);
    r.add<CanNotZhanShaAbilityImpact>(AbilityType::CanNotZhanSha);
    r.add<LiuXueAbilityImpact>(AbilityType::LiuXue);
    r.add<HuaDunThreeAbilityImpact>(AbilityType::HuaDunThree);
}

}  // namespace Korvane
