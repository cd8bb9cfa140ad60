// Fighters that come, die, leave and come back.
#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"
#include "battle/engine/rules.h"

namespace Korvane {

// A place outside the grid counts as not taken, so callers that need a real cell check
// GetKorMapGird as well. The dead don't hold a cell, nor does the fighter `by` block itself.
bool KorCombat::isTaken(int32_t pos, const KorSoldier* by) const {
    const KorMapGird* cell = GetKorMapGird(pos);
    return cell && cell->soldier && cell->soldier != by && !cell->soldier->IsDie();
}

// Keeps pos if it can, otherwise looks for an empty cell near it from its column and row: with
// mapRowCount 8, pos 19 is passed as 3 and 2. Callers read a negative answer as no room.
int32_t KorCombat::freePlace(int32_t pos, const KorSoldier* s) {
    return isTaken(pos, s) ? GetEmptyMapGirdByPos(pos % mapRowCount, pos / mapRowCount, s->dir) : pos;
}

// The newcomer gets the player, side and facing of `like`. The lists are filled before it is
// placed.
void KorCombat::join(KorSoldier* s, KorSoldier* like, int32_t pos) {
    like->player()->soldiers.add(s);
    like->side()->soldiers.add(s);
    s->SetDir(like->IsLeftTeam ? 0 : 4);
    place(s, pos);
}

// ---- Summons

KorSoldier* KorCombat::CreateKorSoldier(KorPlayer* player, int32_t config, int32_t pos) {
    KorSoldier& s = NewSoldier(*player);
    s.soldierID = GetInstance();
    // If the host doesn't know the config the result is null, and the soldier has joined no list
    // and no cell.
    if (!host.GetSoldier(config, 1, s)) return nullptr;
    s.StartCombat(player->winTeam->isLeft);
    // This only notes the position; the caller puts the fighter on the grid through join.
    s.SetMapPos(pos);
    return &s;
}

KorSoldier* KorCombat::CreateSoldier(KorSoldier* summoner, int32_t pos, int32_t mobID) {
    constexpr int32_t wind = 11;  // its side may have only so many
    if (!summoner || isTaken(pos, nullptr) || !GetKorMapGird(pos)) return nullptr;
    // Without the buff there is no limit. With a count of 2, two winds can come and the third is
    // refused.
    if (KorBuffImpact* limit = mobID == wind ? summoner->side()->GetBuffImpact(BuffType::MaxWind) : nullptr) {
        if (limit->run(countParam) <= 0) return nullptr;
        --limit->run(countParam);
    }
    KorSoldier* s = CreateKorSoldier(summoner->player(), mobID, pos);
    if (!s) return nullptr;
    s->SetSoldierFlag(KorSoldierFlag::summon, true);
    // A mob's stats are rates of its summoner's.
    const AttributeProtectSet& from = summoner->propertySet;
    // Where the rate or the summoner's value is zero there is nothing to scale, and the configured
    // number stays as a plain value. YiChangDamageMaxValue is never treated as a rate.
    s->propertySet.change([&](PropertyType type, int32_t rate) {
        int32_t value = from.GetAttributeValue(type);
        bool both = rate != 0 && value != 0 && type != PropertyType::YiChangDamageMaxValue;
        return both ? points(rate, value) : rate;
    });
    // These are taken over from the summoner unscaled, replacing what the pass above made of them.
    for (PropertyType type :
         {PropertyType::IgnoreYiChangDamageMaxValue, PropertyType::AllDamageAdd, PropertyType::AllDamageSub})
        s->propertySet.SetAttributeValue(type, from.GetAttributeValue(type));
    // Copied after the scaling, then cut to a tenth in whole numbers: 500 becomes 50, 9 becomes 0.
    s->protectPropertySet = s->propertySet;
    s->protectPropertySet.change([](PropertyType, int32_t v) { return v / 10; });
    // Full hp depends on the stats, so it is set once they are final and before the fighter joins.
    s->hp = s->fullHp();
    join(s, summoner, pos);
    return s;
}

// Shared by summons, clones and the revived, who must already be in the battle. The creater hears
// first, then each newcomer, then the whole battle: first that fighters entered, then the event
// given as template argument. With nobody made, nothing is recorded and the result is null.
template <auto event> KorActionCreate* KorCombat::announce(KorSoldier* creater, Soldiers& made, CreatType type,
                                                           KorBaseInfo& info, bool tellCreater, bool isFromCreate,
                                                           bool isCreateBySoldier,
                                                           Func<void(KorSoldier*, KorBaseInfo&)> each) {
    if (made.empty()) return nullptr;
    auto& action = info.act<KorActionCreate>(creater, made, type);
    Spawn spawn{creater, made, action.info, type, isFromCreate, isCreateBySoldier};
    if (creater && tellCreater) creater->OnZhaoHuanSoldier(spawn);
    for (KorSoldier* s : made) {
        // The caller's extra work runs before the newcomer's own hook, so that hook already sees
        // its effect.
        if (each) each(s, action.info);
        s->OnCreateSoldier(action.info);
    }
    // Taken after the newcomers' hooks, so that the picture shows what these changed, but before
    // the battle-wide events.
    action.picture(made);
    raise<&KorImpact::actionSoldierEnterBattle>(spawn);
    raise<event>(spawn);
    return &action;
}

// isChongdan only keeps the creater's own OnZhaoHuanSoldier from being called; everybody else is
// told as usual.
KorActionCreate* KorCombat::OnCreateSoldier(KorSoldier* creater, Soldiers& made, CreatType type, KorBaseInfo& info,
                                            bool isFromCreate, bool isCreateBySoldier, bool isChongdan) {
    return announce<&KorImpact::actionSoldierZhaoHuan>(creater, made, type, info, !isChongdan, isFromCreate,
                                                       isCreateBySoldier);
}

// ---- Clones and substitutes

KorSoldier* KorCombat::CloneSoldier(KorSoldier* creater, int32_t pos, int32_t hp) {
    if (isTaken(pos, nullptr) || !GetKorMapGird(pos)) return nullptr;
    KorSoldier& clone = NewSoldier(*creater->player());
    clone.CloneSoldier(creater, pos, hp);
    return &clone;
}

// Unlike OnCreateSoldier this always tells the creater, and it lets the caller treat each clone
// before its hook runs.
KorActionCreate* KorCombat::OnCreateCloneSoldier(KorSoldier* creater, Soldiers& made, CreatType type, KorBaseInfo& info,
                                                 bool isFromCreate, bool isCreateBySoldier,
                                                 Func<void(KorSoldier*, KorBaseInfo&)> each) {
    return announce<&KorImpact::actionSoldierZhaoHuan>(creater, made, type, info, true, isFromCreate, isCreateBySoldier,
                                                       each);
}

// Brings a prepared fighter in as a substitute under a new ID. Its hp is left at the unscaled full
// value, so each caller has to set it again when the entry is done. On false the fighter is
// untouched.
bool KorCombat::bringIn(KorSoldier* summoner, KorSoldier* s, int32_t pos, int32_t propertyRate) {
    if (!s || isTaken(pos, s)) return false;
    s->soldierID = GetInstance();
    s->StartCombat(summoner->side()->isLeft);
    s->SetSoldierFlag(KorSoldierFlag::substitutes, true);
    s->SetMapPos(pos);
    s->hp = s->fullHp();  // before its stats are scaled: what it has while it comes in
    join(s, summoner, pos);
    auto scaled = [=](PropertyType, int32_t v) { return percent(v, propertyRate); };
    s->propertySet.change(scaled);
    s->protectPropertySet.change(scaled);
    return true;
}

// For substitutes that come without a record or events; hp is brought to the scaled maximum right
// away.
bool KorCombat::CreateInitialSoldier(KorSoldier* summoner, KorSoldier* s, int32_t pos, int32_t propertyRate) {
    if (!bringIn(summoner, s, pos, propertyRate)) return false;
    s->hp = s->fullHp();
    return true;
}

// Repeats the steps of announce because hp has to be reset in between: the hooks of summoner and
// newcomer run with the unscaled hp, the picture and the battle-wide events with the scaled one.
KorActionCreate* KorCombat::CreateNotInBattleSoldier(KorSoldier* summoner, KorSoldier* s, int32_t pos,
                                                     KorBaseInfo& info, int32_t propertyRate) {
    if (!bringIn(summoner, s, pos, propertyRate)) return nullptr;
    Soldiers made(records);
    made.add(s);
    auto& action = info.act<KorActionCreate>(summoner, made, CreatType::huanpeng);
    Spawn spawn{summoner, made, action.info, CreatType::huanpeng, false, false};
    summoner->OnZhaoHuanSoldier(spawn);
    s->OnCreateSoldier(action.info);
    s->hp = s->fullHp();
    action.picture(made);
    raise<&KorImpact::actionSoldierEnterBattle>(spawn);
    raise<&KorImpact::actionSoldierZhaoHuan>(spawn);
    return &action;
}

// ---- Back from the dead

bool KorCombat::revive(KorSoldier* s, int32_t hp, int32_t pos, int32_t dir) {
    int32_t free = freePlace(pos, s);
    // Fails only when a real place was asked for and no cell is free. A negative pos gets past
    // this test and is handed to place as it is.
    if (free < 0 && pos >= 0) return false;
    // A negative hp is raised to 0.
    s->hp = std::max(0, hp);
    place(s, free);
    s->SetDir(dir);
    return true;
}

// Return as a revival: the battle hears actionSoldierFuHuo, and the creater gets no
// OnZhaoHuanSoldier.
KorActionCreate* KorCombat::FuHuoSoldier(CreatType type, KorSoldier* creater, KorSoldier* s, int32_t hp, int32_t pos,
                                         int32_t dir, KorBaseInfo& info) {
    if (!revive(s, hp, pos, dir)) return nullptr;
    Soldiers made(records);
    made.add(s);
    return announce<&KorImpact::actionSoldierFuHuo>(creater, made, type, info, false, false, false);
}

// Return as a summons: the same revive, but the creater's OnZhaoHuanSoldier runs and the battle
// hears actionSoldierZhaoHuan.
KorActionCreate* KorCombat::ZhaoHuanDeadSoldier(CreatType type, KorSoldier* creater, KorSoldier* s, int32_t hp,
                                                int32_t pos, int32_t dir, KorBaseInfo& info) {
    if (!revive(s, hp, pos, dir)) return nullptr;
    Soldiers made(records);
    made.add(s);
    return OnCreateSoldier(creater, made, type, info, false, false, false);
}

// ---- Told to everyone

template <auto hook, class Tell> void KorCombat::everybody(Tell tell) {
    // Only those in the sides' soldiers lists are reached, not the banished in utilsSoldiers.
    // Fighters that don't listen to the hook are skipped. The size is read anew each time, since a
    // hook may add fighters.
    for (KorTeam* t : teamList)
        for (int32_t i = 0; i < t->soldiers.size(); ++i)
            if (t->soldiers[i]->heard.has(HookName<hook>::value)) tell(t->soldiers[i]);
}

bool KorCombat::OnSoldierDie(KorSoldier* s, KorBaseInfo& info, KorDamage& wd) {
    // A fighter that is not on the grid and has no old place either has nothing to leave: nobody
    // is told.
    if (!isOnGrid(s) && s->oldPos < 0) return false;
    lift(s);
    Death d{s, wd.attacker, wd, info};
    everybody<&KorImpact::OnCombatSoldierDie>([&](KorSoldier* each) { each->OnCombatSoldierDie(d); });
    // Team buffs hear of the death after all the fighters.
    for (KorTeam* t : teamList) t->tellBuffs<&KorImpact::OnCombatSoldierDie>(d);
    return true;
}

void KorCombat::OnSoldierHpChange(DamageStep& s) {
    everybody<&KorImpact::OnSoldierHpChange>([&](KorSoldier* each) { each->OnSoldierHpChange(s); });
}

void KorCombat::OnSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo& info) {
    everybody<&KorImpact::OnCombatSoldierHurtsCrit>(
        [&](KorSoldier* each) { each->OnComBatSoldierHurtsCrit(attacker, info); });
}

// ---- Off the grid and back

KorActionMove* KorCombat::SoldierLeaveOrEnterCombat(int32_t pos, bool isLeave, KorSoldier* s, KorMoveFlag flag,
                                                    KorBaseInfo& info) {
    KorTeam* t = s->side();
    if (isLeave) {
        // The move is performed while the fighter is still in its side's list; only then does it
        // change lists.
        KorActionMove* move = s->PerformMove(pos, flag, {}, info, s);
        t->soldiers.remove(s);
        t->utilsSoldiers.add(s);
        // Those in utilsSoldiers count as alive without a look at their hp, so the cached verdict
        // no longer holds.
        judged = false;
        return move;
    }
    pos = freePlace(pos, s);
    // Nothing has been changed yet, so without a free cell the fighter simply stays away.
    if (pos < 0) return nullptr;
    // The check keeps a fighter that is already listed from being listed twice, which would make
    // it hear every hook twice.
    if (!t->soldiers.has(s)) t->soldiers.add(s);
    t->utilsSoldiers.remove(s);
    judged = false;
    return s->PerformMove(pos, flag, {}, info, s);
}

// ---- Small rules

bool KorCombat::CanAttack(KorSoldier* attacker, KorSoldier* target, SoldierCamp camp, KorSkillImpact* skill) {
    // A BiaoJi skill can't reach a LingTi target. The skill may be null, the attacker may not.
    if (!target || (skill && skill->skillType() == SkillType::BiaoJi && target->IsLingTi())) return false;
    return attacker->CanAttackTargetSoldier(target) && IsCamp(attacker, target, camp);
}

// Nearest to s first, except that its current target takes the front. The two swap, so the rest
// may be out of order: A, B, C by distance with target C become C, B, A.
void KorCombat::SortSoldier(Soldiers& list, KorSoldier* s) {
    listSort(list,
             [=](const KorSoldier* a, const KorSoldier* b) { return order(s->GetDistance(a), s->GetDistance(b)); });
    int32_t target = s->curTargerSoldier ? list.find(s->curTargerSoldier) : -1;
    // At 0 the target is in front already; -1 means it isn't in the list.
    if (target > 0) std::swap(list[0], list[target]);
}

// Count 0 removes all that still have layers, a positive count makes that many random picks, and a
// negative one removes nothing. Unless the list is empty a record is made and returned, even if no
// buff goes.
KorDamage* KorCombat::ClearBuff(List<KorBuffImpact*> buffs, KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info,
                                int32_t count, KorImpact* cause) {
    if (buffs.empty()) return nullptr;
    KorDamage& wd = info.add(target, attacker);
    if (count == 0)
        for (int32_t i = buffs.size(); i-- > 0;)
            if (buffs[i]->Overlying() > 0) target->RemoveBuff(buffs[i]->BuffID(), -1, wd, cause, info);
    // A pick of a buff without layers uses up the count: three picks of which one is wasted remove
    // two buffs.
    for (; count > 0 && !buffs.empty(); --count) {
        int32_t at = Random(0, buffs.size());
        if (buffs[at]->Overlying() <= 0) continue;  // a wasted pick
        target->RemoveBuff(buffs[at]->BuffID(), -1, wd, cause, info);
        // Taken out so that a later pick can't hit the same buff again.
        buffs.removeAt(at);
    }
    return &wd;
}

KorDamage* KorCombat::ClearNegativeBuff(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info, int32_t count,
                                        KorImpact* cause) {
    return ClearBuff(target->GetClassBuffs(BuffClass::state_negative), attacker, target, info, count, cause);
}

KorDamage* KorCombat::ClearPositiveBuff(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info, int32_t count,
                                        KorImpact* cause) {
    return ClearBuff(target->GetClassBuffs(BuffClass::state), attacker, target, info, count, cause);
}

// Gathers by type instead of by class. Without a match ClearBuff makes no record.
void KorCombat::ClearYiChangBuff(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info, int32_t count,
                                 KorImpact* cause) {
    List<KorBuffImpact*> list = found<KorBuffImpact*>();
    for (KorBuffImpact* b : target->buffImps)
        if (IsYiChangBuffType(b->buffType())) list.add(b);
    ClearBuff(std::move(list), attacker, target, info, count, cause);
}

}  // namespace Korvane
