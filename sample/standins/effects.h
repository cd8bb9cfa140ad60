#pragma once
#include <string>

namespace engine {
class Object;
}

namespace sample {

// A template for any effect's name: its words choose colour and kind.
engine::Object& makeEffect(const std::string& name);

}  // namespace sample
