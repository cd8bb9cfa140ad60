/*
 * Buffs that act on the grid and on whole sides: they strike, move, drain, heal and hand out other
 * buffs when a round turns or a hit lands. Strikes and flights usually open an action first and
 * pass its info on, so that the damage is recorded beneath it. The run-time intParam serves as a
 * countdown, a bank or a busy mark depending on the buff, so its meaning holds only within one
 * type. Some steps depend on their order, such as a strike that comes before the search for a free
 * cell.
 */
#include "battle/effects/buffs/state_buffs.h"

#include "battle/effects/cards/spirit_cards.h"
#include "battle/effects/cards/summon_cards.h"
#include "battle/engine/search.h"

namespace Korvane {

void DuLangBuffImpact::OperaBuff(KorBaseInfo& info) {
    const Soldiers& all = side()->soldiers;
    // Goes by index over the side's own list, not a copy, so the loop stays valid should the list
    // grow while buffs are given.
    for (int32_t i = 0; i < all.size(); ++i) {
        KorSoldier* s = all[i];
        if (s->Career() != CareerRace::zhanshi || s->IsDie() || s->HasSoldierFlag(KorSoldierFlag::summon)) continue;
        int32_t warriors = 0;
        eachSoldier(combat(), {combat(), s->PosRow(), s->PosCol(), cfg(countParam)},
                    OfCamp{side(), SoldierCamp::team, true},
                    [&](const KorSoldier* near) { warriors += near->IsCareerRace(CareerRace::zhanshi); });
        // A count of 1 means alone, so it relies on the search reporting the warrior itself. A
        // positive intParam gives the buff whatever the company; otherwise a warrior that is no
        // longer alone loses it.
        if (warriors == 1 || cfg(intParam) > 0)
            give(s, cfg(buffParam), info, FromNobody);
        else if (s->HasBuff(cfg(buffParam)))
            take(s, cfg(buffParam), info, NoAttacker);
    }
}

void DemonMarkBuffImpact::OnAfterBeHurt(Hurt& h) {
    KorSoldier* demon = h.wd.attacker;
    if (run(intParam) || h.wd.HasFlag(KorDamageFlag::dodge) || !demon || !demon->IsCareerRace(CareerRace::emo) ||
        !h.isOnceAttack)
        return;
    KorBuffImpact* bond = demon->side()->GetBuffImpact(BuffType::Emo);
    if (bond) bond->run(intParam) = 1;  // its pure damage doesn't count twice
    auto& action = h.info.act<KorActionAbility>(soldier, nullptr, nullptr);
    // The strike below hurts the same soldier and can lead back into this method. The mark, tested
    // first in the guard above, stops it from setting itself off again.
    Busy own(run(intParam));
    // The rate grows with the stacks: 3 stacks strike at 300.
    demon->PerformHurtAttack(soldier, action.info,
                             {.ability = ability, .rate = wrapMul(100, Overlying()), .type = PropertyAtkType::Magic});
    demon->side()->OnSoldierUseNature(demon, SkillNature::fire, action.info);
    // Cleared only after the strike and the use of fire, so that the bond stays marked through
    // both.
    if (bond) bond->run(intParam) = 0;
}

// ---- Wind

void WindBuffImpact::DoEffect(KorSkillImpact* card, KorBaseInfo& info) {
    // Keeps the first card it is given. Later flights from actionOnExitRound pass this same card
    // back in.
    if (!skill) skill = card;
    KorBaseInfo& last = DoFly(info, 100);
    // A magic wall adds a second flight at the wall's own rate. It starts from wherever the first
    // one ended and is recorded beneath it.
    if (const KorBuffImpact* wall = side()->GetBuffImpact(BuffType::MagicWall)) DoFly(last, wall->cfg(rateParam));
    run(intParam) = cfg(intParam);
}

void WindBuffImpact::actionOnExitRound(KorRoundInfo& info) {
    if (soldier->IsDie() || !soldier->AbilityEffect()) return;
    // With intParam at 2, two round ends count down from 2 to 0 and the third one flies, after
    // which DoEffect sets the count again.
    if (run(intParam) <= 0)
        DoEffect(skill, info);
    else
        --run(intParam);
}

KorBaseInfo& WindBuffImpact::DoFly(KorBaseInfo& info, int32_t rate) {
    int32_t row = soldier->PosRow(), col = soldier->PosCol();
    Soldiers victims = combat().found<KorSoldier*>();
    int32_t dir = combat().FindMostSoldierByLine(soldier, row, col, SoldierCamp::enemy, victims, {}, false, false);
    // No line of enemies was found, so a single target is struck instead, and without one there is
    // no flight. The wind then rests on a random cell of the rim, or stays put if the list is
    // empty.
    if (dir < 0) {
        KorSoldier* target = soldier->FindAttackTarget(nullptr, 10);
        if (!target) return info;
        victims.add(target);
        return gust(target->MapPos(), victims, rate, info, [this] {
            List<int32_t> rim = combat().GetRoundMapps(true);
            return rim.empty() ? -1 : drawFrom(rim);
        });
    }
    const KorMapGird* end = combat().GetGridEmptyOnLast(row, col, dir);
    if (!end->IsEmpty())
        return gust(end->mapPos, victims, rate, info, [=, this] {
            // Looked up through a callback, since gust calls it only after the strike, when the
            // fallen may have left cells free.
            const KorMapGird* last = combat().FindLineSoldiersLastEmpty(row, col, dir);
            return last ? last->mapPos : -1;
        });
    // The end of the line is free, so this is a real move. It comes before the damage, which is
    // recorded under the flight.
    KorBaseInfo& flight = recordOf(soldier->PerformMove(end->mapPos, KorMoveFlag::move, {}, info), info);
    soldier->PerformHurtAttacks(victims, flight, {.skill = skill, .rate = rate});
    return flight;
}

// It only seems to fly over a cell that is taken. Then it comes to rest elsewhere, or (-1) where it was.
KorBaseInfo& WindBuffImpact::gust(int32_t over, const Soldiers& victims, int32_t rate, KorBaseInfo& info,
                                  Func<int32_t()> rest) {
    auto& flight = info.act<KorActionMove>(soldier, over, KorMoveFlag::windMove);
    soldier->PerformHurtAttacks(victims, flight.info, {.skill = skill, .rate = rate});
    int32_t pos = rest();
    if (pos < 0) return info.act<KorActionMove>(soldier, soldier->MapPos(), KorMoveFlag::justShow).info;
    return recordOf(soldier->PerformMove(pos, KorMoveFlag::justShow, {}, flight.info), flight.info);
}

namespace {

// How many winds the side may still summon in this round: KorCombat::CreateSoldier counts them off.
struct MaxWindBuffImpact : KorBuffImpact {
    void OnInit() override { run(countParam) = usualLimitPerRound; }
    // A configured 0 stands for the usual limit, not for no winds. OnExitRound runs this again to
    // refill the count for the next round.
    void AfterStartCombat() override { run(countParam) = cfg(countParam) != 0 ? cfg(countParam) : usualLimitPerRound; }
    void OnExitRound(KorRoundInfo&) override { AfterStartCombat(); }
};

// Drinks what enemies bleed near it. The bleeding at a round's start heals in one sum.
struct DieXueBuffImpact : FighterStatsBuff {
    void actionSoldierHPChangeByBuff(KorSoldier* s, BuffType type, int32_t value, KorBaseInfo& info,
                                     bool isMove) override {
        if (type != BuffType::LiuXue || !soldier->CanFind() || !soldier->IsCamp(s, SoldierCamp::enemy) ||
            soldier->GetDistance(s) > std::max(1, cfg(rangeParam)))
            return;
        int32_t amount = percent(value, cfg(rateParam));
        if (isMove)
            drink(amount, info);
        else
            run(intParam) = wrapSub(run(intParam), amount);
    }
    void OnAfterEnterRound(KorRoundInfo& info) override {
        if (run(intParam) >= 0) return;
        drink(wrapSub(0, run(intParam)), info);
        run(intParam) = 0;
    }

private:
    void drink(int32_t amount, KorBaseInfo& info) {
        heal(soldier, amount, info, [this](KorDamage& wd) { wd.attacker = mCreater ? mCreater : soldier; });
    }
};

// Strikes with fire every round, and wards off fire.
struct FireShieldBuffImpact : FighterBuff {
    KorAbilityImpact* yanhuoAbility = nullptr;

    void OnEnterRound(KorRoundInfo& info) override {
        KorSoldier* target = soldier->FindAttackTarget();
        if (!target || soldier->IsDie()) return;
        // Looked up on first use and then kept. As long as the ability isn't found, the search is
        // repeated each round and nothing is struck.
        if (!yanhuoAbility) yanhuoAbility = soldier->GetAbilityImpact(AbilityType::YanHuoSix);
        if (!yanhuoAbility) return;
        auto& action = info.act<KorActionAbility>(soldier, nullptr, yanhuoAbility);
        auto fiery = [](KorDamage& wd) {
            wd.nature = SkillNature::fire;
            wd.SetFlag(KorDamageFlag::magic);
        };
        soldier->PerformHurtAttack(target, action.info,
                                   {.ability = yanhuoAbility, .rate = cfg(rateParam), .onDamage = fiery});
        side()->OnSoldierUseNature(soldier, SkillNature::fire, action.info);
    }
    void OnNatureDamageSub(DamageStep& s) override {
        if (s.wd.hp > 0 && s.wd.nature == SkillNature::fire) addPercent(s.wd, -cfg(intParam));
    }
};

// Every insect of the side grows, unless it is the strongest on the grid.
struct BugsTimeBuffImpact : KorBuffImpact {
    void OnExitRound(KorRoundInfo& info) override {
        Soldiers all = side()->living();
        all.addAll(side()->enemy()->living());
        // The best are picked from both sides together. If an enemy alone is strongest, every
        // living insect of this side grows.
        Soldiers strongest =
            GetBestSoldiersByProperty(all, PropertyType::PhysicalAttack, true, {.includeChunCui = true});
        if (strongest.empty()) return;
        for (KorSoldier* s : all)
            if (s->side() == side() && s->IsCareerRace(CareerRace::chongzu) && !strongest.has(s))
                give(s, cfg(buffParam), info, After | FromNobody);
    }
};

// Each of the first born drains an enemy.
struct ShiZuBuffImpact : KorBuffImpact {
    static constexpr int32_t drainEffect = 7001;

    void OnExitRound(KorRoundInfo& info) override {
        Soldiers targets = side()->enemy()->findable();
        for (KorSoldier* s : side()->findable(CareerRace::shizu)) {
            // Filtered again before each drain, since the one before may have killed its target.
            // Once nobody is left, the remaining drainers do nothing.
            targets.removeIf([](const KorSoldier* t) { return !t->CanFind(); });
            if (!targets.empty()) drain(s, targets[random(targets.size())], info);
        }
    }

private:
    void drain(KorSoldier* s, KorSoldier* target, KorBaseInfo& info) {
        auto& action = info.act<KorActionAttack>(s, target, nullptr);
        action.skillCfgID = drainEffect;
        const KorDamage& taken = harm(target, percent(s->MaxHp(), cfg(rateParam)), action.info, s, [](KorDamage& wd) {
            wd.helpParam2 = drainEffect;
            wd.SetFlag(KorDamageFlag2::ignoreSP);
        });
        // Heals by the hp in the damage that harm returns, not by the percentage asked for, so
        // whatever changed that damage changes the heal as well.
        heal(s, taken.hp, action.info, [](KorDamage& wd) {
            wd.attacker = nullptr;
            wd.helpParam2 = drainEffect;
        });
    }
};

// Every round one spirit of the side is ready again.
struct YouHunPowerTeamBuffImpact : ShuXingBuffImpact {
    void OnEnterRound(KorRoundInfo&) override {
        // The check for an empty list comes first, as there would be nothing to draw from.
        if (Soldiers list = spiritsOf(*side()); !list.empty()) wakeSpirit(drawFrom(list));
    }
};

// The nest: summons have more HP, and in the first round the queen opens holes.
struct ChongBuffImpact : ShuXingBuffImpact {
    static constexpr PropertyTypes workedOut{PropertyType::MaxHpRate};
    int32_t GetProperty(KorSoldier* s, PropertyType type, SoldierPropertyType) override {
        // Summons get this number whatever type is asked for: a rate of 20 gives 2000. Everyone
        // else gets the buff's ordinary value for the type.
        if (s && s->HasSoldierFlag(KorSoldierFlag::summon)) return wrapMul(cfg(rateParam), 100);
        return propertySet.GetAttributeValue(type);
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (combat().combatRound != 1) return;
        Soldiers queens = side()->select([](const KorSoldier* s) { return s->modelID == insectQueenModel; });
        auto* card = queens.empty() ? nullptr : queens[0]->GetSkillImpact<ChongDongSkillImpact>();
        // Covers both a side without a queen and a queen without the card.
        if (!card) return;
        Soldiers made = combat().found<KorSoldier*>();
        for (KorMapGird* cell : combat().GetGridsNoClose(queens[0], cfg(probabilityParam), false, true))
            if (KorSoldier* mob = card->CreateMob(queens[0], cell->mapPos, info)) {
                made.add(mob);
                cell->SetParam(overlyingParam, 1);
            }
        card->Announce(queens[0], made, info);
    }
};

}  // namespace

void addStateBuffs(Registry& r) {
    r.add<DuLangBuffImpact>(BuffType::DuLang);
    r.add<DemonMarkBuffImpact>(BuffType::DemonMark);
    r.add<YouHunTeamBuffImpact>(BuffType::YouHunTeam);
    r.add<JieZhenCountBuffImpact>(BuffType::JieZhenCount);
    r.add<WindBuffImpact>(BuffType::Wind);
    r.add<MaxWindBuffImpact>(BuffType::MaxWind);
    r.add<DieXueBuffImpact>(BuffType::DieXue);
    r.add<FireShieldBuffImpact>(BuffType::FireShield);
    r.add<BugsTimeBuffImpact>(BuffType::BugsTime);
    r.add<ShiZuBuffImpact>(BuffType::ShiZu);
    r.add<YouHunPowerTeamBuffImpact>(BuffType::YouHunPowerTeam);
    r.add<ChongBuffImpact>(BuffType::Chong);
}

}  // namespace Korvane
