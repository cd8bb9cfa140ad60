// How much a hit does, before the target's and the attacker's effects change it further on its way to the HP. The order
// of draws and hooks is part of the rules.
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

using enum PropertyType;

// Works out the damage of one hit and writes it into a KorDamage that the attack's record supplies
// and the caller gets back by reference. A full hit goes through dodge draw, attack, borne amount,
// defence, critical chance, curve, critical draw and bonuses, in that order. A hit of a given
// value books that value as borne and joins at the bonuses. CalculationYiChangDamage goes without
// Formula and only caps and floors its number. Several steps hand the half-filled KorDamage to the
// fighters, so moving a step changes what they see.
constexpr int32_t full = 10000;  // 100 % in points

// The state of a single hit; both fighters must be non-null. wd refers to what the record made,
// not to a part of this struct, so it can be returned from a temporary Formula.
struct Formula {
    KorSoldier* attacker;
    KorSoldier* target;
    KorSkillImpact* skill;
    KorBaseInfo& info;
    KorDamage& wd;

    Formula(KorSoldier* from, KorSoldier* to, KorSkillImpact* card, KorBaseInfo& record)
        : attacker(from), target(to), skill(card), info(record), wd(record.make(to, from)) {}

    int32_t roll() { return attacker->combat().Random(0, full); }
    [[gnu::always_inline]] int32_t own(PropertyType type) { return attacker->GetProperty(type); }
    [[gnu::always_inline]] int32_t its(PropertyType type) { return target->GetProperty(type); }

    bool dodged() {
        int32_t dodge = std::min(std::max(0, its(Dodge)), full);
        // Dodge is held to 0..10000 before Hit comes off: 12000 against a Hit of 3000 leaves 7000,
        // not 9000. The draw is made even when no chance is left.
        if (roll() >= std::min(wrapSub(dodge, own(Hit)), full)) return false;
        wd.SetFlag(KorDamageFlag::dodge);
        return true;
    }

    int32_t attack() {
        int32_t a = own(PhysicalAttack);
        return std::max(1, wrapAdd(a, attacker->GetExtraAtk(skill, wd)));
    }

    // What a clone bears counts for its master too.
    void bear(int32_t amount) {
        target->bearDamage = wrapAdd(target->bearDamage, amount);
        if (target->IsClone()) target->Master->bearDamage = wrapAdd(target->Master->bearDamage, amount);
    }

    int32_t magicDefense() {
        int64_t rate = int64_t{full} + target->GetPartProperty(MagicDefenseRate) - own(MagicDefenseSubRate);
        // The extra defence feels the attacker's reduction but not the target's own rate: with a
        // rate of 2000 and a reduction of 3000, the part stat counts at 9000 points and the extra
        // at 7000.
        int32_t extra = points(target->GetExMagicDefense(), std::max(0, wrapSub(full, own(MagicDefenseSubRate))));
        return std::max(1, wrapAdd(points(target->GetPartProperty(MagicDefense), rate), extra));
    }

    int32_t physicalDefense() {
        int64_t rate = int64_t{full} + target->GetPartProperty(PhysicalDefenseRate) - own(PhysicalDefenseSubRate);
        return std::max(1, points(target->GetPartProperty(PhysicalDefense), rate));
    }

    int32_t critChance() {
        int32_t chance = own(Critical);
        chance = wrapAdd(chance, attacker->GetExtraProperty(Critical, skill, wd));
        return wrapSub(chance, std::min(std::max(0, its(KangBao)), full));
    }

    // The better the defence, the flatter. The three cases meet where they end.
    static int32_t curve(int64_t a, int64_t d, int64_t rate) {
        // With a and d at least 1, each divisor is positive within its own case. At rate 100, an
        // attack of 100 gives 70 against defence 100 and 12 against 400.
        int64_t base = a > d        ? 90 * a / 100 - a * d / (a + 4 * d)
                       : a >= d / 2 ? a / 5 + a * a / (4 * d - 2 * a)
                                    : a / 30 + a * a / (4 * d - 5 * a);
        return cut(rate * base / 100);
    }

    void crit(int32_t chance) {
        // The buff is tested first, so its holder uses up no draw here.
        if (attacker->HasBuff(BuffType::YiZhi) || roll() >= chance) return;
        wd.SetFlag(KorDamageFlag::crit);
        int32_t more = wrapSub(own(CriticalDamage), its(CriticalDamageSub));
        wd.hp = points(wd.hp, int64_t{full} + std::max(0, more));
    }

    KorDamage& bonuses(PropertyAtkType type) {
        DamageStep step{.wd = wd, .info = info, .skill = skill};
        // Comes before the rates, so whatever the target's effects do to wd.hp is scaled below.
        target->OnBearDamageBefore(step);
        if (type == PropertyAtkType::Magic) {
            // A negative reduction raises the damage by 20 % at most: -5000 counts as -2000.
            int32_t less = std::max(-2000, its(MagicDamageSub));
            int64_t rate = std::max(int64_t{1}, int64_t{full} + own(MagicDamageAdd) - less);
            wd.hp = wrapAdd(points(wd.hp, rate), own(ChunCuiDamage));
            wd.SetFlag(KorDamageFlag::magic);
        } else {
            int32_t less = std::max(-2000, its(PhysicalDamageSub));
            int64_t rate = int64_t{full} + own(PhysicalDamageAdd) - less;
            // The scaled damage is lifted to 1 before the flat amount is added, while the magic
            // branch lifts only the sum: 0 scaled and 50 flat give 51 here, 50 there.
            wd.hp = wrapAdd(std::max(1, points(wd.hp, rate)), own(ChunCuiDamage));
        }
        wd.hp = std::max(1, wd.hp);
        return wd;
    }

    KorDamage& whole(int32_t rate, PropertyAtkType type, bool ignorDodge, bool defended) {
        if (!ignorDodge && dodged()) return wd;
        int32_t a = attack();
        // Books the attack value, not the resulting damage. A dodged hit has already returned and
        // books nothing.
        bear(a);
        bool magic = type == PropertyAtkType::Magic;
        int32_t d = !defended ? 1 : magic ? magicDefense() : physicalDefense();
        // Asked before wd.hp is set from the curve. Magic hits neither ask for a chance nor draw
        // for one.
        int32_t chance = magic ? 0 : critChance();
        int32_t least = attacker->protectPropertySet.GetAttributeValue(PhysicalAttack);
        // The floor holds for the curve alone; a critical and the bonuses still act on it.
        wd.hp = std::max(least, curve(a, d, rate));
        if (!magic) crit(chance);
        return bonuses(type);
    }
};

}  // namespace

KorDamage& CalculationDamage(KorSoldier* attacker, KorSoldier* target, int32_t atkRate, PropertyAtkType type,
                             bool ignorDodge, KorSkillImpact* skill, KorBaseInfo& info) {
    return Formula(attacker, target, skill, info).whole(atkRate, type, ignorDodge, true);
}

KorDamage& CalculationDamageNoDef(KorSoldier* attacker, KorSoldier* target, int32_t atkRate, PropertyAtkType type,
                                  bool ignorDodge, KorSkillImpact* skill, KorBaseInfo& info) {
    return Formula(attacker, target, skill, info).whole(atkRate, type, ignorDodge, false);
}

KorDamage& CalculationDamageValue(KorSoldier* attacker, KorSoldier* target, int32_t value, PropertyAtkType type,
                                  KorSkillImpact* skill, KorBaseInfo& info) {
    Formula f(attacker, target, skill, info);
    f.wd.hp = std::max(1, value);
    f.bear(f.wd.hp);
    return f.bonuses(type);
}

KorDamage& CalculationYiChangDamage(KorSoldier* attacker, KorSoldier* target, int32_t hp, KorBaseInfo& info) {
    KorDamage& wd = info.make(target, attacker);
    wd.SetFlag(KorDamageFlag::yichang);
    // The attacker may be null here. A maximum of 0 or less means no cap: 500 stays 500, but
    // becomes 300 under a maximum of 300.
    int32_t most = attacker ? attacker->GetProperty(HitYiChangDamageMaxValue) : 0;
    wd.hp = std::max(1, most > 0 ? std::min(most, hp) : hp);
    return wd;
}

}  // namespace Korvane
