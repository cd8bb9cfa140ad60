// The look that generated and authored layouts share: one palette, a few sizes, and the names of drawn frames.
#pragma once
#include "engine/base/math.h"

namespace engine::ui::theme {

// Warm and soft, like the scenes behind it.
inline constexpr Color night = rgb(0x1d1a2c, 0.72f);  // behind a full-screen window
inline constexpr Color text = rgb(0xfff3dc), quiet = rgb(0xbcb3cf), gold = rgb(0xffe1ab), ink = rgb(0x4a2f1d),
                       good = rgb(0xa8d36b), bad = rgb(0xf29a8c);

inline constexpr int small = 18, normal = 22, title = 30;                    // letters
inline constexpr int row = 44, button = 52, icon = 64, gap = 12, edge = 24;  // units

// Sliced frames; all but the last three can be drawn at any size.
inline constexpr const char* window = "theme/window";      // a window's body
inline constexpr const char* shadow = "theme/shadow";      // 24 units larger than what throws it, on every side
inline constexpr const char* header = "theme/header";      // the title's bar, round at the top
inline constexpr const char* panel = "theme/panel";        // a group within a window
inline constexpr const char* cell = "theme/cell";          // a row of a list
inline constexpr const char* slot = "theme/slot";          // around an icon
inline constexpr const char* mainButton = "theme/button";  // the one thing to do here
inline constexpr const char* otherButton = "theme/other";  // all other buttons
inline constexpr const char* tab = "theme/tab";
inline constexpr const char* tabOn = "theme/tab-on";
inline constexpr const char* input = "theme/input";
inline constexpr const char* paper = "theme/paper";  // light, below dark letters
inline constexpr const char* bar = "theme/bar";
inline constexpr const char* barFill = "theme/bar-fill";
inline constexpr const char* plain = "theme/plain";  // white, for any colour
inline constexpr const char* close = "theme/close";
inline constexpr const char* check = "theme/check";
inline constexpr const char* arrow = "theme/arrow";  // points right

}  // namespace engine::ui::theme
