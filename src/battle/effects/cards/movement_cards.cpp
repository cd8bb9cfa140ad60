// Cards that move their user, or its target.
#include "battle/effects/buffs/round_tick_buffs.h"
#include "battle/effects/cards/skill_card.h"
#include "battle/engine/search.h"

namespace Korvane {
namespace {

// By its own will, and not on foot. Null when it can't walk or is there already.
KorActionMove* dash(KorSoldier* s, int32_t pos, KorMoveFlag flag, KorBaseInfo& info) {
    // The fighter counts as the cause of its own move. Callers must expect null and put what
    // follows into the record they came with. Fighters moved by others go through PerformMove
    // directly and needn't be able to walk.
    return s->CanWalk() ? s->PerformMove(pos, flag, {}, info, s) : nullptr;
}

// The last empty cell straight ahead, or its own.
int32_t endOfRun(const KorSoldier* s) { return s->combat().GetEmptyMapGirdByDir(s->PosRow(), s->PosCol(), s->dir); }

// ---- Charges

struct ChargeCard : SkillCard {
    bool NeedAttackTarget() override { return true; }
    // Who already stands on the cell it would charge to has no need to walk. Anybody else must be
    // able to.
    bool IsLegalAISoldier(KorSoldier* s) override {
        return s && (lookAlongLines(s).pos == s->MapPos() || s->CanWalk()) && SkillCard::IsLegalAISoldier(s);
    }

protected:
    // The first enemy that stands open on a line, and the cell before it.
    struct Charge {
        // Stays null when no line offers an enemy. Callers test this and not pos to learn whether
        // there is somebody to charge at.
        KorSoldier* target = nullptr;
        int32_t pos = -1;
    };
    // The search returns the cell and fills in the target by reference, so both always come from
    // the same look at the grid.
    Charge lookAlongLines(const KorSoldier* s) const {
        Charge c;
        c.pos = combat().FindNearSoldierByLine(s, s->PosRow(), s->PosCol(), s->AttackSoldierCamp(), c.target);
        return c;
    }
};

// Harder for each cell of the run-up. Without a target it just runs.
struct ChongFengSkillImpact : ChargeCard {
    KorSoldier* FindAttackTarget(KorSoldier* user) override { return lookAlongLines(user).target; }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        auto [target, pos] = lookAlongLines(user);
        // Must be worked out before the run, while the distance is still there. From a distance of
        // 4 with an intParam of 20 it adds 3 * 20 = 60; a neighbour adds nothing. The value is
        // set, not added to, so one charge doesn't build on the one before.
        if (target) run(rateParam) = wrapMul(std::max(0, user->GetDistance(target) - 1), cfg(intParam));
        if (!user->CanWalk()) return;
        KorActionMove* move = dash(user, target ? pos : endOfRun(user), KorMoveFlag::chongfeng, use.info);
        // The buff is given before the attack, so the attack is made with it on. If no move was
        // made, it goes into the record of the use.
        if (IsAwake()) give(user, cfg(buffParam), recordOf(move, use.info), After | FromNobody);
        // Asked after the run, since the reach counts from the new cell.
        if (user->CanAttackTargetSoldier(target)) user->PerformOnceAttack(target, use.info, {.skill = this});
    }
};

// Sends all enemies around its end flying. Awake, they land hard.
struct JiFeiRangSkillImpact : ChargeCard {
    KorSoldier* FindAttackTarget(KorSoldier* user) override {
        // Looks around the cell where the charge would end, not around the user, because that is
        // where the attack will take place.
        int32_t pos = lookAlongLines(user).pos;
        auto [row, col] = rowCol(combat().mapRowCount, pos >= 0 ? pos : user->MapPos());
        Soldiers near = combat().GetSoldierCamp(user, row, col, 1, user->AttackSoldierCamp(), true);
        return near.empty() ? nullptr : near[0];
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        Charge charge = lookAlongLines(user);
        dash(user, charge.target ? charge.pos : endOfRun(user), KorMoveFlag::chongfeng, use.info);
        // Gathered anew after the dash, from the cell the user really reached. It may not have
        // moved at all.
        Soldiers near =
            combat().GetAttackSoldierCamp(user, user->PosRow(), user->PosCol(), 1, user->AttackSoldierCamp());
        if (near.empty()) return;
        // The enemy charged at is the main target if it is still alive, otherwise the first one
        // nearby.
        attack(user, charge.target && !charge.target->IsDie() ? charge.target : near[0], use.info, [&](Blow blow) {
            hitAtOnce(user, near, blow.info);
            // Flying starts only when everybody has been hit, so nobody leaves its place before
            // the blow has reached all.
            for (KorSoldier* s : near)
                if (s->CanBeMove()) toss(s, user, blow.info);
        });
    }

private:
    void toss(KorSoldier* s, KorSoldier* by, KorBaseInfo& info) {
        // A negative position means there is no room to fly to. The hard landing belongs to a
        // flight that was really made: one that stays put takes no share of its MaxHp as damage.
        int32_t pos = combat().GetJiFeiEmptyPos(s, s->PosRow(), s->PosCol(), s->BackDir());
        KorActionMove* flight = pos < 0 ? nullptr : s->PerformMove(pos, KorMoveFlag::jifei, {}, info, by);
        if (flight && IsAwake()) harm(s, percent(s->MaxHp(), cfg(countParam)), flight->info, by);
    }
};

// Through the fullest line to its end. Who bleeds already bleeds once more.
struct DieYingZhanSkillImpact : SkillCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        // Null is caught here, before the lines are searched. After that the fighter needs
        // somebody on a line and free legs.
        if (!s || isAmongElves(s)) return false;
        Soldiers line = combat().found<KorSoldier*>();
        combat().FindMostSoldierByLine(s, s->PosRow(), s->PosCol(), SoldierCamp::enemy, line, {}, false, false);
        return !line.empty() && s->CanWalk() && SkillCard::IsLegalAISoldier(s);
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        int32_t row = user->PosRow(), col = user->PosCol();
        int32_t dir = combat().FindMostSoldierLineDir(user, row, col, SoldierCamp::enemy, false);
        const KorMapGird* end = combat().GetGridEmptyOnLast(row, col, dir);
        if (!end) return;
        // Line and direction are taken from the cell it starts on. After the dash the same
        // question would be asked from the far end.
        Soldiers line = combat().GetSoldiersByLine(user, row, col, dir, SoldierCamp::enemy, wholeGrid);
        // If the end cell is taken, the user stays where it is and still cuts the whole line.
        if (!end->soldier) dash(user, end->mapPos, KorMoveFlag::chuantou, use.info);
        attack(user, line[0], use.info, [&](Blow blow) { hitAtOnce(user, line, blow.info); });
        // Set at the end, so the user looks along its path whatever the attack did to its facing.
        user->SetDir(dir);
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie()) return;
        // Two ways: without the buff, a new wound is made and reported. With it, the bleeding
        // already there acts once more and no second one is added.
        if (!h.target->HasBuff(cfg(buffParam)))
            tellBuffAdded(wound(h, h.wd), h);
        else if (auto* bleeding = h.target->GetBuffImpact<LiuXueBuffBuffImpact>())
            bleeding->OnAttack(h.info, false);
    }

private:
    // The computer doesn't break up a ring of elves.
    static bool isAmongElves(const KorSoldier* s) {
        auto elf = [](const KorSoldier* one) { return one->IsCareerRace(CareerRace::jingling); };
        if (!elf(s)) return false;
        Soldiers near = s->around(1, SoldierCamp::team, true);
        // The fighter itself is left out of the count. An elf with two elves next to it may go;
        // with three it stays.
        return std::count_if(near.begin(), near.end(), [=](auto* one) { return one != s && elf(one); }) >= 3;
    }
};

// ---- Leaps

// Into the thick of the enemies.
struct TiaoYueSkillImpact : SkillCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        // MaBi keeps the computer from choosing this fighter. The use itself depends on dash.
        return s && !s->HasBuff(BuffType::MaBi) && SkillCard::IsLegalAISoldier(s);
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        int32_t pos = combat().GetCenterPosition(user, SoldierCamp::enemy, false);
        // No free centre or no leap also means no buff.
        if (KorActionMove* leap = pos < 0 ? nullptr : dash(user, pos, KorMoveFlag::jump, use.info))
            OnAddBuff(user, leap->info);
    }
};

// The same, to blow itself up there.
struct ChongFengZiBaoSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        KorActionMove* leap = jump(user, use.info);
        // After a leap the blast opens inside its record, and the user's own death goes into the
        // blast. Without one, the death is written to the record of the use first, and the blast
        // is opened behind it.
        KorActionAttack* blast = leap ? &cast(user, leap->info) : nullptr;
        KorDamage& own = use.info.make(user);
        // The full MaxHp is dealt whatever HP is left, so missing HP makes no difference to the
        // amount.
        own.hp = user->MaxHp();
        own.SetFlag(KorDamageFlag::zhansha);
        user->OnDamage(own, recordOf(blast, use.info));
        if (!blast) blast = &cast(user, use.info);
        // The neighbours are looked up last, around the cell where the leap ended. Each damage is
        // marked as fire as it is made.
        user->PerformHurtAttacks(user->around(1, SoldierCamp::enemy), blast->info,
                                 {.skill = this, .onDamage = [](KorDamage& wd) { wd.nature = SkillNature::fire; }});
    }

private:
    // With nowhere to go it leaps straight ahead; that leap is shown even if it isn't made.
    KorActionMove* jump(KorSoldier* user, KorBaseInfo& info) {
        // Null comes back only if a place was found but the user couldn't go there. In the other
        // branch an action is written in any case, so the blast has a leap to follow.
        int32_t pos = combat().GetCenterPosition(user, SoldierCamp::enemy, false);
        if (pos >= 0) return dash(user, pos, KorMoveFlag::jump, info);
        pos = endOfRun(user);
        KorActionMove* leap = dash(user, pos, KorMoveFlag::jump, info);
        return leap ? leap : &info.act<KorActionMove>(user, pos, KorMoveFlag::jump);
    }
};

// Blinks away from whom it has been fighting.
struct ShanXianSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *threat = user->lastAttackSoldier;
        // CanBeMove is asked and not CanWalk, and the move skips dash, so a fighter that can't
        // walk may still blink.
        if (!user->CanBeMove()) return;
        // The last opponent counts only while it lives. Otherwise a target from the whole grid is
        // what it flees from.
        if (!threat || threat->IsDie()) threat = user->FindAttackTarget(nullptr, wholeGrid);
        int32_t pos = combat().GetRangeEmptyGridFarFromEnemy(user, threat);
        if (KorActionMove* blink =
                pos < 0 ? nullptr : user->PerformMove(pos, KorMoveFlag::transfer, {}, use.info, user))
            give(user, cfg(buffParam), blink->info, After | FromNobody);
    }
};

// A step back, a buff, and a card to follow. Awake, another buff makes up for a step that can't be made.
struct MoveBackSkillImpact : SkillCard {
    void OnUseSkill(CardUse& use) override {
        KorSoldier* user = use.user();
        int32_t pos = combat().GetBackLastGridByRange(user);
        // The record is opened before the step, so it stands ahead of the move. Both buffs below
        // go into it.
        KorDamage& wd = use.info.add(user);
        // The step needs a free cell behind, no MaBi, no ChanRao and the ability to walk. The
        // awake buff depends on this test alone, not on what dash answers.
        if (pos >= 0 && !user->HasBuff(BuffType::MaBi) && !user->HasBuff(BuffType::ChanRao) && user->CanWalk())
            dash(user, pos, KorMoveFlag::chetui, use.info);
        else if (IsAwake())
            giveInto(wd, cfg(rateParam), use.info, FromNobody);
        // Given in every case, with or without the step, and so is the card that follows.
        giveInto(wd, cfg(buffParam), use.info, FromNobody);
        actor(use)->AddSkillImpactBySkill(cfg(intParam), use.info, {KorSkillFlag::xiaohuiByUse});
    }
};

// ---- Eyes

// On cells it opens eyes. On a fighter it cleanses it and sends it to the eye with the most enemies around.
struct AoYouSkillImpact : ActorCard {
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* users) override {
        // As long as a free eye exists, a fighter is chosen to travel to it. Otherwise the card
        // goes on a cell, drawn from the most crowded ones, to open an eye there. With no such
        // cell it isn't played.
        if (!combat().GetMapGirdsByTypeEmpty(KorMapGirdType::eye).empty()) return ActorCard::OnAiChooseTarget(users);
        Cells crowded = combat().FimdMostEmptyMapGird(side());
        if (crowded.empty()) return {};
        return playAt(nullptr, drawFrom(crowded)->mapPos);
    }
    void OnUseSkill(CardUse& use) override {
        // Whether there is a user decides between the two uses; a play on cells has none.
        if (use.user()) return travel(use.user(), use.info);
        // Positions outside the grid give no cell and are passed over. The others still get their
        // eye.
        for (int32_t pos : use.param.targetPos)
            if (KorMapGird* cell = combat().GetKorMapGird(pos))
                combat().SetMapGrid(cell, KorMapGirdType::eye, soldier, use.info, cfg(countParam));
    }

private:
    void travel(KorSoldier* user, KorBaseInfo& info) {
        // The cleansing comes first and so happens even if there is no eye to travel to.
        combat().ClearNegativeBuff(user, user, info, 0, nullptr);
        int32_t pos = combat().FimdMostEmptyMapGirdByType(side(), KorMapGirdType::eye);
        if (pos < 0) return;
        // If the move isn't made, the buff and the second cleansing go into the record that came
        // in.
        KorBaseInfo& arrival = recordOf(user->PerformMove(pos, KorMoveFlag::transfer, {}, info, user), info);
        give(user, cfg(buffParam), arrival, FromNobody);
        combat().ClearNegativeBuff(nullptr, user, arrival, 0, nullptr);
    }
};

// Charges from eye to eye and cuts who stands beside the way. An eye that served an attack closes.
struct JianRenSkillImpact : SkillCard {
    void OnInit() override {
        // The flag is set here and again after each use, so the card has it both before its first
        // use and after every later one.
        SetMpEx(-cfg(intParam));
        SetFlag(KorSkillFlag::keepmpex);
    }
    bool IsLegalUseParam(const KorSkillUseParam& param, std::optional<UseSkillFailedType>& tips) override {
        // The same rule holds for a player's choice and for the computer's: the fighter must be
        // able to walk and be movable. Null is refused as well.
        return isFree(param.tarSoldier) && SkillCard::IsLegalUseParam(param, tips);
    }
    bool IsLegalAISoldier(KorSoldier* s) override { return SkillCard::IsLegalAISoldier(s) && isFree(s); }
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* given) override {
        if (!given) return {};
        Soldiers best = combat().found<KorSoldier*>();
        int32_t most = 0;
        // Keeps everybody who ties for the most victims. With 2, 3, 3 and 1 the second and third
        // remain. A way to an eye without victims counts as 0 and is kept until somebody offers
        // more.
        for (KorSoldier* s : *given) {
            Way way = bestWay(s);
            if (!way.eye || way.victims.size() < most) continue;
            if (way.victims.size() > most) best.clear(), most = way.victims.size();
            best.add(s);
        }
        return SkillCard::OnAiChooseTarget(&best);
    }
    void OnUseSkill(CardUse& use) override {
        KorBaseInfo& info = cast(use.user(), use.info).info;
        // At most countParam charges, fewer if no eye can be reached from where the last one
        // ended. All go into one cast.
        for (int32_t n = cfg(countParam); n > 0 && chargeOnce(use.user(), info); --n) {
        }
        SetFlag(KorSkillFlag::keepmpex);
    }

private:
    struct Way {
        KorMapGird* eye = nullptr;
        Soldiers victims;
    };
    static bool isFree(const KorSoldier* s) { return s && s->CanWalk() && s->CanBeMove(); }
    Way bestWay(const KorSoldier* s) const {
        Way way;
        // The eye is filled in by reference and stays null if none is found. The victims belong to
        // the way to that very eye.
        way.victims = combat().FindMostSoldierByGridEyeLine(s, s->PosRow(), s->PosCol(), SoldierCamp::enemy, way.eye);
        return way;
    }
    bool chargeOnce(KorSoldier* user, KorBaseInfo& info) {
        // Searched anew for each charge, because the user stands elsewhere and eyes may have
        // closed.
        Way way = bestWay(user);
        if (!way.eye) return false;
        KorBaseInfo& charge =
            recordOf(user->PerformMove(way.eye->mapPos, KorMoveFlag::chongfeng, {}, info, user), info);
        // A charge past nobody counts too: the eye stays open and the next charge may follow.
        if (way.victims.empty()) return true;
        // Remembered after the move, to undo any turn the attack makes toward its victim. The user
        // ends up looking along its charge.
        int32_t facing = user->dir;
        // Closes before the attack begins, so nothing in the attack still finds an eye here.
        combat().SetMapGrid(way.eye, KorMapGirdType::none, nullptr, charge);
        attackInto(user, way.victims[0], charge, [&](Blow blow) { hitAtOnce(user, way.victims, blow.info); });
        user->SetDir(facing);
        return true;
    }
};

// ---- Moving the target

// Drives the target off its cell and takes it: after an attack, or after a buff.
template <bool attacks> struct Displacing : SkillCard {
    bool IsLegalAISoldier(KorSoldier* s) override {
        return s && s->FindAttackTarget() && SkillCard::IsLegalAISoldier(s);
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = user->FindAttackTarget();
        // A use without a target does nothing, neither attack nor buff nor move.
        if (!target) return;
        if (attacks)
            user->PerformOnceAttack(target, use.info, {.skill = this});
        else
            giveFor(user, target, cfg(buffParam), use.info, NoCause);
        // The free cells are looked up only now, after the attack or buff may have changed the
        // grid. If there are none, the target keeps its cell and what was done to it stands.
        if (List<int32_t> free = combat().GetPositionsByRange(target); !free.empty())
            user->Displace(target, drawFrom(free), attacks ? KorMoveFlag::move : KorMoveFlag::chetui, use.info);
    }
};

// Throws the nearest enemy ahead into the farthest corner and locks it up there.
struct PrisonSkillImpact : SkillCard {
    Soldiers GetDirectSkillTargets(KorSoldier* user) override {
        Soldiers list = SkillCard::GetDirectSkillTargets(user);
        // The victim is added only if the base card names no targets. It is listed even if it
        // can't be moved, which the use itself would turn down.
        if (KorSoldier* victim = list.empty() ? victimOf(user) : nullptr) list.add(victim);
        return list;
    }
    std::optional<KorSkillUseParam> OnAiChooseTarget(Soldiers* given) override {
        auto fits = [this](const KorSoldier* s) { return !s->IsDie() && s->IsCareerRace(skillData->needCareer); };
        // Without given fighters, all living ones of the side with the right career are
        // considered.
        Soldiers users = given ? usersFrom(given) : side()->select(fits);
        // Drops everybody for whom the use would come to nothing: no victim ahead that can be
        // moved, or no free corner to throw it into.
        users.removeIf([this](KorSoldier* s) { return !movableVictimOf(s) || combat().GetFarstEmptyPos(s) < 0; });
        return playOn(users.empty() ? nullptr : GetAITarget(users, *this));
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *victim = movableVictimOf(user);
        int32_t pos = combat().GetFarstEmptyPos(user);
        // Both are settled before the cast, so a use that can't work leaves no record.
        if (!victim || pos < 0) return;
        KorBaseInfo& info = cast(user, use.info, victim).info;
        KorActionMove* flight = victim->PerformMove(pos, KorMoveFlag::jifei, {}, info, user);
        // The buff doesn't depend on the flight. If none was made, it goes into the record of the
        // cast.
        give(victim, cfg(buffParam), recordOf(flight, info), After | FromNobody);
    }

private:
    KorSoldier* victimOf(const KorSoldier* s) const {
        Cells ahead = combat().found<KorMapGird*>();
        eachCell(combat(), {combat(), s, true}, [&](KorMapGird* cell) { ahead.add(cell); });
        return combat().GetFarstSoldierByGrids(s, SoldierCamp::enemy, ahead, false);
    }
    // Looks at the one victim that victimOf picks. If that one can't be moved, no other is tried
    // in its place.
    KorSoldier* movableVictimOf(const KorSoldier* s) const {
        KorSoldier* victim = victimOf(s);
        return victim && victim->CanBeMove() ? victim : nullptr;
    }
};

// The hook drags its target in until somebody is in the way. One that can't come a step is torn instead.
struct FuLuSkillImpact : SkillCard {
    bool CanUseByAI() override {
        const Soldiers& all = side()->soldiers;
        // Takes one living fighter with the right career and a target in reach.
        return std::any_of(all.begin(), all.end(), [this](KorSoldier* s) {
            return !s->IsDie() && s->IsCareerRace(skillData->needCareer) && FindAttackTarget(s);
        });
    }
    void OnUseSkill(CardUse& use) override {
        KorSoldier *user = use.user(), *target = FindAttackTarget(user);
        if (!target) return;
        // wayIn reads this facing to find the cell in front of the user, so the turn must come
        // before it.
        user->SetDir(GetDir(user, target));
        // A fighter with a range of 1 next to its target makes a plain attack without this card,
        // and nothing is dragged. With a range of 3 the hook is used even on a neighbour.
        bool atHand = user->AttackRange <= 1 && user->GetDistance(target) < 2;
        KorActionAttack* made = user->PerformOnceAttack(target, use.info, {.skill = atHand ? nullptr : this});
        if (atHand || !made || !target->CanBeMove()) return;
        List<XyNode> way = wayIn(target, user);
        // The last cell of the way is where the drag ends. No way at all, or one that ends on the
        // target's own cell, means it can't come a step, and it pays with a share of its MaxHp.
        if (!way.empty() && way.back().mapPos != target->MapPos())
            target->PerformMove(way.back().mapPos, KorMoveFlag::jitui, way, made->info, user);
        else
            harm(target, percent(target->MaxHp(), cfg(countParam)), made->info, user);
    }

private:
    List<XyNode> wayIn(const KorSoldier* target, const KorSoldier* user) const {
        List<XyNode> way = combat().found<XyNode>();
        int32_t row = user->PosRow() + dirRow[user->dir], col = user->PosCol() + dirCol[user->dir];
        // The goal is the cell right in front of the user. If that lies off the grid, the empty
        // way leads to the harm above.
        if (!target->cell() || !combat().GetKorMapGird(row, col)) return way;
        FindPath::Find(target->PosRow(), target->PosCol(), GetDir(target->PosRow(), target->PosCol(), row, col), row,
                       col, combat().mapRowCount, combat().mapColCount, way);
        // Starts at 1 because the first cell is the target's own, which it occupies itself. The
        // first taken cell cuts off the rest: with cell 3 of 0 to 4 taken, 0 to 2 remain and the
        // target stops at 2.
        for (int32_t i = 1; i < way.size(); ++i)
            if (!combat().IsEmptyPosition(way[i].mapPos)) way.cutTo(i);
        return way;
    }
};

}  // namespace

// Displacing is entered twice, once for each form: true attacks before it displaces, false gives a
// buff. ChargeCard is only a base and has no entry.
void addMovementCards(Registry& r) {
    r.add<ChongFengSkillImpact>(SkillType::ChongFeng);
    r.add<JiFeiRangSkillImpact>(SkillType::JiFeiRang);
    r.add<DieYingZhanSkillImpact>(SkillType::DieYingZhan);
    r.add<TiaoYueSkillImpact>(SkillType::TiaoYue);
    r.add<ChongFengZiBaoSkillImpact>(SkillType::ChongFengZiBao);
    r.add<ShanXianSkillImpact>(SkillType::ShanXian);
    r.add<MoveBackSkillImpact>(SkillType::MoveBack);
    r.add<AoYouSkillImpact>(SkillType::AoYou);
    r.add<JianRenSkillImpact>(SkillType::JianRen);
    r.add<Displacing<true>>(SkillType::QuZhu);
    r.add<Displacing<false>>(SkillType::QuZhuTwo);
    r.add<PrisonSkillImpact>(SkillType::Prison);
    r.add<FuLuSkillImpact>(SkillType::FuLu);
}

}  // namespace Korvane
