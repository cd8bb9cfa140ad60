// Places with heroes in them, until the stages of the game bring their own.
#pragma once
#include <string>

namespace game::demo {

bool show(const std::string& scene);  // true once it is there

}  // namespace game::demo
