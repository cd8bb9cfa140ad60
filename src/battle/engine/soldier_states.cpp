/*
 * Answers what a fighter is, holds and may do, from its buffs, abilities, hp and place.
 * noteCondition folds the first three into condition bits and compares them with the previous
 * ones, so it has to run again when one of its sources changes. SetMapPos does the same for place,
 * keeping row, column and cell in step with the position. The permission checks at the end join
 * such states with the prohibiting hooks of buffs and abilities.
 */
#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"
#include "battle/engine/rules.h"
#include "battle/engine/target_rules.h"

namespace Korvane {

KorSoldier::KorSoldier(Arena& a, KorPlayer& player)
    : KorBuffUser(a, true),
      winTeam(player.winTeam),
      hp(*this),
      exbuffs(a),
      abilityImps(a, stats),
      skillPropertyImps(a),
      careerRace(a, stats),
      abilitys(a),
      skills(a),
      buffs(a),
      winPlayer(&player),
      skillImps(a),
      answering(a) {
    winCombat = &player.combat();
    // Needs winTeam, which the initializer list has set from the player.
    stats.follow(winTeam->stats);
}

void KorSoldier::noteCondition() {
    // Rebuilt from nothing each time; the old bits are kept only to see what flipped.
    int32_t before = std::exchange(condition, 0);
    bool elsewhere = HasBuff(BuffType::YiJieZhiMen);
    if (HasBuff(BuffType::SiGe)) condition |= lingTi;
    if (HasBuff(BuffType::WangQu)) condition |= lingTi | lost;
    // Has to follow the two lingTi lines: a fighter with 0 hp and SiGe is lingTi and not dead.
    if (hp <= 0 && !(condition & lingTi)) condition |= dead;
    // YiJieZhiMen counts here too, so such a fighter is both silent and away.
    if (isSilenced(*this)) condition |= silent;
    if (buffImps.cares<&KorImpact::IsYinShen>()) condition |= hiding;
    if (HasAbility(AbilityType::Obstacle)) condition |= obstacle;
    // Reads the obstacle bit, so it must come after the line that sets it.
    if (elsewhere || condition & obstacle) condition |= away;
    // The exclusive or leaves only bits that differ: silent before and after gives 0, and nothing
    // is recalculated.
    if ((before ^ condition) & silent) stats.change();
    if ((before ^ condition) & (dead | lost | obstacle)) combat().judged = false;
}

// ---- Place

void KorSoldier::SetMapPos(int32_t pos) {
    // Positions run through the rows first: with 5 rows, position 13 is row 3 (13 % 5), column 2
    // (13 / 5).
    mMapPos = pos;
    row = pos % combat().mapRowCount;
    col = pos / combat().mapRowCount;
    under = combat().GetKorMapGird(pos);
    // A position may have no cell; `under` is then null and no properties are asked for.
    if (under) stats.ask(under->propertySet.keys());
}

int32_t KorSoldier::beforeHurtPosRow() const { return beforeHurtPos % combat().mapRowCount; }
int32_t KorSoldier::beforeHurtPosCol() const { return beforeHurtPos / combat().mapRowCount; }

int32_t KorSoldier::GetDistance(const KorSoldier* target) const {
    // Null gives 0, which would pass as in reach, so range checks must rule out null first, as
    // CanAttackTargetSoldier does.
    return target ? Korvane::GetDistance(target, this) : 0;
}

Soldiers KorSoldier::around(int32_t range, SoldierCamp camp, bool invisibleToo) const {
    return combat().GetSoldierCamp(this, PosRow(), PosCol(), range, camp, invisibleToo);
}

int32_t KorSoldier::nearestEmpty() const { return combat().GetEmptyMapGirdByPos(PosRow(), PosCol(), dir); }

int32_t KorSoldier::cellBeyond(const KorSoldier* from) const {
    // Takes the direction from `from` to this fighter and goes one step further the same way. The
    // answer is -1 if there is no cell or it is occupied.
    int32_t d = Korvane::GetDir(from, this);
    const KorMapGird* next = combat().GetKorMapGird(row + dirRow[d], col + dirCol[d]);
    return next && next->IsEmpty() ? next->mapPos : -1;
}

SoldierDirection KorSoldier::GetWhichDirection(const KorSoldier* tar) const {
    int32_t d = GetDirClosely(this, tar);
    // 14 and up or 2 and below is ahead, 6 to 10 is the rear; 3 to 5 and 11 to 13 are left for the
    // side.
    if (d >= 14 || d <= 2) return SoldierDirection::ahead;
    return d >= 6 && d <= 10 ? SoldierDirection::rear : SoldierDirection::side;
}

// ---- Abilities and cards

bool KorSoldier::HasUseSkillAddDunAbility() const {
    return HasAbility(AbilityType::YanHuoSix) || HasAbility(AbilityType::MoJingSix) ||
           HasAbility(AbilityType::LeiTingSix) || HasAbility(AbilityType::JingJiSix);
}

KorAbilityImpact* KorSoldier::GetAbilityImpact(AbilityType type) const {
    // Null does not prove that the ability is missing: one that is held but not in effect gives
    // null too.
    if (!HasAbility(type) || !AbilityEffect()) return nullptr;
    for (KorAbilityImpact* a : abilityImps)
        if (a->abilityType() == type) return a;
    return nullptr;
}

KorSkillImpact* KorSoldier::GetSkillImpact(SkillType type) const {
    for (KorSkillImpact* s : skillImps)
        if (s->skillType() == type) return s;
    return nullptr;
}

Cards KorSoldier::GetSkillsByType(SkillType type) const {
    Cards list = combat().found<KorSkillImpact*>();
    for (KorSkillImpact* s : skillImps)
        if (s->skillType() == type) list.add(s);
    return list;
}

KorAbilityImpact* KorSoldier::GetTeamOnlyAbility(AbilityType type) const {
    // Spares the walk over all fighters when nobody on the side ever brought this type.
    if (!side()->knows(type)) return nullptr;
    KorSoldier* first = nullptr;
    int32_t speed = 0;
    for (KorSoldier* s : side()->soldiers) {
        if (!s->HasAbility(type) || s->IsDie() || !s->AbilityEffect()) continue;
        int32_t its = s->GetProperty(PropertyType::Speed);
        // The fastest speaks for the team, and equal speed goes to the lower id, so the list order
        // doesn't matter: speeds 120, 150 and 150 with ids 4, 9 and 7 choose id 7.
        if (!first || its > speed || (its == speed && s->soldierID < first->soldierID)) first = s, speed = its;
    }
    return first ? first->GetAbilityImpact(type) : nullptr;
}

// ---- Buffs

List<KorBuffImpact*> KorSoldier::GetXuLiStateBuffs() const {
    List<KorBuffImpact*> list = combat().found<KorBuffImpact*>();
    for (KorBuffImpact* b : buffImps)
        if (BuffType t = b->buffType(); t == BuffType::XuLi || t == BuffType::MoTong || t == BuffType::XuLiBuff)
            list.add(b);
    return list;
}

int32_t KorSoldier::GetNegativeCount() const { return GetBuffCount({BuffClass::state_negative}); }
int32_t KorSoldier::GetPositiveCount() const { return GetBuffCount({BuffClass::state}); }

Soldiers KorSoldier::GetSelfCloneSoldiers() const {
    Soldiers list = combat().found<KorSoldier*>();
    for (KorSoldier* s : side()->soldiers)
        if (s->Master == this) list.add(s);
    return list;
}

// ---- For the server

int32_t KorSoldier::GetVerificationProperty(PropertyType type) const {
    // Only the fighter's own property set counts, without buffs. A value of 1000 with a rate of
    // 2500 gives 1000 + 2500000 / 10000 = 1250.
    int32_t value = propertySet.GetAttributeValue(type);
    PropertyType rate = GetRateKorAttribute(type);
    if (rate == PropertyType::None) return value;
    // Not points(): the server's product wraps at 32 bits, and the two must agree.
    return wrapAdd(value, wrapMul(value, propertySet.GetAttributeValue(rate)) / 10000);
}

int32_t KorSoldier::GetSaveHp() {
    if (IsLingTi() || hp <= 0) return 0;
    // At least 1, so that a living fighter whose percentage comes to 0 is not saved as fallen.
    return std::max(1, HpPercent());
}

bool KorSoldier::IsInitPartner() const {
    return soldierType == SoldierType::partner && !IsCalled() && !HasSoldierFlag(KorSoldierFlag::substitutes);
}

bool KorSoldier::IsInitMob() const {
    return soldierType == SoldierType::mob && !IsCalled() && !HasSoldierFlag(KorSoldierFlag::substitutes);
}

// ---- Flags, races, camps

void KorSoldier::SetSoldierFlag(KorSoldierFlag f, bool on) {
    if (on)
        soldierFlag |= static_cast<int32_t>(f);
    else
        soldierFlag &= ~static_cast<int32_t>(f);
}

bool KorSoldier::IsSameRace(const KorSoldier* target) const {
    // The own career is passed over: fighters who have nothing but that in common are not of the
    // same race.
    for (CareerRace c : careerRace)
        if (c != Career() && target->IsCareerRace(c)) return true;
    return false;
}

bool KorSoldier::IsCamp(const KorSoldier* target, SoldierCamp camp) const {
    return target && Korvane::IsCamp(target, this, camp);
}

KorSoldier* KorSoldier::GetBestSoldierByProperty(SoldierCamp camp, PropertyType type, int32_t distance) {
    Soldiers list = combat().found<KorSoldier*>();
    // Goes by the cells of the map, so a fighter who occupies none is not considered.
    for (KorMapGird* cell : combat().GetMapGirds()) {
        KorSoldier* s = cell->soldier;
        if (s && s != this && !s->IsDie() && IsCamp(s, camp) && GetDistance(s) <= distance) list.add(s);
    }
    // The arguments are swapped to put the highest value first.
    listSort(list, [=](KorSoldier* a, KorSoldier* b) { return order(b->GetProperty(type), a->GetProperty(type)); });
    return list.empty() ? nullptr : list[0];
}

// ---- What it may do. Buffs in their last action are asked first, then the held ones, then the abilities.

template <auto hook> bool KorSoldier::prohibited() const {
    // One true answer settles it, and the held buffs are asked only if none of these objects.
    for (KorBuffImpact* b : actionBuffImps)
        if ((b->*hook)()) return true;
    return buffImps.anyTrue<hook>();
}

bool KorSoldier::hiddenByBuff() const { return CanFind() && buffImps.anyTrue<&KorImpact::IsYinShen>(); }

bool KorSoldier::CanAttackTargetSoldier(const KorSoldier* target) const {
    if (!target || !target->CanFind() || target->IsYinShen()) return false;
    bool marked = HasAbility(AbilityType::AttackDemonMark) && target->HasBuff(BuffType::DemonMark);
    // For a marked target 10 replaces the range: with an AttackRange of 2, a marked enemy 7 away
    // can be attacked, an unmarked one cannot.
    return (marked ? 10 : AttackRange) >= GetDistance(target);
}

bool KorSoldier::CanGoTurn() const { return CanFind() && !IsObstacle() && !prohibited<&KorImpact::ProhibitGoTurn>(); }

[[gnu::flatten]] bool KorSoldier::CanUseSkill() const {
    // Stricter than CanGoTurn: a lingTi fighter may have its turn but plays no cards.
    return CanFind() && !IsLingTi() && !IsObstacle() && !prohibited<&KorImpact::ProhibitUseSkill>();
}

bool KorSoldier::CanAttack() const {
    return !IsObstacle() && (!CanFind() || !buffImps.anyTrue<&KorImpact::ProhibitAttack>());
}

bool KorSoldier::CanWalk() const {
    // Abilities have a say only while they are in effect, whereas buffs are asked regardless.
    // CanBeMove and CanBeTakenAway follow the same pattern with their own hooks.
    return !IsDie() && !IsObstacle() && !prohibited<&KorImpact::ProhibitWalk>() &&
           !(AbilityEffect() && abilityImps.anyTrue<&KorImpact::ProhibitWalk>());
}

bool KorSoldier::CanBeMove() const {
    return !IsDie() && !IsObstacle() && !prohibited<&KorImpact::ProhibitBeMove>() &&
           !(AbilityEffect() && abilityImps.anyTrue<&KorImpact::ProhibitBeMove>());
}

bool KorSoldier::CanBeTakenAway() const {
    return !IsDie() && !IsObstacle() && !prohibited<&KorImpact::ProhibitBeTakenAway>() &&
           !(AbilityEffect() && abilityImps.anyTrue<&KorImpact::ProhibitBeTakenAway>());
}

bool KorSoldier::ProhibitXiaoHuiCard() const {
    return CanFind() && buffImps.anyTrue<&KorImpact::ProhibitXiaoHuiCard>();
}

bool KorSoldier::RequiredForMovement() const {
    // A demand, not a ban: one ability or held buff is enough, and buffs in their last action are
    // not asked.
    return (AbilityEffect() && abilityImps.anyTrue<&KorImpact::RequiredForMovement>()) ||
           (CanFind() && buffImps.anyTrue<&KorImpact::RequiredForMovement>());
}

}  // namespace Korvane
