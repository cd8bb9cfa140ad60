// A war in the goddess tower. Mobs are born on the cell behind their nest, or in it while a team stands there, and take
// the first road of each cell.
#include "sample/server/battle/battles.h"
#include "sample/server/goddess/goddess.h"
#include "sample/server/stock.h"
#include "schema/tables/goddess_rows.wire.h"

namespace sample {
namespace {

using NFMsg::MsgGoddessMob;
using NFMsg::MsgGoddessTeam;

constexpr int fullHp = 10000, statueCell = 2, nestCell = 3;

int cellAfter(int cell) { return numbers(row<game::GoddessMapData>(cell)->roads).at(0); }
int combatOf(const MsgGoddessMob& mob) { return row<game::GoddessCombatData>(mob.config)->combatID; }

GoddessTower* atWar(Session& session, std::int64_t id) {
    GoddessTower& own = session.player->of<GoddessTower>();
    return id != 0 && own.war.warid == id ? &own : nullptr;
}

void endWar(GoddessTower& own) {
    own.war = {.teams = own.war.teams};
    for (MsgGoddessTeam& team : own.war.teams) team.map_pos = team.pilao = 0;
    own.lost.clear();
    own.bound.clear();
}

const Answer<NFMsg::GoddessStartWarReq> startGoddessWar([](Session& session, const NFMsg::GoddessStartWarReq& request) {
    GoddessTower& own = session.player->of<GoddessTower>();
    const auto* floor = row<game::GoddessData>(request.configid);
    if (!floor || own.war.warid != 0 || floor->id != own.cleared + 1) return;
    own.war = {.warid = ++own.wars, .teams = own.war.teams, .curRound = 1, .goddess_hp = floor->hp, .floor = floor->id};
    own.sendHeroes(session);
    session.send(NFMsg::GoddessStartWarAck{own.war.warid});
});

const Answer<NFMsg::GoddessWarReq> continueGoddessWar([](Session& session, const NFMsg::GoddessWarReq& request) {
    GoddessTower* own = atWar(session, request.warid);
    if (!own) return;
    own->sendHeroes(session);
    session.send(own->war);
});

const Answer<NFMsg::GoddessGiveUpReq> giveUpGoddessWar([](Session& session, const NFMsg::GoddessGiveUpReq& request) {
    GoddessTower* own = atWar(session, request.warid);
    if (!own) return;
    endWar(*own);
    session.send(NFMsg::GoddessGiveUpAck{request.warid});
    session.send(NFMsg::GoddessWarOverAck{request.warid});
});

const Answer<NFMsg::GoddessSetTeamReq> placeGoddessTeam([](Session& session, const NFMsg::GoddessSetTeamReq& request) {
    GoddessTower* own = atWar(session, request.warid);
    if (!own || std::exchange(own->bound[request.index], true)) return;
    MsgGoddessTeam& team = own->team(request.index);
    team.map_pos = request.mappos;
    team.formation = request.formation;
    own->sendHeroes(session);
    session.send(NFMsg::GoddessSetTeamAck{.team = team});
});

// ---- fights

Fight fightOf(Player& player, const MsgGoddessTeam& team, const MsgGoddessMob& mob) {
    Fight what{.combat = combatOf(mob), .first = playerSide(player, team.formation), .second = mobSide(combatOf(mob))};
    for (Fighter& hero : what.first.fighters) hero.hpShare = fullHp - player.of<GoddessTower>().lost[hero.hero.id];
    std::erase_if(what.first.fighters, [](const Fighter& hero) { return hero.hpShare <= 0; });
    for (Fighter& monster : what.second.fighters) monster.hpShare = mob.HP;
    return what;
}

// A defender that is beaten has nobody left, and the mob takes its cell.
void settleFight(Session& session, GoddessTower& own, MsgGoddessTeam& team, MsgGoddessMob& mob,
                 const Outcome& outcome) {
    const bool overrun = team.map_pos != 0 && !outcome.won;
    for (const auto& [hero, share] : outcome.hpShares(0)) own.lost[hero] = overrun ? fullHp : fullHp - share;
    const std::map<std::int64_t, int> monsters = outcome.hpShares(1);
    int left = 0;
    for (const auto& [monster, share] : monsters) left += share;
    mob.HP = outcome.won ? 0 : std::max(1, left / int(monsters.size()));
    ++mob.pilao;
    ++team.pilao;
    if (overrun) mob.map_pos = team.map_pos;
    own.sendHeroes(session);
    session.send(NFMsg::GoddessCombatEndAck{own.war.warid, mob, team});
    if (overrun) team.map_pos = 0;
}

void dropBeatenMobs(GoddessTower& own) {
    std::erase_if(own.war.mobs, [](const MsgGoddessMob& mob) { return mob.HP <= 0; });
}

const Answer<NFMsg::GoddessCombatReq> attackGoddessMob([](Session& session, const NFMsg::GoddessCombatReq& request) {
    GoddessTower* own = atWar(session, request.warid);
    if (!own) return;
    const auto target = std::ranges::find(own->war.mobs, request.mobid, &MsgGoddessMob::id);
    if (target == own->war.mobs.end() || own->bound[request.teamIndex]) return session.send(NFMsg::KorCombatErrorAck{});
    fight(session, fightOf(*session.player, own->team(request.teamIndex), *target),
          [request](Session& session, const Outcome& outcome) {
              GoddessTower* own = atWar(session, request.warid);
              if (!own) return;
              const auto mob = std::ranges::find(own->war.mobs, request.mobid, &MsgGoddessMob::id);
              if (mob == own->war.mobs.end()) return;
              own->bound[request.teamIndex] = true;
              settleFight(session, *own, own->team(request.teamIndex), *mob, outcome);
              dropBeatenMobs(*own);
          });
});

// ---- the end of a round

void stepOf(Session& session, GoddessTower& own, MsgGoddessMob& mob) {
    const int next = cellAfter(mob.map_pos);
    if (row<game::GoddessMapData>(next)->posType == statueCell) {
        own.war.goddess_hp = std::max(0, own.war.goddess_hp - mob.live_count);
        return session.send(NFMsg::GoddessMobAttackAck{own.war.warid, mob, own.war.goddess_hp});
    }
    const auto team = std::ranges::find(own.war.teams, next, &MsgGoddessTeam::map_pos);
    if (team == own.war.teams.end())
        return session.send(NFMsg::GoddessMobMoveAck{mob.id, mob.map_pos = next, own.war.warid});
    const Outcome outcome = playOut(session.server, *session.player, fightOf(*session.player, *team, mob));
    if (!outcome.combat) return;
    session.send(NFMsg::GoddessCombatStartAck{own.war.warid, mob.id, team->configID});
    settleFight(session, own, *team, mob, outcome);
}

// Returns whether more will come in later rounds.
bool bearMobs(Session& session, NFMsg::GoddessWarAck& war) {
    std::vector<int> nests;
    for (const game::GoddessMapData& cell : rows<game::GoddessMapData>())
        if (cell.id / 100 == war.floor && cell.posType == nestCell) nests.push_back(cell.id);
    bool more = false;
    for (const game::GoddessCombatData& one : rows<game::GoddessCombatData>()) {
        more = more || (one.id / 100 == war.floor && one.round > war.curRound);
        if (one.id / 100 != war.floor || one.round != war.curRound) continue;
        const int nest = nests[std::size_t(war.mob_killed++) % nests.size()], before = cellAfter(nest);
        const bool held = std::ranges::count(war.teams, before, &MsgGoddessTeam::map_pos) > 0;
        war.mobs.push_back(
            {one.id, one.id, held ? nest : before, 0, fullHp, int(mobSide(one.combatID).fighters.size())});
        session.send(NFMsg::GoddessMobAddAck{.mob = war.mobs.back()});
    }
    return more;
}

void decideWar(Session& session, GoddessTower& own, bool won) {
    const game::GoddessData& floor = *row<game::GoddessData>(own.war.floor);
    const NFMsg::GoddessWarOverAck over{own.war.warid, won, won && floor.id > own.best};
    Stock stock(session);
    if (won) {
        stock.giveReward(over.firstPass ? floor.firstRewardID : floor.rewardID);
        own.best = std::max(own.best, own.cleared = floor.id);
    }
    stock.set(game::AttributeName::goddess_now_level, floor.id);
    endWar(own);
    session.send(over);
}

const Answer<NFMsg::GoddessTurnOverReq> endGoddessRound([](Session& session, const NFMsg::GoddessTurnOverReq& request) {
    GoddessTower* own = atWar(session, request.warid);
    if (!own) return;
    for (MsgGoddessMob& mob : own->war.mobs) stepOf(session, *own, mob);
    dropBeatenMobs(*own);
    const bool more = bearMobs(session, own->war);
    for (const MsgGoddessTeam& team : own->war.teams) own->bound[team.configID] = team.map_pos != 0;
    own->sendHeroes(session);
    session.send(NFMsg::GoddessTurnOverAck{request.warid, ++own->war.curRound});
    if (own->war.goddess_hp == 0 || (!more && own->war.mobs.empty())) decideWar(session, *own, own->war.goddess_hp > 0);
});

}  // namespace
}  // namespace sample
