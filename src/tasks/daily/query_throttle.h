// Lets a query out at most once a second.
#pragma once
#include <optional>

#include "engine/base/clock.h"

namespace game {

class QueryThrottle {
public:
    bool Pass() {
        const double now = engine::clock().time();
        if (last_ && now - *last_ < 1) return false;
        last_ = now;
        return true;
    }

private:
    std::optional<double> last_;
};

}  // namespace game
