/*
 * Converts the battle's damage records for playback and decides which blows may show a death. A
 * blow that its fighter outlives gets the busi flag, while its hit points stay as they are.
 * ModifyDamages does this during conversion, looking back from each record at the earlier ones;
 * two further passes mark all but the last record on a fighter. The remaining functions pick
 * targets or divide a list between moments of the show, and keep the order of the records.
 */
#include "battle/play/perform/battle_damage.h"

#include <set>

#include "battle/play/field/battle_buff_inst.h"

namespace game {

namespace {

void markUndying(BattleDamage& damage) { damage.damageFlag = SetFlag(damage.damageFlag, KorDamageFlag::busi); }

// Marks each of the chosen records that a later one on the same fighter follows.
template <class Chosen> void markAllButLast(DamageList& damages, Chosen chosen) {
    // Holds the latest chosen record of each fighter; when another one replaces it, the earlier
    // one is marked. Blows on A, B, A mark only the first. The pointers lead into the list, which
    // therefore mustn't grow or move meanwhile.
    std::map<std::int64_t, BattleDamage*> last;
    for (BattleDamage& damage : damages)
        if (chosen(damage))
            if (BattleDamage* earlier = std::exchange(last[damage.targeter], &damage)) markUndying(*earlier);
}

bool isSpiritBody(const NFMsg::MsgBuffChange& change) { return BattleBuffInst(change).IsSpiritBody(); }

bool takesHp(const BattleDamage& damage) { return damage.targeter != 0 && damage.hp > 0; }

// The second bar refills the first before the blow that emptied it takes its least point, but is recorded after it.
void settleRescue(BattleDamage& blow, BattleDamage& rescue) {
    const auto change = [&rescue](Korvane::KorPropertyType what) {
        return std::ranges::find(rescue.changes, int(what), &NFMsg::MsgPropertyChange::pty);
    };
    const auto refill = change(Korvane::KorPropertyType::hp), none = rescue.changes.end();
    // Applies only to a blow of exactly 1 followed directly by a record on the same fighter that
    // changes both bars.
    if (rescue.targeter != blow.targeter || blow.hp != 1) return;
    if (refill == none || change(Korvane::KorPropertyType::xueqiHp) == none) return;
    markUndying(blow);
    // Playback shows the point taken before the refill, so it is subtracted here: a refill of 50
    // becomes 49.
    refill->value -= blow.hp;
}

// None overtakes a healing of its fighter, who would be seen to die of what he lives through.
DamageList sideHits(const DamageList& damages, int mask, std::int64_t attackTarget, bool wanted) {
    DamageList found;
    std::set<std::int64_t> healed;
    for (const BattleDamage& damage : damages) {
        const bool ahead =
            (damage.damageFlag & mask) != 0 && damage.targeter != attackTarget && !healed.contains(damage.targeter);
        if (ahead == wanted) found.push_back(damage);
        // Only a healing that stays behind blocks later hits. With a flagged hit, a healing and
        // another flagged hit on B, the first goes ahead and the last stays behind the healing.
        // The two filters differ only in the half they ask for, so with equal arguments each
        // record lands in exactly one.
        if (!ahead && damage.hp < 0) healed.insert(damage.targeter);
    }
    return found;
}

}  // namespace

// A negative helpParam is split off: -7 gives abilityId 7 and helpParam 0, while 7 gives helpParam
// 7 and abilityId 0.
BattleDamage::BattleDamage(const NFMsg::MsgKorDamage& record)
    : targeter(record.targeter),
      attacker(record.attacker),
      hp(record.hp),
      damageFlag(record.damageFlag),
      damageFlag2(record.damageFlag2),
      helpParam(std::max(record.helpParam, 0)),
      helpParam2(std::max(record.helpParam2, 0)),
      abilityId(record.helpParam < 0 ? -record.helpParam : 0),
      buffs(record.buffs),
      attrs(record.attrs),
      maps(record.maps),
      mapRound(record.mapRound),
      cards(record.cards),
      cardchanges(record.cardchanges),
      changes(record.changes) {}

bool BattleDamage::MakesSpirit() const {
    // A positive count is a buff gained, a negative one, as in EndsSpirit, a buff lost.
    return std::ranges::any_of(buffs, [](const auto& it) { return it.buffCount > 0 && isSpiritBody(it); });
}

bool BattleDamage::EndsSpirit() const {
    return std::ranges::any_of(buffs, [](const auto& it) { return it.buffCount < 0 && isSpiritBody(it); });
}

DamageList BattleDamage::ModifyDamages(const std::vector<NFMsg::MsgKorDamage>& records) {
    DamageList damages;
    damages.reserve(records.size());
    for (const NFMsg::MsgKorDamage& record : records) {
        BattleDamage next(record);
        // A rebirth counts only if its record heals. Just the blows already converted are marked,
        // so one that comes later can still show a death.
        if ((next.Has(KorDamageFlag::fuhuo) && next.hp < 0) || next.Has(KorDamageFlag::sidou) || next.MakesSpirit())
            for (BattleDamage& earlier : damages)
                if (earlier.targeter == next.targeter && earlier.hp > 0) markUndying(earlier);
        // Must run before the new record is appended, while the last element is still its direct
        // predecessor.
        if (!damages.empty()) settleRescue(damages.back(), next);
        damages.push_back(std::move(next));
    }
    return damages;
}

void BattleDamage::ModifyLastDeadDamages(DamageList& damages) {
    markAllButLast(damages, [](const BattleDamage& damage) { return damage.hp > 0; });
}

DamageList& BattleDamage::ModifyUnDeadDamages(DamageList& damages) {
    // Records already marked are passed over, so the last unmarked one on a fighter stays
    // unmarked.
    markAllButLast(damages, [](const BattleDamage& damage) {
        return damage.targeter != 0 && damage.hp == 0 && !damage.Has(KorDamageFlag::busi);
    });
    return damages;
}

std::int64_t BattleDamage::GetFristTarget(const DamageList& damages) {
    const auto first = std::ranges::find_if(damages, takesHp);
    return first == damages.end() ? 0 : first->targeter;
}

std::vector<std::int64_t> BattleDamage::GetDamageTargets(const DamageList& damages) {
    std::vector<std::int64_t> targets;
    // Each fighter appears once, in the order of the first blow that costs him hit points.
    for (const BattleDamage& damage : damages)
        if (takesHp(damage) && std::ranges::find(targets, damage.targeter) == targets.end())
            targets.push_back(damage.targeter);
    return targets;
}

DamageList BattleDamage::GetDamageFilter(const DamageList& damages, int mask, std::int64_t attackTarget) {
    return sideHits(damages, mask, attackTarget, true);
}

DamageList BattleDamage::GetDamageFilterExcept(const DamageList& damages, int mask, std::int64_t attackTarget) {
    return sideHits(damages, mask, attackTarget, false);
}

DamageList BattleDamage::SplitPreDamage(DamageList& damages) {
    // A single record of this kind takes the whole list along and leaves the caller's list empty.
    if (std::ranges::any_of(damages, [](const BattleDamage& damage) { return damage.Has(KorDamageFlag::yichang); }))
        return std::exchange(damages, {});
    DamageList pre, rest;
    for (BattleDamage& damage : damages)
        (damage.Has(KorDamageFlag::bianshen) ? pre : rest).push_back(std::move(damage));
    // The loop has moved the records out, so the list gets the remainder back, in its old order.
    damages = std::move(rest);
    return pre;
}

}  // namespace game
