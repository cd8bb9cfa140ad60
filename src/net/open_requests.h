// What the server was asked and hasn't answered yet. A request that changes something doesn't go out a second time
// meanwhile, so nobody pays twice. Queries change nothing, so those that a broken connection took along are asked again
// when the player is back, and the window that waits for one fills after all.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

class OpenRequests {
public:
    bool IsRepeated(std::string_view text) const;  // the last of its kind was the same, and is still open
    bool Has(std::string_view id) const;
    void Add(std::string_view text, bool sent);  // what isn't sent waits for TakeUnsent: queries only
    bool Received(std::string_view id);          // true: what was to change before is done
    bool AwaitsPing() const;                     // without one, nothing would tell that the last request is done
    void LineLost();
    std::vector<std::string> TakeUnsent();

    std::optional<double> OldestSince() const;  // real time

private:
    struct Open {
        std::string text;
        std::string_view answer;  // of a query
        double since;
        bool sent;
        bool confirms() const;  // a ping or a heartbeat
        bool isQuery() const;
    };
    std::vector<Open> open_;  // the oldest first
};

}  // namespace game
