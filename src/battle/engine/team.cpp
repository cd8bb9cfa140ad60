/*
 * Runs one side of a battle: it places and starts the fighters, searches them, adds up what team
 * buffs give and passes events on. StartCombat gathers the fighters from the players, arranges
 * them and only then starts each, since starting reads the place that arranging settled. The
 * team's soldiers are a second list beside those of the players, so whoever joins or leaves has to
 * be changed in both. Buff shares come from a list of givers that is rebuilt only when the stats
 * have gone stale.
 */
#include "battle/engine/team.h"

#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"

namespace Korvane {

KorTeam::KorTeam(Arena& a, KorCombat& c)
    : KorBuffUser(a, false), player(a), skills(a), soldiers(a), utilsSoldiers(a), givers(a) {
    winCombat = &c;
    guard = &c.guard;
}

// ---- Set-up

void KorTeam::gatherSoldiers() {
    // Emptied first, so GetLineups and StartCombat can both gather without listing anyone twice.
    soldiers.clear();
    for (const KorPlayer* p : player) soldiers.addAll(p->soldiers);
}

// Everyone on a cell of its own: who stands outside the side's half, or where another stands, takes the next free
// place in formation order. For whom none is left there is no battle.
void KorTeam::arrange() {
    // An odd middle column goes to the right side: of 9 columns the left gets 4 and the right 9 -
    // 4 = 5, which with 5 rows makes 20 and 25 places.
    int32_t columns = combat().mapColCount / 2;
    if (!isLeft) columns = combat().mapColCount - columns;
    int32_t places = columns * combat().mapRowCount;
    std::array<bool, maxCells> taken{};
    // They wait for a second pass, so that nobody displaced takes a place that a later fighter in
    // the list rightly holds. Of two with the same place, the earlier keeps it.
    Soldiers homeless = combat().found<KorSoldier*>();
    for (KorSoldier* s : soldiers) {
        bool fits = s->combatPos >= 0 && s->combatPos < places && !taken[s->combatPos];
        if (fits)
            taken[s->combatPos] = true;
        else
            homeless.add(s);
    }
    for (KorSoldier* s : homeless) {
        // The search starts at the wanted place, or at 0 if that is outside, and wraps round: with
        // 20 places and 18 and 19 taken, it goes on at 0.
        int32_t first = s->combatPos >= 0 && s->combatPos < places ? s->combatPos : 0, at = 0;
        while (at < places && taken[(first + at) % places]) ++at;
        if (at < places) {
            s->combatPos = (first + at) % places;
            taken[s->combatPos] = true;
        } else {
            // All places were tried. The fighter leaves both lists, or the next gathering would
            // bring it back.
            soldiers.remove(s);
            s->player()->soldiers.remove(s);
        }
    }
}

void KorTeam::StartCombat() {
    for (const KorSkillData* data : skills)
        if (KorSkillImpact* card = combat().effects.GetSkillImp(nullptr, this, *data))
            for (KorPlayer* p : player) p->teamSkillImps.add(card);  // one card for all
    gatherSoldiers();
    arrange();
    // Turns the combatPos that arrange() settled into a map position, so it can't come earlier.
    for (int32_t i = 0; i < soldiers.size(); ++i) soldiers[i]->StartCombat(isLeft);
}

List<KorTeam::Lineup> KorTeam::GetLineups() {
    // Gathers for itself, so it can be asked before the battle starts.
    gatherSoldiers();
    List<Lineup> list = combat().found<Lineup>();
    for (const KorSoldier* s : soldiers)
        for (CareerRace id : s->careerRace) {
            // A fighter counts once for each of its races, except cunming: fighters with A and B
            // and with A alone give A 2 and B 1.
            if (id == CareerRace::cunming) continue;
            auto known = std::find_if(list.begin(), list.end(), [=](const Lineup& l) { return l.id == id; });
            if (known != list.end())
                ++known->count;
            else
                list.add({id, 1});
        }
    return list;
}

// ---- Members

bool KorTeam::IsReady() const {
    // True for a side without players, as are the two checks that follow, the last one subject to
    // delayTime.
    return std::all_of(player.begin(), player.end(), [](const KorPlayer* p) { return p->isReady; });
}

bool KorTeam::IsFinish() const {
    return std::all_of(player.begin(), player.end(), [](const KorPlayer* p) { return p->isFinish; });
}

bool KorTeam::IsIgnoreReady() const {
    return delayTime < 1 &&
           std::all_of(player.begin(), player.end(), [](const KorPlayer* p) { return p->IsIgnoreReady(); });
}

void KorTeam::SetPlayerReady(bool on) {
    for (KorPlayer* p : player) p->isReady = on;
}

void KorTeam::SetPlayerFinish(bool on) {
    for (KorPlayer* p : player) p->isFinish = on;
}

KorPlayer* KorTeam::FindPlayer(int64_t id) const {
    for (KorPlayer* p : player)
        if (p->playerID == id) return p;
    return nullptr;
}

// ---- Fighters

KorSoldier* KorTeam::FindSoldier(int64_t id) const {
    for (const Soldiers* list : {&soldiers, &utilsSoldiers})
        for (KorSoldier* s : *list)
            if (s->soldierID == id) return s;
    return nullptr;
}

// The comparison serves as the index: 1 if this is the first team, otherwise 0. Both teams must be
// in teamList by then.
KorTeam* KorTeam::enemy() const { return combat().teamList[combat().teamList[0] == this]; }

Soldiers KorTeam::noSoldiers() const { return combat().found<KorSoldier*>(); }

Soldiers KorTeam::living() const {
    return select([](const KorSoldier* s) { return !s->IsDie(); });
}

Soldiers KorTeam::findable() const {
    return select([](const KorSoldier* s) { return s->CanFind(); });
}

Soldiers KorTeam::findable(CareerRace race) const {
    return select([=](const KorSoldier* s) { return s->IsCareerRace(race) && s->CanFind(); });
}

KorSoldier* KorTeam::FindRadomSoldier(bool careerFirst, CareerRace race) {
    Soldiers all = combat().found<KorSoldier*>(), ofRace = combat().found<KorSoldier*>();
    for (KorSoldier* s : soldiers) {
        if (!s->CanFind()) continue;
        all.add(s);
        if (careerFirst && s->IsCareerRace(race)) ofRace.add(s);
    }
    // Falls back to everyone findable if the race is not asked for or has nobody. Without
    // candidates the answer is null and no random number is drawn.
    const Soldiers& from = ofRace.empty() ? all : ofRace;
    return from.empty() ? nullptr : from[combat().Random(0, from.size())];
}

Soldiers KorTeam::FindSoldierByCareer(CareerRace career) {
    Soldiers list = combat().found<KorSoldier*>();
    for (KorSoldier* s : soldiers)
        if (s->CanFind() && s->Career() == career) list.add(s);
    listSort(list, [](KorSoldier* a, KorSoldier* b) {
        return order(b->GetProperty(PropertyType::Speed), a->GetProperty(PropertyType::Speed));
    });
    return list;
}

int32_t KorTeam::GetTeamSpeed() {
    int32_t speed = 0;
    // Everyone in the list counts, including those who can't be found.
    for (KorSoldier* s : soldiers) speed = wrapAdd(speed, s->GetProperty(PropertyType::Speed));
    return speed;
}

KorSoldier* KorTeam::GetADamageSoldier() const {
    if (!soldiers.empty()) return soldiers[0];
    return utilsSoldiers.empty() ? nullptr : utilsSoldiers[0];
}

// ---- Buffs

template <class Tell> void KorTeam::eachFindable(Tell tell) {
    // Walks by index because a told fighter may change the list. CanFind is asked right before
    // each call, so one who drops out through an earlier call is skipped.
    for (int32_t i = 0; i < soldiers.size(); ++i)
        if (soldiers[i]->CanFind()) tell(soldiers[i]);
}

void KorTeam::findGivers() {
    // Reads and clears the mark in one step; further calls return at once until the stats change
    // again.
    if (!std::exchange(stats.stale, false)) return;
    PropertyTypes& all = stats.asked = {};  // here all that any buff gives
    givers.clear();
    for (KorBuffImpact* b : buffImps)
        if (PropertyTypes given = b->given(); !given.empty()) givers.add(b), all.add(given);
}

bool KorTeam::isFor(const KorBuffImpact* buff, const KorSoldier* s) {
    CareerRace only = buff->EffectCareer();
    return only == CareerRace::None || s->IsCareerRace(only);
}

int32_t KorTeam::shareOfBuffs(KorSoldier* s, PropertyType type) {
    // Must come first, since it fills both the givers and the set of properties tested below.
    findGivers();
    int32_t total = 0;
    if (!stats.asked.has(type)) return total;
    // Without a fighter no career is checked: givers of 50 for all and 30 for one career make 80,
    // but only 50 for a fighter of another career.
    for (KorBuffImpact* b : givers)
        if (!s || isFor(b, s)) total = wrapAdd(total, b->stat(s, type, SoldierPropertyType::all));
    return total;
}

int32_t KorTeam::BuffMaxRoundEX(KorBuffImpact& buff) const { return buffImps.sum<&KorImpact::BuffMaxRoundEX>(buff); }

bool KorTeam::ProhibitXiaoHuiCard() const { return buffImps.anyTrue<&KorImpact::ProhibitXiaoHuiCard>(); }

KorBuffImpact* KorTeam::GetBuffImp(const KorBuffData& buff, KorSoldier* creater) {
    return combat().effects.GetBuffImp(nullptr, this, buff, creater);
}

void KorTeam::OnBuffChange(BuffChange& c) {
    eachFindable([&](KorSoldier* s) { s->OnTeamBuffChange(c); });
}

// ---- Cards and MP

template <class Draw> Cards KorTeam::joined(Draw draw) {
    // Draws from each player in turn; the cards stay in player order.
    Cards all = combat().found<KorSkillImpact*>();
    for (KorPlayer* p : player) all.addAll(draw(p));
    return all;
}

Cards KorTeam::GetFirstUseSkill() {
    return joined([](KorPlayer* p) { return p->GetFirstSkill(); });
}

Cards KorTeam::GetRoundSkill(List<KorAttrChange>& changes) {
    return joined([&](KorPlayer* p) { return p->GetRoundSkill(changes); });
}

Cards KorTeam::FindSkills(SkillType type) {
    return joined([=](KorPlayer* p) { return p->FindSkills(type); });
}

Cards KorTeam::GetCombatSkill(int32_t count, KorBaseInfo& info) {
    return joined([&](KorPlayer* p) { return p->GetCombatSkill(count, info); });
}

void KorTeam::AddCombatSkill(KorSkillImpact* skill, KorBaseInfo& info, bool ignoreCanUse) {
    if (!skill) return;
    for (KorPlayer* p : player) {
        // Each player is judged alone and gets the same card object, with a record of its own.
        // ignoreCanUse lifts only the CanUse test; a card already held is not added twice.
        if (!p->SoldierHasBuff(skill) || p->skillImps.has(skill) || (!ignoreCanUse && !skill->CanUse())) continue;
        p->skillImps.add(skill);
        // The record needs a fighter to hang on: the first one, or null if the side has none.
        KorDamage& wd = info.add(soldiers.empty() ? nullptr : soldiers[0]);
        wd.addCard().add(skill);
        OnGetSkill(skill, p, info, wd);
    }
}

void KorTeam::AddMp(int32_t value, List<KorAttrChange>& changes) {
    for (KorPlayer* p : player) p->AddMp(value, changes);
}

// ---- Hooks

void KorTeam::OnGetSkill(KorSkillImpact* skill, KorPlayer* player, KorBaseInfo& info, KorDamage& wd) {
    // The player's own reaction comes first and writes into the same record that the fighters and
    // team buffs then receive.
    player->MoJingOnGetSkill(skill, wd.attrs());
    CardGain gain{skill, info, wd};
    OnTeamGetSkill(gain);
}

void KorTeam::OnTeamGetSkill(CardGain& g) {
    // Fighters react before the team's buffs, and all share one CardGain, so later ones see what
    // earlier ones changed in it.
    eachFindable([&](KorSoldier* s) { s->OnTeamGetSkill(g); });
    tellBuffs<&KorImpact::OnTeamGetSkill>(g);
}

void KorTeam::OnAfterGetSkill(Rounds& rounds) {
    eachFindable([&](KorSoldier* s) { s->OnBeforeGetSkill(rounds); });
    tellBuffs<&KorImpact::OnBeforeGetSkill>(rounds);
}

void KorTeam::OnSoldierUseNature(KorSoldier* attacker, SkillNature nature, KorBaseInfo& info) {
    // Tells every fighter, even one who can't be found, unlike the hooks that go through
    // eachFindable.
    for (int32_t i = 0; i < soldiers.size(); ++i) soldiers[i]->OnNatureAttack(attacker, nature, info);
}

void KorTeam::OnSetMapGrid(TerrainChange& c) {
    eachFindable([&](KorSoldier* s) { s->OnSetMapGrid(c); });
}

}  // namespace Korvane
