// Plain objects of the game by name: previews' sets, name plates, chests, markers.
#pragma once
#include <string>

namespace engine {
class Object;
}

namespace sample {

engine::Object& makeProp(const std::string& name);
// The stage on which a window shows a hero: "UIPreview1" and all others.
engine::Object& makePreview(const std::string& name);

}  // namespace sample
