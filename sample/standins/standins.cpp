#include "sample/standins/standins.h"

#include "engine/assets/package.h"
#include "engine/scene/clips.h"
#include "engine/ui/view.h"
#include "sample/standins/effects.h"
#include "sample/standins/figures.h"
#include "sample/standins/materials.h"
#include "sample/standins/pictures.h"
#include "sample/standins/props.h"
#include "sample/standins/scenes.h"
#include "sample/standins/tones.h"

namespace sample {

namespace {

// An asset is called as its package's last part, in its original case; so each kind makes what it is asked for.
class StandIn final : public engine::Package {
public:
    enum class Kind { Figure, Effect, Prop, Preview, Scene, Music, Materials, Shaders, Paintings, View };
    StandIn(std::string name, Kind kind) : Package(std::move(name)), kind_(kind) {}

    std::function<void()> scene(std::string_view name) override {
        return kind_ == Kind::Scene ? sceneBuilder(std::string(name)) : nullptr;
    }

protected:
    engine::Object* makeObject(std::string_view asset) override {
        const std::string one(asset);
        switch (kind_) {
            case Kind::Figure: return &makeFigure(one);
            case Kind::Effect: return &makeEffect(one);
            case Kind::Prop: return &makeProp(one);
            case Kind::Preview: return &makePreview(one);
            case Kind::View: return ui::viewTemplate(asset);
            default: return nullptr;
        }
    }
    std::shared_ptr<const engine::Clip> makeClip(std::string_view asset) override {
        return kind_ == Kind::Figure ? makeMotion(std::string(asset)) : nullptr;
    }
    std::shared_ptr<engine::Texture> makeTexture(std::string_view asset) override {
        return kind_ == Kind::Paintings ? makePainting(std::string(asset)) : nullptr;
    }
    std::shared_ptr<engine::Material> makeMaterial(std::string_view asset) override {
        if (kind_ == Kind::Materials) return stateMaterial(asset);
        return kind_ == Kind::Shaders ? material(std::string(asset)) : nullptr;
    }
    std::unique_ptr<engine::Sound> makeSound(std::string_view asset) override {
        if (kind_ != Kind::Music) return nullptr;
        auto sound = std::make_unique<engine::Sound>();
        sound->name = asset;
        sound->file = makeTone(sound->name);
        return sound;
    }

private:
    Kind kind_;
};

}  // namespace

std::unique_ptr<engine::Package> standIn(const std::string& package) {
    using Kind = StandIn::Kind;
    struct Rule {
        std::string_view begin;
        Kind kind;
    };
    static constexpr Rule rules[] = {
        {"actor/", Kind::Figure},    {"prefabs/effect/", Kind::Effect}, {"prefabs/", Kind::Prop},
        {"preview/", Kind::Preview}, {"music/", Kind::Music},           {"material/", Kind::Materials},
        {"depend/", Kind::Shaders},  {"uitexure/", Kind::Paintings},    {"uiprefab/", Kind::View},
    };
    for (const Rule& one : rules)
        if (package.starts_with(one.begin)) return std::make_unique<StandIn>(package, one.kind);
    if (package.starts_with("scene/") && sceneBuilder(package.substr(6)))
        return std::make_unique<StandIn>(package, Kind::Scene);
    return nullptr;
}

}  // namespace sample
