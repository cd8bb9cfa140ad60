// Content comes in packages: zip archives whose entries are called after the asset, with an ending for its kind.
//     .png .jpg       picture        .ogg .wav .mp3  sound       .glb  a scene, or a model with its clips
//     .json           a view's layout: a template                .material     shader and properties, as JSON
// Anything else is read as bytes.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/sound.h"
#include "engine/scene/material.h"
#include "engine/scene/object.h"

namespace engine {

struct Clip;

// An open package. Assets are made when first asked for and kept while it is open. None: there is no such asset; a
// damaged one is logged with its name, and something plain stands in for it.
// Derive from it for content made by code.
class Package {
public:
    explicit Package(std::string name) : name_(std::move(name)) {}
    virtual ~Package();  // templates and sounds end; pictures, materials and copies of templates live on
    Package(const Package&) = delete;

    const std::string& name() const { return name_; }
    virtual std::vector<std::string> names() const { return {}; }  // of all assets, in file order
    std::optional<std::string> bytes(std::string_view asset) const { return readBytes(asset); }
    std::shared_ptr<Texture> texture(std::string_view asset);
    std::shared_ptr<Material> material(std::string_view asset);
    std::shared_ptr<const Clip> clip(std::string_view asset);
    Handle<Sound> sound(std::string_view asset);
    Handle<Object> object(std::string_view asset);  // a template, for copy()
    // Builds the scene of that name into the world; none when it isn't here.
    virtual std::function<void()> scene(std::string_view) { return nullptr; }

    // Also blanks the pictures, wherever they are shown.
    void destroyLoaded();

protected:
    virtual std::optional<std::string> readBytes(std::string_view) const { return std::nullopt; }
    virtual std::shared_ptr<Texture> makeTexture(std::string_view) { return nullptr; }
    virtual std::shared_ptr<Material> makeMaterial(std::string_view) { return nullptr; }
    virtual std::shared_ptr<const Clip> makeClip(std::string_view) { return nullptr; }
    virtual std::unique_ptr<Sound> makeSound(std::string_view) { return nullptr; }
    virtual Object* makeObject(std::string_view) { return nullptr; }

private:
    template <class T> using Made = std::map<std::string, T, std::less<>>;
    std::string name_;
    Made<std::shared_ptr<Texture>> textures_;
    Made<std::shared_ptr<Material>> materials_;
    Made<std::shared_ptr<const Clip>> clips_;
    Made<std::unique_ptr<Sound>> sounds_;
    Made<Handle<Object>> objects_;
};

// From a file, from the application's own content, or from its bytes. None: there is no such package, or it is damaged,
// which is logged.
std::unique_ptr<Package> openPackage(const std::string& path, std::string name);
std::unique_ptr<Package> openApplicationPackage(const std::string& name);
std::unique_ptr<Package> readPackage(std::string bytes, std::string name);

// Answers for packages that nobody has made. It is asked for any name and may decline.
using StandIns = std::function<std::unique_ptr<Package>(const std::string& package)>;
void setStandIns(StandIns standIns);
std::unique_ptr<Package> standInPackage(const std::string& name);

// What the application needs before any download: the assets of its own package "resources", by path, such as the
// first texts: "LocalLanguage/English".
Package& resources();

}  // namespace engine
