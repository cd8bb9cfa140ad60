/*
 * Parses JSON that may hold comments, after a scan has refused text nested more than 100 deep. Too
 * deep or malformed, it ends in an exception of the library.
 */
#include "engine/base/json.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine {

// Found before the text is read: the reader's own hook would look through all earlier neighbours of each object.
static bool isDeeperThan(int deepest, std::string_view text) {
    const auto skipTo = [text](std::string_view end, std::size_t from) {
        return std::min(text.find(end, from), text.size());
    };
    int depth = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        // Brackets within strings don't count. A backslash skips the character after it, so an
        // escaped quote doesn't end the string.
        if (text[at] == '"')
            for (++at; at < text.size() && text[at] != '"'; ++at) at += text[at] == '\\';
        else if (text[at] == '/')
            at = text.substr(at).starts_with("/*") ? skipTo("*/", at + 2) + 1 : skipTo("\n", at);
        else if (text[at] == '[' || text[at] == '{')
            ++depth;
        else if (text[at] == ']' || text[at] == '}')
            --depth;
        if (depth > deepest) return true;
    }
    return false;
}

nlohmann::json readJson(std::string_view text) {
    if (isDeeperThan(100, text)) throw nlohmann::json::other_error::create(501, "it is nested too deeply", nullptr);
    return nlohmann::json::parse(text, nullptr, true, true);
}

}  // namespace engine
