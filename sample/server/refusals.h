// For tests:  server().common.of<sample::Refusals>().kind = NFMsg::ArenaRefreshReq::wireType.id;
#pragma once
#include <string>

namespace sample {

struct Refusals {
    std::string kind;  // of requests that get a notice in place of their answer
};

}  // namespace sample
