#include "content/cells.h"

#include <stdexcept>

#include "wire/number.h"

namespace game {
namespace {

template <class T> bool parse(std::string_view text, T& value) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    return wire::readNumber(text, value);
}
template <class T> T number(std::string_view text) {
    T value{};
    if (!parse(text, value)) throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
    return value;
}

template <class Pair> void replaceOrAdd(std::vector<Pair>& all, Pair one) {
    const auto same = std::find_if(all.begin(), all.end(), [&](const Pair& old) { return old.first == one.first; });
    if (same == all.end())
        all.push_back(std::move(one));
    else
        same->second = std::move(one.second);
}

}  // namespace

std::string lowerCase(std::string_view text) {
    std::string all(text);
    for (char& c : all) c = c >= 'A' && c <= 'Z' ? char(c + 32) : c;
    return all;
}

std::vector<std::string_view> split(std::string_view text, char at) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const std::string_view part = text.substr(0, text.find(at));
        if (!part.empty()) parts.push_back(part);
        text.remove_prefix(std::min(text.size(), part.size() + 1));
    }
    return parts;
}

std::vector<int> ints(std::string_view cell, char at) {
    std::vector<int> all;
    for (const std::string_view part : split(cell, at))
        if (int value; parse(part, value)) all.push_back(value);
    return all;
}
std::vector<int> everyId(const std::vector<std::string>& cells) {
    std::vector<int> all;
    for (const std::string& cell : cells)
        for (const int id : ints(cell))
            if (std::find(all.begin(), all.end(), id) == all.end()) all.push_back(id);
    return all;
}
std::vector<std::string> texts(std::string_view cell, char at) {
    const auto parts = split(cell, at);
    return {parts.begin(), parts.end()};
}
std::vector<IntList> intLists(std::string_view cell) {
    std::vector<IntList> all;
    for (const std::string_view part : split(cell, ';')) all.push_back({ints(part)});
    return all;
}
std::vector<IntPair> pairs(std::string_view cell, char within) {
    std::vector<IntPair> all;
    for (const std::string_view part : split(cell, ';')) {
        const auto values = split(part, within);
        if (values.size() >= 2) all.push_back({number<int>(values[0]), number<int>(values[1])});
    }
    return all;
}
std::vector<IntPair> keyedPairs(std::string_view cell) {
    std::vector<IntPair> all;
    for (const IntPair& one : pairs(cell)) replaceOrAdd(all, one);
    return all;
}
std::vector<std::pair<std::string, std::string>> textPairs(std::string_view text, char between, char within) {
    std::vector<std::pair<std::string, std::string>> all;
    for (const std::string_view part : split(text, between)) {
        const auto values = split(part, within);
        if (values.size() >= 2) replaceOrAdd(all, {std::string(values[0]), std::string(values[1])});
    }
    return all;
}
std::vector<float> floats(std::string_view cell) {
    std::vector<float> all;
    for (const std::string_view part : split(cell, ',')) all.push_back(number<float>(part));
    return all;
}

int valueOf(const std::vector<IntPair>& pairs, int key) {
    for (const IntPair& pair : pairs)
        if (pair.first == key) return pair.second;
    return 0;
}

}  // namespace game
