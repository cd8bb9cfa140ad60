// The festival's team dungeon. The other members are rivals: when the player has fought, one of them ends the level.
#include "battle/engine/combat.h"
#include "player/city_event.h"
#include "sample/server/battle/battles.h"
#include "sample/server/new_day.h"
#include "sample/server/shop.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/player.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "schema/team_dungeon.wire.h"

namespace sample {
namespace {

constexpr int whole = 10000, fought = 1;
constexpr std::size_t fullTeam = 3;

struct ListedTeam {
    std::int64_t id;
    int difficulty, passed;
    std::vector<int> rivals;  // the master first
    bool needsApproval = false;
};
const ListedTeam listedTeams[] = {{4701, 1, 0, {5, 6}}, {4702, 2, 1, {2, 3}, true}, {4703, 1, 2, {9}}};

struct DungeonTeam {
    std::int64_t id = 0;  // 0: none
    NFMsg::TeamCopyCombatAck state;
    std::vector<std::int64_t> applicants;
    bool mateIsNext = false;  // as soon as the player is back from his fight
};

struct Dungeon {
    DungeonTeam team;
    std::map<int, int> progress;  // by difficulty
    std::set<std::int64_t> appliedTo, invitedBy;
};

const game::TeamCopyData& festivalDungeon() { return rows<game::TeamCopyData>().front(); }
Dungeon& dungeonOf(Session& session) { return session.player->of<Dungeon>(); }
DungeonTeam& teamOf(Session& session) { return dungeonOf(session).team; }
bool isCleared(const DungeonTeam& team) { return team.state.nowlevel >= festivalDungeon().maxLevel; }

const ListedTeam* findListed(std::int64_t id) {
    const auto* found = std::ranges::find(listedTeams, id, &ListedTeam::id);
    return found == std::end(listedTeams) ? nullptr : found;
}

NFMsg::MsgTeamCopyPartner asPartner(const Rival& one) {
    return {one.level, one.head, one.id, one.name, one.level % 4, 1};
}
NFMsg::MsgTeamCopyHit asMember(const Rival& one) {
    return {.id = one.id, .head = one.head, .level = one.level, .name = one.name};
}
void switchDotOn(Session& session, game::CityEventType dot) { session.send(NFMsg::NewMsgQueryAck{int(dot)}); }

const Veteran invitedToDungeon([](Player& player, const Clock&) { player.of<Dungeon>().invitedBy = {4703}; });

const Loading openDungeons([](Session& session) {
    Dungeon& own = dungeonOf(session);
    const std::int64_t today = session.clock().now() - session.clock().now() % Clock::day;
    session.send(NFMsg::TeamCopyLogin{own.team.state.masterid,
                                      {{festivalDungeon().id, today + Clock::day, today, own.progress[1]}}});
    session.send(NFMsg::TeamCopyAttrAck{own.team.id, own.team.state.isneedagree});
    if (!own.invitedBy.empty()) switchDotOn(session, game::CityEventType::TeamCopyInvite);
    if (!own.team.applicants.empty()) switchDotOn(session, game::CityEventType::TeamCopyApply);
});

// ---- the state

void sendTeam(Session& session) {
    DungeonTeam& team = teamOf(session);
    team.state.mymaxlevel = dungeonOf(session).progress[team.state.teamcopy_level];
    session.send(NFMsg::TeamCopyAttrAck{team.id, team.state.isneedagree});
    session.send(team.state);
}

void sendMembers(Session& session) {
    session.send(NFMsg::TeamCopyChangerAck{teamOf(session).state.hitteams, festivalDungeon().id});
}

void sendTeamOrList(Session& session, std::int64_t mark, std::string_view name = "") {
    if (teamOf(session).id != 0) return sendTeam(session);
    NFMsg::TeamCopyFindAck ack;
    for (const ListedTeam& listed : listedTeams) {
        const Rival& master = rival(listed.rivals.front());
        if (!(mark & (1 | 1 << listed.difficulty)) || !master.name.starts_with(name)) continue;
        ack.teams.push_back({listed.passed,
                             {},
                             master.id,
                             listed.id,
                             dungeonOf(session).appliedTo.contains(listed.id),
                             true,
                             listed.difficulty});
        for (const int number : listed.rivals) ack.teams.back().partners.push_back(asPartner(rival(number)));
    }
    session.send(ack);
}

void beginLevel(DungeonTeam& team, int passed) {
    team.state.nowlevel = passed;
    team.state.percent = whole;
    for (NFMsg::MsgTeamCopyHit& member : team.state.hitteams) member.result = member.percent = 0;
}

// ---- fights

const game::TeamCopyRankData& levelOf(const DungeonTeam& team) {
    return *row<game::TeamCopyRankData>(festivalDungeon().id * 1000 + team.state.teamcopy_level * 100 +
                                        team.state.nowlevel + 1);
}

void bookFight(Session& session, NFMsg::MsgTeamCopyHit& member, int share) {
    DungeonTeam& team = teamOf(session);
    member.result = fought;
    member.percent = share;
    session.send(NFMsg::TeamCopyCombatTeamEndAck{member, team.state.percent -= share, festivalDungeon().id});
    if (team.state.percent > 0) return;
    if (int& best = dungeonOf(session).progress[team.state.teamcopy_level]; best <= team.state.nowlevel) {
        best = team.state.nowlevel + 1;
        for (const int reward : numbers(levelOf(team).reward)) Stock(session).giveReward(reward);
    }
    beginLevel(team, team.state.nowlevel + 1);
    session.send(NFMsg::TeamCopyLevelEnd{});
}

// The player stands first among the members. Alone, he may fight again.
void mateEndsLevel(Session& session) {
    DungeonTeam& team = teamOf(session);
    std::vector<NFMsg::MsgTeamCopyHit>& members = team.state.hitteams;
    if (members.empty() || members.front().result != fought) return;
    if (members.size() > 1) return bookFight(session, members.back(), team.state.percent);
    members.front().result = 0;
    sendMembers(session);
}

int strengthLeft(const Outcome& outcome, const Side& mobs) {
    int sum = 0;
    for (const auto& [id, share] : outcome.hpShares(1)) sum += share;
    return sum == 0 ? 0 : std::max(1, sum / int(mobs.fighters.size()));
}

const Answer<NFMsg::TeamCopyStartCombatReq> fightLevel([](Session& session, const auto& request) {
    const DungeonTeam& team = teamOf(session);
    if (team.id == 0 || isCleared(team) || team.state.hitteams.front().result == fought) return;
    const int combat = levelOf(team).combat;
    Side mobs = mobSide(combat);
    for (Fighter& mob : mobs.fighters) mob.hpShare = team.state.percent;
    fight(session, {.combat = combat, .first = playerSide(*session.player, request.index), .second = mobs},
          [mobs](Session& session, const Outcome& outcome) {
              DungeonTeam& team = teamOf(session);
              if (team.id == 0 || isCleared(team)) return;
              const bool gaveUp = outcome.combat->winResult == Korvane::KorResult::giveup;
              const int share = gaveUp ? 0 : std::max(0, team.state.percent - strengthLeft(outcome, mobs));
              const NFMsg::TeamCopyCombatEndAck end{festivalDungeon().id, share, team.state.percent - share, gaveUp,
                                                    team.state.teamcopy_level};
              if (!gaveUp) bookFight(session, team.state.hitteams.front(), share);
              team.mateIsNext = true;
              session.send(end);
          });
});

const Answer<NFMsg::QueryTeamNotifyReq> callTeam([](Session&, const auto&) {});

// ---- finding a team

const Answer<NFMsg::TeamCopyReq> queryTeam([](Session& session, const NFMsg::TeamCopyReq& request) {
    sendTeamOrList(session, request.mark);
    if (std::exchange(teamOf(session).mateIsNext, false)) session.later(3, mateEndsLevel);
});
const Answer<NFMsg::TeamCopyRefreshReq> refreshTeams([](Session& session, const auto& request) {
    sendTeamOrList(session, request.mark);
});
const Answer<NFMsg::TeamCopyTeamSerchReq> searchTeams([](Session& session, const auto& request) {
    sendTeamOrList(session, 1, request.name);
});

DungeonTeam& newTeam(Session& session, std::int64_t id, std::int64_t master) {
    return teamOf(session) = {id,
                              {.masterid = master,
                               .hitteams = {asMember(*anyPlayer(session, session.player->id))},
                               .configid = festivalDungeon().id}};
}

void join(Session& session, const ListedTeam& listed) {
    DungeonTeam& team = newTeam(session, listed.id, rival(listed.rivals.front()).id);
    for (const int number : listed.rivals) team.state.hitteams.push_back(asMember(rival(number)));
    team.state.teamcopy_level = listed.difficulty;
    beginLevel(team, listed.passed);
    sendTeam(session);
}

const Answer<NFMsg::TeamCopyJoinReq> joinTeam([](Session& session, const NFMsg::TeamCopyJoinReq& request) {
    const ListedTeam* listed = findListed(request.id);
    if (!listed) return;
    if (!listed->needsApproval) return join(session, *listed);
    std::set<std::int64_t>& applied = dungeonOf(session).appliedTo;
    if (!applied.insert(listed->id).second) applied.erase(listed->id);
    session.send(NFMsg::TeamCopyFindOperaAck{listed->id, applied.contains(listed->id)});
});

const Answer<NFMsg::TeamCopyAutoMatchReq> matchTeam([](Session& session, const auto& request) {
    const auto* found = std::ranges::find(listedTeams, request.type, &ListedTeam::difficulty);
    found == std::end(listedTeams) ? session.send(NFMsg::TeamCopyMatchFailedAck{}) : join(session, *found);
});

void sendInvitations(Session& session) {
    NFMsg::TeamCopyInviteAck ack;
    for (const std::int64_t id : dungeonOf(session).invitedBy) {
        const Rival& master = rival(findListed(id)->rivals.front());
        ack.teams.push_back(
            {findListed(id)->passed + 1, asPartner(master), master.id, master.name, 1, id, festivalDungeon().id});
    }
    session.send(ack);
}

const Answer<NFMsg::TeamCopyInviteQueryReq> invitations([](Session& session, const auto&) {
    sendInvitations(session);
});
const Answer<NFMsg::TeamCopyInviteOperaReq> answerInvitation([](Session& session, const auto& request) {
    if (dungeonOf(session).invitedBy.erase(request.id) && request.isAgree) join(session, *findListed(request.id));
});

// ---- leading one

void setTerms(Session& session, const auto& request) {
    NFMsg::TeamCopyCombatAck& state = teamOf(session).state;
    state.isneedagree = request.type;
    state.setminlevel = request.setminlevel;
    state.setmaxlevel = request.setmaxlevel;
    state.setnowpass = request.setnowpass;
    if (teamOf(session).id != 0) sendTeam(session);
}

void moveTeam(Session& session, const auto& request) {
    teamOf(session).state.teamcopy_level = std::clamp(request.config, 1, festivalDungeon().difficult);
    beginLevel(teamOf(session), 0);
    setTerms(session, request);
}

const Answer<NFMsg::TeamCopyCreatReq> createTeam([](Session& session, const auto& request) {
    newTeam(session, 4700, session.player->id).applicants = {rival(8).id};
    moveTeam(session, request);
    switchDotOn(session, game::CityEventType::TeamCopyApply);
});
const Answer<NFMsg::TeamCopyTeamChangeReq> changeDifficulty([](Session& session, const auto& request) {
    moveTeam(session, request);
});
const Answer<NFMsg::TeamCopyAgreeTypeReq> changeTerms([](Session& session, const auto& request) {
    setTerms(session, request);
});
const Answer<NFMsg::TeamCopyResetCombatReq> resetTeam([](Session& session, const auto&) {
    beginLevel(teamOf(session), 0);
    sendTeamOrList(session, 1);
});

void admit(Session& session, std::int64_t id) {
    std::vector<NFMsg::MsgTeamCopyHit>& members = teamOf(session).state.hitteams;
    const Rival* other = findRival(id);
    if (!other || members.empty() || members.size() >= fullTeam) return;
    if (std::ranges::count(members, id, &NFMsg::MsgTeamCopyHit::id) == 0) members.push_back(asMember(*other));
    sendMembers(session);
}

const Answer<NFMsg::TeamCopyInviteReq> invitePlayer([](Session& session, const auto& request) {
    sendInvitations(session);
    admit(session, request.id);
});

const Answer<NFMsg::TeamCopyApplyQueryReq> teamApplications([](Session& session, const auto&) {
    const DungeonTeam& team = teamOf(session);
    NFMsg::TeamCopyApplyAck ack;
    for (const std::int64_t id : team.applicants)
        ack.records.push_back({1, asPartner(*findRival(id)), team.state.masterid, findRival(id)->name, 1, team.id});
    session.send(ack);
});

const Answer<NFMsg::TeamCopyApplyOperaReq> answerApplicant([](Session& session, const auto& request) {
    if (std::erase(teamOf(session).applicants, request.id) && request.isAgree) admit(session, request.id);
});

const Answer<NFMsg::TeamCopyRecordQueryReq> teamMembers([](Session& session, const auto&) {
    const NFMsg::TeamCopyCombatAck& state = teamOf(session).state;
    NFMsg::TeamCopyRecordAck ack;
    for (const NFMsg::MsgTeamCopyHit& one : state.hitteams)
        ack.records.push_back(
            {one.level, asPartner(*anyPlayer(session, one.id)), one.id == state.masterid, one.name, 1, one.result});
    session.send(ack);
});

const Answer<NFMsg::TeamCopyKickReq> removeMember([](Session& session, const auto& request) {
    if (!findRival(request.id)) return;
    std::erase_if(teamOf(session).state.hitteams, [&](const auto& one) { return one.id == request.id; });
    session.send(NFMsg::TeamCopyKickResultAck{request.id});
    sendMembers(session);
});

const Answer<NFMsg::TeamCopyQuitReq> quitTeam([](Session& session, const auto&) {
    teamOf(session) = {};
    session.send(NFMsg::TeamCopyAttrAck{});
});

// ---- the shop

// Of the groups of contracts, whose ids begin with 1 to 3, it sells the first.
Shop dungeonShop(const Session& session) {
    using game::AttributeName;
    Shop shop{"team dungeon", {}, nextWeek(session)};
    for (const game::TeamCopyShopData& one : rows<game::TeamCopyShopData>())
        if (one.id / 100 <= 1)
            shop.offers.push_back({one.id, one.itemid, one.itemcount, one.price,
                                   one.priceType == 4 ? AttributeName::copy_gold : AttributeName::money});
    return shop;
}

const Answer<NFMsg::QueryTeamCopyShopReq> listDungeonShop([](Session& session, const auto&) {
    const Shop shop = dungeonShop(session);
    session.send(NFMsg::TeamCopyShopAck{shop.list(session), shop.renewal});
});

const Answer<NFMsg::TeamCopyShopBuyReq> buyInDungeonShop([](Session& session, const auto& request) {
    if (const auto left = dungeonShop(session).buy(session, request.shopPos, 1))
        session.send(NFMsg::TeamCopyShopBuyAck{request.shopPos, *left});
});

}  // namespace
}  // namespace sample
