/*
 * Runs what a grid cell does to the soldiers on it: it lays and clears terrain, counts it down,
 * and hands out the buffs, stats and damage that go with it. SetMapGird makes the change of
 * terrain: it tells the soldier, switches type and creator, lets OnGridChange apply the effects,
 * then records the change and raises it to impacts. Settings such as rounds left, buff id and rate
 * sit in paramSet, whose slots are used differently from terrain to terrain. EnterRound ages the
 * arrays first, then the terrain, then the bomb. Arrays keep their own parameters but find their
 * target through the cell's soldier field.
 */
#include "battle/engine/cell.h"

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

using enum KorMapGirdType;

// Poison has one fixed buff, while fog and eye read theirs from the cell's buffParam.
constexpr int32_t poisonBuff = 2;
constexpr int32_t fireStats = 1821, oilStats = 1829, eyeStats = 1801;  // stat sets of the design tables

// The order of arguments is turned round here: IsCamp takes the soldier in question first and the
// one it is compared with second.
bool isEnemy(const KorSoldier* creater, const KorSoldier* s) { return IsCamp(s, creater, SoldierCamp::enemy); }

// Terrains that a sealed cell refuses.
bool isGround(KorMapGirdType type) { return type >= duye && type <= oil; }

}  // namespace

// Positions run along the row index first: with mapRowCount 5, position 13 gives row 3 (13 % 5)
// and col 2 (13 / 5).
KorMapGird::KorMapGird(Arena& a, KorCombat& c, int32_t pos)
    : mapPos(pos), mListJIanshen(a), winCombat(c), row(pos % c.mapRowCount), col(pos / c.mapRowCount) {}

// A dead soldier may still be in the field without occupying the cell. Traps and buried bombs
// leave it empty too, so a soldier can be created on top of them.
bool KorMapGird::IsEmpty() const {
    return (!soldier || soldier->IsDie()) && bombGridType != KorMapBombGirdType::yinbaobomb;
}

int32_t KorMapGird::GetFlag() const {
    int32_t flag = 0;
    // The types are ORed together, so two arrays of one type show as one, and the value stays the
    // same when the first of them goes.
    for (KorMapGirdEx* e : mListJIanshen) flag |= static_cast<int32_t>(e->mType);
    return flag;
}

bool KorMapGird::CanSetMapType(KorMapGirdType type) const {
    if (isGround(type) && GetParam(countParam) > 0) return false;
    return type == gridType || type == none || gridType == none;
}

bool KorMapGird::SetMapGird(KorMapGirdType type, KorSoldier* creater, KorBaseInfo& info) {
    if (isGround(type) && GetParam(countParam) < 0) return false;  // sealed
    if (type == none && gridType == none) return false;
    // Different terrains never replace each other directly; the old one has to be cleared first.
    // The same terrain can be laid again by the same team, which makes the new creator its owner.
    if (type != none && gridType != none) {
        if (type != gridType) return false;
        if (creater && gridCreater && !IsCamp(creater, gridCreater, SoldierCamp::team)) return false;
    }

    KorMapGirdType oldType = gridType;
    KorSoldier* oldCreater = gridCreater;
    if (soldier) {
        TerrainChange change{this, oldType, type, creater, GetParam(countParam), info};
        soldier->OnGridChange(change);
    }
    // This has to run before the fields below change, because EyeAddBuff does nothing unless
    // gridType is still eye and gridCreater is still its owner.
    if (oldType == eye && type == none) EyeAddBuff(soldier, info, false);
    gridType = type;
    gridCreater = creater;
    OnGridChange(oldType, oldCreater, info);
    info.add(nullptr).maps().add({mapPos, type, bombGridType, GetFlag(), creater, 0});
    winCombat.raise<&KorImpact::actionMapGirdChange>(this, info);
    return true;
}

// Runs after the switch, so gridType and gridCreater are already the new ones and the old pair
// comes in as arguments.
void KorMapGird::OnGridChange(KorMapGirdType oldType, KorSoldier* oldCreater, KorBaseInfo& info) {
    switch (gridType) {
        case none:
            propertySet.Clear();
            SetParam(countParam, 0);
            if (!soldier) break;
            // Only a soldier outside the fog owner's team carries its buff. The owner is gone from
            // gridCreater by now, hence oldCreater.
            if (oldType == miwu && oldCreater && !IsCamp(soldier, oldCreater, SoldierCamp::team)) takeFog(info);
            if (oldType == eye) soldier->RefreshAttackRange(info);
            break;
        case fire:
            takeStats(fireStats);
            // Fire sets off the bomb under a soldier at once. The explosion may lay fire here
            // again, but by then it has cleared bombGridCreater, so this doesn't repeat.
            if (bombGridCreater && soldier) MaiFuBombBoom(bombGridCreater, soldier, info, false, true);
            break;
        case chongdong: SetParam(countParam, GetParam(rangeParam)); break;
        case oil: takeStats(oilStats); break;
        case eye:
            // The buff for puppets comes from the KuiLei buff held by the creator's side. It must
            // be stored before EyeAddBuff reads it; without such a buff, buffParam keeps its
            // value.
            if (gridCreater)
                if (KorBuffImpact* puppets = gridCreater->side()->GetBuffImpact(BuffType::KuiLei))
                    SetParam(buffParam, puppets->cfg(buffParam));
            EyeAddBuff(soldier, info, true);
            takeStats(eyeStats);
            if (soldier) soldier->RefreshAttackRange(info);
            break;
        case duye:
        case miwu:
        case ice: break;
    }
}

void KorMapGird::takeStats(int32_t statSet) {
    // An unknown stat set leaves the terrain without stats instead of keeping those of the
    // previous one.
    const AttributeProtectSet* stats = winCombat.host.GetPropertySet(statSet);
    propertySet = stats ? *stats : AttributeProtectSet{};
    // Goes by each soldier's own cell() rather than the soldier field, so those in utilsSoldiers
    // who stand here are covered as well.
    for (const KorTeam* t : winCombat.teamList)
        for (const Soldiers* list : {&t->soldiers, &t->utilsSoldiers})
            for (KorSoldier* s : *list)
                if (s->cell() == this) s->stats.ask(propertySet.keys());
}

// Needs a soldier on the cell. It can run after the terrain is cleared, because clearing resets
// countParam but leaves buffParam as it was.
void KorMapGird::takeFog(KorBaseInfo& info) {
    KorDamage& wd = info.make(soldier);
    soldier->RemoveBuff(GetParam(buffParam), -1, wd, nullptr, info);
    info.append(wd);
}

// An eye helps the side of its creator, any other terrain harms the other side.
int32_t KorMapGird::GetProperty(PropertyType type, const KorTeam* side) const {
    if (!gridCreater) return 0;
    bool own = side == gridCreater->side();
    // For an eye the owner's side gets the value; for fire or oil the other side does. So own fire
    // compares true with false and gives 0, while enemy fire compares false with false and gives
    // the value.
    return own == (gridType == eye) ? propertySet.GetAttributeValue(type) : 0;
}

int32_t KorMapGird::GetAddAttackRange(const KorSoldier* s) const {
    // The condition itself is the result, 1 or 0. A soldier whose AttackRange is 1 gains nothing.
    return gridType == eye && gridCreater && s->MapPos() == mapPos && s->AttackRange > 1 &&
           IsCamp(s, gridCreater, SoldierCamp::team);
}

// Puppets are stronger on an eye of their side.
void KorMapGird::EyeAddBuff(KorSoldier* s, KorBaseInfo& info, bool add) {
    if (!s || gridType != eye || !gridCreater || !s->IsCareerRace(CareerRace::kuilei)) return;
    if (!IsCamp(s, gridCreater, SoldierCamp::team)) return;
    KorDamage& wd = info.make(s);
    if (add)
        s->AddBuff(nullptr, GetParam(buffParam), 1, &wd, nullptr, info);
    else
        s->RemoveBuff(GetParam(buffParam), -1, wd, nullptr, info);
    info.append(wd);
}

// Poison is used up by its victim.
KorDamage& KorMapGird::getKorDamage(KorSoldier* s, KorBaseInfo& info) {
    // The record is returned without being appended, which is left to the caller. For the
    // creator's team it comes back with no buff added.
    KorDamage& wd = info.make(s, gridCreater);
    if (!gridCreater || IsCamp(s, gridCreater, SoldierCamp::team)) return wd;
    if (gridType == miwu) s->AddBuff(nullptr, GetParam(buffParam), 1, &wd, nullptr, info);
    if (gridType == duye) {
        s->AddBuff(nullptr, poisonBuff, 1, &wd, nullptr, info);
        // The buff goes on before the terrain is cleared. From here on the cell has neither type
        // nor creator, so the next soldier isn't poisoned.
        winCombat.SetMapGrid(this, none, nullptr, info);
    }
    return wd;
}

void KorMapGird::EnterRound(KorBaseInfo& info) {
    // Arrays act first and are removed in a second pass, from the back, so that removal doesn't
    // shift those still to be checked. Indexes are used because the buffs set off here may change
    // the list.
    for (int32_t i = 0; i < mListJIanshen.size(); ++i) mListJIanshen[i]->EnterRound(info);
    for (int32_t i = mListJIanshen.size() - 1; i >= 0; --i)
        if (i < mListJIanshen.size() && mListJIanshen[i]->CanRemove()) RemoveObject(mListJIanshen[i], info);

    // Terrain of the prohibited type keeps its count; all other terrain loses one round. A count
    // of 1 drops to 0 and is over in this same call.
    if (gridType != none && !(ProhibitCountDown && ProhibitCountDownType == gridType))
        SetParam(countParam, wrapSub(GetParam(countParam), 1));
    bool over = GetParam(countParam) <= 0;
    switch (gridType) {
        case none: break;
        case duye:
            if (over) {
                SetMapGird(none, nullptr, info);
            } else if (gridCreater && soldier && gridCreater->IsCamp(soldier, gridCreater->AttackSoldierCamp())) {
                soldier->AddBuff(gridCreater, poisonBuff, 1, &info.add(soldier, gridCreater), nullptr, info);
                winCombat.SetMapGrid(this, none, nullptr, info);
            }
            break;
        case fire:
        case oil:
        case ice:
            if (over) SetMapGird(none, nullptr, info);
            break;
        case miwu:
            if (soldier && !over) info.append(getKorDamage(soldier, info));
            // At the end of the fog the buff is taken off whoever stands here, before the terrain
            // goes.
            if (soldier && over) takeFog(info);
            if (over) SetMapGird(none, nullptr, info);
            break;
        case chongdong:
            if (over) {
                // The period starts anew even if the cell turns out to be occupied, so the next
                // try comes a full period later. With rangeParam 3 the count goes 2, 1, 0 and back
                // to 3: one try every third round.
                SetParam(countParam, GetParam(rangeParam));
                if (!IsEmpty()) return;  // its bomb doesn't count down either
                KorSoldier* made =
                    gridCreater ? winCombat.CreateSoldier(gridCreater, mapPos, GetParam(intParam)) : nullptr;
                if (!made) break;
                Soldiers list = winCombat.found<KorSoldier*>();
                list.add(made);
                winCombat.OnCreateSoldier(gridCreater, list, CreatType::normal, info);
            }
            break;
        case eye:
            if (over) {
                SetMapGird(none, nullptr, info);
            } else if (soldier) {
                // Repeated each round, so that the puppet's buff starts its rounds anew while it
                // stays on the eye.
                EyeAddBuff(soldier, info, true);
                soldier->RefreshAttackRange(info);
            }
            break;
    }
    bombRound(info);
}

void KorMapGird::AfterRound(KorBaseInfo& info) {
    if (gridType == ice && gridCreater && soldier && isEnemy(gridCreater, soldier)) OnIceDamage(soldier, info);
}

// Needs gridCreater, who deals the damage; AfterRound checks it before calling.
void KorMapGird::OnIceDamage(KorSoldier* s, KorBaseInfo& info) {
    auto& action = info.act<KorActionAbility>(gridCreater, s, nullptr);
    gridCreater->PerformHurtAttack(s, action.info,
                                   {.rate = GetParam(rateParam),
                                    .onDamage = [](KorDamage& wd) { wd.SetFlag(KorDamageFlag2::ice); },
                                    .type = PropertyAtkType::Magic});
}

void KorMapGird::OnSoldierEnter(KorSoldier* s, KorBaseInfo& info) {
    if (!s->CanFind()) return;
    EyeAddBuff(s, info, true);
    // OnAddBuff looks at the cell's soldier field, not at s, so s must already be in that field
    // when this is called.
    for (int32_t i = 0; i < mListJIanshen.size(); ++i) mListJIanshen[i]->OnAddBuff(info, true);
    if (gridType == duye || gridType == miwu) info.append(getKorDamage(s, info));
    // Checked after the terrain, so a soldier can be poisoned and then caught by the trap in one
    // step.
    if (bombGridType == KorMapBombGirdType::xianjingbomb && bombGridCreater &&
        bombGridCreater->IsCamp(s, bombGridCreater->AttackSoldierCamp()))
        XianJingBombBoom(bombGridCreater, s, info, false);
    s->OnEnterGrid(this, info);
}

void KorMapGird::OnSoldierLeave(KorSoldier* s, KorBaseInfo& info) {
    if (!s->CanFind()) return;
    EyeAddBuff(s, info, false);
    // Here s is passed on, so taking the buffs off doesn't depend on whether the soldier field
    // still holds it.
    for (int32_t i = 0; i < mListJIanshen.size(); ++i) mListJIanshen[i]->OnRemoveBuff(s, info);
    if (gridType == miwu && s->HasBuff(GetParam(buffParam))) {
        KorDamage& wd = info.make(s);
        s->RemoveBuff(GetParam(buffParam), -1, wd, nullptr, info);
        info.append(wd);
    }
    s->OnLeaveGrid(this, info);
}

void KorMapGird::SoliderPassGird(KorSoldier* s, KorActionMove& move) {
    // Only poison touches a soldier in passing; fog acts on those who enter or stay.
    if (gridType == duye && gridCreater && !IsCamp(s, gridCreater, SoldierCamp::team))
        move.info.append(getKorDamage(s, move.info));
}

// Ice damage spreads ice to the victim's cell, fire damage sets off buried bombs.
void KorMapGird::OnCauseDamage(KorDamage& wd, KorBaseInfo& info, KorSoldier* bombCreater) {
    if (wd.nature == SkillNature::ice && wd.HasFlag(KorDamageFlag::magic) && wd.targeter) {
        // Looks for other ice cells next to this one whose creator is an enemy of the victim.
        // Without one, ice already here isn't prolonged either.
        Cells near = winCombat.GetMapGirdRangeType(row, col, 1, ice);
        near.removeIf(
            [&](KorMapGird* g) { return g == this || !g->gridCreater || !isEnemy(g->gridCreater, wd.targeter); });
        if (!near.empty() && gridType != ice) {
            KorMapGird* from = near[0];
            if (winCombat.SetMapGrid(this, ice, from->gridCreater, info, from->GetParam(intParam))) {
                // Rate and duration are copied along, so the new ice hits as hard as its source
                // and can spread further with the full duration.
                SetParam(rateParam, from->GetParam(rateParam));
                SetParam(intParam, from->GetParam(intParam));
            }
        } else if (!near.empty() && gridCreater && isEnemy(gridCreater, wd.targeter)) {
            // The cell is ice already, so its count only goes back to the full duration: with
            // intParam 3 and one round left it is 3 again.
            SetParam(countParam, GetParam(intParam));
        }
    }
    if (wd.nature == SkillNature::fire) {
        // A buried bomb leaves its cell before it deals fire damage, so damage that leads back
        // here doesn't find the same bomb again.
        for (KorMapGird* g : winCombat.GetMapGirdRange(row, col, 1))
            if (g->bombGridType == KorMapBombGirdType::maifubomb)
                g->MaiFuBombBoom(g->bombGridCreater ? g->bombGridCreater : bombCreater, g->soldier, info, false, false);
    }
}

KorMapGirdEx* KorMapGird::AddObject(KorSoldier* creater, KorMapGirdExType type, KorBaseInfo& info, int32_t teamBuff,
                                    int32_t enemyBuff, int32_t count, int32_t atkRate) {
    auto* object = winCombat.memory().make<KorMapGirdEx>(type, creater, this);
    // Added before the record is made, so that GetFlag already includes the new array.
    mListJIanshen.add(object);
    object->OnInit(info, teamBuff, enemyBuff, count, atkRate);
    info.add(nullptr).maps().add({mapPos, gridType, bombGridType, GetFlag(), nullptr, 0});
    return object;
}

void KorMapGird::RemoveObject(KorMapGirdEx* object, KorBaseInfo& info) {
    // Takes the array off the list only. Its buff has to be gone already, which
    // KorMapGirdEx::EnterRound sees to when the count runs out.
    mListJIanshen.remove(object);
    info.add(nullptr).maps().add({mapPos, gridType, bombGridType, GetFlag(), nullptr, 0});
}

void KorMapGirdEx::OnInit(KorBaseInfo& info, int32_t teamBuff, int32_t enemyBuff, int32_t count, int32_t atkRate) {
    paramSet[countParam] = count;
    paramSet[buffParam] = teamBuff;
    paramSet[intParam] = enemyBuff;
    paramSet[rateParam] = atkRate;
    OnAddBuff(info, true);
}

void KorMapGirdEx::EnterRound(KorBaseInfo& info) {
    // The array goes once the count is below 0. A count of 2 renews the buff at 1 and at 0 and is
    // removed in the third round.
    if (--paramSet[countParam] < 0)
        OnRemoveBuff(mGrid->soldier, info);
    else
        OnAddBuff(info, false);
}

void KorMapGirdEx::OnAddBuff(KorBaseInfo& info, bool isInit) {
    KorSoldier* s = mGrid->soldier;
    if (!s || !s->CanFind() || !mCreater) return;
    bool enemy = isEnemy(mCreater, s);
    if (mType == KorMapGirdExType::bingzhen && enemy) {
        // Of the ice array's two buffs, both for enemies, the second depends on chance and is
        // rolled on rounds only, not when the array is laid or entered.
        if (!isInit && mGrid->combat().Random(0, 100) < paramSet[probabilityParam])
            s->AddBuff(nullptr, paramSet[intParam], 1, &info.add(s), nullptr, info);
        s->AddBuff(nullptr, paramSet[buffParam], 1, &info.add(s), nullptr, info);
    }
    if (mType == KorMapGirdExType::jianzhen) {
        KorDamage& wd = info.add(s);
        // Enemies get the buff in intParam, the creator's own jianshi the one in buffParam; others
        // on that side get none.
        if (enemy || s->Career() == CareerRace::jianshi)
            s->AddBuff(mCreater, paramSet[enemy ? intParam : buffParam], 1, &wd, nullptr, info);
    }
}

void KorMapGirdEx::OnRemoveBuff(KorSoldier* s, KorBaseInfo& info) {
    if (!s || !mCreater) return;
    bool enemy = isEnemy(mCreater, s);
    int32_t buff = 0;
    // Only the lasting buff is taken back. The one an ice array gives by chance stays until it
    // ends by itself.
    if (mType == KorMapGirdExType::bingzhen && enemy) buff = paramSet[buffParam];
    if (mType == KorMapGirdExType::jianzhen && (enemy || s->Career() == CareerRace::jianshi))
        buff = paramSet[enemy ? intParam : buffParam];
    // Checking first avoids a record for a soldier who has nothing to lose.
    if (!buff || !s->HasBuff(buff)) return;
    KorDamage& wd = info.make(s);
    s->RemoveBuff(buff, -1, wd, nullptr, info);
    info.append(wd);
}

}  // namespace Korvane
