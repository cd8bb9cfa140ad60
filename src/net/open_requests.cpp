/*
 * Tracks requests from sending to answer, to hold back repeated changes and to ask lost queries
 * again. Add sorts a message by the request table: a kind missing there changes something and has
 * no answer of its own, one with an answer is a query or a ping, and one with an empty answer
 * isn't tracked. Received closes a query by its own answer, but a change only by the answer to a
 * later ping. After LineLost the queries left over wait as unsent until TakeUnsent hands them out.
 */
#include "net/open_requests.h"

#include <algorithm>
#include <ranges>

#include "core/game_time.h"
#include "schema/login.wire.h"
#include "wire/message.h"
#include "wire/requests.h"

namespace game {
namespace {

std::string_view kind(std::string_view text) { return wire::MessageText(text).id; }

}  // namespace

bool OpenRequests::Has(std::string_view id) const {
    return std::ranges::any_of(open_, [id](const Open& one) { return one.sent && kind(one.text) == id; });
}

bool OpenRequests::Open::confirms() const {
    return answer == NFMsg::PingAck::wireType.id || answer == NFMsg::HeartAck::wireType.id;
}
bool OpenRequests::Open::isQuery() const { return !answer.empty() && !confirms(); }

// Only the newest open request of the same kind is compared. After x and then y of one kind, x may
// go out again, since it would undo y rather than repeat x.
bool OpenRequests::IsRepeated(std::string_view text) const {
    const auto newestFirst = std::views::reverse(open_);
    const auto last = std::ranges::find(newestFirst, kind(text), [](const Open& one) { return kind(one.text); });
    return last != newestFirst.end() && last->answer.empty() && last->text == text;
}

void OpenRequests::Add(std::string_view text, bool sent) {
    const wire::Request* request = wire::findRequest(kind(text));
    if (request && request->answer.empty()) return;  // it may go out at any time
    Open one{std::string(text), request ? request->answer : "", GameTime::Time(), sent};
    constexpr std::size_t most = 1000;  // a server may give reason for ever more of them, and answer none
    // A full list still takes pings, because their answer is what clears the changes in it.
    if (open_.size() >= most && !one.confirms()) return;
    // A change or a ping that couldn't be sent is dropped here; only a query waits for the next
    // connection.
    if (sent || one.isQuery()) open_.push_back(std::move(one));
}

bool OpenRequests::Received(std::string_view id) {
    const auto found = std::ranges::find_if(open_, [id](const Open& one) { return one.sent && one.answer == id; });
    if (found == open_.end()) return false;
    if (!found->confirms()) {
        open_.erase(found);
        return false;
    }
    // The server answers in turn: it has dealt with all that it was sent before a ping that came back.
    const auto end = std::next(found);
    // With change, query, ping, query open, the ping's answer gives true for the change, removes
    // the first three and keeps the last query.
    const bool changed =
        std::any_of(open_.begin(), end, [](const Open& one) { return one.sent && one.answer.empty(); });
    // Unsent queries stay even in front of the ping, for the server never got them.
    open_.erase(std::remove_if(open_.begin(), end, [](const Open& one) { return one.sent; }), end);
    return changed;
}

bool OpenRequests::AwaitsPing() const { return !open_.empty() && open_.back().sent && !open_.back().confirms(); }

void OpenRequests::LineLost() {
    std::erase_if(open_, [](const Open& one) { return !one.isQuery(); });
    for (Open& query : open_) query.sent = false;
}

std::vector<std::string> OpenRequests::TakeUnsent() {
    std::vector<std::string> texts;
    // Equal texts are returned once, yet all unsent entries leave the list. The caller has to Add
    // them again to have them tracked.
    std::erase_if(open_, [&texts](Open& one) {
        if (!one.sent && !std::ranges::count(texts, one.text)) texts.push_back(one.text);
        return !one.sent;
    });
    return texts;
}

std::optional<double> OpenRequests::OldestSince() const {
    const auto oldest = std::ranges::find_if(open_, [](const Open& one) { return one.sent && !one.confirms(); });
    return oldest == open_.end() ? std::nullopt : std::optional(oldest->since);
}

}  // namespace game
