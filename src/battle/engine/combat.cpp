/*
 * Builds a battle from its set-up, finds its parts by ID, keeps the grid in step with the fighters
 * and carries battle events to effects. The host adds teams, players and soldiers first;
 * InitCombat then makes the cells and puts the fighters on them. A fighter's place is held twice,
 * in its own position and in the cells with their bit masks, and the moves here write the cells
 * through stand. Effects enter and leave the event lists even while an event is being raised.
 */
#include "battle/engine/combat.h"

#include <algorithm>

namespace Korvane {

KorCombat::KorCombat(int64_t id, const KorHost& h, const Registry& r)
    : combatID(id), teamList(arena), host(h), effects(r), cells(arena), mSkillTeams(arena), listeners(arena) {
    for (List<KorImpact*>& e : events) e = List<KorImpact*>(arena);
}

// The guard starts afresh only at level 0. A control call made inside a running one goes on with
// the count it finds.
KorCombat::Control::Control(KorCombat& c) : combat(c), outer(c.guard) {
    ++c.controls;
    if (c.guard.levels == 0) c.guard.calls = 0, c.guard.stopped = false;
}

KorCombat::Control::~Control() {
    outer.met |= combat.guard.met;
    combat.guard = outer;
    // Callers further out may still hold records and search results, so only the outermost call
    // clears them.
    if (--combat.controls > 0) return;
    combat.records.clear();
    combat.scratch.clear();
}

// ---- Set-up

KorTeam& KorCombat::AddTeam(int64_t teamID, bool left) {
    KorTeam* t = arena.make<KorTeam>(arena, *this);
    t->teamID = teamID;
    t->isLeft = left;
    return *teamList.add(t);
}

KorPlayer& KorCombat::AddPlayer(KorTeam& side, int64_t playerID, std::string_view name) {
    KorPlayer* p = arena.make<KorPlayer>(arena, side);
    p->playerID = playerID;
    // The player keeps only a view of its name, so the characters must live as long as the battle.
    char* copy = static_cast<char*>(arena.take(name.size() + 1, 1));
    std::copy(name.begin(), name.end(), copy);
    p->name = {copy, name.size()};
    return *side.player.add(p);
}

KorSoldier& KorCombat::NewSoldier(KorPlayer& player) { return *arena.make<KorSoldier>(arena, player); }

KorSoldier& KorCombat::AddSoldier(KorPlayer& player) { return *player.soldiers.add(&NewSoldier(player)); }

bool KorCombat::InitCombat() {
    auto fits = [](int32_t n) { return n >= 1 && n <= 16; };
    // Existing cells mean that the battle has been set up already, so a second call is refused.
    if (!fits(mapRowCount) || !fits(mapColCount) || teamList.size() != 2 || !cells.empty()) return false;
    Control call(*this);
    // GetInstance counts down from here, so new IDs stay below those listed: with a lowest ID of
    // -500 the next is -501, with only positive ones -102.
    for (const KorTeam* t : teamList)
        for (const KorPlayer* p : t->player)
            for (const Soldiers* list : {&p->soldiers, &p->substitutes})
                for (const KorSoldier* s : *list) mInstance = std::min(mInstance, s->soldierID);
    for (int32_t row = 0; row < mapRowCount; ++row)
        for (int32_t col = 0; col < mapColCount; ++col)
            cells.add(arena.make<KorMapGird>(arena, *this, GetPosition(mapRowCount, row, col)));

    // The faster side opens the first card phase. The speeds are those of the lists as they stand now.
    for (KorTeam* t : teamList) {
        t->SetPlayerReady(false);
        mSkillTeams.add(t);
    }
    // On equal speed the side added first opens.
    if (teamList[1]->GetTeamSpeed() > teamList[0]->GetTeamSpeed()) mSkillTeams.reverse();
    if (teamList[0]->isLeft == teamList[1]->isLeft) teamList[1]->isLeft = !teamList[0]->isLeft;

    for (KorTeam* t : teamList) {
        t->StartCombat();
        for (int32_t i = 0; i < t->soldiers.size(); ++i) place(t->soldiers[i], t->soldiers[i]->MapPos());
    }
    // Both sides stand on the grid before the first of these calls, so effects can search it in
    // full.
    for (KorTeam* t : teamList) {
        for (int32_t i = 0; i < t->soldiers.size(); ++i) t->soldiers[i]->AfterStartCombat();
        t->tellBuffs<&KorImpact::AfterStartCombat>();
    }
    return true;
}

// ---- Who is there

KorTeam* KorCombat::FindTeam(int64_t id) const {
    for (KorTeam* t : teamList)
        if (t->teamID == id) return t;
    return nullptr;
}

// An ID of neither side yields the first team.
KorTeam* KorCombat::FindEnemy(int64_t teamID) const {
    for (KorTeam* t : teamList)
        if (t->teamID != teamID) return t;
    return nullptr;
}

KorPlayer* KorCombat::FindPlayer(int64_t id) const {
    for (const KorTeam* t : teamList)
        if (KorPlayer* p = t->FindPlayer(id)) return p;
    return nullptr;
}

KorSoldier* KorCombat::FindSoldier(int64_t id) const {
    for (const KorTeam* t : teamList)
        if (KorSoldier* s = t->FindSoldier(id)) return s;
    return nullptr;
}

const AttributeProtectSet* KorCombat::GetActorProperty(int64_t soldierID) const {
    const KorSoldier* s = FindSoldier(soldierID);
    return s ? &static_cast<const AttributeProtectSet&>(s->propertySet) : nullptr;
}

void KorCombat::QuerySoldierInfo(int64_t teamID, int64_t soldierID) {
    if (KorSoldier* s = FindSoldier(soldierID)) tellHost(&KorListener::actionSoldierInfo, *this, teamID, *s);
}

void KorCombat::QuerySoldierPropertyInfo(int64_t teamID, int64_t soldierID) {
    if (KorSoldier* s = FindSoldier(soldierID)) tellHost(&KorListener::actionSoldierPropertyInfo, *this, teamID, *s);
}

void KorCombat::QueryAllSkillInfo(int64_t teamID) {
    if (KorTeam* t = FindTeam(teamID)) tellHost(&KorListener::actionAllSkillInfo, *this, *t);
}

// ---- Where they stand. A protector's place on the grid is its home, not where it stands in.

static int32_t home(const KorSoldier* s) { return s->oldPos >= 0 ? s->oldPos : s->MapPos(); }

// The position alone proves nothing, as another fighter may have taken the cell since.
bool KorCombat::isOnGrid(const KorSoldier* s) const {
    const KorMapGird* cell = GetKorMapGird(home(s));
    return cell && cell->soldier == s;
}

// A null fighter empties the cell. The bit is cleared in all three masks first, since the last
// occupant may have been of the other side. On a 5 by 8 grid, row 2, column 3 is place 2 << 3 | 3
// = 19, but map position 3 * 5 + 2 = 17.
void KorCombat::stand(KorMapGird* cell, KorSoldier* s) {
    judged = false;
    int32_t place = cell->PosRow() << rowBits() | cell->PosCol();
    uint64_t bit = uint64_t{1} << place % 64;
    cell->soldier = onCells[place] = s;
    for (Places& places : filled) places[place / 64] &= ~bit;
    if (!s) return;
    for (Places* places : {&filled[s->side() != teamList[0]], &filled[2]}) (*places)[place / 64] |= bit;
}

// Empties the booked cell and the home cell, each only if it still names this fighter; whoever has
// taken it over stays.
void KorCombat::lift(KorSoldier* s) {
    if (KorMapGird* booked = GetKorMapGird(std::exchange(s->bookedPos, -1)); booked && booked->soldier == s)
        stand(booked, nullptr);
    if (isOnGrid(s)) stand(GetKorMapGird(home(s)), nullptr);
}

void KorCombat::place(KorSoldier* s, int32_t pos) {
    // This must precede the change of oldPos and position, from which lift finds the cell to
    // empty.
    lift(s);
    if (s->strayedFrom < 0) s->strayedFrom = s->oldPos;
    s->oldPos = -1;
    s->SetMapPos(pos);
    if (KorMapGird* cell = GetKorMapGird(pos); cell && !s->adrift) stand(cell, s);
}

void KorCombat::setAdrift(KorSoldier* s) {
    lift(s);
    s->adrift = true;
}

void KorCombat::land(KorSoldier* s) {
    // While adrift is set, place would write no cell.
    s->adrift = false;
    if (!s->IsDie())
        place(s, freePlace(s->MapPos(), s));
    else if (!isTaken(s->MapPos(), s))
        place(s, s->MapPos());
}

void KorCombat::exchange(KorSoldier* a, KorSoldier* b) {
    // Both homes are read first because place changes them. The first move overwrites b's cell
    // with a; the second then leaves that cell alone, as it no longer names b.
    int32_t posA = home(a), posB = home(b);
    place(a, posB);
    place(b, posA);
}

// Positions stay as they were, so until a fighter follows, isOnGrid is false for it unless both
// share a home. Both must have a home on the grid, as stand needs a cell.
void KorCombat::bookExchange(KorSoldier* a, KorSoldier* b) {
    a->bookedPos = home(b);
    b->bookedPos = home(a);
    for (KorSoldier* s : {a, b}) stand(GetKorMapGird(s->bookedPos), s);
}

// ---- Battle events

void KorCombat::join(KorImpact* e) {
    if (e->soldier) e->soldier->heard.add(e->impactClass->hooks);
    e->impactClass->events.each([&](Event event) { events[static_cast<size_t>(event)].add(e); });
}

void KorCombat::leave(KorImpact* e) {
    e->impactClass->events.each([&](Event event) {
        List<KorImpact*>& list = events[static_cast<size_t>(event)];
        int32_t at = list.find(e);
        // Erasing would shift the entries under a running raise: if A leaves A, B, C during its
        // own call, B would move to index 0 and be skipped. A null keeps the indices until the
        // outermost raise ends.
        if (at >= 0) list[at] = nullptr, gaps.add(event);
    });
    if (raising == 0 && !gaps.empty()) closeGaps();
}

void KorCombat::closeGaps() {
    gaps.each([this](Event e) { events[static_cast<size_t>(e)].removeIf([](const KorImpact* one) { return !one; }); });
    gaps = {};
}

// With nobody listening the buff is let through.
bool KorCombat::actionBeforeAddBuff(BuffGate& g) {
    return eachListener(Event::actionBeforeAddBuff, [&](KorImpact* e) { return e->actionBeforeAddBuff(g); });
}

void KorCombat::OnSoldierFuHuoClearBuff(KorSoldier* s, KorBaseInfo& info) {
    raise<&KorImpact::actionSoldierFuHuoClearBuff>(s, info);
}

}  // namespace Korvane
