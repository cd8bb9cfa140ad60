/*
 * Plays the card that sends a fighter out as a spirit for one strike, and the card that gives a
 * side the buff for reviving elves. For the first, Haunting picks an enemy without changing
 * anything, and the pick is kept as lastTarget in a buff of the side, which is how spirits of one
 * side share it. IsLegalUseParam and OnAiChooseTarget write that target and OnUseSkill reads it,
 * so when a play names a spirit the choice has to come before the play. A play that names only a
 * cell looks for its target after the flight.
 */
#include "battle/effects/cards/spirit_cards.h"

#include "battle/effects/abilities/death/own_death.h"
#include "battle/effects/buffs/life_buffs.h"
#include "battle/effects/buffs/state_buffs.h"

namespace Korvane {

Soldiers spiritsOf(const KorTeam& side) {
    return side.select([](const KorSoldier* s) { return s->CanFind() && s->HasAbility(AbilityType::YouHun); });
}

void wakeSpirit(const KorSoldier* s) {
    // A fighter without the ability is left alone.
    if (auto* soul = s->GetAbilityImpact<YouHunAbilityImpact>()) soul->ResetRound();
}

namespace {

// Whom a wandering soul goes for.
struct Haunting {
    // Built as Haunting{soldier}. The enemy side is derived from this field, so it must stay
    // declared first.
    const KorSoldier* spirit;
    const KorTeam& enemy = *spirit->side()->enemy();

    // The empty cells from which it reaches an enemy.
    Cells reachCells(const KorSoldier* s) const {
        // The range is the spirit's but the centre is the enemy's cell, so where the spirit stands
        // now plays no part.
        Cells cells = spirit->combat().GetMapGirdRange(s->PosRow(), s->PosCol(), spirit->AttackRange);
        cells.removeIf([](const KorMapGird* cell) { return !cell->IsEmpty(); });
        return cells;
    }
    static bool isSeen(const KorSoldier* s) { return s->CanFind() && !s->IsYinShen(); }
    bool isEligible(const KorSoldier* s) const { return s && isSeen(s) && !reachCells(s).empty(); }

    // A demon hunter; in a nest, the queen or else an egg.
    KorSoldier* special() const {
        // Only the first hunter seen is tried. If it cannot be reached, the search goes on to the
        // nest and not to a second hunter.
        KorSoldier* hunter = firstSeen([](auto* s) { return s->HasAbility(AbilityType::LieMo); });
        if (isEligible(hunter)) return hunter;
        if (!enemy.HasBuff(BuffType::Chong)) return nullptr;
        KorSoldier* queen = firstSeen([](auto* s) { return s->HasAbility(AbilityType::BugQween); });
        // An egg is considered only when no queen is seen. A queen that is seen but cannot be
        // reached ends the search with nobody.
        if (!queen) queen = firstSeen([](auto* s) { return s->HasBuff(BuffType::BugEgg); });
        return isEligible(queen) ? queen : nullptr;
    }
    // Real fighters before clones, the soft before guards; then by cards, attack and wounds.
    KorSoldier* ordinary() const {
        // The second pass, over the clones, is reached only if the first gave nobody.
        for (bool called : {false, true}) {
            Soldiers group = enemy.select([&](auto* s) { return s->IsCalled() == called && isEligible(s); });
            if (group.empty()) continue;
            // Guards are dropped only if someone else remains, so the group cannot become empty
            // here. Two guards and one other leave the other; two guards alone both stay.
            if (!std::all_of(group.begin(), group.end(), isGuard)) group.removeIf(isGuard);
            group = GetBestSoldiersByOriginalProperty(GetBestQualitySoldiers(group), PropertyType::PhysicalAttack, true,
                                                      false);
            if (KorSoldier* best = GetBestSoldierByHp(group, false, true)) return best;
        }
        return nullptr;
    }

private:
    // With several matches, the order of the side's list decides.
    template <class Test> KorSoldier* firstSeen(Test test) const {
        for (KorSoldier* s : enemy.soldiers)
            if (isSeen(s) && test(s)) return s;
        return nullptr;
    }
    static bool isGuard(const KorSoldier* s) {
        return s->Career() == CareerRace::zhanshi || s->Career() == CareerRace::qishi ||
               s->HasAbility(AbilityType::NaiDa) || s->HasAbility(AbilityType::WangQuan);
    }
};

// The card's fighter leaves its cell as a spirit, strikes once and is itself again. A player names only the cell; the
// computer names the spirit too, and all its spirits of a round go for the same enemy.
struct YouHunSkillImpact : FreeCard {
    // Asks only whether some enemy has a free cell in reach. No target is chosen or stored yet.
    bool CanUseByAI() override {
        if (!isAble()) return false;
        Soldiers enemies = side()->enemy()->findable();
        return std::any_of(enemies.begin(), enemies.end(),
                           [this](auto* s) { return !Haunting{soldier}.reachCells(s).empty(); });
    }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // A play without a named spirit is a player's: it may still lack its cell, but a cell that
        // is given must be empty.
        if (!param.tarSoldier) return param.targetPos.empty() || combat().IsEmptyPosition(param.targetPos[0]);
        if (param.targetPos.empty() || !isAble()) return false;
        // A shared target that can still be attacked is kept, which holds the side's spirits to
        // one enemy. Otherwise a new one is chosen: a special enemy settles the answer at once, an
        // ordinary one still goes through the common test below.
        if (memory() && !soldier->CanAttackTargetSoldier(youhun->lastTarget)) {
            Haunting haunting{soldier};
            if (remember(haunting.special())) return true;
            if (!remember(haunting.ordinary())) return false;
        }
        return FreeCard::IsLegalUseParam(param, tips);
    }
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers*) override {
        if (!isAble()) return {};
        Haunting haunting{soldier};
        // Tried in this order until one holds: the remembered enemy, a special one, an ordinary
        // one. Each success leaves lastTarget set for the cell search below.
        if (!memory() ||
            !(haunting.isEligible(youhun->lastTarget) || remember(haunting.special()) || remember(haunting.ordinary())))
            return playAt(soldier, 0);
        return playAt(soldier, combat().FindMostCampPos(haunting.reachCells(youhun->lastTarget), soldier, 1, true));
    }
    void OnUseSkill(CardUse& use) override {
        if (!soldier || use.param.targetPos.empty() || !memory()) return;
        int32_t pos = use.param.targetPos[0];
        // Has to be noted before the move, which changes the fighter's cell.
        youhun->lastPos = soldier->MapPos();
        // Null when the fighter cannot walk or the cell has been taken. The strike may then still
        // come from where it stands.
        KorActionMove* flight = soldier->CanWalk() && combat().IsEmptyPosition(pos)
                                    ? soldier->PerformMove(pos, KorMoveFlag::youhunmove, {}, use.info, soldier)
                                    : nullptr;
        KorBaseInfo& info = recordOf(flight, use.info);
        KorSoldier* target = use.user() ? youhun->lastTarget : ownTarget(flight);
        if (soldier->CanAttackTargetSoldier(target)) strike(target, flight, info);
        // Runs whether or not there was a flight or a strike, so the fighter does not stay a
        // spirit after a play that came to nothing.
        if (auto* soul = soldier->GetAbilityImpact<YouHunAbilityImpact>()) soul->RemoveBuff(info);
    }

private:
    YouHunTeamBuffImpact* youhun = nullptr;

    // Looks the buff up until it is found and then keeps the pointer. It must have returned true
    // before youhun is used, as remember and OnUseSkill do without checking.
    bool memory() { return youhun || (youhun = side()->GetBuffImpact<YouHunTeamBuffImpact>()); }
    // A null target leaves the earlier one in place and gives false, so calls can be chained with
    // ||.
    bool remember(KorSoldier* target) { return target && (youhun->lastTarget = target); }
    bool isAble() const { return soldier && soldier->CanUseSkill() && soldier->CanGoTurn(); }
    KorSoldier* ownTarget(bool flown) const {
        // Searched from the cell it has just reached. Without a flight, or with nobody in reach
        // there, the fighter's usual search decides.
        Soldiers near = flown ? combat().GetAttackSoldierCamp(soldier, soldier->PosRow(), soldier->PosCol(),
                                                              soldier->AttackRange, soldier->AttackSoldierCamp())
                              : Soldiers();
        return near.empty() ? soldier->FindAttackTarget() : near[0];
    }
    // A plain attack under the card's buff. After a flight the buff's going is told together with its coming.
    void strike(KorSoldier* target, bool flown, KorBaseInfo& info) {
        KorDamage& coming = info.add(soldier);
        // The buff comes before the attack and goes right after it, so it counts for this one
        // blow.
        giveInto(coming, cfg(buffParam), info, FromNobody);
        KorBaseInfo& blow = recordOf(soldier->PerformOnceAttack(target, info, {.rate = cfg(rateParam)}), info);
        soldier->RemoveBuff(cfg(buffParam), -1, flown ? coming : blow.add(soldier), this, blow);
    }
};

// The side's buff that brings fallen elves back. Awake, the first of them come at once.
struct SpiritTimeSkillImpact : FreeCard {
    bool CanUseByAI() override { return !fallenElves(*side()).empty(); }
    void OnUseSkill(CardUse& use) override {
        KorBuffImpact* time = give(side(), cfg(buffParam), use.info, After | FromNobody);
        // The revival works through the buff, so it needs one that was really given. The card's
        // fighter is named for each elf, whatever the callback is passed.
        if (time && IsAwake()) reviveElves(*time, use.info, [this](KorSoldier*&) { return soldier; });
    }
};

}  // namespace

void addSpiritCards(Registry& r) {
    r.add<YouHunSkillImpact>(SkillType::YouHun);
    r.add<SpiritTimeSkillImpact>(SkillType::SpiritTime);
}

}  // namespace Korvane
