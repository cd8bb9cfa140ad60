/*
 * Hands out textures, materials, clips, sounds and objects by name, making each when it is first
 * asked for. The base class remembers what was made, and ZipPackage makes it from the archive
 * entry whose path without its ending is that name. Assets draw on each other through the same
 * calls: a material asks for its textures, and a clip has the models loaded that may bring it. The
 * functions at the end open packages from files or bytes and give null on failure, while
 * resources() keeps one for the whole application.
 */
#include "engine/assets/package.h"

#include <nlohmann/json.hpp>

#include "engine/assets/archive.h"
#include "engine/assets/files.h"
#include "engine/assets/model.h"
#include "engine/assets/picture.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/ui/view.h"

namespace engine {

template <class Made, class Make> static auto& once(Made& made, std::string_view asset, Make make) {
    // A null result is stored too, so a missing asset is searched for once. make() runs before
    // anything is inserted, so if it throws no entry is left behind.
    const auto found = made.find(asset);
    return found != made.end() ? found->second : made.emplace(asset, make()).first->second;
}

Package::~Package() {
    for (auto& [asset, object] : objects_) destroy(object);
}

std::shared_ptr<Texture> Package::texture(std::string_view asset) {
    return once(textures_, asset, [&] { return makeTexture(asset); });
}
std::shared_ptr<Material> Package::material(std::string_view asset) {
    return once(materials_, asset, [&] { return makeMaterial(asset); });
}
std::shared_ptr<const Clip> Package::clip(std::string_view asset) {
    return once(clips_, asset, [&] { return makeClip(asset); });
}
Handle<Sound> Package::sound(std::string_view asset) {
    // The package stays the owner; callers get a handle.
    return once(sounds_, asset, [&] { return makeSound(asset); }).get();
}
Handle<Object> Package::object(std::string_view asset) {
    const auto found = objects_.find(asset);
    if (found != objects_.end() && found->second) return found->second;  // else its world has ended
    // Unlike in once(), an empty entry is made anew, so objects come back after their world has
    // ended. An asset that doesn't exist is therefore searched for at each request.
    return objects_[std::string(asset)] = makeObject(asset);
}

void Package::destroyLoaded() {
    // Others may still share a texture, so clearing the map wouldn't end it; each goes through
    // blank() first. Entries of missing assets are null and are skipped. Materials, clips and
    // objects stay.
    for (auto& [asset, texture] : textures_) {
        if (texture) blank(*texture);
    }
    textures_.clear();
    sounds_.clear();
}

namespace {

// Entries with the same path but different endings answer to one name, and the kind of asset asked
// for decides which endings count.
class ZipPackage final : public Package {
public:
    ZipPackage(std::string bytes, std::string name) : Package(std::move(name)), archive_(std::move(bytes)) {}
    bool good() const { return archive_.good(); }

    std::vector<std::string> names() const override {
        std::vector<std::string> all = archive_.names();
        // Cuts off the ending, so "a/hero.glb" is listed as "a/hero". Two entries that differ only
        // in their ending give the same name twice.
        for (std::string& entry : all) entry.resize(ending(entry));
        return all;
    }

    std::function<void()> scene(std::string_view name) override {
        auto found = find(name, {".glb"});
        if (!found) return nullptr;
        // The entry is read now and built when the function is called. The function owns the
        // bytes, so it can be called again and doesn't need the package any more. A name that
        // isn't found gives an empty function.
        return [file = std::move(*found)] { buildScene(file.bytes, file.entry); };
    }

private:
    // Where the ending begins, or the full length without one. A dot in a folder doesn't count:
    // "v1.2/map" has no ending, while "v1.2/map.png" gives 8.
    static std::size_t ending(std::string_view entry) {
        const std::size_t dot = entry.rfind('.'), slash = entry.rfind('/');
        return dot == entry.npos || (slash != entry.npos && dot < slash) ? entry.size() : dot;
    }
    // The entry has the package's name in front, for messages, so it can't be used to read from
    // the archive again.
    struct Found {
        std::string entry, bytes;
    };
    // The first entry of that name with one of these endings; all of them when none is given.
    std::optional<Found> find(std::string_view asset, std::initializer_list<std::string_view> endings) const {
        for (const std::string& entry : archive_.names()) {
            if (!entry.starts_with(asset)) continue;
            const std::size_t dot = ending(entry);
            // A common beginning isn't enough: "tree" also begins "treehouse.png", whose ending
            // starts at 9 and not at 4.
            if (dot != asset.size()) continue;
            const std::string_view end = std::string_view(entry).substr(dot);
            // Of several matches the first in the archive wins, whatever the order of the endings.
            if (endings.size() && std::find(endings.begin(), endings.end(), end) == endings.end()) continue;
            if (auto bytes = archive_.read(entry)) return Found{name() + "/" + entry, std::move(*bytes)};
            // A damaged entry ends the search, even if a later one would match.
            error(name(), "/", entry, " is damaged");
            return std::nullopt;
        }
        return std::nullopt;
    }
    std::optional<std::string> readBytes(std::string_view asset) const override {
        auto found = find(asset, {});
        return found ? std::optional(std::move(found->bytes)) : std::nullopt;
    }
    std::shared_ptr<Texture> makeTexture(std::string_view asset) override {
        const auto found = find(asset, {".png", ".jpg"});
        return found ? decodePicture(found->bytes, std::string(asset), found->entry) : nullptr;
    }
    std::unique_ptr<Sound> makeSound(std::string_view asset) override {
        auto found = find(asset, {".ogg", ".wav", ".mp3"});
        if (!found) return nullptr;
        auto sound = std::make_unique<Sound>();
        sound->name = asset;
        sound->file = std::move(found->bytes);
        return sound;
    }
    std::shared_ptr<Material> makeMaterial(std::string_view asset) override;
    Object* makeObject(std::string_view asset) override {
        // A layout goes before a model of the same name.
        if (const auto layout = find(asset, {".json"})) return ui::buildLayout(layout->bytes, layout->entry);
        const auto model = find(asset, {".glb"});
        if (!model) return nullptr;
        Model made = readModel(model->bytes, std::string(asset), model->entry);
        clips_.insert(clips_.end(), made.clips.begin(), made.clips.end());
        return made.root;
    }
    // Clips come with the models of the package.
    std::shared_ptr<const Clip> makeClip(std::string_view asset) override {
        // Nothing tells which model holds a clip, so all are asked for. Those already standing are
        // returned as they are; the others are built and add to clips_ in makeObject.
        for (const std::string& entry : archive_.names())
            if (entry.ends_with(".glb")) object(std::string_view(entry).substr(0, ending(entry)));
        for (const auto& clip : clips_)
            if (clip->name == asset) return clip;
        return nullptr;
    }

    // The clips of the models made so far, in the order of loading; the first of a name wins.
    std::vector<std::shared_ptr<const Clip>> clips_;
    Archive archive_;
};

//     {"shader": "Lit", "renderQueue": 3000, "_Color": [1, 1, 1, 0.5], "_WaterTimeScale": 1, "_MainTex": "water"}
std::shared_ptr<Material> ZipPackage::makeMaterial(std::string_view asset) {
    const auto found = find(asset, {".material"});
    if (!found) return nullptr;
    auto material = std::make_shared<Material>();
    material->name = asset;
    material->shader = "Lit";
    try {
        const auto all = readJson(found->bytes);
        // Apart from the two fixed keys the kind of value decides: an array is a colour and needs
        // four numbers, a string names a texture of this package, and the rest are numbers.
        for (const auto& [key, value] : all.items()) {
            if (key == "shader")
                material->shader = value;
            else if (key == "renderQueue")
                material->renderQueue = value;
            else if (value.is_array())
                material->colors[key] = {value.at(0), value.at(1), value.at(2), value.at(3)};
            else if (value.is_string())
                material->textures[key] = texture(value.get<std::string>());
            else
                material->numbers[key] = value;
        }
    } catch (const nlohmann::json::exception& problem) {
        // The material is returned all the same, with what was set before the problem.
        error("the material ", found->entry, " is damaged: ", problem.what());
    }
    return material;
}

std::unique_ptr<Package> open(std::optional<std::string> bytes, const std::string& file, std::string name) {
    // No bytes gives null without a message, while an archive that can't be used is logged.
    if (!bytes) return nullptr;
    auto package = std::make_unique<ZipPackage>(std::move(*bytes), std::move(name));
    if (package->good()) return package;
    error("the package ", file, " is damaged");
    return nullptr;
}

StandIns& standIns() {
    // Made at first use, so it is there whichever of the functions below is called first.
    static StandIns one;
    return one;
}

}  // namespace

std::unique_ptr<Package> openPackage(const std::string& path, std::string name) {
    return open(readFile(path), path, std::move(name));
}
std::unique_ptr<Package> openApplicationPackage(const std::string& name) {
    return open(readApplicationFile(name), name, name);
}

std::unique_ptr<Package> readPackage(std::string bytes, std::string name) {
    return open(std::move(bytes), name, name);
}

void setStandIns(StandIns all) { standIns() = std::move(all); }
std::unique_ptr<Package> standInPackage(const std::string& name) { return standIns() ? standIns()(name) : nullptr; }

Package& resources() {
    static std::unique_ptr<Package> all;
    static std::string folder;
    // Opened again when the application folder has changed, which ends the package that earlier
    // calls returned.
    if (!all || folder != applicationFolder()) {
        folder = applicationFolder();
        all = openApplicationPackage("resources");
        if (!all) error("the application's package \"resources\" is missing in ", folder);
        // An empty package takes the place of a missing one, so there is something to return, and
        // the error isn't logged again until the folder changes.
        if (!all) all = std::make_unique<Package>("resources");
    }
    return *all;
}

}  // namespace engine
