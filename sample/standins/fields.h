// Fills in the game's own components, as authored content does: by class and member name. A class that doesn't exist
// yet is left out, and so is a member it doesn't declare.
#pragma once
#include <string>
#include <string_view>

#include "engine/scene/component.h"

namespace sample {
using engine::Vec3;

class Fields {
public:
    Fields(engine::Object& object, std::string_view className) : component_(object.add(className)) {}
    // A list member takes one after the other.
    Fields& refer(std::string_view member, engine::Object& to);
    Fields& value(std::string_view member, double number);
    Fields& value(std::string_view member, std::string text);
    Fields& value(std::string_view member, engine::Vec2 pair);
    Fields& value(std::string_view member, Vec3 point);
    Fields& points(std::string_view member, const std::vector<Vec3>& list);
    explicit operator bool() const { return component_; }

private:
    const engine::Member* find(std::string_view member) const;
    engine::Component* component_;
};

}  // namespace sample
