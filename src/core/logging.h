// Log lines by layer; a mask switches layers off. Callable from any thread. Never hand it a secret.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace game {

enum class DebugerLayer {
    Default = 0,
    NetByte = 1,
    NetSend = 2,
    NetReceive = 3,
    NetConnect = 4,
    LoadTable = 5,
    Combat = 6,
    AssentBundle = 7,
};

namespace Debuger {

extern int debugerMask;  // bits 0 to 30 from the start

void Log(std::string_view message, DebugerLayer layer = DebugerLayer::Default);
void Log(std::string_view message, engine::Color color, DebugerLayer layer = DebugerLayer::Default);
void LogWarning(std::string_view message, DebugerLayer layer = DebugerLayer::Default);
void LogError(std::string_view message, DebugerLayer layer = DebugerLayer::Default);

std::string ColorToString(engine::Color color);  // "#rrggbbaa"
std::string RichTextByColor(std::string_view text, engine::Color color);

}  // namespace Debuger

}  // namespace game
