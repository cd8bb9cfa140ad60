// Cards that change cells: terrain, traps, bombs, arrays.
#include "battle/effects/cards/skill_card.h"

namespace Korvane {
namespace {

// ---- Terrain

KorMapGird* underTargetOf(KorSoldier* user) {
    // No user, no target and a target off the grid all come back as null, so callers need just one
    // check.
    KorSoldier* target = user ? user->FindAttackTarget() : nullptr;
    return target ? target->cell() : nullptr;
}

struct SetMapOilSkillImpact : SkillCard {
    // The computer offers this card only for a fighter whose target stands on bare ground.
    // OnUseSkill doesn't ask again: it hands the cell to SetMapGrid whatever terrain is there by
    // then.
    bool IsLegalAISoldier(KorSoldier* s) override {
        const KorMapGird* cell = underTargetOf(s);
        return cell && cell->gridType == KorMapGirdType::none;
    }
    void OnUseSkill(CardUse& use) override {
        if (KorMapGird* cell = underTargetOf(use.user()))
            combat().SetMapGrid(cell, KorMapGirdType::oil, actor(use), cast(use.user(), use.info).info,
                                cfg(countParam));
    }
    // The inHand test keeps a second call from returning a card that is already back.
    void GetOil(KorBaseInfo& info) override {
        if (IsAwake() && !inHand(this)) returnToHand(info);
    }
};

struct SetMapIceSkillImpact : SkillCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        // The general test comes first, and when it fails the cell stays null, so both refusals
        // end in the same check. Ice is accepted besides bare ground, unlike for the oil card:
        // laying it again still gives the target its buff.
        const KorMapGird* cell = SkillCard::IsLegalAISoldier(s) ? underTargetOf(s) : nullptr;
        return cell && (cell->gridType == KorMapGirdType::none || cell->gridType == KorMapGirdType::ice);
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = user->FindAttackTarget();
        if (!target) return;
        KorBaseInfo& info = cast(user, use.info).info;
        // Given before the cell is looked at, so a target that stands on no cell still gets the
        // buff.
        giveFor(user, target, cfg(buffParam), info, NoCause);
        KorMapGird* cell = target->cell();
        if (!cell) return;
        combat().SetMapGrid(cell, KorMapGirdType::ice, user, info, cfg(countParam));
        // SetMapGrid may leave other terrain in place. The numbers below belong to ice, so they
        // are written only where ice really lies now.
        if (cell->gridType != KorMapGirdType::ice) return;
        cell->SetParam(rateParam, cfg(rateParam));
        cell->SetParam(intParam, cfg(countParam));  // how long it lasts when it spreads
    }
};

struct ChangeGirdSkillImpact : SkillCard {
    bool NeedAttackTarget() override { return true; }
    // This only tells whether some enemy is within rangeParam. OnUseSkill doesn't read the fighter
    // found here but goes over the cells of the same range.
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        return firstIfAnyBody(user->around(cfg(rangeParam), SoldierCamp::enemy));
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        for (KorMapGird* cell : combat().GetMapGirdRange(user->PosRow(), user->PosCol(), cfg(rangeParam))) {
            // A cell that refuses the new terrain is skipped altogether: it gets no buff number,
            // and an enemy on it gets no buff.
            if (!combat().SetMapGrid(cell, static_cast<KorMapGirdType>(cfg(intParam)), user, use.info, cfg(countParam)))
                continue;
            cell->SetParam(buffParam, cfg(buffParam));
            // The number stored above stays with the cell. An enemy who already stands there gets
            // the buff here, at once.
            if (!cell->IsEmpty() && user->IsCamp(cell->soldier, SoldierCamp::enemy))
                give(cell->soldier, cfg(buffParam), use.info, After | FromNobody);
        }
    }
};

// ---- Fire

// Burns some enemies, first those under an abnormal status. Awake, it slips a card into the enemy's hands.
struct BurnSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        int32_t amount = percent(user->MaxHp(), cfg(rateParam));
        Soldiers burnt = combat().found<KorSoldier*>();
        // The first pass takes only sufferers, the second fills up from the rest. With a
        // countParam of 3, two sufferers and four others, the first burns both sufferers and the
        // second one of the four. The pool is searched again for each pass, so what the first
        // burns changed counts in the second.
        for (bool sufferersOnly : {true, false}) {
            Soldiers pool = user->side()->enemy()->findable();
            pool.removeIf(
                [&](KorSoldier* s) { return burnt.has(s) || (sufferersOnly && !IsSoldierHaveYiChangBuffType(s)); });
            while (burnt.size() < cfg(countParam) && !pool.empty()) burn(burnt.add(drawFrom(pool)), amount, use);
        }
        // Here rangeParam is the number of the card to slip in, not a distance, and 0 means that
        // there is none.
        if (IsAwake() && cfg(rangeParam) != 0)
            for (KorPlayer* p : side()->enemy()->player) p->AddSkillImpactBySkill(cfg(rangeParam), use.info);
    }

private:
    void burn(KorSoldier* s, int32_t amount, CardUse& use) {
        harm(s, amount, use.info, use.user(), numbered(ConfigID()));
        // The chance is drawn before the cell is checked, so a target without a cell still uses up
        // a draw. Swapping the two would shift the random numbers of everything that follows.
        if (IsProbability() && s->cell())
            combat().SetMapGrid(s->cell(), KorMapGirdType::fire, use.user(), use.info, cfg(intParam));
    }
};

// A blast that sets cells on fire and hits the enemies on them. The side's oil beside the card's fighter goes up too.
struct HuoBaoSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        if (KorMapGird* centre = use.user()->cell()) HuoBaoBomb(use.user(), *centre, use.info);
        const KorSoldier* own = actor(use);
        // Searched only after the first blast, so cells which that blast has turned to fire no
        // longer count as oil.
        Cells oil = combat().GetMapGirdRangeType(own->PosRow(), own->PosCol(), 1, KorMapGirdType::oil);
        oil.removeIf([=](const KorMapGird* cell) { return !own->IsCamp(cell->gridCreater, SoldierCamp::team); });
        // Told of the whole list at once, before the loop clears the first of these cells.
        combat().OnOilGridBoom(oil, use.info);
        for (KorMapGird* cell : oil) {
            // Read before the cell is cleared: SetMapGrid is given no creator there, while the
            // blast still has to be made in the name of whoever laid the oil.
            KorSoldier* creater = cell->gridCreater;
            if (!creater) continue;  // an earlier blast has burnt it
            KorRoundInfo& info = furtherRecord(use, nullptr);
            combat().SetMapGrid(cell, KorMapGirdType::none, nullptr, info);
            HuoBaoBomb(creater, *cell, info);
        }
        // Counted last, so all blasts of one play, those of oil included, see only the plays
        // before it. With a probabilityParam of 10, the awake bonus is 0 on the first play, 10 on
        // the second and 20 on the third.
        ++plays();
    }

private:
    int32_t& plays() { return run(intParam); }
    Cells around(const KorMapGird& centre, int32_t range) const {
        return combat().GetMapGirdRange(centre.PosRow(), centre.PosCol(), range);
    }

    // Fire has to be laid first, because only enemies on burning cells become victims. Any fire in
    // range counts, also fire that was there before this blast. Without victims the cast is still
    // recorded, with no target, and its place is still shown.
    void HuoBaoBomb(KorSoldier* by, const KorMapGird& centre, KorBaseInfo& info) {
        kindle(by, centre, info);
        Soldiers victims = combat().found<KorSoldier*>();
        for (const KorMapGird* cell : around(centre, cfg(rangeParam)))
            if (cell->gridType == KorMapGirdType::fire && by->IsCamp(cell->soldier, SoldierCamp::enemy) &&
                cell->soldier->CanFind())
                victims.add(cell->soldier);
        // The bonus stands in run(rateParam) only while the attack runs. It is set back to 0 right
        // after, so it doesn't carry over into later hits or add up from blast to blast.
        if (IsAwake()) run(rateParam) = wrapMul(plays(), cfg(probabilityParam));
        KorActionAttack& blast = cast(by, info, victims.empty() ? nullptr : victims[0]);
        blast.effectShowPos.add(centre.mapPos);
        attackInto(by, blast.targeter, blast.info, [&](Blow blow) {
            by->PerformHurtAttacks(victims, blow.info, {.skill = this, .rate = blow.rate, .isOnceAttack = true});
        });
        run(rateParam) = 0;
        // The distance is a fixed 1 here, whatever rangeParam says. These bombs go off after the
        // attack, also when it had no victims.
        for (KorMapGird* cell : around(centre, 1))
            if (cell->bombGridType == KorMapBombGirdType::maifubomb)
                cell->MaiFuBombBoom(cell->bombGridCreater, cell->soldier, info, false, false);
    }
    // Under the target first, then by chance.
    void kindle(KorSoldier* by, const KorMapGird& centre, KorBaseInfo& info) {
        // The number of fires still to lay. With a countParam of 3 and a target on bare ground,
        // one goes under the target and two fall by chance; if the target's cell has terrain
        // already, all three fall by chance.
        int32_t left = cfg(countParam);
        const KorSoldier* target = by->FindAttackTarget(this);
        if (KorMapGird* cell = target ? target->cell() : nullptr; cell && cell->gridType == KorMapGirdType::none) {
            combat().SetMapGrid(cell, KorMapGirdType::fire, by, info, cfg(intParam));
            --left;
        }
        for (; left > 0; --left) {
            // Searched anew for each fire, since the one before may have changed which cells can
            // take one. If none can, this turn of the loop passes without a fire and without a
            // draw.
            Cells dry = around(centre, cfg(rangeParam));
            dry.removeIf([](const KorMapGird* cell) { return !cell->CanSetMapType(KorMapGirdType::fire); });
            if (!dry.empty()) combat().SetMapGrid(drawFrom(dry), KorMapGirdType::fire, by, info, cfg(intParam));
        }
    }
};

// ---- Bombs

// A bomb on each chosen cell. One that the cell refuses still leaves its numbers there.
struct BombCard : ActorCard {
    virtual void plant(KorMapGird* cell, KorSoldier* owner, KorActionAttack& action) = 0;

    // The card is held back only when each cell has both a fighter and a bomb. A single cell that
    // lacks one of them is enough.
    bool CanUseByAI() override {
        const Cells& cells = combat().GetMapGirds();
        return std::any_of(cells.begin(), cells.end(), [](const KorMapGird* c) {
            return !c->soldier || c->bombGridType == KorMapBombGirdType::none;
        });
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* owner = actor(use);
        for (int32_t pos : use.param.targetPos) {
            // Asked again for each position, because what happened at an earlier one may have
            // killed the owner.
            KorSoldier* thrower = owner->IsDie() ? standIn() : owner;
            KorMapGird* cell = combat().GetKorMapGird(pos);
            // This ends the whole card, not just this position. Bombs laid before it stay.
            if (!thrower || !cell) return;
            plant(cell, owner, cast(thrower, use.info));
        }
    }

protected:
    // The card's buffParam is kept in the cell as buffParamEx. ChangeGird keeps its number in the
    // cell as buffParam, so the two don't overwrite each other where a bomb lies on such terrain.
    void lay(KorMapGird* cell, KorMapBombGirdType bomb, KorSoldier* owner, KorActionAttack& action) {
        action.effectShowPos.add(cell->mapPos);
        combat().SetBombMapGrid(cell, bomb, owner, action.info, cfg(countParam));
        cell->SetParam(buffParamEx, cfg(buffParam));
    }

private:
    // The first living fighter in the player's order with the career that the card needs, or null
    // if none is left, which ends the card.
    KorSoldier* standIn() const {
        for (KorSoldier* s : player()->soldiers)
            if (!s->IsDie() && s->IsCareerRace(skillData->needCareer)) return s;
        return nullptr;
    }
};

// Awake, a second trap may fall near the first.
struct TrapBombSkillImpact : BombCard {
    void plant(KorMapGird* cell, KorSoldier* owner, KorActionAttack& action) override {
        trap(cell, owner, action);
        if (!IsAwake()) return;
        Cells free = combat().GetMapGirdRange(cell->PosRow(), cell->PosCol(), cfg(rangeParam));
        free.removeIf([](auto* near) { return !near->IsEmpty() || near->bombGridType != KorMapBombGirdType::none; });
        // The chance is drawn only if a free cell exists. The second trap is laid through trap,
        // not plant, so it can't bring a third, and it shares the action of the first.
        if (!free.empty() && IsProbabilityParam(cfg(intParam))) trap(drawFrom(free), owner, action);
    }

private:
    void trap(KorMapGird* cell, KorSoldier* owner, KorActionAttack& action) {
        lay(cell, KorMapBombGirdType::xianjingbomb, owner, action);
        cell->SetParam(probabilityParam, cfg(probabilityParam));
    }
};

// A delayed bomb. Awake, it is worse for those on fire.
struct YinBaoBombSkillImpact : BombCard {
    void plant(KorMapGird* cell, KorSoldier* owner, KorActionAttack& action) override {
        lay(cell, KorMapBombGirdType::yinbaobomb, owner, action);
        if (IsAwake()) cell->SetParam(targetParam, cfg(intParam));
    }
};

// Two buffs for all around the target. From one that was poisoned before, the first may leap on.
struct GasBombSkillImpact : SkillCard {
    int32_t GetSkillRange() override { return cfg(rangeParam); }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // The fighter in the parameter is asked for its own target, as OnUseSkill later asks the
        // user. When there is none, the play is refused before SkillCard looks at it, and tips
        // stays as it was.
        return param.tarSoldier && FindAttackTarget(param.tarSoldier) && SkillCard::IsLegalUseParam(param, tips);
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = FindAttackTarget(user);
        if (!target) return;
        // Must be asked before the cloud, whose buffs could make the answer true for everyone.
        bool wasPoisoned = poisoned(target);
        KorBaseInfo& info = cast(user, use.info, target).info;
        KorBaseInfo& cloud = stage(1, user, target, info);
        cloud.add(target).helpParam2 = 1;
        // The team is seen from the target, so these are the fighters on the target's side. Of the
        // two buffs, intParam goes first and is the one that leap passes on.
        for (KorSoldier* s : target->around(cfg(rangeParam), SoldierCamp::team)) {
            KorDamage& wd = cloud.add(s, user);
            for (ParamType buff : {intParam, buffParam}) s->AddBuff(user, cfg(buff), 1, &wd, this, cloud);
        }
        // Without earlier poison no chance is drawn at all.
        if (wasPoisoned && IsProbability()) leap(user, target, info);
    }

private:
    static bool poisoned(const KorSoldier* s) { return s->HasBuff(BuffType::ZhongDu); }
    KorBaseInfo& stage(int32_t number, KorSoldier* user, KorSoldier* target, KorBaseInfo& info) {
        return info.act<KorActionAttack>(user, target, this, number).info;
    }
    // Here countParam is the distance. Fighters without poison come first: if two of three are
    // poisoned, the third gets the buff, and if all three are, one of them is drawn. The all_of
    // test keeps the list from running empty before the draw.
    void leap(KorSoldier* user, KorSoldier* from, KorBaseInfo& info) {
        Soldiers near = from->around(cfg(countParam), SoldierCamp::team);
        near.remove(from);
        if (near.empty()) return;
        if (!std::all_of(near.begin(), near.end(), poisoned)) near.removeIf(poisoned);
        KorSoldier* next = drawFrom(near);
        KorBaseInfo& puff = stage(2, user, next, info);
        KorDamage& wd = puff.add(next, user);
        wd.helpParam2 = 2;
        next->AddBuff(user, cfg(intParam), 1, &wd, this, puff);
    }
};

// ---- Arrays

// The computer lays one around whom of its fighter's career has the most enemies, then the most friends, beside it.
struct ArrayCard : SkillCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        if (!s || s->side() != side() || (soldier && s->Career() != soldier->Career())) return false;
        Soldiers best = s->around(wholeGrid, SoldierCamp::team, true);
        best.removeIf([=](const KorSoldier* other) { return other->Career() != s->Career(); });
        // Each pass keeps only the best of those left, so friends merely settle a tie. If A and B
        // have three enemies beside them and C two, C is out however many friends it has, and A
        // and B are then compared by friends. Fighters still equal after that all pass.
        for (SoldierCamp camp : {SoldierCamp::enemy, SoldierCamp::team})
            best = combat().GetRangeEnemiesCountMySoldiers(best, 1, camp);
        return best.has(s);
    }
};

// Of swords: a buff for own swordsmen in it, another for enemies.
struct JianZhenSkillImpact : ArrayCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        auto lay = [&](KorMapGird* cell, KorMapGirdExType type) {
            cell->AddObject(user, type, use.info, cfg(intParam), cfg(buffParam), cfg(countParam), cfg(rateParam));
        };
        Cells block = combat().GetMapGirdRange(user->PosRow(), user->PosCol(), 1);
        // The show object lies only on the user's own cell, while the array itself goes on each
        // cell within 1.
        if (user->cell()) lay(user->cell(), KorMapGirdExType::jianzhenshow);
        for (KorMapGird* cell : block) lay(cell, KorMapGirdExType::jianzhen);
    }
};

// Of ice: it clears the ground, slows enemies and may freeze them.
struct BingZhenSkillImpact : ArrayCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        // AddObject takes its numbers by place. Here buffParam comes before intParam and the last
        // number is 0, unlike in JianZhen, so the two calls can't be swapped or merged as they
        // stand.
        auto lay = [&](KorMapGird* cell, KorMapGirdExType type) {
            return cell->AddObject(user, type, use.info, cfg(buffParam), cfg(intParam), cfg(countParam), 0);
        };
        if (user->cell()) lay(user->cell(), KorMapGirdExType::bingzhenshow);
        for (KorMapGird* cell : combat().GetMapGirdRange(user->PosRow(), user->PosCol(), cfg(rangeParam))) {
            // The old terrain goes first, then the array is laid. Its chance is written into the
            // object that AddObject returns, not into the cell as for a trap.
            combat().SetMapGrid(cell, KorMapGirdType::none, nullptr, use.info);
            lay(cell, KorMapGirdExType::bingzhen)->paramSet[probabilityParam] = cfg(probabilityParam);
        }
    }
};

}  // namespace

void addTerrainCards(Registry& r) {
    r.add<SetMapOilSkillImpact>(SkillType::SetMapOil);
    // The computer sorts cards with the topskill flag before all others, so the wrapper matters
    // for its play as well.
    r.add<FlaggedWhenAwake<SetMapIceSkillImpact, KorSkillFlag::topskill>>(SkillType::SetMapIce);
    r.add<ChangeGirdSkillImpact>(SkillType::ChangeGird);
    r.add<BurnSkillImpact>(SkillType::Burn);
    r.add<HuoBaoSkillImpact>(SkillType::HuoBao);
    r.add<TrapBombSkillImpact>(SkillType::TrapBomb);
    r.add<YinBaoBombSkillImpact>(SkillType::YinBaoBomb);
    r.add<GasBombSkillImpact>(SkillType::GasBomb);
    r.add<JianZhenSkillImpact>(SkillType::JianZhen);
    r.add<BingZhenSkillImpact>(SkillType::BingZhen);
}

}  // namespace Korvane
