// A question binds: its OK does what it says, or nothing. All that GameNotice asks does so; a window that asks by
// itself says it once:
//     if (!GameNotice::Bind(text, onOk)) return;  // don't ask
#pragma once
#include "ui/notice/game_notice.h"

namespace game::GameNotice {

// False while what the same question's OK has sent is unanswered: asked again, it would do it a second time, and
// perhaps at the next price. `question`: all that the player reads and sees.
bool Bind(const std::string& question, Answer& ok);

}  // namespace game::GameNotice
