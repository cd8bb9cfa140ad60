// Back to the start: after a log-out, a failure, a change of language.
#pragma once

namespace game::GameUtils {

void GotoLogin();

}  // namespace game::GameUtils
