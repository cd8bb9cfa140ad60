// Toasts and pop-ups can be made to wait. A hold belongs to whoever needs it and ends with its owner; several may stand
// side by side.
//     Send(request);
//     GameNotice::HoldToastsForAnswer();           // the prize that it brings is shown first
//     whileOpen += GameNotice::HoldNotices();      // until the view closes
//     toasts_ = GameNotice::HoldToasts();          // until toasts_.end()
// A window that derives from NoToasts keeps the toasts away while it is seen: they would pass over it, and mostly tell
// the same.
#pragma once
#include "engine/base/signal.h"

namespace game {

class MyWindow;
struct NoToasts {};

namespace GameNotice {

[[nodiscard]] engine::Subscription HoldToasts();
[[nodiscard]] engine::Subscription HoldToasts(const MyWindow& whileSeen);
[[nodiscard]] engine::Subscription HoldNotices();  // pop-ups too; and what is gained meanwhile isn't told at all

// Until the server has answered all that was sent so far, or the connection is lost.
void HoldToastsForAnswer();
void HoldNoticesForAnswer();

extern engine::Subscriptions untilNextScene;  // end when it begins

bool StopItemNotice();  // toasts wait
bool StopNotice();      // pop-ups too
bool ToastsKeptAway();  // by a window that is seen: those that rise already are hidden
void EndHolds();

}  // namespace GameNotice

}  // namespace game
