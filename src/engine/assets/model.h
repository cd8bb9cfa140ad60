// Models as artists deliver them: glTF 2.0 in one binary file, with its pictures and named clips.
// An animation says in its extras whether it loops, and what happens when:
//     {"loop": true, "events": [{"time": 0.4, "operation": "EventTrigger", "text": "hit"}]}
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/clips.h"

namespace engine {

struct Model {
    Object* root = nullptr;  // a template, with a clip player when there are clips
    std::vector<std::shared_ptr<const Clip>> clips;
};
// A damaged one is logged with its file, and a plain box stands in for it.
Model readModel(std::string_view bytes, std::string name, std::string_view file);

}  // namespace engine
