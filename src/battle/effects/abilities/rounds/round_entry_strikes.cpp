// Abilities that strike, move and summon as a round begins.
#include "battle/effects/abilities/attack/end_of_attack_buffs.h"
#include "battle/effects/abilities/death/deaths_and_summons.h"
#include "battle/effects/abilities/partners.h"
#include "battle/effects/buffs/life_buffs.h"

namespace Korvane {
namespace {

// ---- Strikes

// From some round on, by chance, at a random enemy and its group.
struct TurnAttackAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        // Counts the rounds the holder enters alive, whether or not the roll succeeds. With
        // cfg(countParam) 3, a strike is possible from the third such round on.
        ++run(countParam);
        KorSoldier* target = IsProbability() && run(countParam) >= cfg(countParam) ? randomEnemy(99) : nullptr;
        if (!target) return;
        KorBaseInfo& blow = act(info, target);
        strike(target, blow);
        if (cfg(rangeParam) <= 0) return;
        // The target has been struck already, so it is taken out of its own group. These blows
        // share the first one's action.
        for (KorSoldier* s : without(target->around(cfg(rangeParam), SoldierCamp::team), target)) strike(s, blow);
    }
};

// At the strongest enemy.
struct EnterRoundHurtEnemyAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // No roll and no wait: it strikes every round as long as there is an enemy to be found.
        if (KorSoldier* target = strongestOf(side()->enemy()->findable())) strike(target, act(info, target));
    }
};

// Some dragons breathe only once they have changed their shape.
template <SkillNature nature> struct BreathAbility : MagicAbility<nature> {
protected:
    // A positive cfg(intParam) lifts the need for a changed shape, but the holder must be able to
    // take its turn in either case. The this-> is needed because the base class depends on the
    // template parameter.
    bool mayBreathe() const {
        return (this->soldier->HasChangeModel() || this->cfg(intParam) > 0) && this->soldier->CanGoTurn();
    }
    // Stamps the nature on each damage. BingZhuiAbilityImpact relies on it: its OnDamageAdd
    // freezes only with ice damage.
    void breatheOn(const Soldiers& targets, int32_t rate, KorBaseInfo& info) {
        this->soldier->PerformHurtAttacks(
            targets, info, {.ability = this, .rate = rate, .onDamage = [](KorDamage& wd) { wd.nature = nature; }});
    }
};

// A fan of fire. Awake, it comes again at the round's end unless somebody died of it.
struct TanXiAbilityImpact : BreathAbility<SkillNature::fire> {
    void OnEnterRound(KorRoundInfo& info) override {
        if (!mayBreathe()) return;
        Soldiers burnt = breathe(info);
        // Remembers for the round's end that somebody was hit and nobody died. If it isn't awake
        // or hit nobody, the flag keeps its value, which OnExitRound has set to 0.
        if (IsAwake() && !burnt.empty()) run(intParam) = !anyOf(burnt, isDead);
    }
    void OnExitRound(KorRoundInfo& info) override {
        // The result of this second breath is ignored and the flag cleared, so it doesn't lead to
        // a third.
        if (run(intParam)) breathe(info);
        run(intParam) = 0;
    }

private:
    Soldiers breathe(KorBaseInfo& info) {
        Soldiers targets = fanAhead(cfg(rangeParam));
        if (targets.empty()) return targets;
        // Prepared here but added to the round's actions only after the hits. Without targets the
        // method has already returned, so no empty action is left behind. The partners below still
        // write into this breath's record.
        KorActionAbility& breath = prepare(info);
        breatheOn(targets, 100, breath.info);
        side()->OnSoldierUseNature(soldier, SkillNature::fire, info);
        info.actions.add(&breath);
        fired();
        if (auto* acid = partner<QinShiAbilityImpact>()) acid->QinShi(soldier, targets, breath.info);
        if (auto* glow = partner<MoHuiSixAbilityImpact>()) glow->OnMoHuiSix(breath.info);
        return targets;
    }
};

// An icicle along the fullest line, which the side's magic wall throws back. As a round begins it may freeze (the
// run-time intParam says so); awake, another comes at its end.
struct BingZhuiAbilityImpact : BreathAbility<SkillNature::ice> {
    void OnEnterRound(KorRoundInfo& info) override { hurl(true, info); }
    void OnExitRound(KorRoundInfo& info) override {
        if (IsAwake()) hurl(false, info);
    }
    void OnDamageAdd(DamageStep& s) override {
        // The flag is up only while shoot deals its damage, so ice damage from elsewhere doesn't
        // freeze through this ability.
        if (run(intParam) && s.wd.nature == SkillNature::ice && IsProbability()) giveInto(s.wd, cfg(buffParam), s.info);
    }

private:
    // The defaults describe the holder's own shot: full rate and no special starting cell. The one
    // thrown back takes its rate from the wall and starts at the edge cell.
    struct Shot {
        Soldiers targets;
        int32_t rate = 100;
        int32_t from = KorActionAbility::noPos;
    };

    // Shoots along the fullest line, then looks from the last empty cell in that direction for the
    // fullest line back. With a wall rate of 50, the second icicle strikes at half the rate of the
    // first.
    void hurl(bool freezes, KorBaseInfo& info) {
        if (!mayBreathe()) return;
        int32_t dir = fullestLine(soldier->PosRow(), soldier->PosCol());
        KorActionAbility* first = shoot({onLine(soldier->PosRow(), soldier->PosCol(), dir)}, freezes, info, info);

        const KorBuffImpact* wall = side()->GetBuffImpact(BuffType::MagicWall);
        // Without a line, dir is negative and the direction the holder faces is used instead.
        const KorMapGird* edge =
            wall ? combat().GetGridEmptyOnLast(soldier->PosRow(), soldier->PosCol(), dir < 0 ? soldier->dir : dir)
                 : nullptr;
        // Stays at -1 without a wall or an edge cell, and then nothing is thrown back.
        if (int32_t back = edge ? fullestLine(edge->PosRow(), edge->PosCol()) : -1; back >= 0)
            shoot({onLine(edge->PosRow(), edge->PosCol(), back), wall->cfg(rateParam), edge->mapPos}, freezes,
                  recordOf(first, info), info);
    }
    int32_t fullestLine(int32_t row, int32_t col) const {
        return combat().FindMostSoldierLineDir(soldier, row, col, soldier->AttackSoldierCamp(), false);
    }
    Soldiers onLine(int32_t row, int32_t col, int32_t dir) const {
        // Without a line it falls back on one attack target, or on none. Only the first shot can
        // get here so, since the second needs a direction of 0 or more.
        if (dir >= 0)
            return combat().GetSoldiersByLineOnSelf(soldier, row, col, dir, soldier->AttackSoldierCamp(), 100, true);
        KorSoldier* anyone = soldier->FindAttackTarget(nullptr, 10);
        return anyone ? listOf(anyone) : Soldiers();
    }
    // The icicle is added to into, which for the second shot is the first one's record, while the
    // use of ice is reported to the round. Returns null if there was nobody to hit.
    KorActionAbility* shoot(const Shot& shot, bool freezes, KorBaseInfo& into, KorBaseInfo& round) {
        if (shot.targets.empty()) return nullptr;
        KorActionAbility& icicle = prepare(into, shot.targets[0]);
        icicle.effectReleasePos = shot.from;
        // Lowered again right after the damage, before the partner and the side react, so their
        // damage can't freeze by this flag.
        run(intParam) = freezes;
        breatheOn(shot.targets, shot.rate, icicle.info);
        run(intParam) = 0;
        if (auto* glow = partner<MoHuiSixAbilityImpact>()) glow->OnMoHuiSix(icicle.info);
        side()->OnSoldierUseNature(soldier, SkillNature::ice, round);
        into.actions.add(&icicle);
        fired();
        return &icicle;
    }
};

// ---- Bombs

// Shoots at its side's delayed bombs.
struct EnterRoundAttackBombAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        auto ours = [this](const KorMapGird* cell) {
            return cell->bombGridType == KorMapBombGirdType::yinbaobomb && isAlly(cell->bombGridCreater);
        };
        // The cells are drawn before the first shot, so a bomb may be gone when its turn comes.
        // The shot is shown all the same; only the blast depends on the second check.
        forDrawn(only(cellsAround(soldier->AttackRange), ours), cfg(countParam), [&](KorMapGird* cell) {
            auto& shot = info.act<KorActionAttack>(soldier, nullptr, nullptr);
            shot.effectShowPos.add(cell->mapPos);
            if (ours(cell))
                cell->YinBaoBombBoom(cell->bombGridCreater, shot.info, false);  // unless it went with another
        });
    }
};

// Once, lays delayed bombs of its own card among the enemies.
struct PreSetAbilityImpact : PassiveAbility {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        // Raised only once a bomb has been laid. Without the card, enemies or a cell, it tries
        // again in the next round.
        if (run(intParam)) return;
        Soldiers foes = combat().GetSoldiersByPos(soldier, soldier->PosRow(), soldier->PosCol(), soldier->dir,
                                                  cfg(intParam), SoldierCamp::enemy);
        KorSkillImpact* card = soldier->GetSkillImpact(SkillType::YinBaoBomb);
        if (!card || foes.empty()) return;
        auto& laying = info.prepare<KorActionAttack>(soldier, nullptr, card);
        for (int32_t n = cfg(intParam); n > 0; --n) {
            // The centre is asked for anew for each bomb, so the ones already laid can be taken
            // into account. The laying ends early when there is no cell left.
            KorMapGird* cell = combat().GetKorMapGird(combat().GetCenterPosition(soldier, SoldierCamp::enemy, true));
            if (!cell) break;
            combat().SetBombMapGrid(cell, KorMapBombGirdType::yinbaobomb, soldier, laying.info, card->cfg(countParam));
            // The cell keeps the card's rate and buff, so the bomb has its values with it when it
            // goes off.
            cell->SetParam(rateParam, card->cfg(rateParam));
            cell->SetParam(buffParamEx, card->cfg(buffParam));
            laying.effectShowPos.add(cell->mapPos);
        }
        if (laying.effectShowPos.empty()) return;
        info.actions.add(&laying);
        run(intParam) = 1;
    }
};

// ---- Moves

// A whirlpool drags the farthest enemy through every empty cell around the holder.
struct XuanWoAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        KorSoldier* target = soldier->IsDie() ? nullptr : combat().FindFarthestSoldier(soldier, SoldierCamp::enemy);
        // Only the farthest enemy is considered: if it can't be moved, no other takes its place.
        if (!target || !target->CanBeMove()) return;
        // The target ends on the last empty cell in the order of directions: with only directions
        // 1 and 4 free, it passes through 1 and stays on 4. Its cell is checked before each step
        // because a shift may take it off the board.
        for (int32_t d = 0; d < dirCount && target->cell(); ++d) {
            const KorMapGird* cell =
                combat().GetKorMapGird(soldier->PosRow() + dirRow[d], soldier->PosCol() + dirCol[d]);
            if (cell && cell->IsEmpty()) shift(target, cell->mapPos, KorMoveFlag::transfer, info);
        }
    }
};

// Opens the battle with a leap into the thick of the enemies; one that stands guard first leaps afterwards.
struct KuangWuTwoAbilityImpact : PassiveAbility {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        if (run(intParam)) return;
        bool able = soldier->CanGoTurn() && soldier->CanWalk();
        if (int32_t pos = able ? combat().GetCenterPosition(soldier, SoldierCamp::enemy, false) : -1; pos >= 0)
            give(soldier, cfg(buffParam), recordOf(shift(soldier, pos, KorMoveFlag::jump, info), info), Nameless);
        // The chance is used up if the holder could move, even with no place to leap to. A holder
        // unable to move loses it too, unless it has JianShouTwo; then it tries again next round.
        run(intParam) = able || !soldier->HasAbility(AbilityType::JianShouTwo);
    }
};

// ---- Summons

// Every few rounds.
struct ZhaoHuanAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // With cfg(countParam) 3 it summons in rounds 3, 6 and 9.
        if (soldier->IsDie() || !isMultiple(combat().combatRound, cfg(countParam))) return;
        Soldiers made = combat().found<KorSoldier*>();
        // At least one is tried, even if rangeParam is 0. The summoning sits in the condition, so
        // the first failure ends the loop, and what was made until then still joins the battle.
        for (int32_t n = std::max(1, cfg(rangeParam)); n > 0 && summon(cfg(intParam), soldier->nearestEmpty(), made);)
            --n;
        if (!combat().OnCreateSoldier(soldier, made, CreatType::normal, info)) return;
        if (auto* opening = partner<EnterCombatAbilityImpact>()) opening->EnterCombat(info);
        if (auto* queen = partner<NvWangAbilityImpact>()) queen->NvWang(info);
    }
};

// Once, after some rounds, two sons whose lives are linked.
struct MasterAbilityImpact : PassiveAbility {
    void OnEnterRound(KorRoundInfo& info) override {
        // Called soldiers don't even count rounds. The counter goes on rising after the pair is
        // due, so run(countParam) is what keeps it to one time.
        if (soldier->IsCalled() || ++run(intParam) < cfg(intParam) || run(countParam)) return;
        // Leaves before the flag is set: while a son is not configured or fewer than two cells are
        // empty, it tries again each round.
        if (cfg(countParam) == 0 || cfg(rateParam) == 0 || std::ranges::count_if(combat().GetMapGirds(), isEmpty) < 2)
            return;
        run(countParam) = 1;
        const KorAbilityImpact* calamity = partner(AbilityType::ZaiESix);
        // The partner's roll for a second pair is made before the first is summoned; success makes
        // up to four sons.
        bool twice = calamity && calamity->IsProbability();
        beget(true, info);
        if (twice) beget(false, info);
    }

private:
    // Either son may be missing if its summoning fails. Both are created before the blessing,
    // since each link needs a pointer to the other.
    void beget(bool isFirstPair, KorBaseInfo& info) {
        Soldiers sons = combat().found<KorSoldier*>();
        KorSoldier* elder = summon(cfg(countParam), soldier->nearestEmpty(), sons);
        KorSoldier* younger = summon(cfg(rateParam), soldier->nearestEmpty(), sons);
        KorActionCreate* birth = combat().OnCreateSoldier(soldier, sons, CreatType::normal, info, true, isFirstPair);
        if (elder) bless(elder, younger, {}, birth->info);
        if (younger) bless(younger, elder, NoCreator, birth->info);
    }
    void bless(KorSoldier* son, KorSoldier* brother, GiveFlag how, KorBaseInfo& info) {
        give(son, cfg(buffParam), info, how);
        auto* link = son->GetBuffImpact<DoubleAliveBuffImpact>();
        // A son without a brother keeps the buff but gets no link.
        if (!link || !brother) return;
        link->doubleAliveSoldier = brother;
        link->master = soldier;
        if (!IsAwake()) return;
        const KorSkillImpact* card = soldier->GetSkillImpact(SkillType::DaJi);
        link->awake = 1;
        // The card's data is handed over only by an awake holder, and is null if it lacks that
        // card.
        link->data = card ? card->skillData : nullptr;
    }
};

// Once after some rounds and, awake, once before the first. Its dragons learn from the side's ice dragon.
struct CallDragonAbilityImpact : PassiveAbility {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        // This call and the later one have flags of their own, so an awake holder can have both.
        // The number comes from probabilityParam here and from rateParam, at least one, there.
        if (!IsAwake() || run(rateParam)) return;
        call(cfg(probabilityParam), info);
        run(rateParam) = 1;
    }
    void OnEnterRound(KorRoundInfo& info) override {
        // firstTime is asked last, so its single use isn't spent before enough rounds have passed.
        if (!soldier->IsDie() && ++run(countParam) >= cfg(countParam) && firstTime(intParam))
            call(std::max(1, cfg(rateParam)), info);
    }

private:
    void call(int32_t n, KorBaseInfo& info) {
        Soldiers dragons = combat().found<KorSoldier*>();
        // Summoned soldiers don't count as teachers, so the dragons called here aren't among them.
        Soldiers elders =
            side()->select([](const KorSoldier* s) { return s->HasAbility(AbilityType::BingJing) && !isSummon(s); });
        for (; n > 0; --n) {
            KorSoldier* dragon = summon(cfg(intParam), soldier->nearestEmpty(), dragons);
            if (!dragon) break;
            if (elders.empty()) continue;
            // Only the first elder teaches, and only its abilities marked IsUpAbility. The dragons
            // have them before OnCreateSoldier gets the whole group.
            for (const KorAbilityData* data : elders[0]->abilitys)
                if (data->IsUpAbility) dragon->AddAbilityImpact(*data, info);
        }
        combat().OnCreateSoldier(soldier, dragons, CreatType::normal, info);
    }
};

}  // namespace

// Ties each class to its AbilityType. The classes are local to this file, so a new one has to be
// registered here.
void addRoundEntryStrikeAbilities(Registry& r) {
    r.add<TurnAttackAbilityImpact>(AbilityType::TurnAttack);
    r.add<EnterRoundHurtEnemyAbilityImpact>(AbilityType::EnterRoundHurtEnemy);
    r.add<TanXiAbilityImpact>(AbilityType::TanXi);
    r.add<BingZhuiAbilityImpact>(AbilityType::BingZhui);
    r.add<EnterRoundAttackBombAbilityImpact>(AbilityType::EnterRoundAttackBomb);
    r.add<PreSetAbilityImpact>(AbilityType::PreSet);
    r.add<XuanWoAbilityImpact>(AbilityType::XuanWo);
    r.add<KuangWuTwoAbilityImpact>(AbilityType::KuangWuTwo);
    r.add<ZhaoHuanAbilityImpact>(AbilityType::ZhaoHuan);
    r.add<MasterAbilityImpact>(AbilityType::Master);
    r.add<CallDragonAbilityImpact>(AbilityType::CallDragon);
}

}  // namespace Korvane
