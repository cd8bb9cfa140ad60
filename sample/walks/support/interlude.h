#pragma once
#include <functional>

namespace sample {

// Runs before every frame of a Play, while the requests of the last one are still on their way: for tests that disturb
// a walk. What it throws ends the story.
inline std::function<void()> interlude;

}  // namespace sample
