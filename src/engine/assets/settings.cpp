/*
 * Holds settings in a map and mirrors them in a JSON file. Opening fills the map, setters mark it
 * as changed, and a flush writes the whole of it back if it is marked. The shared instance
 * compares the persistent folder on each access and opens the other file when it differs. Opening
 * flushes first, so pending changes still reach the file they were made for.
 */
#include "engine/assets/settings.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/assets/files.h"
#include "engine/base/log.h"

namespace engine {
namespace {

using nlohmann::json;

void setAside(const std::string& file) {
    std::string aside = file + ".damaged";
    // Looks for a free name, since a rename could replace the copy kept from an earlier time.
    for (int n = 2; std::filesystem::exists(aside); ++n) aside = join(file, ".damaged", n);
    std::error_code failure;
    std::filesystem::rename(file, aside, failure);
    error("the settings file ", file, " is damaged; it is kept as ", aside, " and the defaults hold");
}

}  // namespace

int Settings::getInt(std::string_view key, int fallback) const {
    const auto found = values_.find(key);
    const int* value = found == values_.end() ? nullptr : std::get_if<int>(&found->second);
    return value ? *value : fallback;
}
float Settings::getFloat(std::string_view key, float fallback) const {
    const auto found = values_.find(key);
    if (found == values_.end()) return fallback;
    if (const float* value = std::get_if<float>(&found->second)) return *value;
    return float(getInt(key, int(fallback)));
}
std::string Settings::getText(std::string_view key, std::string fallback) const {
    const auto found = values_.find(key);
    const std::string* value = found == values_.end() ? nullptr : std::get_if<std::string>(&found->second);
    return value ? *value : fallback;
}
void Settings::set(std::string_view key, Value value) {
    const auto found = values_.find(key);
    // An equal value leaves the mark alone, so setting the same thing each frame writes nothing.
    // Values of different kinds are unequal: float 1 over int 1 counts as a change.
    if (found == values_.end())
        values_.emplace(key, std::move(value));
    else if (found->second == value)
        return;
    else
        found->second = std::move(value);
    changed_ = true;
}
void Settings::remove(std::string_view key) {
    const auto found = values_.find(key);
    if (found == values_.end()) return;
    values_.erase(found);
    changed_ = true;
}

void Settings::flush() {
    if (!changed_ || file_.empty()) return;
    changed_ = false;
    json all = json::object();
    for (const auto& [key, value] : values_) std::visit([&all, &key = key](const auto& one) { all[key] = one; }, value);
    // Text that isn't valid UTF-8 would make dump throw; with this handler the bad bytes become
    // replacement characters.
    writeFile(file_, all.dump(1, ' ', false, json::error_handler_t::replace) + "\n");
}

void Settings::open(std::string file) {
    flush();
    file_ = std::move(file);
    values_.clear();
    changed_ = false;
    const auto text = readFile(file_);
    // No file is the normal first start, not damage: the map stays empty and nothing is logged.
    if (!text && !std::filesystem::exists(file_)) return;
    // With exceptions off, text that doesn't parse gives a discarded value. That is no object
    // either, so one check catches both cases.
    const json all = json::parse(text.value_or(""), nullptr, false);
    if (!all.is_object()) return setAside(file_);
    // Floats are written with a point, 2.0 rather than 2, and so keep their kind. Entries of other
    // kinds, such as true or a list, are skipped and vanish from the file at the next write.
    for (const auto& [key, value] : all.items()) {
        if (value.is_number_float())
            values_[key] = value.get<float>();
        else if (value.is_number_integer())
            values_[key] = value.get<int>();
        else if (value.is_string())
            values_[key] = value.get<std::string>();
    }
}

Settings& settings() {
    static Settings all;
    static std::string folder;
    if (folder != persistentFolder()) {
        folder = persistentFolder();
        all.open(folder + "/settings.json");
    }
    return all;
}

}  // namespace engine
