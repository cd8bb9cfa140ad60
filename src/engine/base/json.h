#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace engine {

// JSON from a file; comments are welcome. Throws a nlohmann::json::exception when it is damaged, or nested so deeply
// that walking through it could end the program.
nlohmann::json readJson(std::string_view text);

}  // namespace engine
