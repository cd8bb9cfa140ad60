// Puts words and numbers together that the texts hold apart, such as "600 Gold" or "Green Hollow 2".
#pragma once
#include <string>

#include "engine/base/log.h"

namespace game::GameUtils {

std::string JoinWords(std::string first, const std::string& second);  // with a blank between them in English
template <class First, class Second> std::string JoinWords(const First& first, const Second& second) {
    return JoinWords(engine::join(first), engine::join(second));
}

}  // namespace game::GameUtils
