#pragma once
#include <algorithm>
#include <string_view>

namespace wire {

// Takes what stands before the separator, and the separator with it. Without one: all.
inline std::string_view cut(std::string_view& from, char separator) {
    const std::string_view part = from.substr(0, from.find(separator));
    from.remove_prefix(std::min(from.size(), part.size() + 1));
    return part;
}

}  // namespace wire
