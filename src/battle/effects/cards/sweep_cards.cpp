// Cards that sweep several lines in one attack, the fullest first. Sweeps that find no line strike single enemies.
#include "battle/effects/cards/skill_card.h"

namespace Korvane {
namespace {

// Holds the line searches that both cards are built on. A line is named by its direction, and a
// list of directions already swept keeps later searches off them.
struct SweepCard : SkillCard {
    bool NeedAttackTarget() override { return true; }
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        Soldiers line = fullestLine(user, true);
        return line.empty() ? nullptr : line[0];
    }

protected:
    struct Line {
        int32_t dir;  // -1: none
        Soldiers seen;
    };
    // Takes the starting cell apart from the fighter, so a line can also begin at the rim or
    // behind an enemy. The search fills the list of those seen and returns the direction.
    Line bestLine(KorSoldier* s, int32_t facing, int32_t row, int32_t col, const List<int32_t>& swept = {}) const {
        Line line{-1, combat().found<KorSoldier*>()};
        line.dir =
            combat().FindMostSoldierByLineEX(s, facing, row, col, s->AttackSoldierCamp(), line.seen, swept, false);
        return line;
    }
    Line bestLine(KorSoldier* s, const List<int32_t>& swept = {}) const {
        return bestLine(s, s->dir, s->PosRow(), s->PosCol(), swept);
    }
    Soldiers onLine(KorSoldier* s, int32_t dir, SoldierCamp camp, int32_t range) const {  // invisible ones too
        return combat().GetSoldiersByLine(s, s->PosRow(), s->PosCol(), dir, camp, range);
    }
    Soldiers inReach(KorSoldier* s) const {  // the nearest first
        return combat().GetAttackSoldierCamp(s, s->PosRow(), s->PosCol(), 10, s->AttackSoldierCamp());
    }
    void hitIfAlive(KorSoldier* by, KorSoldier* s, KorBaseInfo& info, int32_t number, int32_t rate = 100) {
        // Strikes follow lists made beforehand, in which an earlier blow may have killed someone.
        if (!s->IsDie()) hit(by, s, info, rate, numbered(number));
    }
};

// The star wheel flies out and back, along one more line each time it is played.
struct StarWheelSkillImpact : SweepCard {
    CardNeeds needs() const override { return CardNeeds::nobody; }
    // The first play has one turn, the second two, the third three, as each play adds one at its
    // end.
    void OnInit() override { sweeps() = 1; }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // A volley needs no line of its own and skips the common test.
        return isVolley() || SweepCard::IsLegalUseParam(param, tips);
    }
    void OnUseSkill(CardUse& use) override {
        if (use.user()) fire(use.user(), use.info);
        otherArchers(use, [this](KorSoldier* archer, KorRoundInfo& info) { fire(archer, info); });
        ++sweeps();
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        // A targetParam of 1 gives the buff to each target that survives a hit. With 0 the thrower
        // gets it instead, once, at the end of fire.
        if (cfg(targetParam) == 1 && !h.target->IsDie()) OnAddBuff(h.target, h.info);
    }

private:
    // What one throw has covered so far. Pass 2t - 1 is the way out of turn t, pass 2t its way back.
    struct Throw {
        KorSoldier* attacker;
        List<int32_t> swept;
        Soldiers struck;  // singly
    };

    int32_t& sweeps() { return run(intParam); }

    void fire(KorSoldier* attacker, KorBaseInfo& info) {
        // Kept because the attack may turn the thrower, and put back when the wheel is done.
        int32_t facing = attacker->dir;
        KorActionAttack& action = cast(attacker, info);
        action.count = sweeps();
        // The lead is only whom the attack opens on: the first on the best line, or else the first
        // in reach. With nobody at all the throw is skipped, but a buff for the thrower is still
        // given.
        Soldiers lead = bestLine(attacker).seen;
        if (lead.empty()) lead = inReach(attacker);
        Throw wheel{attacker, combat().found<int32_t>(), combat().found<KorSoldier*>()};
        if (!lead.empty())
            attackInto(attacker, lead[0], action.info, [&](Blow blow) {
                int32_t turns = 0;
                // Lines come first, and turns that found none go to single enemies. With three
                // turns and one line, the line takes passes 1 and 2, and single enemies take 3 to
                // 6.
                for (int32_t i = 0; i < action.count; ++i) turns += sweepLine(wheel, turns + 1, blow.info);
                while (turns < action.count && strikeOne(wheel, turns + 1, blow.info)) ++turns;
            });
        attacker->SetDir(facing);
        if (cfg(targetParam) == 0) OnAddBuff(attacker, action.info);
    }
    bool sweepLine(Throw& wheel, int32_t turn, KorBaseInfo& info) {
        KorSoldier* by = wheel.attacker;
        int32_t dir = bestLine(by, wheel.swept).dir;
        if (dir < 0) return false;
        // Noted before anyone is struck, so the next search leaves this line out even if it turns
        // out to be empty.
        wheel.swept.add(dir);
        Soldiers out = onLine(by, dir, by->AttackSoldierCamp(), 100);
        if (out.empty()) return false;
        for (KorSoldier* s : out) hitIfAlive(by, s, info, 2 * turn - 1);
        // Looked up again, because the way out may have killed or moved some. Reversed, the
        // farthest is struck first, as the wheel comes back.
        Soldiers back = onLine(by, dir, SoldierCamp::enemy, 10);
        back.reverse();
        for (KorSoldier* s : back) hitIfAlive(by, s, info, 2 * turn);
        return true;
    }
    bool strikeOne(Throw& wheel, int32_t turn, KorBaseInfo& info) {
        KorSoldier* by = wheel.attacker;
        Soldiers left = inReach(by);
        // Whoever stands on a swept line or was already struck singly is left out, so each such
        // turn finds a new enemy.
        for (int32_t dir : wheel.swept)
            for (KorSoldier* s : onLine(by, dir, by->AttackSoldierCamp(), 10)) left.remove(s);
        for (KorSoldier* s : wheel.struck) left.remove(s);
        if (left.empty()) return false;
        // The same enemy takes the way out and the way back. If the first kills it, the second is
        // dropped.
        for (int32_t pass : {2 * turn - 1, 2 * turn}) hitIfAlive(by, left[0], info, pass);
        wheel.struck.add(left[0]);
        return true;
    }
};

// Eight strikes. From a magic wall each line comes back along the best line from its end, each single strike from
// anywhere on the rim.
struct GodKillSkillImpact : SweepCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        KorBaseInfo& info = cast(user, use.info).info;
        KorSoldier* first = FindAttackTarget(user);
        if (!first) return;
        Strikes made{user, combat().found<int32_t>(), combat().found<End>(), combat().found<KorSoldier*>()};
        attackInto(user, first, info, [&](Blow blow) { sweep(made, blow.info); });
        // Asked for after the sweep, so what counts is the wall that stands then.
        const KorBuffImpact* wall = magicWall();
        // A second attack is opened only if it will have something to throw: a line with someone
        // to hit, or a single strike to repeat.
        if (wall && (anyLineComesBack(made) || made.targetTime > 0))
            attackInto(user, first, info, [&](Blow) { rebound(made, wall->cfg(rateParam), info); });
        if (IsAwake()) give(user, cfg(buffParam), info, After | FromNobody);
    }

private:
    static constexpr int32_t attackCount = 8;

    struct End {
        KorSoldier* farthest;
        int32_t dir;
    };
    struct Strikes {
        KorSoldier* attacker;
        List<int32_t> hasDirs;
        List<End> LegalDirs;
        Soldiers targetLists;
        int32_t targetTime = 0;  // single strikes
    };

    void sweep(Strikes& made, KorBaseInfo& info) {
        KorSoldier* by = made.attacker;
        int32_t attacktime = 0;
        // Eight searches at most, each for a line not yet swept. One that finds none uses up no
        // strike.
        for (int32_t i = 0; i < attackCount; ++i) {
            Line line = bestLine(by, made.hasDirs);
            if (line.dir < 0) continue;
            made.hasDirs.add(line.dir);
            noteEnd(made, {line.seen.back(), line.dir});
            Soldiers all = onLine(by, line.dir, by->AttackSoldierCamp(), 100);
            // Grows only for a line with someone on it, and those on that line share the number.
            attacktime += !all.empty();
            for (KorSoldier* s : all) {
                // Listed before the blow, so that one who dies of it still counts as struck.
                if (!s->IsDie()) made.targetLists.add(s);
                hitIfAlive(by, s, info, attacktime);
            }
        }
        Soldiers left = inReach(by);
        left.removeIf([&](KorSoldier* s) { return made.targetLists.has(s); });
        // The rest of the eight goes to enemies that no line struck: after three lines, up to five
        // single strikes with numbers 4 to 8.
        left.cutTo(attackCount - attacktime);
        for (KorSoldier* s : left) {
            ++made.targetTime;
            hitIfAlive(by, s, info, ++attacktime);
            made.targetLists.add(s);
        }
    }
    // Who ends two lines, having been moved in between, counts for the later one.
    static void noteEnd(Strikes& made, End end) {
        for (End& known : made.LegalDirs)
            if (known.farthest == end.farthest) return void(known = end);
        made.LegalDirs.add(end);
    }
    // A trial that strikes nobody. One line that would meet someone is enough.
    bool anyLineComesBack(const Strikes& made) const {
        KorSoldier* by = made.attacker;
        return std::any_of(made.LegalDirs.begin(), made.LegalDirs.end(), [&](End end) {
            const KorMapGird* edge = combat().GetGridEmptyOnLast(by->PosRow(), by->PosCol(), end.dir);
            return edge && bestLine(by, end.dir, edge->PosRow(), edge->PosCol()).dir >= 0;
        });
    }
    void rebound(const Strikes& made, int32_t rate, KorBaseInfo& info) {
        KorSoldier* by = made.attacker;
        // The way back starts from the edge cell behind the line's last enemy. Without such a cell
        // the line does not return.
        for (auto [farthest, dir] : made.LegalDirs)
            if (const KorMapGird* edge = combat().GetGridEmptyOnLast(farthest->PosRow(), farthest->PosCol(), dir))
                throwBack(by, *edge, bestLine(by, dir, edge->PosRow(), edge->PosCol()).seen, rate, info);
        for (int32_t i = 0; i < made.targetTime; ++i) {
            // The rim is read afresh for each strike, so two may start from the same cell. With no
            // rim cell, the attacker's own cell serves.
            List<int32_t> rim = combat().GetRoundMapps(false);
            const KorMapGird* from = rim.empty() ? by->cell() : combat().GetKorMapGird(drawFrom(rim));
            if (!from) continue;
            Soldiers targets = bestLine(by, by->dir, from->PosRow(), from->PosCol()).seen;
            // If no line from there meets anyone, the attacker's usual search with a range of 10
            // gives one target.
            if (KorSoldier* own = targets.empty() ? by->FindAttackTarget(nullptr, 10) : nullptr) targets.add(own);
            throwBack(by, *from, targets, rate, info);
        }
    }
    void throwBack(KorSoldier* by, const KorMapGird& from, const Soldiers& targets, int32_t rate, KorBaseInfo& info) {
        // Checked before the cast, so a throw without targets leaves no action behind.
        if (targets.empty()) return;
        KorActionAttack& action = cast(by, info, targets[0]);
        action.effectShowPos.add(from.mapPos);
        // The effect is drawn from the start toward the first target on another cell. If they all
        // stand on the starting cell, only the start is given.
        auto toward = std::find_if(targets.begin(), targets.end(), [&](auto* s) { return s->MapPos() != from.mapPos; });
        if (toward != targets.end()) action.effectShowPos.add((*toward)->MapPos());
        // Blows of one throw share the card's own ID as their number and use the rate of the
        // wall's buff.
        for (KorSoldier* s : targets) hitIfAlive(by, s, action.info, ConfigID(), rate);
    }
};

}  // namespace

void addSweepCards(Registry& r) {
    r.add<FlaggedWhenAwake<StarWheelSkillImpact, KorSkillFlag::firstGet>>(SkillType::StarWheel);
    r.add<GodKillSkillImpact>(SkillType::GodKill);
}

}  // namespace Korvane
