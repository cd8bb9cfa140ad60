// Puts words and numbers together that the texts hold apart, with the signs of the player's language.
//     JoinWords("HP", "+200")   "HP +200"       "生命+200"
//     Fact("Level", 31)         "Level: 31"     "等级：31"
//     InBrackets("Boss")        "(Boss)"        "【首领】"
//     WithNote("Refresh", 3)    "Refresh (3)"   "刷新(3)"
//     Range(2, 3)               "2-3"           "2~3"
#pragma once
#include <string>

#include "engine/base/log.h"

namespace game::GameUtils {

bool HasWideSigns();  // of Chinese and Japanese, which bring their own room
std::string JoinWords(std::string first, const std::string& second);
template <class First, class Second> std::string JoinWords(const First& first, const Second& second) {
    return JoinWords(engine::join(first), engine::join(second));
}

template <class... Parts> std::string WithNote(const std::string& text, const Parts&... note) {
    return JoinWords(text, engine::join("(", note..., ")"));
}

inline std::string Caption(std::string_view name) { return engine::join(name, HasWideSigns() ? "：" : ":"); }
template <class... Parts> std::string Fact(std::string_view name, const Parts&... value) {
    return engine::join(Caption(name), HasWideSigns() ? "" : " ", value...);
}
template <class Value> std::string Range(const Value& first, const Value& last) {
    return engine::join(first, HasWideSigns() ? "~" : "-", last);
}
inline std::string_view Comma() { return HasWideSigns() ? "，" : ", "; }
inline std::string InBrackets(std::string_view text) {
    return HasWideSigns() ? engine::join("【", text, "】") : engine::join("(", text, ")");
}

}  // namespace game::GameUtils
