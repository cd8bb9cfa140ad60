// The time until the server renews something. It never falls below 0, and when it is over, the server is asked: some
// seconds later, as it may be behind, and after ever longer pauses while it tells nothing newer.
//     Countdown renewal_;
//     renewal_.Show(mLabTime, shop.refreshTime, [this] { Query(); });    // in OnUpdate
#pragma once
#include <cstdint>
#include <functional>
#include <string_view>

#include "engine/ui/label.h"

namespace game {

class Countdown {
public:
    using Ask = std::function<void()>;

    // Seconds until `end`, a time of the server. 0: it is over, or not known yet, and so is `end`.
    std::int64_t SecondsTo(std::int64_t end, const Ask& ask);

    // "2 days 3 hours" or "59:59" between two texts. The label keeps what it says while the end isn't known.
    void Show(engine::ui::Label* label, std::int64_t end, const Ask& ask, std::string_view before = {},
              std::string_view after = {});

private:
    std::int64_t end_ = 0, nextQuestion_ = 0, pause_ = 0;
};

}  // namespace game
