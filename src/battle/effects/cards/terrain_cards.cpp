// Cards that change cells: terrain, traps, bombs.
#include <algorithm>

#include "battle/engine/combat.h"

namespace Korvane {
namespace {

struct SetMapOilSkillImpact : KorSkillImpact {
    bool IsLegalAISoldier(KorSoldier* s) override {
        const KorMapGird* cell = under(s);
        return cell && cell->gridType == KorMapGirdType::none;
    }
    void OnUseSkill(CardUse& use) override {
        KorMapGird* cell = under(use.user());
        if (!cell) return;
        auto& action = use.info.act<KorActionAttack>(use.user(), nullptr, this);
        combat().SetMapGrid(cell, KorMapGirdType::oil, soldier, action.info, cfg(countParam));
    }
    void GetOil(KorBaseInfo& info) override {
        if (!IsAwake() || player()->skillImps.has(this)) return;
        useRound = neverUsed;
        side()->AddCombatSkill(this, info, false);
    }

private:
    KorMapGird* under(KorSoldier* user) const {
        KorSoldier* target = user ? user->FindAttackTarget() : nullptr;
        return target ? combat().GetKorMapGird(target->MapPos()) : nullptr;
    }
};

struct ChangeGirdSkillImpact : KorSkillImpact {
    bool NeedAttackTarget() override { return true; }
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        Soldiers near = user->around(cfg(rangeParam), SoldierCamp::enemy);
        bool bodies = std::any_of(near.begin(), near.end(), [](const KorSoldier* s) { return !s->IsLingTi(); });
        return bodies ? near[0] : nullptr;
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        for (KorMapGird* cell : combat().GetMapGirdRange(user->PosRow(), user->PosCol(), cfg(rangeParam))) {
            if (!combat().SetMapGrid(cell, static_cast<KorMapGirdType>(cfg(intParam)), user, use.info, cfg(countParam)))
                continue;
            cell->SetParam(buffParam, cfg(buffParam));
            if (!cell->IsEmpty() && user->IsCamp(cell->soldier, SoldierCamp::enemy))
                give(cell->soldier, cfg(buffParam), use.info, After | NoCreator | NoAttacker | NoCause);
        }
    }
};

// A trap or a delayed bomb on each chosen cell.
template <KorMapBombGirdType bomb> struct BombCard : KorSkillImpact {
    bool CanUseByAI() override {
        const Cells& cells = combat().GetMapGirds();
        return std::any_of(cells.begin(), cells.end(), [](const KorMapGird* c) {
            return !c->soldier || c->bombGridType == KorMapBombGirdType::none;
        });
    }
    void OnUseSkill(CardUse& use) override {
        for (int32_t pos : use.param.targetPos) {
            KorSoldier* actor = soldier->IsDie() ? standIn() : soldier;
            KorMapGird* cell = combat().GetKorMapGird(pos);
            if (!actor || !cell) return;
            auto& action = use.info.act<KorActionAttack>(actor, nullptr, this);
            action.effectShowPos.add(pos);
            combat().SetBombMapGrid(cell, bomb, soldier, action.info, cfg(countParam));
            cell->SetParam(buffParamEx, cfg(buffParam));
            if (bomb == KorMapBombGirdType::xianjingbomb) cell->SetParam(probabilityParam, cfg(probabilityParam));
            if (bomb == KorMapBombGirdType::yinbaobomb && IsAwake()) cell->SetParam(targetParam, cfg(intParam));
        }
    }

private:
    KorSoldier* standIn() const {
        for (KorSoldier* s : player()->soldiers)
            if (!s->IsDie() && s->IsCareerRace(skillData->needCareer)) return s;
        return nullptr;
    }
};

}  // namespace

void addTerrainCards(Registry& r) {
    r.add<SetMapOilSkillImpact>(SkillType::SetMapOil);
    r.add<ChangeGirdSkillImpact>(SkillType::ChangeGird);
    r.add<BombCard<KorMapBombGirdType::xianjingbomb>>(SkillType::TrapBomb);
    r.add<BombCard<KorMapBombGirdType::yinbaobomb>>(SkillType::YinBaoBomb);
}

}  // namespace Korvane
