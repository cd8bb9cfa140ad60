/*
 * Converts JSON to a Field, lists recursively; null and JSON objects leave it empty.
 */
#include "engine/scene/field_json.h"

#include <nlohmann/json.hpp>

namespace engine {

Field fieldOf(const nlohmann::json& value) {
    Field field;
    if (value.is_string()) field.text = value;
    if (value.is_boolean()) field.text = value.get<bool>() ? "true" : "false";
    if (value.is_number()) field.numbers.push_back(value);
    if (!value.is_array()) return field;
    for (const nlohmann::json& one : value) field.list.push_back(fieldOf(one));
    // Numbers fill both forms: [1, 2, 3] can be read as a Vec3 or as a list.
    if (std::all_of(value.begin(), value.end(), [](const auto& one) { return one.is_number(); }))
        field.numbers = value.get<std::vector<double>>();
    return field;
}

}  // namespace engine
