// What the schema says about requests: which of them only ask, and which may be sent at any time.
#pragma once
#include <string_view>

namespace wire {

struct Request {
    Request(std::string_view id, std::string_view answer);
    const std::string_view id;
    const std::string_view answer;  // of a mere query; empty: it may go out again while the same is unanswered
    const Request* const next;
};
// None for one that changes something.
const Request* findRequest(std::string_view id);

}  // namespace wire
