// A damage record as playback uses it, and the marks that let only the last blow show a death.
#pragma once
#include "battle/play/perform/fwd.h"
#include "battle/play/records/damage_flags.h"
#include "schema/battle.wire.h"

namespace game {

struct BattleDamage {
    BattleDamage() = default;
    explicit BattleDamage(const NFMsg::MsgKorDamage& record);

    bool Has(KorDamageFlag flag) const { return HasFlag(damageFlag, flag); }
    bool Has(KorDamageFlag2 flag) const { return HasFlag2(damageFlag2, flag); }

    // Gives or takes away the body of a spirit, in which its target can't die.
    bool MakesSpirit() const;
    bool EndsSpirit() const;

    std::int64_t targeter = 0, attacker = 0;
    int hp = 0;  // lost; negative: healed
    int damageFlag = 0, damageFlag2 = 0;
    int helpParam = 0, helpParam2 = 0;  // never negative
    int abilityId = 0;                  // that caused it; the record has it as a negative helpParam
    std::vector<NFMsg::MsgBuffChange> buffs;
    std::vector<NFMsg::MsgAttrChange> attrs;
    std::vector<NFMsg::MsgMapInfo> maps;
    std::vector<NFMsg::MsgMapGridRoundInfo> mapRound;
    std::vector<NFMsg::MsgKorSkill> cards, cardchanges;
    std::vector<NFMsg::MsgPropertyChange> changes;

    // Converts them. Blows before their target's rebirth, last stand or new life as a spirit show no death.
    static DamageList ModifyDamages(const std::vector<NFMsg::MsgKorDamage>& records);
    static void ModifyLastDeadDamages(DamageList& damages);       // only the last blow on a fighter may show its death
    static DamageList& ModifyUnDeadDamages(DamageList& damages);  // the same for records of value 0

    // Of the records that take hit points.
    static std::int64_t GetFristTarget(const DamageList& damages);  // 0: none
    static std::vector<std::int64_t> GetDamageTargets(const DamageList& damages);

    // Side hits that show while an attack is still on its way: zheyi (split) and suming (shared fate).
    static constexpr int PreActionDamageFlag =
        static_cast<int>(KorDamageFlag::zheyi) | static_cast<int>(KorDamageFlag::suming);
    // Those with a flag of the mask that hit another fighter than the attack's target; and all the others.
    static DamageList GetDamageFilter(const DamageList& damages, int mask, std::int64_t attackTarget);
    static DamageList GetDamageFilterExcept(const DamageList& damages, int mask, std::int64_t attackTarget);
    // Takes out what is shown before the rest: everything when one record is status damage, else the transformations.
    static DamageList SplitPreDamage(DamageList& damages);
};

}  // namespace game
