// Friends, chat, mail and rankings.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenMail();

}  // namespace game::Door
