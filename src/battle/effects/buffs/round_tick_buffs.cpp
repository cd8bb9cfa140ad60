// Buffs that act when a round begins or ends, or when their own rounds count down.
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {
namespace {

// Poison. Shields don't help.
struct ZhongDuBuffImpact : KorBuffImpact {
    bool CanAddBuff(BuffGate& g) override {
        BuffType type = g.buff.buffType;
        return type != BuffType::ZhuoShao && type != BuffType::BingDong && type != BuffType::ShiHua;
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        int32_t each = wrapAdd(percent(soldier->MaxHp(), cfg(rateParam)), cfg(intParam));
        harm(soldier, wrapMul(each, Overlying()), info, mCreater, [](KorDamage& wd) {
            wd.SetFlag(KorDamageFlag2::ignoreSP);
            wd.SetFlag(KorDamageFlag2::zhongdu);
        });
    }
};

// Burn.
struct ZhuoShaoBuffImpact : KorBuffImpact {
    bool CanAddBuff(BuffGate& g) override {
        BuffType type = g.buff.buffType;
        return type != BuffType::ZhongDu && type != BuffType::BingDong && type != BuffType::ShiHua;
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        int32_t each = wrapAdd(percent(soldier->hp, cfg(rateParam)), cfg(intParam));
        harm(soldier, wrapMul(each, Overlying()), info, mCreater);
    }
};

// Bleeding: at every round and every move.
struct LiuXueBuffBuffImpact : KorBuffImpact {
    void OnAttack(KorBaseInfo& info, bool isMove) {
        if (soldier->IsDie()) return;
        int32_t amount = wrapMul(percent(sum(intParam), cfg(rateParam)), Overlying());
        int32_t applied = harm(soldier, amount, info, mCreater).hp;
        combat().raise<&KorImpact::actionSoldierHPChangeByBuff>(soldier, BuffType::LiuXue, applied, info, isMove);
    }
    void OnEnterRound(KorRoundInfo& info) override { OnAttack(info, false); }
    void OnMove(Move& m) override { OnAttack(m.info, true); }
};

// MP for the side when it runs out.
struct YinLiuBuffImpact : ShuXingBuffImpact {
    void OnBuffRound(KorDamage&, KorBaseInfo&) override {
        if (Round() == 0) soldier->recoveryMp = wrapAdd(soldier->recoveryMp, cfg(intParam));
    }
};

// Hands another buff to everyone near.
struct BuffRangeBuffImpact : KorBuffImpact {
    void OnEnterRound(KorRoundInfo& info) override {
        if (cfg(buffParam) == 0 || soldier->IsDie()) return;
        if (cfg(rangeParam) == 0)
            give(soldier, cfg(buffParam), info, NoAttacker | NoCause);
        else
            for (KorSoldier* s : soldier->around(cfg(rangeParam), static_cast<SoldierCamp>(cfg(intParam)), true))
                give(s, cfg(buffParam), info, NoAttacker | NoCause);
    }
};

struct AddHpBuffImpact : KorBuffImpact {
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        heal(soldier, percent(soldier->MaxHp(), cfg(rateParam)), info,
             [this](KorDamage& wd) { wd.attacker = mCreater ? mCreater : soldier; });
    }
};

// Parasite.
struct JiShengBuffImpact : ShuXingBuffImpact {
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->IsDie())
            harm(soldier, wrapMul(percent(soldier->MaxHp(), cfg(rateParam)), Overlying()), info, mCreater);
    }
};

struct RoundAddBuffBuffImpact : KorBuffImpact {
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->IsDie()) give(soldier, cfg(buffParam), info, NoAttacker | NoCause);
    }
};

// What happens to the HP happens all at once when it runs out.
struct DelayDamageBuffImpact : ShuXingBuffImpact {
    void OnDelayHp(DamageStep& s) override {
        if (s.wd.hp == 0 || Round() <= 0) return;
        s.wd.SetFlag(KorDamageFlag::dalay);
        run(intParam) = wrapAdd(run(intParam), std::exchange(s.wd.hp, 0));
    }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override {
        if (Round() > 0) return;
        KorDamage& wd = info.make(soldier);
        wd.hp = run(intParam);
        wd.SetFlag(KorDamageFlag::zhansha);
        soldier->OnDamage(wd, info);
    }
};

}  // namespace

void addRoundTickBuffs(Registry& r) {
    r.add<ZhongDuBuffImpact>(BuffType::ZhongDu);
    r.add<ZhuoShaoBuffImpact>(BuffType::ZhuoShao);
    r.add<LiuXueBuffBuffImpact>(BuffType::LiuXue);
    r.add<YinLiuBuffImpact>(BuffType::YinLiu);
    r.add<BuffRangeBuffImpact>(BuffType::BuffRange);
    r.add<AddHpBuffImpact>(BuffType::AddHp);
    r.add<JiShengBuffImpact>(BuffType::JiSheng);
    r.add<RoundAddBuffBuffImpact>(BuffType::RoundAddBuff);
    r.add<DelayDamageBuffImpact>(BuffType::DelayDamage);
}

}  // namespace Korvane
