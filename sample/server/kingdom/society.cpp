// Finding, founding and running a kingdom.
#include <algorithm>
#include <set>

#include "modes/kingdom/kingdom_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {
namespace society {

using game::AttributeName;
using game::KingdomPositionData;
using game::KingdomPost;
using game::KingdomRecord;

struct Search {
    std::set<std::int64_t> appliedTo;
    std::vector<NFMsg::MsgKingdomInvite> invitations;
};

const Veteran invitedToKingdom([](Player& player, const Clock&) {
    player.of<Search>().invitations = {{.id = 1,
                                        .kingdom_id = otherKingdoms()[1].id,
                                        .player_name = rival(6).name,
                                        .kingdom_name = otherKingdoms()[1].name,
                                        .player_head = rival(6).head}};
});

Kingdom& own(Session& session) { return session.player->of<Kingdom>(); }
const std::string& playerName(Session& session) { return session.player->of<PlayerState>().user.name; }
const game::KingdomParamData& tunables() { return rows<game::KingdomParamData>().back(); }

bool may(Session& session, int KingdomPositionData::*right) {
    const auto* post = row<KingdomPositionData>(Stock(session).get(AttributeName::kingdom_post));
    return isMember(*session.player) && post && post->*right;
}

template <class Entry> auto* withId(Entry& list, std::int64_t id) {
    const auto found = std::ranges::find_if(list, [id](const auto& one) { return one.id == id; });
    return found == list.end() ? nullptr : &*found;
}

// ---- finding one

const Answer<NFMsg::KingdomReq> record([](Session& session, const auto&) { session.send(own(session).record); });

const Answer<NFMsg::LoadKingdomReq> search([](Session& session, const auto& request) {
    const NFMsg::KingdomAck& mine = own(session).record;
    NFMsg::LoadKingdomJoinAck found{otherKingdoms()};
    if (mine.id > 0 && !withId(found.kingdoms, mine.id))
        found.kingdoms.push_back({.id = mine.id, .name = mine.name, .level = mine.level, .member = mine.member});
    std::erase_if(found.kingdoms, [&](const auto& one) { return one.name.find(request.name) == std::string::npos; });
    for (auto& one : found.kingdoms) one.applied = session.player->of<Search>().appliedTo.contains(one.id);
    session.send(found);
});

const Answer<NFMsg::QueyKingdomReq> details([](Session& session, const auto& request) {
    const NFMsg::KingdomAck& mine = own(session).record;
    if (request.id == mine.id)
        session.send(NFMsg::QueyKingdomJoinAck{mine.id, mine.king_name, mine.money, mine.glory, mine.des, mine.icon});
    else if (const auto* other = withId(otherKingdoms(), request.id))
        session.send(detailsOf(*other));
});

void join(Session& session, const NFMsg::MsgKingdomJoin& other) {
    session.player->of<Search>().appliedTo.clear();
    joinAsKnight(*session.player, session.clock(), other);
    tellPost(session);
    session.send(NFMsg::KingdomIdAck{.id = other.id, .name = other.name});
}

// The king says yes after a while.
const Answer<NFMsg::KingdomApplyReq> application([](Session& session, const auto& request) {
    auto& appliedTo = session.player->of<Search>().appliedTo;
    const auto* other = withId(otherKingdoms(), request.id);
    if (request.handle != 1) return void(appliedTo.erase(request.id));
    if (other && appliedTo.insert(other->id).second)
        session.later(30, [other](Session& session) {
            if (session.player->of<Search>().appliedTo.contains(other->id) && !isMember(*session.player))
                join(session, *other);
        });
});

const Answer<NFMsg::KingdomBuildReq> founding([](Session& session, const auto& request) {
    if (isMember(*session.player) || !Stock(session).pay(AttributeName::money, tunables().createCost)) return;
    makeKing(*session.player, session.clock(), request.name, request.des);
    tellPost(session);
    session.send(own(session).record);
    session.send(NFMsg::KingdomBuildAck{});
});

void tellInvitations(Session& session) {
    session.send(NFMsg::LoadKingdomInviteAck{session.player->of<Search>().invitations});
}
const Answer<NFMsg::LoadKingdomInviteReq> invitations([](Session& session, const auto&) { tellInvitations(session); });
const Answer<NFMsg::KingdomInviteReq> inviting([](Session& session, const auto&) { tellInvitations(session); });

const Answer<NFMsg::KingdomInviteHandleReq> invitationAnswer([](Session& session, const auto& request) {
    auto& all = session.player->of<Search>().invitations;
    const auto* invitation = withId(all, request.id);
    if (!invitation || isMember(*session.player)) return;
    const NFMsg::MsgKingdomJoin& other = *withId(otherKingdoms(), invitation->kingdom_id);
    all.erase(all.begin() + (invitation - all.data()));
    session.send(NFMsg::KingdomInviteAck{.id = request.id, .apply = request.result});
    if (request.result == 1) join(session, other);
});

const Answer<NFMsg::KingdomExitReq> leaving([](Session& session, const auto&) {
    if (!isMember(*session.player)) return;
    Stock(session).set(AttributeName::kingdom_post, 0);
    Stock(session).set(AttributeName::kingdom_cd, int(session.clock().now()));
    session.send(NFMsg::KingdomIdAck{.id = 0, .name = std::exchange(own(session), {}).record.name});
});

// ---- members

const Answer<NFMsg::LoadKingdomMemberReq> members([](Session& session, const auto& request) {
    if (request.id == own(session).record.id)
        session.send(NFMsg::LoadKingdomMemberAck{own(session).members, request.id});
    else if (const auto* other = withId(otherKingdoms(), request.id))
        session.send(NFMsg::LoadKingdomMemberAck{membersOf(*other, session.clock()), request.id});
});

const Answer<NFMsg::KingdomMemberReq> memberDetails([](Session& session, const auto& request) {
    const auto player = anyPlayer(session, request.id);
    const auto* member = withId(own(session).members, request.id);
    if (!player) return;
    const NFMsg::QueryServiceRankAck card = cardOf(session, *player);
    session.send(NFMsg::QueryKingdomMemberAck{.id = card.id,
                                              .head = card.head,
                                              .name = card.name,
                                              .level = card.level,
                                              .taxes = member ? member->week_taxes : 0,
                                              .prestige = member ? member->week_prestige : 0,
                                              .arena_rank = card.arena_rank,
                                              .partner_count = card.partner_count});
});

const Answer<NFMsg::LoadKingdomAcceptReq> applicants([](Session& session, const auto&) {
    session.send(NFMsg::LoadKingdomAcceptAck{own(session).applicants});
});

const Answer<NFMsg::KingdomAcceptReq> applicantAnswer([](Session& session, const auto& request) {
    Kingdom& kingdom = own(session);
    if (!may(session, &KingdomPositionData::handleApply)) return;
    if (std::erase_if(kingdom.applicants, [&](const auto& one) { return one.id == request.id; }) &&
        request.result == 1) {
        kingdom.members.push_back(memberOf(*findRival(request.id), int(KingdomPost::knight), session.clock()));
        ++kingdom.record.member;
        logEvent(session, KingdomRecord::jiaru, {kingdom.members.back().name});
    }
    kingdom.record.accept_flag = !kingdom.applicants.empty();
    session.send(NFMsg::KingdomAcceptAck{.id = request.id, .apply = request.result});
});

const Answer<NFMsg::KingdomAppointReq> appointment([](Session& session, const auto& request) {
    auto* member = withId(own(session).members, request.id);
    if (!member || !may(session, &KingdomPositionData::appoint) || !row<KingdomPositionData>(request.post)) return;
    member->post = request.post;
    logEvent(session, KingdomRecord::zhiwei, {playerName(session), member->name, std::to_string(request.post)});
    session.send(NFMsg::KingdomMemberAck{*member});
    if (KingdomPost(request.post) != KingdomPost::king) return;
    auto& abdicated = *withId(own(session).members, session.player->id);
    own(session).record.king_name = member->name;
    Stock(session).set(AttributeName::kingdom_post, abdicated.post = int(KingdomPost::knight));
    session.send(NFMsg::KingdomMemberAck{abdicated});
});

const Answer<NFMsg::KingdomDriveOutReq> expulsion([](Session& session, const auto& request) {
    Kingdom& kingdom = own(session);
    const auto* member = withId(kingdom.members, request.id);
    if (!member || request.id == session.player->id || !may(session, &KingdomPositionData::expel)) return;
    logEvent(session, KingdomRecord::tuichu, {member->name});
    kingdom.members.erase(kingdom.members.begin() + (member - kingdom.members.data()));
    --kingdom.record.member;
    session.send(NFMsg::RemoveKingdomMemberAck{request.id});
});

const Answer<NFMsg::KingdomRecallReq> recall([](Session& session, const auto&) {
    own(session).record.have_recall = true;
});

const Answer<NFMsg::QueryKingdomMemberGloryReq> glory([](Session& session, const auto&) {
    NFMsg::QueryKingdomMemberGloryAck all;
    for (const auto& member : own(session).members)
        all.members.push_back({member.name, 12 * member.level, member.week_taxes + member.level});
    session.send(all);
});

// ---- name, notice and level

const Answer<NFMsg::KingdomReNameReq> renaming([](Session& session, const auto& request) {
    if (!may(session, &KingdomPositionData::rename) || !payKingdomMoney(session, tunables().renameCost)) return;
    logEvent(session, KingdomRecord::rename, {playerName(session), request.str});
    session.send(NFMsg::KingdomReNameAck{own(session).record.name = request.str});
});

const Answer<NFMsg::KingdomReNoticeReq> newNotice([](Session& session, const auto& request) {
    if (may(session, &KingdomPositionData::changeNotice) && payKingdomMoney(session, tunables().changeNoticeCost))
        session.send(NFMsg::KingdomReNoticeAck{own(session).record.des = request.str});
});

const Answer<NFMsg::KingdomLevelUpReq> nextLevel([](Session& session, const auto&) {
    const NFMsg::KingdomAck& mine = own(session).record;
    const auto* level = row<game::KingdomData>(mine.level);
    if (!may(session, &KingdomPositionData::levelup) || !row<game::KingdomData>(mine.level + 1)) return;
    if (mine.glory < level->gloryNumber || !payKingdomMoney(session, level->moneyLevelup)) return;
    addToKingdom(session, AttributeName::level, 1);
    logEvent(session, KingdomRecord::levelup, {playerName(session), std::to_string(mine.level)});
});

}  // namespace society
}  // namespace sample
