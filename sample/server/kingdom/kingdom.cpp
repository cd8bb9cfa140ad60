// The made-up kingdoms, and how the player comes to be in one.
#include "sample/server/kingdom/kingdom.h"

#include <algorithm>

#include "modes/kingdom/kingdom_manager.h"
#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace sample {

using game::AttributeName;
using game::KingdomPost;
using game::KingdomRecord;

namespace {

constexpr int firstKingdom = 101, foundedKingdom = 105;

const Rival& kingOf(const NFMsg::MsgKingdomJoin& other) { return rival(1 + 5 * int(other.id - firstKingdom)); }

void enter(Player& player, const Clock& clock, KingdomPost post) {
    auto& state = player.of<PlayerState>();
    Kingdom& kingdom = player.of<Kingdom>();
    state.attribute(AttributeName::kingdom_post) = int(post);
    kingdom.members.push_back({.id = player.id,
                               .name = state.user.name,
                               .post = int(post),
                               .icon = state.user.head,
                               .level = state.user.level});
    kingdom.record.member = int(kingdom.members.size());
    kingdom.record.join_time = clock.now();
}

const Loading kingdomPost([](Session& session) {
    if (isMember(*session.player)) tellPost(session);
});

}  // namespace

const std::vector<NFMsg::MsgKingdomJoin>& otherKingdoms() {
    static const std::vector<NFMsg::MsgKingdomJoin> all{{.id = firstKingdom,
                                                         .rank = 1,
                                                         .name = "Ember",
                                                         .level = 3,
                                                         .member = 5,
                                                         .prestige = 8200,
                                                         .combat_win = 14,
                                                         .combat_fail = 3,
                                                         .combat_equal = 1},
                                                        {.id = firstKingdom + 1,
                                                         .rank = 2,
                                                         .name = "Thorn",
                                                         .level = 2,
                                                         .member = 5,
                                                         .prestige = 5400,
                                                         .combat_win = 9,
                                                         .combat_fail = 2},
                                                        {.id = firstKingdom + 2,
                                                         .rank = 3,
                                                         .name = "Frost",
                                                         .level = 2,
                                                         .member = 4,
                                                         .prestige = 3100,
                                                         .combat_win = 6,
                                                         .combat_fail = 7},
                                                        {.id = firstKingdom + 3,
                                                         .rank = 4,
                                                         .name = "Dawn",
                                                         .level = 1,
                                                         .member = 10,
                                                         .prestige = 1900,
                                                         .combat_win = 1,
                                                         .combat_fail = 4}};
    return all;
}

NFMsg::MsgKingdomMember memberOf(const Rival& player, int post, const Clock& clock) {
    const int number = int(player.id / 10000 % 4);
    return {.id = player.id,
            .name = player.name,
            .post = post,
            .week_taxes = 100 * number,
            .week_prestige = 7 * player.level,
            .online_time = number == 0 ? 0 : clock.now() - number * number * number * Clock::hour,
            .icon = player.head,
            .level = player.level};
}

std::vector<NFMsg::MsgKingdomMember> membersOf(const NFMsg::MsgKingdomJoin& other, const Clock& clock) {
    std::vector<NFMsg::MsgKingdomMember> members;
    for (int i = 0; i < other.member; ++i) {
        const KingdomPost post = i == 0 ? KingdomPost::king : i == 1 ? KingdomPost::bishop : KingdomPost::knight;
        members.push_back(memberOf(rival(1 + 5 * int(other.id - firstKingdom) + i), int(post), clock));
    }
    return members;
}

NFMsg::MsgKingdomJoin kingdomOf(Session& session, std::int64_t player) {
    const auto has = [player](const std::vector<NFMsg::MsgKingdomMember>& members) {
        return std::ranges::find(members, player, &NFMsg::MsgKingdomMember::id) != members.end();
    };
    const Kingdom& own = session.player->of<Kingdom>();
    if (isMember(*session.player) && has(own.members)) return {.id = own.record.id, .name = own.record.name};
    for (const NFMsg::MsgKingdomJoin& other : otherKingdoms())
        if (has(membersOf(other, session.clock()))) return other;
    return {};
}

NFMsg::QueyKingdomJoinAck detailsOf(const NFMsg::MsgKingdomJoin& other) {
    return {.id = other.id,
            .king_name = kingOf(other).name,
            .money = 30000 * other.level,
            .glory = other.prestige / 2,
            .des = "All who pay their taxes are welcome in " + other.name + ".",
            .head = kingOf(other).head};
}

bool isMember(Player& player) { return player.of<Kingdom>().record.id > 0; }

void makeKing(Player& player, const Clock& clock, const std::string& name, const std::string& notice) {
    const NFMsg::UserAck& king = player.of<PlayerState>().user;
    Kingdom& kingdom = player.of<Kingdom>() = {};
    kingdom.record = {.id = foundedKingdom,
                      .icon = king.head,
                      .name = name,
                      .level = 1,
                      .king_name = king.name,
                      .money = 60000,
                      .glory = 2000,
                      .yesterday_money = 1200,
                      .des = notice,
                      .accept_flag = 1,
                      .want = 1};
    for (int number = 11; number <= 14; ++number) {
        kingdom.members.push_back(memberOf(rival(number), int(KingdomPost::knight), clock));
        kingdom.record.records.push_back({clock.now(), int(KingdomRecord::jiaru), {rival(number).name}});
    }
    // Last, for the chronicle shows events of the same moment in this order, and begins with the newest.
    kingdom.record.records.push_back({clock.now(), int(KingdomRecord::chuangjian), {king.name, name}});
    for (const int number : {15, 16})
        kingdom.applicants.push_back({.id = rival(number).id,
                                      .name = rival(number).name,
                                      .level = rival(number).level,
                                      .arena_rank = number,
                                      .partner_count = int(rival(number).heroes.size())});
    enter(player, clock, KingdomPost::king);
}

void joinAsKnight(Player& player, const Clock& clock, const NFMsg::MsgKingdomJoin& other) {
    const NFMsg::QueyKingdomJoinAck details = detailsOf(other);
    player.of<Kingdom>() = {
        .record = {.id = other.id,
                   .icon = details.head,
                   .name = other.name,
                   .level = other.level,
                   .king_name = details.king_name,
                   .money = details.money,
                   .glory = details.glory,
                   .des = details.des,
                   .records = {{clock.now(), int(KingdomRecord::jiaru), {player.of<PlayerState>().user.name}}},
                   .can_recall = true,
                   .want = 1},
        .members = membersOf(other, clock),
        .applicants = {}};
    enter(player, clock, KingdomPost::knight);
}

void tellPost(Session& session) {
    const NFMsg::KingdomAck& record = session.player->of<Kingdom>().record;
    const Stock stock(session);
    session.send(NFMsg::LoadKingdomPostAck{.kingdom_id = record.id,
                                           .kingdom_post = stock.get(AttributeName::kingdom_post),
                                           .kingdom_gold = stock.get(AttributeName::kingdom_gold),
                                           .kingdom_prestige = stock.get(AttributeName::kingdom_prestige),
                                           .taxes_gold_count = stock.get(AttributeName::kingdom_taxes_gold_count),
                                           .taxes_money_count = stock.get(AttributeName::kingdom_taxes_money_count),
                                           .kingdom_level = record.level,
                                           .kingdom_money = record.money});
}

void addToKingdom(Session& session, AttributeName name, int amount) {
    NFMsg::KingdomAck& record = session.player->of<Kingdom>().record;
    int& value = name == AttributeName::level           ? record.level
                 : name == AttributeName::kingdom_glory ? record.glory
                                                        : record.money;
    session.send(NFMsg::KingdomAttrAck{.kingdom_id = record.id, .attr = int(name), .value = value += amount});
}

bool payKingdomMoney(Session& session, int price) {
    if (!isMember(*session.player) || session.player->of<Kingdom>().record.money < price) return false;
    addToKingdom(session, AttributeName::kingdom_money, -price);
    return true;
}

void logEvent(Session& session, KingdomRecord kind, std::vector<std::string> parameters) {
    constexpr std::size_t keptLines = 50;
    auto& log = session.player->of<Kingdom>().record.records;
    log.push_back({session.clock().now(), int(kind), std::move(parameters)});
    if (log.size() > keptLines) log.erase(log.begin());
}

}  // namespace sample
