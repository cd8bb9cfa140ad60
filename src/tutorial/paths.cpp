/*
 * Turns the texts of tutorial rows into parts and numbers, and finds and measures the widgets that
 * their paths name.
 */
#include "tutorial/paths.h"

#include "engine/scene/world.h"
#include "wire/number.h"

namespace game {

std::vector<std::string> SplitAt(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (std::size_t from = 0; !text.empty() && from <= text.size();) {
        // At the end find gives npos, which min turns into the length, so "a;" gives "a" and then
        // an empty part.
        const std::size_t to = std::min(text.find(separator, from), text.size());
        parts.emplace_back(text.substr(from, to - from));
        from = to + 1;
    }
    return parts;
}

std::optional<std::vector<int>> NumbersOf(std::string_view commaList) {
    std::vector<int> numbers;
    for (const std::string& part : SplitAt(commaList, ',')) {
        // "1,,2" gives 1 and 2, and an empty text gives an empty list rather than nullopt.
        if (part.empty()) continue;
        const auto number = wire::readNumber<int>(part);
        if (!number) return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

engine::Object* FindByPath(std::string_view path) { return path.empty() ? nullptr : engine::world().find(path); }

engine::ui::Box BoundsIn(const engine::Object& frame, const engine::Object& target) {
    engine::ui::Box box = engine::ui::boundsOf(&target, &frame);
    // A target without bounds of its own counts as a point at its position.
    if (box.empty) box.include(frame.toLocal(target.position()));
    box.min.z = box.max.z = 0;
    return box;
}

}  // namespace game
