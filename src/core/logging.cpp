/*
 * Passes a line to the engine's log only if its layer's bit is set in the mask, and wraps text in
 * colour tags.
 */
#include "core/logging.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/log.h"

namespace game::Debuger {

int debugerMask = 0x7fffffff;

namespace {
// Layer 6 tests bit 6, so a mask of 0x40 lets Combat through. The modulo keeps the shift below 32,
// beyond which it would be undefined.
bool enabled(DebugerLayer layer) { return unsigned(debugerMask) >> (unsigned(layer) % 32) & 1; }
}  // namespace

void Log(std::string_view message, DebugerLayer layer) {
    if (enabled(layer)) engine::info(message);
}
void Log(std::string_view message, engine::Color color, DebugerLayer layer) {
    if (enabled(layer)) engine::info("  ", RichTextByColor(message, color), "  ");
}
void LogWarning(std::string_view message, DebugerLayer layer) {
    if (enabled(layer)) engine::warn(message);
}
void LogError(std::string_view message, DebugerLayer layer) {
    if (enabled(layer)) engine::error(message);
}

std::string ColorToString(engine::Color color) {
    // Clamping keeps a channel within two hex digits; 0.5 becomes 127, written 7f.
    const auto channel = [](float value) { return int(std::clamp(value, 0.f, 1.f) * 255); };
    // Exactly the sign, eight digits and the closing zero.
    char text[10];
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", channel(color.r), channel(color.g), channel(color.b),
                  channel(color.a));
    return text;
}
std::string RichTextByColor(std::string_view text, engine::Color color) {
    return engine::join("<color=", ColorToString(color), ">", text, "</color>");
}

}  // namespace game::Debuger
