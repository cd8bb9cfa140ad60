// What the server was asked and hasn't answered yet. Queries change nothing, so those that a broken connection took
// along are asked again when the player is back, and the window that waits for one fills after all.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace game {

class OpenQueries {
public:
    void Sent(std::string_view text);  // any message: only queries are noted
    void Received(std::string_view id);
    std::vector<std::string> Take();

    // The words of the queries and of their answers: "QueryMail" stands for cQueryMail, "LoadMail" for sLoadMail.
    static const std::map<std::string_view, std::string_view>& Known();

private:
    struct Query {
        std::string text;
        std::string_view answer;
    };
    std::vector<Query> open_;  // the oldest first
};

}  // namespace game
