#pragma once
#include <functional>

#include "model/fwd.h"

namespace game {

// Names the refund and asks; then, if the run holds contracts of the hero, whether they go too. `done` runs when the
// request has gone out.
void AskToDismiss(const PartnerPtr& hero, std::function<void()> done = {});

}  // namespace game
