#include "ui/countdown.h"

#include <algorithm>

#include "content/time_texts.h"
#include "core/game_time.h"
#include "engine/base/log.h"

namespace game {

std::int64_t Countdown::SecondsTo(std::int64_t end, const Ask& ask) {
    constexpr std::int64_t firstPause = 5, longer = 12;
    const std::int64_t now = GameTime::CurrentTime();
    if (std::exchange(end_, end) != end) {
        pause_ = firstPause;
        nextQuestion_ = std::max(now, end) + pause_;
    }
    if (end > 0 && now >= nextQuestion_) {
        nextQuestion_ = now + (pause_ *= longer);
        if (ask) ask();
    }
    return std::max<std::int64_t>(end - now, 0);
}

void Countdown::Show(engine::ui::Label* label, std::int64_t end, const Ask& ask, std::string_view before,
                     std::string_view after) {
    const std::int64_t left = SecondsTo(end, ask);
    if (end > 0 && label) label->setText(engine::join(before, GameUtils::GetShopTime(left), after));
}

}  // namespace game
