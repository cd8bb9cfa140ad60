/*
 * Supplies plain substitutes for assets that the packages lack, and connects the engine's sources
 * of layouts, sprites and packages to the game's content. PlainPackage decides by the prefix of
 * the name whether a substitute exists, and Plain then makes objects, textures, materials or
 * scenes on request. Apart from window layouts, what Plain is asked for goes through logMissing.
 */
#include "content/plain_packages.h"

#include <set>

#include "content/particle_ctrl.h"
#include "content/ui_res_pool.h"
#include "engine/assets/model.h"
#include "engine/assets/picture.h"
#include "engine/base/log.h"
#include "engine/ui/paint.h"
#include "engine/ui/view.h"

namespace game {
namespace {

void logMissing(std::string_view package, std::string_view asset) {
    // Remembers the whole line, so a repeated request for the same asset of the same package is
    // logged once in the life of the program.
    static std::set<std::string> told;
    const std::string line = engine::join("the package ", package, " has no ", asset);
    if (told.insert(line).second) engine::error(line);
}

class Plain final : public engine::Package {
public:
    using Package::Package;

    std::function<void()> scene(std::string_view scene) override {
        // Both names are copied into the closure, since it may run after the view passed in has
        // gone.
        return [package = name(), scene = std::string(scene)] {
            logMissing(package, scene);
            engine::buildPlainScene();
        };
    }

private:
    engine::Object* makeObject(std::string_view asset) override {
        // A window needs no package of its own: it has a layout among the application's resources, or gets one.
        if (name().starts_with("uiprefab/")) return engine::ui::viewTemplate(asset);
        logMissing(name(), asset);
        // Models outside prefabs/ get a visible plain shape; those under it get an empty object.
        if (!name().starts_with("prefabs/")) return &engine::plainModel(std::string(asset));
        // A box for a light, a shadow or an effect would hide the figure that it belongs to.
        engine::Object& unseen = engine::createTemplate(std::string(asset));
        // The component is needed because ParticlePool refuses an object without one. A duration
        // of 1 lets the effect end after a second, where 0 would leave it out until it is given
        // back.
        if (name().starts_with("prefabs/effect/")) unseen.add<ParticleCtrl>().duration = 1;
        return &unseen;
    }
    std::shared_ptr<engine::Texture> makeTexture(std::string_view asset) override {
        logMissing(name(), asset);
        return engine::plainPicture(std::string(asset));
    }
    std::shared_ptr<engine::Material> makeMaterial(std::string_view asset) override {
        logMissing(name(), asset);
        return std::make_shared<engine::Material>(engine::Material{.name = std::string(asset), .shader = "Diffuse"});
    }
    std::unique_ptr<engine::Sound> makeSound(std::string_view asset) override {
        logMissing(name(), asset);
        return nullptr;  // silence
    }
};

}  // namespace

std::unique_ptr<engine::Package> PlainPackage(const std::string& name) {
    // The prefixes are in lower case and compared exactly, so a name in other case gets null.
    for (const char* kind :
         {"actor/", "prefabs/", "preview/", "scene/", "music/", "material/", "uitexure/", "uiprefab/"})
        if (name.starts_with(kind)) return std::make_unique<Plain>(name);
    return nullptr;
}

void UseContentPackages() {
    engine::setStandIns(PlainPackage);
    engine::ui::setLayoutSource(
        [](std::string_view view) { return engine::resources().bytes(engine::join("Layout/", view)); });
    engine::ui::setAtlasSource(
        [](std::string_view atlas, std::string_view name) { return UIResPool::GetInst().Sprite(atlas, name); });
    engine::ui::setSpriteSource([](std::string_view atlas, std::string_view name) {
        logMissing(UIResPool::AtlasPackage(atlas), name);
        return engine::ui::standIn(name);
    });
}

}  // namespace game
