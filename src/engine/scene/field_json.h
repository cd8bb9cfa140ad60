#pragma once
#include <nlohmann/json_fwd.hpp>

#include "engine/scene/declare.h"

namespace engine {

// Texts, numbers, truth values and lists of them, as declared members read them.
Field fieldOf(const nlohmann::json& value);

}  // namespace engine
