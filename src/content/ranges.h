// From one number or name to another, as the player's language writes it:
//     Range(2, 3)   "2-3"   "2~3"
#pragma once
#include "content/joined_words.h"

namespace game::GameUtils {

template <class Value> std::string Range(const Value& first, const Value& last) {
    return engine::join(first, HasWideSigns() ? "~" : "-", last);
}

}  // namespace game::GameUtils
