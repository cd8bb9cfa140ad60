// What the device's own layer does for the game. Where there is none (Linux), nothing answers.
#pragma once
#include <functional>
#include <string>

#include "engine/base/signal.h"

namespace game::NativeUtils {

inline std::string iDFA;  // advertising identifier; empty until the device tells it
inline engine::Action<const std::string&> actionUpdateiDFA;
void OnIDFAValue(const std::string& identifier);
inline bool RequestATTracking() { return false; }  // no such permission here

bool JoinQQGroup();  // false: the request could not be handed on
// Opens the chat group of a key. The device's layer sets it.
inline std::function<bool(const std::string& key)> openGroup;

}  // namespace game::NativeUtils
