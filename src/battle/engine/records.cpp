/*
 * Creates the change lists of a result on first use, drops results that tell nothing, and copies
 * fighters into snapshots. Until something is written, results share one empty set of lists, so
 * reading needs no null check.
 */
#include "battle/engine/records.h"

#include "battle/engine/combat.h"

namespace Korvane {

// One entry in here would make each result without lists of its own look filled.
KorDamage::Lists KorDamage::none;

KorDamage::Lists& KorDamage::made() {
    if (more == &none) {
        Arena& a = *arena;
        // Happens once per result, so references to its lists stay valid.
        more = new (a.take(sizeof(Lists), alignof(Lists))) Lists{
            List<KorBuffChange>(a),     List<KorAttrChange>(a),   List<KorMapChange>(a),   List<KorMapGridRoundInfo>(a),
            List<KorPropertyChange>(a), List<KorSkillImpact*>(a), List<KorSkillImpact*>(a)};
    }
    return *more;
}

// Asked of every result, each filled in another way: so without a branch.
bool KorDamage::IsEmpty() const {
    const Lists& l = *more;
    // Joined by bits, not added: hp 5 and helpParam -5 would add up to 0.
    return !(hp | damageFlag | damageFlag2 | helpParam | helpParam2 | l.buffs.size() | l.attrs.size() | l.maps.size() |
             l.mapRound.size() | l.changes.size() | l.addCard.size() | l.cardchanges.size());
}

void KorBaseInfo::RemoveEmptyDamage() {
    damages.removeIf([](const KorDamage* wd) { return wd->IsEmpty(); });
    // Actions stay even when nothing is left in them.
    for (KorAction* action : actions) action->info.RemoveEmptyDamage();
}

int32_t KorActionAttack::GetSkillCfgID() const {
    // A number set here goes before the card's own; 0 means neither.
    if (skillCfgID > 0) return skillCfgID;
    return skillImp ? skillImp->ConfigID() : 0;
}

SoldierSnapshot::SoldierSnapshot(Arena& a, KorSoldier& s)
    : soldierID(s.soldierID),
      configID(s.configID),
      soldierType(s.soldierType),
      combatPos(s.MapPos()),
      hp(s.hp),
      maxhp(s.MaxHp()),
      lTar(s.curTargerSoldier ? s.curTargerSoldier->soldierID : 0),
      range(s.AttackRange),
      cModle(s.ChangeModel),
      clothesID(s.clothesID),
      dir(s.dir),
      modelID(s.modelID),
      soldierFlag(s.soldierFlag),
      hpcap(s.hpCap),
      sp(s.sp),
      master(s.Master ? s.Master->soldierID : 0),
      buffList(a) {
    for (KorBuffImpact* b : s.buffImps) buffList.add({b->id, b->BuffID(), b->Overlying(), b->side()->teamID});
}

void KorActionCreate::picture(const Soldiers& made) {
    // Cleared first, so a later call replaces the earlier picture.
    targters.clear();
    for (KorSoldier* s : made) targters.add(info.arena->make<SoldierSnapshot>(*info.arena, *s));
}

}  // namespace Korvane
