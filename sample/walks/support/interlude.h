#pragma once
#include <functional>
#include <string_view>

namespace sample {

// Runs before every frame of a Play, while the requests of the last one are still on their way: for tests that disturb
// a walk. What it throws ends the story.
inline std::function<void()> interlude;
// The same after each station, with its name.
inline std::function<void(std::string_view)> afterStation;

}  // namespace sample
