// Cards that shoot along the fullest of the eight lines. A side's magic wall throws magic back from the grid's edge.
#include "battle/effects/cards/skill_card.h"

namespace Korvane {
namespace {

// One flight along a line.
struct Shot {
    // Must not be null: the helpers below ask it for its combat, its position and the camp it
    // attacks.
    KorSoldier* attacker;
    int32_t row, col;  // where it starts
    int32_t dir;       // -1: no line holds anybody
    // A fighter's own shot has 100, a rebound the wall's rateParam.
    int32_t rate;      // percent
    bool rebound;

    // The direction is settled when the shot is made, by the fullest line from the given cell. A
    // rebound therefore picks its own best line from the edge and needn't run back along the first
    // one.
    static Shot from(KorSoldier* attacker, int32_t row, int32_t col, int32_t rate, bool rebound) {
        int32_t dir =
            attacker->combat().FindMostSoldierLineDir(attacker, row, col, attacker->AttackSoldierCamp(), false);
        return {attacker, row, col, dir, rate, rebound};
    }
    static Shot of(KorSoldier* attacker) { return from(attacker, attacker->PosRow(), attacker->PosCol(), 100, false); }
    // The attacker stays the one who shot first, so the rebound also looks for that fighter's
    // enemies and hits in its name.
    static Shot backFrom(const KorMapGird& edge, KorSoldier* attacker, const KorBuffImpact& wall) {
        return from(attacker, edge.PosRow(), edge.PosCol(), wall.cfg(rateParam), true);
    }

    Soldiers onLine(int32_t range, bool orItsTarget) const {
        return attacker->combat().GetSoldiersByLineOnSelf(attacker, row, col, dir, attacker->AttackSoldierCamp(), range,
                                                          orItsTarget);
    }
    // The host draws a rebound from its own start.
    void showStart(KorActionAttack* action) const {
        if (!rebound || !action) return;
        // The order matters to whoever reads the list: first the position, then the direction.
        action->effectShowPos.add(GetPosition(attacker->combat().mapRowCount, row, col));
        action->effectShowPos.add(dir);
    }
};

struct AttackLineSkillImpact : FreeCard {
    // When true, three things change: a target off the lines is accepted, a shot without a line
    // goes at the attacker's own target, and the wall then meets it at any cell of the rim.
    bool findTargetWhenNoSoldier = false;

    bool NeedAttackTarget() override { return true; }
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        return firstIfAnyBody(fullestLine(user, findTargetWhenNoSoldier));
    }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // A volley skips the base checks and leaves the tips as they are.
        return isVolley() || FreeCard::IsLegalUseParam(param, tips);
    }
    void OnUseSkill(CardUse& use) override {
        // Without a user the card still works: the first part is skipped and the other archers
        // shoot.
        if (KorSoldier* user = use.user()) {
            shoot(user, use.info);
            // The second shot chooses its line afresh, so it takes into account what the first one
            // did to the grid.
            if (mageAttacksAgain(user)) shoot(user, use.info);
        }
        otherArchers(use, [this](KorSoldier* archer, KorRoundInfo& info) { shoot(archer, info); });
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        // targetParam decides who gets the buff: 1 means each target hit that is still alive, 0
        // means the shooter, once per flight. Any other value gives it to nobody.
        if (cfg(targetParam) == 1 && !h.target->IsDie()) OnAddBuff(h.target, h.info);
    }

protected:
    // Answers the record of the flight; null: there was none.
    virtual KorBaseInfo* OnAttack(Shot shot, KorBaseInfo& info) {
        // The shot is a copy, so aiming here may move its start and direction without touching the
        // caller's. shoot relies on that: wallCell must still see the -1 of a shot that followed
        // no line.
        Soldiers targets = combat().found<KorSoldier*>();
        if (shot.dir >= 0)
            targets = shot.onLine(shot.rate, findTargetWhenNoSoldier);  // its rate is also its range
        else if (findTargetWhenNoSoldier)
            aimAtOwnTarget(shot, targets);
        return targets.empty() ? nullptr : &fly(shot, targets, shot.rate, info);
    }
    // Asked for each target. By default all are hit at the shot's rate, whatever rate the attack
    // itself was opened with.
    virtual int32_t rateOfHit(const Shot& shot, const Blow&, bool /*last*/) { return shot.rate; }

    // The targets must not be empty, since the first one serves as the main target of the attack.
    KorBaseInfo& fly(const Shot& shot, const Soldiers& targets, int32_t attackRate, KorBaseInfo& info) {
        auto pierce = [&](Blow blow) {
            // An earlier hit can kill somebody further along, so each one is checked just before
            // its turn. The last is the last of the list, even if it is dead by then.
            for (KorSoldier* s : targets)
                if (!s->IsDie())
                    hit(shot.attacker, s, blow.info, rateOfHit(shot, blow, s == targets.back()),
                        shot.rebound ? numbered(ConfigID()) : nullptr);
        };
        KorActionAttack* action = attack(shot.attacker, targets[0], info, pierce, {.rate = attackRate});
        shot.showStart(action);
        // If no action was made, the caller's record takes its place, and the shooter's buff still
        // has somewhere to go.
        KorBaseInfo& flight = recordOf(action, info);
        buffShooter(shot, flight);
        shot.attacker->SetDir(shot.dir);
        return flight;
    }
    void buffShooter(const Shot& shot, KorBaseInfo& info) {
        if (cfg(targetParam) == 0) OnAddBuff(shot.attacker, info);
    }

private:
    void shoot(KorSoldier* attacker, KorBaseInfo& info) {
        Shot shot = Shot::of(attacker);
        KorBaseInfo* flight = OnAttack(shot, info);
        // The wall is asked only after a flight took place. The rebound calls OnAttack directly
        // and not shoot, so it can't be thrown back a second time.
        const KorBuffImpact* wall = flight ? magicWall() : nullptr;
        if (const KorMapGird* edge = wall ? wallCell(shot) : nullptr)
            OnAttack(Shot::backFrom(*edge, attacker, *wall), *flight);
    }
    // Where the line ends. A shot that followed no line meets the wall anywhere.
    const KorMapGird* wallCell(const Shot& shot) {
        // With a line the wall is met at the end of it. Without one, a card that doesn't search
        // off the lines uses the way the attacker faces.
        KorSoldier* s = shot.attacker;
        if (shot.dir >= 0 || !findTargetWhenNoSoldier)
            return combat().GetGridEmptyOnLast(s->PosRow(), s->PosCol(), shot.dir >= 0 ? shot.dir : s->dir);
        // If the rim has no cells, the attacker's own cell stands in. Null means there is no
        // rebound.
        List<int32_t> rim = combat().GetRoundMapps(false);
        return rim.empty() ? s->cell() : combat().GetKorMapGird(drawFrom(rim));
    }
    void aimAtOwnTarget(Shot& shot, Soldiers& targets) {
        KorSoldier* target = shot.attacker->FindAttackTarget(nullptr, 10);
        if (!target) return;
        // A rebound comes from behind the target: its start moves to the last empty cell beyond
        // it, seen from the attacker. If there is no such cell, the target isn't added and the
        // rebound hits nobody.
        if (shot.rebound) {
            shot.dir = GetDir(shot.attacker, target);
            const KorMapGird* behind = combat().GetGridEmptyOnLast(target->PosRow(), target->PosCol(), shot.dir);
            if (!behind) return;
            shot.row = behind->PosRow(), shot.col = behind->PosCol();
        }
        targets.add(target);
    }
};

// The ice cone puts out the fires on its line, and flies even at nobody.
struct BingZhuiShuSkillImpact : AttackLineSkillImpact {
    KorBaseInfo* OnAttack(Shot shot, KorBaseInfo& info) override {
        Soldiers targets = shot.dir >= 0 ? shot.onLine(shot.rate, false) : Soldiers();
        // The fires go out before anybody is hit, and also when the line is empty. Without a line
        // the cone follows the attacker's facing.
        for (KorMapGird* cell :
             combat().GetMapGirdByLine(shot.row, shot.col, shot.dir >= 0 ? shot.dir : shot.attacker->dir))
            if (cell->gridType == KorMapGirdType::fire) combat().SetMapGrid(cell, KorMapGirdType::none, nullptr, info);
        // The attack is opened at 100, while the shot's rate sets the range and the rate of each
        // hit. That makes a difference for a rebound, whose rate comes from the wall.
        if (!targets.empty()) return &fly(shot, targets, 100, info);
        // With nobody to hit, a plain cast is recorded and the shooter still gets its buff. The
        // answer is therefore never null, and a magic wall can throw back an empty flight too.
        KorBaseInfo& flight = cast(shot.attacker, info).info;
        buffShooter(shot, flight);
        return &flight;
    }
};

// Finds a target off the lines too. Awake, it hits the last one harder.
struct MagicArrowSkillImpact : AttackLineSkillImpact {
    void OnInit() override { findTargetWhenNoSoldier = true; }
    // Builds on the rate of the blow and not of the shot. With a blow of 100 and a
    // probabilityParam of 50, the last one is hit at 150. A single target is the last one as well.
    int32_t rateOfHit(const Shot&, const Blow& blow, bool last) override {
        return wrapAdd(blow.rate, last && IsAwake() ? cfg(probabilityParam) : 0);
    }
};

// The lightning rod marks enemies that stand on an eye.
struct YinLeiShuSkillImpact : AttackLineSkillImpact {
    // Takes the place of the base rule, so targetParam 1 gives no buff here. Camp is judged from
    // the card's own fighter; without one, nobody is marked.
    void OnHitTargetAddBuff(Hurt& h) override {
        const KorMapGird* cell = h.target->cell();
        if (soldier && soldier->IsCamp(h.target, SoldierCamp::enemy) && cell && cell->gridType == KorMapGirdType::eye)
            give(h.target, cfg(buffParam), h.info, NoCause);
    }
};

// The flame storm drives all on its line a step back, the farthest first, and leaves the line burning.
struct HuoYanFengBaoSkillImpact : MageCard {
    KorSoldier* FindAttackTarget(KorSoldier* user) override { return firstIfAnyBody(fullestLine(user, false)); }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.target->IsDie()) OnAddBuff(h.target, h.info);
    }
    bool AttackOnce(KorSoldier* attacker, int32_t, CardUse& use) override {
        Shot shot = Shot::of(attacker);
        // A shot of one's own needs a line that holds somebody. False tells the caller that no
        // attack took place.
        KorActionAttack* blast = shot.dir >= 0 ? OnAttack(shot, use.info) : nullptr;
        if (!blast) return false;
        const KorBuffImpact* wall = magicWall();
        // The edge is taken from where the attacker stands, along the line just burnt. The rebound
        // goes into the first blast's record.
        if (const KorMapGird* edge = combat().GetGridEmptyOnLast(attacker->PosRow(), attacker->PosCol(), shot.dir);
            wall && edge)
            OnAttack(Shot::backFrom(*edge, attacker, *wall), blast->info);
        return true;
    }

private:
    KorActionAttack* OnAttack(Shot shot, KorBaseInfo& info) {
        // Only a rebound gets here without a line, since AttackOnce has already turned away such a
        // first shot.
        if (shot.dir < 0) shot.dir = shot.attacker->dir;
        Soldiers targets = shot.onLine(10, false);
        // With nobody on the line there is no blast, and no fire is laid either.
        if (targets.empty()) return nullptr;
        KorActionAttack& blast = cast(shot.attacker, info, targets[0]);
        attackInto(shot.attacker, targets[0], blast.info, [&](Blow blow) {
            // From back to front, because push needs an empty cell behind. With fighters on the
            // second and third cell, the third moves to the fourth and so makes room for the
            // second. The other way round, the second would be stuck.
            for (int32_t i = targets.size(); i-- > 0;) {
                hit(shot.attacker, targets[i], blow.info, shot.rate, shot.rebound ? numbered(ConfigID()) : nullptr);
                push(targets[i], shot, blow);
            }
            // The fire comes after the pushes and covers the cells that were just left as well.
            for (KorMapGird* cell : combat().GetMapGirdByLine(shot.row, shot.col, shot.dir))
                combat().SetMapGrid(cell, KorMapGirdType::fire, shot.attacker, blow.info, cfg(countParam));
        });
        shot.showStart(&blast);
        shot.attacker->SetDir(shot.dir);
        return &blast;
    }
    void push(KorSoldier* s, const Shot& shot, const Blow& blow) {
        // One direction serves all: from the shot's start to the main target, not to the fighter
        // being pushed.
        int32_t away = GetDir(shot.row, shot.col, blow.target->PosRow(), blow.target->PosCol());
        const KorMapGird* next = combat().GetKorMapGird(s->PosRow() + dirRow[away], s->PosCol() + dirCol[away]);
        // The grid's edge, an occupied cell or a fighter that can't be moved stops the push. The
        // hit has been dealt by then.
        if (s->CanBeMove() && next && next->IsEmpty())
            s->PerformMove(next->mapPos, KorMoveFlag::jitui, {}, blow.info, shot.attacker);
    }
};

}  // namespace

// HuoYanFengBao has the same kind of shot, but it is a MageCard with its own OnAttack. Changes to
// AttackLineSkillImpact don't reach it, though they do reach the other three below.
void addLineCards(Registry& r) {
    r.add<AttackLineSkillImpact>(SkillType::AttackLine);
    r.add<BingZhuiShuSkillImpact>(SkillType::BingZhuiShu);
    r.add<MagicArrowSkillImpact>(SkillType::MagicArrow);
    r.add<YinLeiShuSkillImpact>(SkillType::YinLeiShu);
    r.add<HuoYanFengBaoSkillImpact>(SkillType::HuoYanFengBao);
}

}  // namespace Korvane
