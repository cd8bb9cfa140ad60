// The finals of the Legend contest. The player's group is played out; the champions' first round is open for bets.
#include "sample/server/contests/legend.h"
#include "sample/server/local_server.h"
#include "sample/server/new_day.h"
#include "sample/server/web.h"

namespace sample::legend {
namespace {

// Group numbers also lead the match numbers: match 3 of group 2 is 203. `firstRound` counts
// matches, so a group starts with twice as many teams.
constexpr int championGroup = 1, ownGroup = 2, firstRound = 8;

struct Finals {
    std::vector<NFMsg::MsgLegendFinalGroup> matches;  // of his own group
    std::map<std::string, std::string> records;       // as the web service tells them
    std::array<int, firstRound> bets{};               // 1 or 2: on that player of the match
};

// Best meets last among the first sixteen: match 0 is rival 1 against 16, match 7 is 8 against 9.
// Each of them stands in exactly one match.
std::pair<const Rival&, const Rival&> championsOf(int match) {
    return {rival(1 + match), rival(2 * firstRound - match)};
}

// Each winner joins the end of the queue, so the matches come in the order of their numbers.
void playOwnGroup(Session& session) {
    Finals& finals = session.player->of<Finals>();
    // The player is second in the first match, against the last rival. Fourteen more rivals,
    // counted down from there, fill the queue to sixteen.
    std::vector<Squads> queue{teamsOf(rival(rivalCount)),
                              squadsOf(*session.player, session.player->of<LegendContest>().defence)};
    for (int number = rivalCount - 1; queue.size() < 2 * firstRound; --number) queue.push_back(teamsOf(rival(number)));
    // Sixteen teams make fifteen matches: 201 to 208 are the first round, 209 to 212 the second,
    // 213 and 214 the third, 215 the last. The loop stops when the final winner stands alone at
    // the end of the queue.
    for (std::size_t next = 0; next + 1 < queue.size(); next += 2) {
        const Series series = playSeries(session.server, *session.player, queue[next], queue[next + 1]);
        // These refer into `queue`, so use them only before the push_back below, which may move
        // its storage.
        const Side &first = queue[next][0].side, &second = queue[next + 1][0].side;
        const int index = 100 * ownGroup + int(finals.matches.size()) + 1;
        const std::string key = "match" + std::to_string(index);
        const NFMsg::MsgLegendHistoryRecord record{.myicon = first.head,
                                                   .myname = first.name,
                                                   .othericon = second.head,
                                                   .othername = second.name,
                                                   .isAtker = 1};
        finals.records[key] = game::SharesUtil::Serialize(record) + "|" + listText(series.battles);
        // The score packs both sides into one number: three wins and one loss give 31, one win and
        // three losses 13.
        finals.matches.push_back(
            {first.head, second.head, first.name, second.name, 10 * series.wins + series.losses, index, key});
        queue.push_back(Squads(queue[series.wins > series.losses ? next : next + 1]));
    }
}

const Answer<NFMsg::QueryLegendFinalGroupReq> group([](Session& session, const NFMsg::QueryLegendFinalGroupReq& asked) {
    NFMsg::QueryLegendFinalGroupAck ack{.groupIndex = asked.gIndex};
    if (asked.gIndex == ownGroup) {
        // Played at the first look and then kept, so a defence saved later doesn't change the
        // results. An empty list is the sign that it hasn't been played yet.
        if (session.player->of<Finals>().matches.empty()) playOwnGroup(session);
        ack.groups = session.player->of<Finals>().matches;
    }
    for (int match = 0; asked.gIndex == championGroup && match < firstRound; ++match) {
        const auto [first, second] = championsOf(match);
        // These matches are still to come, so they have a score of 0 and no record to ask for.
        ack.groups.push_back(
            {first.head, second.head, first.name, second.name, 0, 100 * championGroup + match + 1, ""});
    }
    session.send(ack);
});

const WebAnswer matchRecord("xq7/xq7_legend_war_final.php", [](const WebRequest& request) {
    const auto& records = request.server.player(std::atoll(request["accout"].c_str())).of<Finals>().records;
    // The key is the one playOwnGroup() gave the match, such as "match201". Before the group was
    // played there are no records, and the answer is "0".
    return records.contains(request["record"]) ? records.at(request["record"]) : std::string("0");
});

const Answer<NFMsg::QueryLegendBetGroupsReq> openBets([](Session& session, const NFMsg::QueryLegendBetGroupsReq&) {
    NFMsg::QueryLegendBetGroupsAck ack;
    for (int match = 0; const int placed : session.player->of<Finals>().bets) {
        const auto [first, second] = championsOf(match++);
        // The player's own bet adds one to the figure of the side he chose.
        ack.groups.push_back({placed, first.id, second.id, first.head, second.head, first.name, second.name,
                              first.level - 25 + (placed == 1), second.level - 25 + (placed == 2)});
    }
    session.send(ack);
});

const Answer<NFMsg::LegendFinalBetReq> bet([](Session& session, const NFMsg::LegendFinalBetReq& request) {
    constexpr int taken = 0, closed = 1, secondBet = 2;
    // A champion has only one match, so the first that fits decides. A bet once placed can't be
    // changed, not even to the same player, and an id outside the sixteen counts as closed.
    for (int match = 0; int& placed : session.player->of<Finals>().bets) {
        const auto [first, second] = championsOf(match++);
        if (request.pid != first.id && request.pid != second.id) continue;
        if (placed != 0) return session.send(NFMsg::LegendFinalBetAck{secondBet});
        placed = request.pid == first.id ? 1 : 2;
        return session.send(NFMsg::LegendFinalBetAck{taken});
    }
    session.send(NFMsg::LegendFinalBetAck{closed});
});

}  // namespace

NFMsg::QueryLegendWarFinalAck finalsOf(Session& session) {
    // 201 is the number of the player's own first match. The dot shows until all eight matches
    // have a bet.
    return {.myGroup = 100 * ownGroup + 1,
            .nextRoundTime = nextDay(session),
            .session = 1,
            .show_bet_dot = std::ranges::count(session.player->of<Finals>().bets, 0) > 0};
}

}  // namespace sample::legend
