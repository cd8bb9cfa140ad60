#include "sample/standins/materials.h"

#include "engine/scene/visuals.h"
#include "sample/standins/palette.h"

namespace sample {

using engine::Color;
using engine::Material;

std::shared_ptr<Material> material(const std::string& shader, Color color) {
    auto made = std::make_shared<Material>();
    made->name = made->shader = shader;
    made->colors["_Color"] = color;
    if (shader.starts_with("Transparent") || shader.starts_with("Particle")) made->renderQueue = 3000;
    return made;
}

std::shared_ptr<Material> stateMaterial(std::string_view name) {
    struct Look {
        std::string_view name;
        const char* shader;
        Color color, rim;
    };
    using namespace palette;
    static constexpr Look looks[] = {
        {"buff_Transparent", "Transparent/Figure", white, {}},
        {"buff_OutLight", "Rim/Figure", white, gold},
        {"buff_Hit_Poison", "Rim/Figure", rgb(0xa8e08a), rgb(0x3e8f3a)},
        {"buff_Hit_Fire", "Rim/Figure", rgb(0xffb08a), rgb(0xff6a2a)},
        {"buff_Hit_Ice", "Rim/Figure", rgb(0xa8dcff), rgb(0xbfe8ff)},
        {"buff_Hit_Petrify", "Diffuse", rgb(0x9a97a0), {}},
        {"buff_Die", "Diffuse", rgb(0x7d7888), {}},
        {"buff_Hit_Fenshen", "Rim/Figure", rgb(0xb9a8ff), rgb(0x6a5ad0)},
    };
    for (const Look& one : looks)
        if (one.name == name) {
            auto made = material(one.shader, one.color);
            made->name = name;
            made->colors["_RimColor"] = one.rim;
            return made;
        }
    return nullptr;
}

engine::MeshRenderer& show(engine::Object& object, std::shared_ptr<engine::Mesh> mesh, const std::string& shader) {
    static std::map<std::string, std::shared_ptr<Material>> shared;
    auto& one = shared[shader];
    if (!one) one = material(shader);
    auto& renderer = object.add<engine::MeshRenderer>();
    renderer.mesh = std::move(mesh);
    renderer.setSharedMaterials({one});
    return renderer;
}

}  // namespace sample
