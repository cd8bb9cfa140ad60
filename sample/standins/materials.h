// The few materials that all stand-ins share, so that most of a scene is drawn without a change of state.
#pragma once
#include <memory>
#include <string>

#include "engine/scene/material.h"

namespace engine {
class MeshRenderer;
class Object;
}  // namespace engine

namespace sample {

std::shared_ptr<engine::Material> material(const std::string& shader, engine::Color color = {});
// Those that show a fighter's state: "buff_Hit_Poison", "buff_Transparent"...
std::shared_ptr<engine::Material> stateMaterial(std::string_view name);

// An object that shows a mesh.
engine::MeshRenderer& show(engine::Object& object, std::shared_ptr<engine::Mesh> mesh,
                           const std::string& shader = "Diffuse");

}  // namespace sample
