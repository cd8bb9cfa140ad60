#include "engine/base/json.h"

#include <nlohmann/json.hpp>

namespace engine {

nlohmann::json readJson(std::string_view text) {
    const auto check = [](int depth, nlohmann::json::parse_event_t, const nlohmann::json&) {
        constexpr int deepest = 100;
        if (depth > deepest) throw nlohmann::json::other_error::create(501, "it is nested too deeply", nullptr);
        return true;
    };
    return nlohmann::json::parse(text, check, true, true);
}

}  // namespace engine
