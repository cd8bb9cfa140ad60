// Friends, their gifts and their heroes. Every rival agrees at once.
#include <algorithm>

#include "sample/server/city/city.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/new_day.h"
#include "sample/server/social/cards.h"
#include "sample/server/social/friends.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/friends.wire.h"
#include "schema/tables/client_rows.wire.h"

namespace sample {
namespace {

NFMsg::MsgFriend asFriend(const Rival& one, const Clock& clock) {
    const bool online = one.level % 2 == 0;
    return {.id = one.id,
            .time = online ? 1 : clock.now() - one.level * Clock::hour / 8,
            .headID = one.head,
            .name = one.name,
            .level = one.level,
            .area = 1};
}

Friends& friendsOf(Session& session) { return session.player->of<Friends>(); }

std::vector<NFMsg::MsgFriend> listOf(const std::map<std::int64_t, NFMsg::MsgFriend>& players) {
    std::vector<NFMsg::MsgFriend> all;
    for (const auto& [id, one] : players) all.push_back(one);
    return all;
}

void befriend(Session& session, std::int64_t id) {
    const Rival* other = findRival(id);
    if (other && !friendsOf(session).friends.contains(id))
        session.send(NFMsg::FriendAck{friendsOf(session).friends[id] = asFriend(*other, session.clock())});
}

const Veteran oldFriends([](Player& player, const Clock& clock) {
    Friends& own = player.of<Friends>();
    for (const int number : {2, 3, 4}) own.friends[rival(number).id] = asFriend(rival(number), clock);
    own.friends[rival(2).id].isRece = own.friends[rival(3).id].isRece = true;
    own.applicants[rival(6).id] = asFriend(rival(6), clock);
});

const NewDay newGifts([](Session& session, bool) {
    Friends& own = friendsOf(session);
    own.sent = own.collected = 0;
    for (auto& [id, one] : own.friends) one.isSend = false;
});

const Loading friendIds([](Session& session) {
    NFMsg::LoadFriendIdAck ids;
    for (const auto& [id, one] : friendsOf(session).friends) ids.id.push_back(id);
    session.send(ids);
});

const RedDot applicationsWait(game::CityEventType::FriendApply,
                              [](Session& session) { return !friendsOf(session).applicants.empty(); });

const RedDot staminaWaits(game::CityEventType::FriendChat, [](Session& session) {
    const Friends& own = friendsOf(session);
    return own.collected < rows<game::GameParamData>().front().friendVPMax &&
           std::ranges::any_of(own.friends, [](const auto& one) { return one.second.isRece; });
});

// ---- the list

const Answer<NFMsg::QueryFriendReq> friendList([](Session& session, const NFMsg::QueryFriendReq&) {
    const Friends& own = friendsOf(session);
    session.send(NFMsg::LoadFriendAck{listOf(own.friends), own.sent, own.collected});
});

const Answer<NFMsg::FriendWatchReq> friendFigures([](Session& session, const NFMsg::FriendWatchReq& request) {
    const Rival* other = findRival(request.id);
    if (!other) return;
    const NFMsg::QueryServiceRankAck card = cardOf(session, *other);
    session.send(NFMsg::FriendWatchAck{.id = card.id,
                                       .mercenaryCount = card.partner_count,
                                       .arenaRank = card.arena_rank,
                                       .countryname = card.kingdom,
                                       .countryid = kingdomOf(session, card.id).id,
                                       .vortalscore = card.vortal_rank,
                                       .achievepoint = card.level * 25});
});

const Answer<NFMsg::FriendDelReq> unfriend([](Session& session, const NFMsg::FriendDelReq& request) {
    if (friendsOf(session).friends.erase(request.id)) session.send(NFMsg::FriendDelAck{request.id});
});

const Answer<NFMsg::SendVpReq> staminaGift([](Session& session, const NFMsg::SendVpReq& request) {
    constexpr int stamina = 2;
    const bool collects = request.type >= 2, all = request.type % 2 == 1;
    Friends& own = friendsOf(session);
    std::vector<std::int64_t> done;
    for (auto& [id, one] : own.friends) {
        if ((!all && id != request.id) || (collects ? !one.isRece : one.isSend)) continue;
        (collects ? one.isRece : one.isSend) = !collects;
        ++(collects ? own.collected : own.sent);
        done.push_back(id);
    }
    if (collects)
        Stock(session).add(game::AttributeName::vp, stamina * int(done.size()));
    else
        countDeed(session, Deed::SendStamina, int(done.size()));
    session.send(NFMsg::LoadVpAck{done, request.type, own.sent, own.collected});
});

// ---- new friends

const Answer<NFMsg::QueryApplyFriendReq> applications([](Session& session, const NFMsg::QueryApplyFriendReq&) {
    session.send(NFMsg::LoadApplyFriendAck{listOf(friendsOf(session).applicants)});
});

const Answer<NFMsg::FriendAddReq> answerApplication([](Session& session, const NFMsg::FriendAddReq& request) {
    constexpr int accept = 1, refuseAll = 3;
    if (request.type == refuseAll) return friendsOf(session).applicants.clear();
    if (!friendsOf(session).applicants.erase(request.id)) return;
    session.send(NFMsg::FriendAddAck{request.id, request.type});
    if (request.type == accept) befriend(session, request.id);
});

const Answer<NFMsg::FriendInviteReq> applyToPlayers([](Session& session, const NFMsg::FriendInviteReq& request) {
    for (const std::int64_t id : request.id) befriend(session, id);
});

const Answer<NFMsg::QueryTuiJianFriendReq> suggestions([](Session& session,
                                                          const NFMsg::QueryTuiJianFriendReq& request) {
    constexpr int atATime = 4, secondsToNext = 10;
    Friends& own = friendsOf(session);
    if (request.type == 2) {
        own.firstSuggested += atATime;
        own.nextSuggestions = session.clock().now() + secondsToNext;
    }
    NFMsg::FriendTuiJianAck ack{.time = own.nextSuggestions};
    for (int number = own.firstSuggested; number < own.firstSuggested + atATime; ++number)
        if (!own.friends.contains(rival(number).id)) ack.friends.push_back(asSuggestion(session, rival(number)));
    session.send(ack);
});

const Answer<NFMsg::QueryFriendByNameReq> searchByName([](Session& session,
                                                          const NFMsg::QueryFriendByNameReq& request) {
    NFMsg::QueryFriendByNameAck ack;
    for (int number = 1; number <= rivalCount; ++number)
        if (rival(number).name.starts_with(request.name)) ack.friends.push_back(asSuggestion(session, rival(number)));
    session.send(ack);
});

// ---- lent heroes

const Answer<NFMsg::QueryFriendHelpPartner> lentHeroes([](Session& session, const NFMsg::QueryFriendHelpPartner&) {
    session.send(NFMsg::FriendHelpPartnerListAck{.helpPartnerList = friendsOf(session).lent});
});

const Answer<NFMsg::SendSetFriendHelpPartner> lendHeroes([](Session& session,
                                                            const NFMsg::SendSetFriendHelpPartner& request) {
    constexpr int secondsLocked = 60;
    std::erase(friendsOf(session).lent = request.listPartnerID, 0);
    session.send(NFMsg::FriendHelpPartnerListAck{friendsOf(session).lent, session.clock().now() + secondsLocked});
});

const Answer<NFMsg::QueryFirendPartnerReq> borrowableHeroes([](Session& session, const NFMsg::QueryFirendPartnerReq&) {
    NFMsg::LoadFriendPartnerAck ack;
    for (const auto& [id, one] : friendsOf(session).friends) {
        const NFMsg::MsgPartner& hero = findRival(id)->heroes.front();
        ack.partners.push_back({hero.id, hero.configID, hero.level, hero.star, one.name, hero.cloth});
    }
    session.send(ack);
});

}  // namespace

NFMsg::MsgQueryFriend asSuggestion(Session& session, const Rival& one) {
    return {.id = one.id,
            .icon = one.head,
            .name = one.name,
            .level = one.level,
            .partners = cardOf(session, one).show_partners,
            .area = 1};
}

}  // namespace sample
