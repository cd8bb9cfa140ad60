// Bombs on cells. Fire runs on through the connected oil of the bomb's side.
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

using Bomb = KorMapBombGirdType;

enum { buriedEffect = 544, trapEffect = 705, delayedEffect = 612 };

// Fire as the nature matters beyond the hit itself: KorMapGird::OnCauseDamage sets off buried
// bombs around damage of this nature.
void setFire(KorDamage& wd) { wd.nature = SkillNature::fire; }

// Accepts a null soldier, as the cell may be empty, but the creator must not be null. Soldiers who
// can't be found are spared.
bool isVictim(const KorSoldier* creater, const KorSoldier* s) {
    return s && s->CanFind() && creater->IsCamp(s, creater->AttackSoldierCamp());
}

// The card behind a bomb: its creator's, or one of the side.
KorSkillImpact* bombCard(const KorSoldier* creater, SkillType type) {
    if (KorSkillImpact* own = creater->GetSkillImpact(type)) return own;
    // The first holder in the side's list counts. If there is none the result is null, and the
    // attack is made without a card.
    for (KorSoldier* s : creater->side()->soldiers)
        if (KorSkillImpact* card = s->GetSkillImpact(type)) return card;
    return nullptr;
}

}  // namespace

bool KorMapGird::CanSetBomb(KorMapBombGirdType type) const {
    // Clearing works only where there is a bomb, and it ignores the seal that a negative
    // countParam puts on laying one.
    if (type == Bomb::none) return bombGridType != Bomb::none;
    return GetParam(countParam) >= 0 && (bombGridType == Bomb::none || bombGridType == type);
}

// Laying the same type again makes the new creator the owner. True means the bomb was laid, not
// that it is still there: a buried one may explode before the return.
bool KorMapGird::SetBombMapGird(KorMapBombGirdType type, KorSoldier* creater, KorBaseInfo& info) {
    if (!CanSetBomb(type)) return false;
    bombGridType = type;
    bombGridCreater = creater;
    int32_t rounds = type == Bomb::yinbaobomb ? GetParam(roundParam) : 0;
    info.add(nullptr).maps().add({mapPos, gridType, type, GetFlag(), gridCreater, rounds});
    winCombat.raise<&KorImpact::actionMapGirdChange>(this, info);
    if (type == Bomb::none) SetParam(roundParam, 0);
    // The counterpart of laying fire on a bomb: whichever comes second sets it off. Here it
    // doesn't matter whether anyone stands on the cell.
    if (type == Bomb::maifubomb && gridType == KorMapGirdType::fire)
        MaiFuBombBoom(bombGridCreater, soldier, info, false, true);
    return true;
}

void KorMapGird::bombRound(KorBaseInfo& info) {
    if (bombGridType == Bomb::none) return;
    // The bomb acts in the round in which its count reaches 0: from 2 it waits at 1 and goes off
    // one round later. A trap, or a bomb without a creator, just disappears.
    SetParam(roundParam, wrapSub(GetParam(roundParam), 1));
    if (GetParam(roundParam) > 0) return;
    if (bombGridType == Bomb::xianjingbomb || !bombGridCreater)
        SetBombMapGird(Bomb::none, nullptr, info);
    else if (bombGridType == Bomb::yinbaobomb)
        YinBaoBombBoom(bombGridCreater, info, false);
    else
        MaiFuBombBoom(bombGridCreater, soldier, info, false, false);
}

// Only reports the rounds left of a delayed bomb; the counting is done in bombRound.
void KorMapGird::RoundChange(KorBaseInfo& info) {
    if (bombGridType == Bomb::yinbaobomb && GetParam(roundParam) > 0)
        info.add(bombGridCreater).mapRound().add({mapPos, GetParam(roundParam)});
}

void KorMapGird::SoliderPassBombGird(KorSoldier* s, KorActionMove& move) {
    // The creator's team can pass even if its AttackSoldierCamp would include it.
    if (bombGridType == Bomb::xianjingbomb && bombGridCreater && !IsCamp(s, bombGridCreater, SoldierCamp::team) &&
        isVictim(bombGridCreater, s))
        XianJingBombBoom(bombGridCreater, s, move.info, false);
}

// The oil around here that belongs to the bomb's side: gone now, and about to explode cell by cell.
Cells KorMapGird::burnOil(KorSoldier* creater, int32_t range, KorBaseInfo& info) {
    Cells oil = winCombat.GetMapGirdRangeType(row, col, range, KorMapGirdType::oil);
    oil.removeIf([&](KorMapGird* g) { return !g->gridCreater || !IsCamp(g->gridCreater, creater, SoldierCamp::team); });
    // Told while the cells are still oil and have their creators.
    winCombat.OnOilGridBoom(oil, info);
    // All the oil is cleared before any of it explodes. Each explosion calls burnOil again and
    // finds only oil that is still left, which lets the fire run on without coming back to the
    // same cells.
    for (KorMapGird* g : oil) g->SetMapGird(KorMapGirdType::none, nullptr, info);
    return oil;
}

// Buried bomb: hits who stands on it; with LevelUp it hits and burns all around.
void KorMapGird::MaiFuBombBoom(KorSoldier* creater, KorSoldier* s, KorBaseInfo& info, bool causeByOil,
                               bool causeByFire) {
    if (!creater) return;
    // If the creator lacks the ability, the first soldier of the side who has it takes over, and
    // damage, buffs and fire then count as that soldier's.
    if (!creater->HasAbility(AbilityType::CreateBomb)) {
        const Soldiers& side = creater->side()->soldiers;
        auto able = std::find_if(side.begin(), side.end(),
                                 [](KorSoldier* t) { return t->HasAbility(AbilityType::CreateBomb); });
        // Nothing has been changed yet, so the bomb stays on its cell, and bombRound tries again
        // next round.
        if (able == side.end()) return;
        creater = *able;
    }
    KorAbilityImpact* bomb = creater->GetAbilityImpact(AbilityType::CreateBomb);
    if (!bomb) return;
    KorAbilityImpact* levelUp = creater->GetAbilityImpact(AbilityType::LevelUp);
    KorAbilityImpact* preSet = creater->GetAbilityImpact(AbilityType::PreSet);
    int32_t fireCount = GetParam(propertyParam);

    auto& action = info.act<KorActionAttack>(nullptr, nullptr, nullptr, buriedEffect);
    action.effectShowPos.add(mapPos);
    KorBaseInfo& boom = action.info;
    // A cell in the chain lost its oil in burnOil, but a neighbour with LevelUp may have set it on
    // fire since. In the other case the bomb has to go before the damage and the fire below, or
    // they would set it off again.
    if (causeByOil && !causeByFire)
        SetMapGird(KorMapGirdType::none, nullptr, boom);
    else
        SetBombMapGird(Bomb::none, nullptr, causeByFire ? info : boom);

    bool hit = isVictim(creater, s);
    if (hit) {
        creater->PerformHurtAttack(s, boom, {.ability = bomb, .onDamage = setFire});
        if (preSet && preSet->IsProbability())
            s->AddBuff(creater, preSet->cfg(buffParam), 1, &boom.add(s, creater), preSet, boom);
    }
    // The range also decides how far oil is caught, so without LevelUp it is still 1.
    int32_t range = levelUp ? levelUp->cfg(rangeParam) : 1;
    if (levelUp) {
        Soldiers around = winCombat.GetSoldierCamp(creater, row, col, range, creater->AttackSoldierCamp());
        // Whoever stands on the cell was dealt with above and is left out of the loop, so nobody
        // is hit twice.
        KorSoldier* onCell = soldier;
        for (KorSoldier* t : around)
            if (t != onCell) creater->PerformHurtAttack(t, boom, {.ability = levelUp, .onDamage = setFire});
        hit = hit || !around.empty();
    }
    // Counted once for the explosion, however many it hit.
    if (hit) creater->side()->OnSoldierUseNature(creater, SkillNature::fire, boom);
    if (levelUp) {
        winCombat.SetMapGrid(this, KorMapGirdType::fire, creater, boom, fireCount);
        // Only bare ground catches fire, and by chance. Oil around is left alone here, so that
        // burnOil below still finds it.
        for (KorMapGird* g : winCombat.GetMapGirdRange(row, col, range))
            if (g->gridType == KorMapGirdType::none && levelUp->IsProbability())
                winCombat.SetMapGrid(g, KorMapGirdType::fire, creater, boom, fireCount);
    }
    for (KorMapGird* g : burnOil(creater, range, boom)) g->MaiFuBombBoom(creater, g->soldier, boom, true, false);
}

// Trap: hits who sets it off, and may put its buff on all around.
void KorMapGird::XianJingBombBoom(KorSoldier* creater, KorSoldier* s, KorBaseInfo& info, bool causeByOil) {
    if (!creater) return;
    auto& action = info.act<KorActionAttack>(nullptr, nullptr, nullptr, trapEffect);
    action.effectShowPos.add(mapPos);
    // Read from this cell, so when the chain reaches an oil cell, the buff and chance are those of
    // that cell.
    int32_t buff = GetParam(buffParamEx), chance = GetParam(probabilityParam);
    if (causeByOil)
        SetMapGird(KorMapGirdType::none, nullptr, action.info);
    else
        SetBombMapGird(Bomb::none, nullptr, action.info);

    if (isVictim(creater, s)) {
        KorSkillImpact* card = bombCard(creater, SkillType::TrapBomb);
        creater->PerformHurtAttack(s, action.info, {.skill = card, .onDamage = setFire});
        creater->side()->OnSoldierUseNature(creater, SkillNature::fire, info);
        // Whoever set off the trap gets the buff for certain; those around only if the roll below
        // succeeds. A buff of 0 means there is none.
        if (buff) s->AddBuff(creater, buff, 1, &info.add(s, creater), nullptr, info);
    }
    if (buff)
        for (KorSoldier* t : winCombat.GetSoldierCamp(creater, row, col, 1, creater->AttackSoldierCamp(), true))
            if (winCombat.Random(0, 100) < chance) t->AddBuff(creater, buff, 1, &info.add(t, creater), nullptr, info);
    for (KorMapGird* g : burnOil(creater, 1, info)) g->XianJingBombBoom(creater, g->soldier, info, true);
}

// Delayed bomb: hits all around, harder on fire.
void KorMapGird::YinBaoBombBoom(KorSoldier* creater, KorBaseInfo& info, bool causeByOil) {
    if (!creater) return;
    auto& action = info.act<KorActionAttack>(nullptr, nullptr, nullptr, delayedEffect);
    action.effectShowPos.add(mapPos);
    int32_t buff = GetParam(buffParamEx);
    if (causeByOil)
        SetMapGird(KorMapGirdType::none, nullptr, action.info);
    else
        SetBombMapGird(Bomb::none, nullptr, action.info);

    // All targets are collected before the first hit, so soldiers who move or die during the
    // attacks don't change the list.
    Soldiers targets = winCombat.GetSoldierCamp(creater, row, col, 1, creater->AttackSoldierCamp(), true);
    if (!targets.empty()) {
        KorSkillImpact* card = bombCard(creater, SkillType::YinBaoBomb);
        creater->side()->OnSoldierUseNature(creater, SkillNature::fire, action.info);
        for (KorSoldier* t : targets) {
            KorMapGird* under = winCombat.GetKorMapGird(t->MapPos());
            bool burns = under && under->gridType == KorMapGirdType::fire;
            // What counts is fire under the target, not under the bomb. With a targetParam of 50 a
            // target on fire is hit at 150, the others at 100.
            int32_t rate = burns ? wrapAdd(100, GetParam(targetParam)) : 100;
            KorDamage& wd =
                creater->PerformHurtAttack(t, action.info, {.skill = card, .rate = rate, .onDamage = setFire});
            // The buff comes from the bomb only. Oil cells exploding after it deal damage without
            // it.
            if (!causeByOil) t->AddBuff(creater, buff, 1, &wd, nullptr, info);
        }
    }
    // Reaches oil two cells away, where a trap reaches one.
    for (KorMapGird* g : burnOil(creater, 2, info)) g->YinBaoBombBoom(creater, info, true);
}

}  // namespace Korvane
