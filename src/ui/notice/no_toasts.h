#pragma once

namespace game {

// A window that is one keeps the toasts away until it closes: they would pass over it, and mostly tell the same.
struct NoToasts {};

namespace GameNotice {
bool ToastsKeptAway();
}

}  // namespace game
