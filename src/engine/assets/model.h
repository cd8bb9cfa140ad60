// Models and scenes as artists deliver them: glTF 2.0 in one binary file, with its pictures, cameras, lights and named
// clips. Components stand in the extras of nodes (authored.h); those of a model's root in the extras of its scene.
// An animation says in its extras whether it loops, and what happens when:
//     {"loop": true, "events": [{"time": 0.4, "operation": "EventTrigger", "text": "hit"}]}
// With "player": "body" the clip is played by that node. Else by the root, and in a scene by the top node that it
// moves.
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
Object& plainModel(const std::string& name);  // that box, as a template

// For World::setSceneSource: the file's top nodes become roots. A damaged one is logged, and a plain scene is built.
void buildScene(std::string_view bytes, std::string_view file);
void buildPlainScene();  // a camera and a light

}  // namespace engine
