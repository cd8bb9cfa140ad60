// Buffs under which a fighter holds still and gathers itself for something.
#include "battle/effects/buffs/control_buffs.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

// With an intParam it charges unseen.
struct Charging : FighterStatsBuff {
    bool IsYinShen() override { return cfg(intParam) > 0; }
    bool CanAddBuff(BuffGate& g) override { return !IsYinShen() || !IsSingleBuff(g.buff.buffType); }
};

// Brings one buff at once and another when it runs out. Any move breaks it.
struct XuLiBuffImpact : Charging {
    bool ProhibitGoTurn() override { return true; }
    bool ProhibitUseSkill() override { return true; }
    void OnBuffChange(BuffChange& c) override {
        if (c.buff == this && c.cause != this) soldier->AddBuff(nullptr, cfg(rateParam), 1, &c.wd, this, c.info);
    }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override {
        if (Round() == 0) give(soldier, cfg(buffParam), info, FromNobody);
    }
    void OnMove(Move& m) override {
        KorDamage& wd = m.info.make(soldier);
        soldier->RemoveBuff(cfg(buffParam), -1, wd, this, m.info);
        soldier->RemoveBuff(BuffID(), -1, wd, this, m.info);
        m.info.append(wd);
    }
};

// Waits for the round's end; then its stats last for one hit. Any move breaks it.
struct XuLiBuffBuffImpact : Charging {
    bool ProhibitGoTurn() override { return !armed(); }
    bool ProhibitUseSkill() override { return !armed(); }
    void OnExitRound(KorRoundInfo&) override {
        if (run(intParam) != 0) return;
        run(intParam) = 1;
        OnUpdateOverlying();
    }
    void OnEndAttack(Attack& a) override {
        if (a.hit && armed()) take(soldier, BuffID(), a.info, FromNobody);
    }
    void OnMove(Move& m) override { take(soldier, BuffID(), m.info, FromNobody); }

private:
    bool armed() const { return GetParam(intParam) == 1; }
};

// The demon's eye: in the next round its gaze falls on the half of the grid with the most enemies.
struct MoTongBuffImpact : Helpless<FighterBuff> {
    static constexpr int32_t gazeEffect = 811;

    void OnExitRound(KorRoundInfo&) override { run(intParam) = 1; }
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie() || run(intParam) <= 0) return;
        for (BuffType blinding : {BuffType::ShiHua, BuffType::XuanYun, BuffType::BingDong})
            if (soldier->HasBuff(blinding)) return;
        soldier->SetDir(combat().GetMostSoldiersDirection(soldier, SoldierCamp::enemy));
        auto& gaze = info.act<KorActionAttack>(soldier, nullptr, nullptr);
        gaze.skillCfgID = gazeEffect;
        for (KorSoldier* s :
             combat().GetSoldierByDir(soldier, soldier->PosRow(), soldier->PosCol(), SoldierCamp::enemy))
            give(s, cfg(buffParam), gaze.info, NoCause);
        take(soldier, BuffID(), info, FromNobody);
    }
};

// Ambush: a buff when it runs out.
struct QianFuBuffImpact : FighterStatsBuff {
    bool ProhibitUseSkill() override { return true; }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override {
        if (Round() == 0) give(soldier, cfg(buffParam), info, NoCause);
    }
};

}  // namespace

void addChargeBuffs(Registry& r) {
    r.add<XuLiBuffImpact>(BuffType::XuLi);
    r.add<XuLiBuffBuffImpact>(BuffType::XuLiBuff);
    r.add<MoTongBuffImpact>(BuffType::MoTong);
    r.add<QianFuBuffImpact>(BuffType::QianFu);
}

}  // namespace Korvane
