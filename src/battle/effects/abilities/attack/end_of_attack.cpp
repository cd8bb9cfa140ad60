// Abilities that act when an attack has ended: the holder's own, or one on it.
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

// Pushes whom it hits one cell on, and arms the archers for it.
struct FenZhiAbilityImpact : KorAbilityImpact {
    void OnEndAttack(Attack& a) override {
        bool directCard = a.skill && !a.ability && !a.buff && IsDirectSkillType(a.skill->skillType());
        if ((!a.plain() && !directCard) || !IsProbability()) return;
        int32_t d = GetDir(soldier, a.target);
        int32_t row = a.target->PosRow() + dirRow[d], col = a.target->PosCol() + dirCol[d];
        if (!combat().IsEmptyPosition(row, col) || !a.target->CanBeMove()) return;
        KorActionMove* move =
            a.target->PerformMove(GetPosition(combat().mapRowCount, row, col), KorMoveFlag::jitui, {}, a.info, soldier);
        if (!move) return;
        for (KorSoldier* s : soldier->around(cfg(rangeParam), SoldierCamp::team, true))
            if (s->IsCareerRace(CareerRace::gongjianshou)) give(s, cfg(buffParam), move->info);
    }
};

// Buries a bomb near the target.
struct CreateBombAbilityImpact : KorAbilityImpact {
    PropertyAtkType AtkType() override { return PropertyAtkType::Magic; }
    void OnEndAttack(Attack& a) override {
        if (!a.plain() || !IsProbability()) return;
        Cells free = combat().GetMapGirdRange(a.target->PosRow(), a.target->PosCol(), cfg(rangeParam));
        free.removeIf([](const KorMapGird* c) { return c->bombGridType != KorMapBombGirdType::none; });
        if (free.empty()) return;
        KorMapGird* cell = free[random(free.size())];
        if (KorMapGird* under = combat().GetKorMapGird(a.target->MapPos()); free.has(under)) cell = under;
        auto& action = a.info.act<KorActionAbility>(soldier, nullptr, this, cell->mapPos);
        cell->SetParam(propertyParam, cfg(intParam));
        combat().SetBombMapGrid(cell, KorMapBombGirdType::maifubomb, soldier, action.info, cfg(countParam));
        fired();
    }
};

// Strikes back.
struct EndAttackFanJiAbilityImpact : KorAbilityImpact {
    void OnEndBeAttack(Attack& a) override {
        if (!a.hit || run(countParam) || !IsProbability()) return;
        if (cfg(intParam) == 0 && soldier->GetDistance(a.attacker) > soldier->AttackRange) return;
        Busy own(run(countParam));
        soldier->PerformOnceAttack(a.attacker, a.info, {.rate = cfg(rateParam), .onDamage = [](KorDamage& wd) {
                                                            wd.SetFlag(KorDamageFlag::fanji);
                                                        }});
    }
};

}  // namespace

void addEndOfAttackAbilities(Registry& r) {
    r.add<FenZhiAbilityImpact>(AbilityType::FenZhi);
    r.add<CreateBombAbilityImpact>(AbilityType::CreateBomb);
    r.add<EndAttackFanJiAbilityImpact>(AbilityType::EndAttackFanJi);
}

}  // namespace Korvane
