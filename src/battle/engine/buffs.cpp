/*
 * Puts buffs on their holder, stacks them, counts them down and takes them off. AddBuff raises a
 * held buff or creates one, and the ways of taking off end in removeStacks; both report through
 * OnBuffChange and the damage record. hold and drop keep the buffs, their labels and the counters
 * in step, so searches can read labels alone. A buff taken off is only let go in RevertBuffs.
 * Action marks those in their last action.
 */
#include "battle/engine/buffs.h"

#include <algorithm>
#include <utility>

#include "battle/engine/combat.h"

namespace Korvane {

KorBuffImpact* KorBuffUser::AddBuff(KorSoldier* creater, int32_t buffID, int32_t count, KorDamage* wd, KorImpact* cause,
                                    KorBaseInfo& info, bool isTeamBuff) {
    // Adding a buff raises events that can add more buffs. Level stands for one step of such a
    // chain, and nothing is added when the guard refuses it.
    Level level(combat().guard);
    if (buffID == 0 || !level) return nullptr;
    KorBuffImpact* buff = GetBuffImpactByConifg(buffID);
    bool fresh = !buff || buff->MaxOverlying() < 0;  // below 0: every one stands for itself
    const KorBuffData* data = fresh ? combat().host.GetBuff(buffID) : buff->buffData;
    if (!data) return nullptr;
    BuffGate gate{asSoldier(), *data, wd, info};
    // Asked before anything changes, so a refused buff doesn't refresh the rounds of one already
    // held either.
    if (!CanAddBuff(gate)) return nullptr;
    if (fresh) {
        if (buffImps.size() >= Runaway::maxBuffs) return combat().guard.stop(), nullptr;
        buff = GetBuffImp(*data, creater);
        if (!buff) return nullptr;
        hold(buff);
    }

    int32_t now = buff->Overlying(), most = buff->MaxOverlying(), added = 0;
    if (now < most) {
        // At least 1 and at most what still fits. With 3 of 5 stacks, a count of 4 adds 2 and a
        // count of 0 adds 1. At 5 nothing is added, but the rounds below start afresh all the
        // same.
        added = std::max(1, std::min(most - now, count));
        buff->SetOverlying(now + added);
    }
    buff->SetRound(buff->MaxRound());
    if (isTeamBuff) buff->isTeamBuff = true;
    // Without a damage record the buff is held in silence: no event, no entry, and no other buffs
    // taken off.
    if (!wd) return buff;

    BuffChange change{this, asSoldier(), buff, true, *wd, info, cause};
    OnBuffChange(change);
    wd->buffs().add({buff, added});
    if (buff->impactClass->hooks.has(Hook::IsYinShen) && buff->IsYinShen())
        for (BuffType type : {BuffType::ZhongDu, BuffType::ZhuoShao, BuffType::BingDong, BuffType::ShiHua})
            RemoveBuff(type, *wd, cause, info);
    // A group other than 0 makes buffs exclude each other: the new one stays, and the others of
    // its group go.
    if (int32_t group = buff->cfg(removeParam)) RemoveBuffByParam(buff, group, *wd, cause, info);
    return buff;
}

// A count of 0 or less means all stacks. From 5 stacks, a count of 2 leaves 3 and the buff stays,
// while 0 or 9 ends it. The record gets the number really taken, as a negative.
void KorBuffUser::removeStacks(KorBuffImpact* buff, int32_t count, KorDamage& wd, KorImpact* cause, KorBaseInfo& info) {
    Level level(combat().guard);
    int32_t n = count > 0 ? std::min(buff->Overlying(), count) : buff->Overlying();
    buff->SetOverlying(buff->Overlying() - n);
    if (buff->Overlying() <= 0) {
        needRevertbuffImps.add(buff);
        // Called while the buff is still in the list but already has no stacks, so a removeAll
        // started from here passes over it.
        buff->OnBuffRemove(wd, info);
        drop(buff);
    }
    BuffChange change{this, asSoldier(), buff, false, wd, info, cause};
    OnBuffChange(change);
    wd.buffs().add({buff, -n});
}

KorBuffImpact* KorBuffUser::RemoveBuff(int32_t buffID, int32_t count, KorDamage& wd, KorImpact* cause,
                                       KorBaseInfo& info) {
    KorBuffImpact* buff = GetBuffImpactByConifg(buffID);
    if (buff) removeStacks(buff, count, wd, cause, info);
    return buff;
}

// ---- The list, and what is known of it without looking at each buff

int32_t& KorBuffUser::runningLike(const Label& buff) {
    // The remainder keeps the index inside the array for whatever value the round type has.
    return running[static_cast<size_t>(buff.roundType) % running.size()];
}

void KorBuffUser::hold(KorBuffImpact* buff) {
    // Labels and buffs share their index, so both lists must change together. The label is a
    // snapshot: a type or class that the buff changed later would not be noticed.
    const Label& label = labels.add({buff->BuffID(), buff->buffType(), buff->RoundType(), buff->buffClass()});
    buffImps.add(buff, label.type);
    ++runningLike(label);
    feltTypes.add(label.type);
    noteCondition();
}

void KorBuffUser::drop(KorBuffImpact* buff) {
    int32_t at = buffImps.find(buff);
    if (at < 0) return;
    Label label = labels[at];
    labels.removeAt(at);
    buffImps.removeAt(at, label.type, [this](int32_t i) { return labels[i].type; });
    --runningLike(label);
    // Worked out afresh instead of striking out one type, because another buff of the same type,
    // or one in endingTypes, may still need it.
    noteFeltTypes();
}

void KorBuffUser::forgetBuffs() {
    buffImps.clear();
    labels.clear();
    running = {};
    noteFeltTypes();
}

void KorBuffUser::noteFeltTypes() {
    feltTypes = buffImps.heldTypes();
    feltTypes.add(endingTypes);
    noteCondition();
}

// ---- Taking off

template <class Test> List<KorBuffImpact*> KorBuffUser::select(Test test) const {
    List<KorBuffImpact*> list = combat().found<KorBuffImpact*>();
    list.reserve(labels.size());
    for (int32_t i = 0; i < labels.size(); ++i) list.addIf(buffImps[i], test(labels[i]));
    return list;
}

List<KorBuffImpact*> KorBuffUser::removeAll(List<KorBuffImpact*> list, KorDamage& wd, KorImpact* cause,
                                            KorBaseInfo& info) {
    // Ending one buff can end others of the list through its events. Those have no stacks left and
    // are skipped, so none is taken off twice.
    for (KorBuffImpact* b : list)
        if (b->Overlying() > 0) removeStacks(b, 0, wd, cause, info);
    return list;
}

List<KorBuffImpact*> KorBuffUser::RemoveBuff(BuffType type, KorDamage& wd, KorImpact* cause, KorBaseInfo& info) {
    if (!buffImps.has(type)) return {};
    return removeAll(select([=](const Label& l) { return l.type == type; }), wd, cause, info);
}

List<KorBuffImpact*> KorBuffUser::RemoveBuff(BuffClass c, KorDamage& wd, KorImpact* cause, KorBaseInfo& info) {
    return removeAll(GetClassBuffs(c), wd, cause, info);
}

List<KorBuffImpact*> KorBuffUser::RemoveBuffByParam(KorBuffImpact* but, int32_t group, KorDamage& wd, KorImpact* cause,
                                                    KorBaseInfo& info) {
    List<KorBuffImpact*> list = combat().found<KorBuffImpact*>();
    for (KorBuffImpact* b : buffImps)
        if (b != but && b->cfg(removeParam) == group) list.add(b);
    return removeAll(std::move(list), wd, cause, info);
}

void KorBuffUser::OnBuffRound(BuffRoundType type, KorDamage& wd, KorBaseInfo& info) {
    if (!runsOut(type) || HasBuff(BuffType::YiJieZhiMen)) return;
    // Goes over a copy, as buffs may come and go meanwhile, and holds is asked again after each
    // buff's own event. A buff at 1 round drops to 0 and ends in this call; one without a MaxRound
    // never runs down.
    for (KorBuffImpact* b : select([=](const Label& l) { return l.roundType == type; })) {
        if (b->MaxRound() <= 0 || !buffImps.holds(b)) continue;
        b->SetRound(b->Round() - 1);
        b->OnBuffRound(wd, info);
        if (b->Round() <= 0 && buffImps.holds(b)) removeStacks(b, 0, wd, nullptr, info);
    }
}

void KorBuffUser::RevertBuffs() {
    for (KorBuffImpact* b : needRevertbuffImps) combat().leave(b);
    needRevertbuffImps.clear();
}

// Actions can nest. The outer list is put aside here and given back by the destructor, so an inner
// action can't lose it. Listed are the action buffs with exactly 1 round left.
KorBuffUser::Action::Action(KorBuffUser& u) : user(u), inside(u.mbActionPerAction), outerTypes(u.endingTypes) {
    if (inside) outer = std::exchange(u.actionBuffImps, List<KorBuffImpact*>(u.combat().memory()));
    u.mbActionPerAction = true;
    u.actionBuffImps.clear();
    u.endingTypes = {};
    for (int32_t i = 0; u.runsOut(BuffRoundType::action) && i < u.labels.size(); ++i) {
        if (u.labels[i].roundType != BuffRoundType::action) continue;
        KorBuffImpact* b = u.buffImps[i];
        if (b->Round() != 1 || b->MaxRound() <= 0) continue;
        u.actionBuffImps.add(b);
        u.endingTypes.add(u.labels[i].type);
    }
    noteEnding(!outer.empty());
}

KorBuffUser::Action::~Action() {
    user.mbActionPerAction = inside;
    user.endingTypes = outerTypes;
    bool had = !user.actionBuffImps.empty();
    if (inside)
        user.actionBuffImps = std::move(outer);
    else
        user.actionBuffImps.clear();
    noteEnding(had);
}

void KorBuffUser::Action::noteEnding(bool had) {
    user.stats.ending = !user.actionBuffImps.empty();
    // An earlier list that wasn't empty also calls for an update, or its types would still be felt
    // after the action.
    if (had || user.stats.ending) user.noteFeltTypes();
    for (const KorBuffImpact* b : user.actionBuffImps) user.stats.ask(b->given());
}

bool KorBuffUser::HasBuff(BuffClass c) const { return GetBuffCount({c}) > 0; }

KorBuffImpact* KorBuffUser::GetBuffImpact(int64_t id) const {
    for (KorBuffImpact* b : buffImps)
        if (b->id == id) return b;
    return nullptr;
}

KorBuffImpact* KorBuffUser::GetBuffImpact(BuffType type) const {
    if (!buffImps.has(type)) return nullptr;
    // This loop has no bound of its own: it relies on has above and on labels that match the
    // buffs.
    int32_t at = 0;
    while (labels[at].type != type) ++at;
    return buffImps[at];
}

KorBuffImpact* KorBuffUser::GetBuffImpactByConifg(int32_t buffID) const {
    for (int32_t i = 0; i < labels.size(); ++i)
        if (labels[i].id == buffID) return buffImps[i];
    return nullptr;
}

template <class Test> int32_t KorBuffUser::stacks(Test test) const {
    int32_t total = 0;
    for (int32_t i = 0; i < labels.size(); ++i)
        if (test(labels[i])) total = wrapAdd(total, buffImps[i]->Overlying());
    return total;
}

int32_t KorBuffUser::GetBuffOverlyingByConifg(int32_t buffID) const {
    return stacks([=](const Label& l) { return l.id == buffID; });
}

int32_t KorBuffUser::GetBuffOverlyingByType(BuffType type) const {
    return buffImps.has(type) ? stacks([=](const Label& l) { return l.type == type; }) : 0;
}

// Counts buffs, not stacks: one buff with 3 stacks counts as 1.
int32_t KorBuffUser::GetBuffCount(std::initializer_list<BuffClass> classes) const {
    return static_cast<int32_t>(std::count_if(labels.begin(), labels.end(), [=](const Label& l) {
        return std::find(classes.begin(), classes.end(), l.kind) != classes.end();
    }));
}

List<KorBuffImpact*> KorBuffUser::GetClassBuffs(BuffClass c) const {
    return select([=](const Label& l) { return l.kind == c; });
}

}  // namespace Korvane
