// A fighter's part of a round, and every way it changes its cell.
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

// The early return keeps rounds in which nothing runs out from making a damage record. Otherwise
// OnBuffRound fills the record, and appendFilled gets it afterwards.
void KorSoldier::tickBuffs(BuffRoundType type, KorBaseInfo& info) {
    if (!runsOut(type)) return;
    KorDamage& wd = info.make(this);
    OnBuffRound(type, wd, info);
    info.appendFilled(wd);
}

// ---- Round

// A fighter in the other world hears of the round only through the buff that sent it there.
template <auto hook> void KorSoldier::tellRound(KorRoundInfo& info) {
    if (CanFind())
        buffImps.tell<hook>(guard(), info);
    else if (KorBuffImpact* gate = GetBuffImpact(BuffType::YiJieZhiMen))
        (gate->*hook)(info);
}

void KorSoldier::BeforeEnterRound(KorRoundInfo& info) {
    if (IsDie()) return;
    tellRound<&KorImpact::OnBeforeEnterRound>(info);
    tellAbilities<&KorImpact::OnBeforeEnterRound>(info);
}

// The recovery comes before the hooks, and what it sets off can leave the fighter dead, so IsDie
// is asked a second time before anything is told.
void KorSoldier::EnterRound(KorRoundInfo& info) {
    if (IsDie()) return;
    recoveryMp = 0;
    if (int32_t heal = propertySet.GetAttributeValue(PropertyType::RoundRecoveryHp); heal > 0) {
        KorDamage& wd = info.make(this);
        wd.SetFlag(KorDamageFlag::zhiliao);
        // Negative hp is healing: a recovery of 50 is recorded as -50.
        wd.hp = -heal;
        OnRecovery(wd, info);
        if (IsDie()) return;
    }
    tellRound<&KorImpact::OnEnterRound>(info);
    if (!AbilityEffect()) return;
    // Counts extra runs on top of the normal one: with 2, an ability runs three times before the
    // next ability gets its turn. The stop flag is read before every run, and returning it ends
    // the walk too.
    int32_t more = GetExEnterroundTime();
    abilityImps.walk<&KorImpact::OnEnterRound>([&](KorAbilityImpact* a) {
        for (int32_t i = 0; i <= more && !guard().stopped; ++i) {
            guard().call();
            a->OnEnterRound(info);
        }
        return guard().stopped;
    });
}

void KorSoldier::AfterEnterRound(KorRoundInfo& info) {
    // Unlike tellRound, this does not fall back to the gate buff, so a fighter that cannot be
    // found hears of this step through its abilities alone.
    if (CanFind()) buffImps.tell<&KorImpact::OnAfterEnterRound>(guard(), info);
    tellAbilities<&KorImpact::OnAfterEnterRound>(info);
}

void KorSoldier::ExitRound(KorRoundInfo& info) {
    // Running buffs down can kill the fighter, so this has to come before the IsDie check that
    // guards the exit hooks. The mana below lies outside that check and goes to the side either
    // way.
    tickBuffs(BuffRoundType::turn, info);
    if (!IsDie()) {
        tellRound<&KorImpact::OnExitRound>(info);
        tellAbilities<&KorImpact::OnExitRound>(info);
    }
    if (int32_t mp = propertySet.GetAttributeValue(PropertyType::SkillRoundMp); mp > 0)
        side()->AddMp(mp, info.add(this).attrs());
}

void KorSoldier::OnUseSkillRound(KorRoundInfo& info) { tickBuffs(BuffRoundType::skill, info); }

int32_t KorSoldier::GetExEnterroundTime() const {
    return CanFind() ? buffImps.sum<&KorImpact::GetExEnterroundTime>() : 0;
}

// The sum is added to a base of one: impacts worth 2 give three actions, and a sum of -1 gives
// none.
int32_t KorSoldier::GetActionCount() const { return wrapAdd(1, sum<&KorImpact::GetActionCount>()); }

// ---- Actions

void KorSoldier::ActionRound(KorRoundInfo& info) {
    // The count is read once, so an impact gained during one action does not lengthen the loop
    // already running.
    for (int32_t i = 0, n = GetActionCount(); i < n && !guard().stopped; ++i) {
        Action action(*this);
        // Comes before CanGoTurn, so an action that the fighter has to sit out still counts
        // against its buffs.
        tickBuffs(BuffRoundType::action, info);
        if (CanGoTurn()) act(info, 100, true);
    }
}

// An action outside the normal sequence: it ticks no action buffs, and passing false to act skips
// the last search for a target after a move.
void KorSoldier::ActionOnce(KorBaseInfo& info, int32_t atkRate) {
    Level level(guard());
    if (!level) return;
    Action action(*this);
    if (CanGoTurn()) act(info, atkRate, false);
}

// Attacks at once if somebody can be attacked from here; otherwise moves and then attacks if the
// move has made that possible.
void KorSoldier::act(KorBaseInfo& info, int32_t atkRate, bool inRound) {
    if (KorSoldier* near = FindAttackTarget()) return PerformRoundAttack(near, info, atkRate);
    if (!CanWalk() || IsSpecialAttack(info)) return;

    KorSoldier* target = nullptr;
    List<XyNode> path = combat().found<XyNode>();
    // Fills in both the target meant to be attacked from the new cell and the path there. A
    // negative result means there is nowhere to go, and the action ends.
    int32_t pos = combat().GetMovePosition(this, target, path);
    if (pos < 0) return;
    bool jumps = Career() == CareerRace::cike;
    if (jumps) {
        // An assassin walks where it can get there on foot.
        List<XyNode> walk = combat().found<XyNode>();
        // A path of exactly MoveRange nodes is still walked: with a range of 3, three nodes are
        // walked and four are jumped. The walked path then replaces the one found for the jump.
        if (CanWalk(mMapPos, pos, walk) && walk.size() <= MoveRange) jumps = false, path = std::move(walk);
    }
    PerformMove(pos, jumps ? KorMoveFlag::jump : KorMoveFlag::move, path, info, nullptr, true);

    // The move may have ended on another cell, because of a trap or because the goal was taken, so
    // the target chosen for pos no longer counts.
    if (mMapPos != pos && CanGoTurn()) target = FindAttackTarget();
    KorSoldier* marked = jumps ? FindCiKeMarkAttack() : nullptr;
    if (marked) target = marked;
    if (!target && inRound && CanGoTurn()) target = FindAttackTarget();
    if (!target || !CanGoTurn()) return;
    if (HasAbility(AbilityType::EYun))
        if (KorSoldier* demon = FindAttackTarget(); demon && demon->IsCareerRace(CareerRace::emo)) target = demon;
    PerformRoundAttack(target, info, atkRate);
}

bool KorSoldier::IsSpecialAttack(KorBaseInfo& info) {
    return (AbilityEffect() && abilityImps.anyTrue<&KorImpact::SpecialAttackType>(info)) ||
           (CanFind() && buffImps.anyTrue<&KorImpact::SpecialAttackType>(info));
}

// ---- Moves

bool KorSoldier::CanWalk(int32_t start, int32_t end, List<XyNode>& path) {
    // A cell number is split by mapRowCount into remainder and quotient: with 5, cell 13 becomes 3
    // and 2. CanFind is asked last, so path may be filled although the result is false.
    int32_t rows = combat().mapRowCount;
    return FindPath::Find(
               start % rows, start / rows, dir, rows, combat().mapColCount, [=](int32_t pos) { return pos == end; },
               [&](int32_t pos) { return combat().IsEmptyPosition(pos); }, path) &&
           CanFind();
}

// Returns null if no move was made: the fighter is there already, the nesting guard refuses, or
// makeRoom finds the cell blocked.
KorActionMove* KorSoldier::PerformMove(int32_t pos, KorMoveFlag flag, const List<XyNode>& path, KorBaseInfo& info,
                                       KorSoldier* from, bool canBeStop) {
    Level level(guard());
    if (pos == mMapPos || !level) return nullptr;
    // A copy of its own, because a trap may shorten it while the caller's path has to stay whole.
    List<XyNode> way = path.copy(*info.arena);
    if (canBeStop)
        for (int32_t i = 0; i < way.size(); ++i) {
            // A trap ends the way, whoever laid it.
            const KorMapGird* cell = combat().GetKorMapGird(way[i].mapPos);
            if (!cell || cell->bombGridType != KorMapBombGirdType::xianjingbomb || cell->mapPos == mMapPos) continue;
            pos = cell->mapPos;
            // Cutting the list also ends the loop, since i + 1 is now its size. With four nodes
            // and a trap on the second, two nodes remain and pos is the trap's cell.
            way.cutTo(i + 1);
        }

    // Prepared here but added to the actions further down, so a refused move leaves no entry.
    auto& move = info.prepare<KorActionMove>(this, pos, flag, way);
    int32_t old = mMapPos;
    if (!makeRoom(pos, flag, move.info)) return nullptr;
    OnLeaveMapGird(old, move.info);
    if (flag != KorMoveFlag::changesoldier && combat().isTaken(pos, this)) {  // through what its leaving has caused
        // If no free cell is left the fighter stays where it is, and targerPos is corrected so
        // that the record shows where it really ended.
        int32_t near = combat().freePlace(pos, this);
        pos = move.targerPos = near < 0 ? mMapPos : near;
    }
    combat().place(this, pos);
    OnEnterMapGird(pos, move.info);
    // With these two flags the fighter keeps facing the way it did before.
    if (flag != KorMoveFlag::jitui && flag != KorMoveFlag::chetui)
        SetDir(Korvane::GetDir(combat().mapRowCount, old, pos));
    info.actions.add(&move);
    OnPassMapGird(way, pos, old, move);
    Move m{this, old, pos, way, move.info, flag, from};
    OnMove(m);
    return &move;
}

// False: somebody stays in the way. A master that falls back onto its own clone takes it in at once; one that the card
// sends there does so after the move.
bool KorSoldier::makeRoom(int32_t pos, KorMoveFlag flag, KorBaseInfo& info) {
    // The order of the checks matters: a stranger or a LingTi blocks under every flag,
    // changesoldier may share the cell with the clone for now, and chetui needs the Illusion card
    // to clear it.
    if (!combat().isTaken(pos, this)) return true;
    KorSoldier* clone = combat().GetKorMapGird(pos)->soldier;
    if (clone->Master != this || clone->IsLingTi()) return false;
    if (flag == KorMoveFlag::changesoldier) return true;
    const KorSkillImpact* card = flag == KorMoveFlag::chetui ? player()->FindSkill(SkillType::Illusion) : nullptr;
    if (card) TakeInClone(clone, *card, info);
    return card;
}

void KorSoldier::TakeInClone(KorSoldier* clone, const KorSkillImpact& card, KorBaseInfo& info) {
    KorImpact::devour(clone, info, this);
    KorDamage& heal = info.make(this, this);
    // Negated to make it healing: a share of 60 becomes hp -60. The buff gets this same record
    // before the recovery uses it, so it must be filled by then.
    heal.hp = wrapSub(0, percent(GetProperty(PropertyType::PhysicalAttack), card.cfg(rateParam)));
    AddBuff(this, card.cfg(buffParam), 1, &heal, nullptr, info);
    if (!IsDie()) OnRecovery(heal, info);
}

void KorSoldier::Displace(KorSoldier* other, int32_t pos, KorMoveFlag flag, KorBaseInfo& info) {
    int32_t its = other->mMapPos;
    if (combat().isTaken(its, other)) return;  // it died, and another has come there
    // Both are set adrift first because PerformMove refuses a cell that somebody else holds, and
    // this fighter is about to enter the other's. They land once both moves are over.
    combat().setAdrift(this);
    combat().setAdrift(other);
    PerformMove(its, flag, {}, info);
    other->PerformMove(pos, KorMoveFlag::chetui, {}, info, this);
    combat().land(this);
    combat().land(other);
}

KorActionMove* KorSoldier::PerformChangePosMove(int32_t pos, KorMoveFlag flag, const List<XyNode>& path,
                                                KorBaseInfo& info) {
    // Records the action without moving anybody or telling any hook.
    if (flag == KorMoveFlag::nochangepos) return &info.act<KorActionMove>(this, pos, flag, path);
    const KorMapGird* cell = combat().GetKorMapGird(pos);
    KorSoldier* other = cell ? cell->soldier : nullptr;
    if (flag != KorMoveFlag::changepos || pos == mMapPos || !other || !combat().isOnGrid(this)) return nullptr;

    auto& move = info.prepare<KorActionMove>(this, pos, flag, path);
    int32_t old = mMapPos;
    // Both leave before the exchange and both enter after it, so no enter hook runs while just one
    // of them has changed cells. The two share a single move record.
    OnLeaveMapGird(old, move.info);
    other->OnLeaveMapGird(pos, move.info);
    combat().exchange(this, other);
    OnEnterMapGird(pos, move.info);
    other->OnEnterMapGird(old, move.info);
    info.actions.add(&move);
    OnPassMapGird(path, pos, old, move);
    other->OnPassMapGird(path, old, pos, move);
    Move theirs{other, pos, old, path, move.info, flag, nullptr};
    other->OnMove(theirs);
    Move ours{this, old, pos, path, move.info, flag, nullptr};
    OnMove(ours);
    return &move;
}

KorActionMove* KorSoldier::PerformBookedMove(KorMoveFlag flag, KorBaseInfo& info, KorSoldier* from) {
    if (bookedPos < 0) return nullptr;
    KorActionMove* move = PerformMove(bookedPos, flag, {}, info, from);
    if (const KorMapGird* booked = combat().GetKorMapGird(bookedPos); booked && booked->soldier == this)
        combat().place(this, bookedPos);  // no move was made, but the cell is its only one
    // The booking is used up whether or not a move came of it; a later call without a new booking
    // returns null.
    bookedPos = -1;
    return move;
}

void KorSoldier::OnPassMapGird(const List<XyNode>& path, int32_t nowpos, int32_t oldpos, KorActionMove& move) {
    if (nowpos < 0 || oldpos < 0) return;
    Cells passed = combat().found<KorMapGird*>();
    auto pass = [&](int32_t pos) {
        KorMapGird* cell = combat().GetKorMapGird(pos);
        if (!cell) return;
        passed.add(cell);
        cell->SoliderPassGird(this, move);
        cell->SoliderPassBombGird(this, move);
    };
    if (!path.empty()) {
        for (const XyNode& node : path) pass(node.mapPos);
    } else {
        // Without a path: along a row or column from the lower end, otherwise only both ends.
        int32_t rows = combat().mapRowCount, low = std::min(oldpos, nowpos), high = std::max(oldpos, nowpos);
        // With 5 to a row, 11 to 14 share a quotient and step by 1; 3 to 13 share a remainder and
        // step by 5 over 3, 8 and 13; 6 to 13 share neither, so the step is 0.
        int32_t step = low / rows == high / rows ? 1 : low % rows == high % rows ? rows : 0;
        if (step)
            for (int32_t pos = low; pos <= high; pos += step) pass(pos);
        else
            pass(oldpos), pass(nowpos);
    }
    // Told once for the whole way, after the cells have had their own calls one by one.
    if (!passed.empty()) OnPassGrid(passed, move.info);
}

}  // namespace Korvane
