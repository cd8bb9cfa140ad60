// Buffs that take something away: the turn, cards, walking, being moved, being seen.
#include "battle/effects/buffs/control_buffs.h"

#include "battle/effects/buffs/immunity_buffs.h"
#include "battle/effects/buffs/round_tick_buffs.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

// Paralysed, bound, or holding its position.
template <class Base> struct NotWalking : Base {
    // Adds only the ban on walking; turn and cards stay as Base has them, unlike in Helpless.
    bool ProhibitWalk() override { return true; }
};

// Stun.
struct XuanYunBuffImpact : Helpless<KorBuffImpact> {
    // Stun, silence and confusion each refuse the other two, so whichever comes first keeps the
    // others out while it lasts. None of them names its own type here.
    bool CanAddBuff(BuffGate& g) override { return !isOneOf(g, {BuffType::HunLuan, BuffType::ChenMo}); }
};

// Silence.
struct ChenMoBuffImpact : ShuXingBuffImpact {
    bool ProhibitUseSkill() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !isOneOf(g, {BuffType::XuanYun, BuffType::HunLuan}); }
};

// Confusion: the holder attacks its own side.
struct HunLuanBuffImpact : KorBuffImpact {
    bool ProhibitUseSkill() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !isOneOf(g, {BuffType::XuanYun, BuffType::ChenMo}); }
};

// Stealth. The first attack costs its stats.
struct YinShenBuffImpact : FighterStatsBuff {
    bool IsYinShen() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !IsSingleBuff(g.buff.buffType); }
    // Only the stats go: the buff stays and still hides its holder. A miss costs them as well,
    // since nobody asks whether the attack hit.
    void OnEndAttack(Attack&) override { propertySet.Clear(); }
    void OnBuffRound(KorDamage&, KorBaseInfo&) override {
        // A buff that has run out is set back to one round for as long as the holder also has
        // AttackStillYinShen.
        if (Round() <= 0 && soldier->HasBuff(BuffType::AttackStillYinShen)) SetRound(1);
    }
};

// Freeze. Fire hurts less.
struct BingDongBuffImpact : Helpless<KorBuffImpact> {
    bool CanAddBuff(BuffGate& g) override { return !isRivalStatus(g, buffType()); }
    void OnNatureDamageSub(DamageStep& s) override {
        // rateParam is the share that remains, not the cut: 200 fire damage at 70 leaves 140.
        if (s.wd.nature == SkillNature::fire) s.wd.hp = percent(s.wd.hp, cfg(rateParam));
    }
};

// Petrify.
struct ShiHuaBuffImpact : Helpless<ShuXingBuffImpact> {
    bool CanAddBuff(BuffGate& g) override { return !isRivalStatus(g, buffType()); }
};

// A dragon's rest, which heals it.
struct LongXiBuffImpact : Helpless<FighterStatsBuff> {
    void OnExitRound(KorRoundInfo& info) override {
        // A MaxHp of 2000 at rateParam 5 heals 100. The lambda enters mCreater as the one who did
        // it.
        if (!soldier->IsDie())
            heal(soldier, percent(soldier->MaxHp(), cfg(rateParam)), info,
                 [this](KorDamage& wd) { wd.attacker = mCreater; });
    }
};

// Rooted.
struct BuDongBuffImpact : NotWalking<ShuXingBuffImpact> {
    bool ProhibitBeMove() override { return true; }
};

// Entangled. From its second round on it may creep over to a neighbour.
struct ChanRaoBuffImpact : NotWalking<FighterStatsBuff> {
    bool ProhibitBeMove() override { return true; }
    // A holder refuses a second entanglement, which is why OnEnterRound asks each neighbour before
    // it picks one.
    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != BuffType::ChanRao; }
    void OnEnterRound(KorRoundInfo& info) override {
        // The exchange hands back the old value: the first call finds no 1 and merely sets it, so
        // the chance is rolled from the second call on, and not for the dead.
        if (std::exchange(run(intParam), 1) != 1 || soldier->IsDie() || !IsProbability()) return;
        Soldiers near = soldier->around(cfg(rangeParam), SoldierCamp::team);
        // Runs backwards so that removing an entry doesn't make the loop skip another.
        for (int32_t i = near.size(); i-- > 0;) {
            BuffGate asking{near[i], *buffData, &info.make(near[i]), info};
            // Neighbours that would refuse are dropped before the draw; otherwise the pick could
            // fall on one of them and be wasted.
            if (!near[i]->CanAddBuff(asking)) near.removeAt(i);
        }
        if (!near.empty()) give(drawFrom(near), BuffID(), info, FromNobody);
    }
};

// Annihilation: its abilities rest, and it withers.
struct MinMieBuffImpact : Withering<KorBuffImpact> {
    bool ProhibitUseSkill() override { return true; }
};

// Waits for the next round.
struct DaiDingBuffImpact : FighterBuff {
    bool ProhibitGoTurn() override { return true; }
    bool ProhibitUseSkill() override { return true; }
    // Taken off before the round is entered, so that neither ban reaches into it.
    void OnBeforeEnterRound(KorRoundInfo& info) override { take(soldier, BuffID(), info, NoAttacker); }
};

// The side's cards can't be burnt.
struct ProhibitXiaoHuiCardBuffImpact : KorBuffImpact {
    // YeHuoBuffImpact asks the side for this and then burns neither a card nor its user.
    bool ProhibitXiaoHuiCard() override { return true; }
};

// Cards of the side cost more.
struct AddSkillCostBuffImpact : KorBuffImpact {
    int32_t AddSkillCost() override { return cfg(intParam); }
};

struct PrisonBuffImpact : KorBuffImpact {
    // Bars attacking, being moved and walking, but unlike Helpless it adds no ban on the turn or
    // on cards.
    bool ProhibitAttack() override { return true; }
    bool ProhibitBeMove() override { return true; }
    bool ProhibitWalk() override { return true; }
};

}  // namespace

void addControlBuffs(Registry& r) {
    // Two types share exactly the same struct; JianShou has the same ban on walking, but on top of
    // ShuXingBuffImpact.
    r.add<NotWalking<KorBuffImpact>>(BuffType::MaBi);
    r.add<NotWalking<KorBuffImpact>>(BuffType::ChanShen);
    r.add<NotWalking<ShuXingBuffImpact>>(BuffType::JianShou);
    r.add<XuanYunBuffImpact>(BuffType::XuanYun);
    r.add<ChenMoBuffImpact>(BuffType::ChenMo);
    r.add<HunLuanBuffImpact>(BuffType::HunLuan);
    r.add<YinShenBuffImpact>(BuffType::YinShen);
    r.add<BingDongBuffImpact>(BuffType::BingDong);
    r.add<ShiHuaBuffImpact>(BuffType::ShiHua);
    r.add<BuDongBuffImpact>(BuffType::BuDong);
    r.add<MinMieBuffImpact>(BuffType::MinMie);
    r.add<AddSkillCostBuffImpact>(BuffType::AddSkillCost);
    r.add<LongXiBuffImpact>(BuffType::LongXi);
    r.add<ChanRaoBuffImpact>(BuffType::ChanRao);
    r.add<DaiDingBuffImpact>(BuffType::DaiDing);
    r.add<ProhibitXiaoHuiCardBuffImpact>(BuffType::ProhibitXiaoHuiCard);
    r.add<PrisonBuffImpact>(BuffType::Prison);
}

}  // namespace Korvane
