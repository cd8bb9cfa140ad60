// What a battle needs of its surroundings, and what it tells them.
#pragma once
#include "battle/engine/records.h"

namespace Korvane {

// Design tables. Only read, so any number of battles may share one host.
class KorHost {
public:
    virtual ~KorHost() = default;

    // Null: no such id.
    virtual const KorBuffData* GetBuff(int32_t id) const = 0;
    virtual const KorSkillData* GetSkill(int32_t id, int32_t level) const = 0;
    virtual const AttributeProtectSet* GetPropertySet(int32_t id) const = 0;
    // Fills in a fresh fighter as a mob. False: no such mob.
    virtual bool GetSoldier(int32_t mobID, int32_t level, KorSoldier& out) const = 0;
};

// The tables as one battle reads them: rows it has read are found again at once.
class KorTables {
public:
    explicit KorTables(const KorHost& h) : host(h) {}

    const KorBuffData* GetBuff(int32_t id) const {
        return buffs.find(id, [&] { return host.GetBuff(id); });
    }
    const AttributeProtectSet* GetPropertySet(int32_t id) const {
        return stats.find(id, [&] { return host.GetPropertySet(id); });
    }
    const KorSkillData* GetSkill(int32_t id, int32_t level) const { return host.GetSkill(id, level); }
    bool GetSoldier(int32_t mobID, int32_t level, KorSoldier& out) const { return host.GetSoldier(mobID, level, out); }

private:
    template <class Row> class Known {
    public:
        template <class Read> const Row* find(int32_t id, Read read) {
            Entry& e = entries[static_cast<uint32_t>(id) % entries.size()];
            if (!e.row || e.id != id) e = {id, read()};
            return e.row;
        }

    private:
        struct Entry {
            int32_t id;
            const Row* row;
        };
        std::array<Entry, 256> entries{};
    };

    const KorHost& host;
    mutable Known<KorBuffData> buffs;
    mutable Known<AttributeProtectSet> stats;
};

// The battle's callbacks. A listener may call the battle's control functions from inside any of them; they act at once.
class KorListener {
public:
    virtual ~KorListener() = default;

    virtual void actionStartCombat(KorCombat&) {}
    virtual void actionTurnRound(KorCombat&, KorTeam&, const Cards& /*drawn*/, const List<KorAttrChange>&) {}
    virtual void actionGetSkillRound(KorCombat&, KorTeam&, const Rounds&) {}
    virtual void actionUseSkill(KorCombat&, KorSkillImpact&, KorPlayer&, const Rounds&) {}
    virtual void actionSkillRound(KorCombat&, KorPlayer&, const Rounds&) {}
    virtual void actionCombatRound(KorCombat&, const Rounds&) {}
    virtual void actionCombatResult(KorCombat&) {}
    virtual void actionAotoChange(KorCombat&, KorPlayer&, bool /*on*/) {}
    virtual void actionSoldierInfo(KorCombat&, int64_t /*asking side*/, KorSoldier&) {}
    virtual void actionSoldierPropertyInfo(KorCombat&, int64_t /*asking side*/, KorSoldier&) {}
    virtual void actionAllSkillInfo(KorCombat&, KorTeam&) {}
    virtual void actionUseSkillTips(KorCombat&, KorTeam&, UseSkillFailedType) {}

    virtual void actionAbilityTrigger(KorPlayer&, KorAbilityImpact&) {}           // an ability acted
    virtual void KillingResult(int64_t /*soldierID*/, int32_t /*more kills*/) {}  // for the fighter's tally
};

}  // namespace Korvane
