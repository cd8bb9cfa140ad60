/*
 * Turns the JSON that an artist wrote on a node into components with values, in two phases. add()
 * makes the components at once but only queues their values; fill() runs the queue when all
 * objects exist, so a reference may point to an object read later. A value goes to a member of the
 * component's schema first, then to the special cases, then to the tables of plain members. What
 * doesn't fit is gathered as a problem, while an unknown layer throws.
 */
#include "engine/assets/authored.h"

#include <nlohmann/json.hpp>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/nav/nav_mesh.h"
#include "engine/render/lines.h"
#include "engine/scene/clips.h"
#include "engine/scene/field_json.h"

namespace engine {
namespace {

// The platform's own components are plain data and declare nothing, so their members are named here.
template <class C> class PlainMembers {
public:
    // Returns itself so that a PLAIN list chains: PLAIN(near) PLAIN(far) becomes ("near",
    // &C::near)("far", &C::far).
    template <class T> PlainMembers& operator()(std::string_view name, T C::*member) {
        setters_[name] = [member](C& on, const Field& value) { return read(value, on.*member); };
        return *this;
    }
    // A null object is simply not set, which lets setPlainOfAny() pass on a failed cast.
    bool set(C* on, std::string_view name, const nlohmann::json& value) const {
        const auto found = setters_.find(name);
        return on && found != setters_.end() && found->second(*on, fieldOf(value));
    }

private:
    // The keys don't own their text; they point at the literals that PLAIN makes, which live as
    // long as the program.
    std::map<std::string_view, std::function<bool(C&, const Field&)>> setters_;
};

template <class C> PlainMembers<C> plainMembers();
// Needs a C in scope for the component, hence the using line in each table below. A member that
// isn't listed can't be set by name.
#define PLAIN(member) (#member, &C::member)
// clang-format off
template <> PlainMembers<Camera> plainMembers() {
    using C = Camera;
    return PlainMembers<C>() PLAIN(fieldOfView) PLAIN(near) PLAIN(far) PLAIN(orthographic) PLAIN(orthographicSize)
        PLAIN(viewport) PLAIN(clearColor) PLAIN(clears) PLAIN(order) PLAIN(main);
}
template <> PlainMembers<Light> plainMembers() {
    using C = Light;
    return PlainMembers<C>() PLAIN(color) PLAIN(intensity) PLAIN(shadowStrength) PLAIN(directional) PLAIN(range);
}
template <> PlainMembers<MeshRenderer> plainMembers() {
    using C = MeshRenderer;
    return PlainMembers<C>() PLAIN(castsShadow) PLAIN(receivesShadow) PLAIN(sortingOrder);
}
template <> PlainMembers<ParticleSystem> plainMembers() {
    using C = ParticleSystem;
    return PlainMembers<C>() PLAIN(rate) PLAIN(duration) PLAIN(life) PLAIN(speed) PLAIN(spread) PLAIN(size)
        PLAIN(gravity) PLAIN(radius) PLAIN(burst) PLAIN(loop) PLAIN(playOnStart) PLAIN(additive) PLAIN(startColor)
        PLAIN(endColor) PLAIN(sortingOrder);
}
template <> PlainMembers<Trail> plainMembers() {
    using C = Trail;
    return PlainMembers<C>() PLAIN(life) PLAIN(width) PLAIN(color);
}
template <> PlainMembers<ClipPlayer> plainMembers() {
    using C = ClipPlayer;
    return PlainMembers<C>() PLAIN(playAutomatically) PLAIN(defaultClip);
}
template <> PlainMembers<Environment> plainMembers() {
    using C = Environment;
    return PlainMembers<C>() PLAIN(ambientSky) PLAIN(ambientGround) PLAIN(shadowDistance) PLAIN(fogColor)
        PLAIN(fogStart) PLAIN(fogEnd);
}
// clang-format on
#undef PLAIN

template <class C> bool setPlain(C* on, std::string_view name, const nlohmann::json& value) {
    // Built once for each type, at the first value for it.
    static const PlainMembers<C> members = plainMembers<C>();
    return members.set(on, name, value);
}
template <class... C> bool setPlainOfAny(Component& on, std::string_view name, const nlohmann::json& value) {
    // Tries the types in turn and stops at the first that takes the value. A component of another
    // type casts to null and fails, so false means no table has the name or the value doesn't
    // read.
    return (setPlain(dynamic_cast<C*>(&on), name, value) || ...);
}

int layerCalled(const std::string& name) {
    // A negative number means no such layer and would be no valid shift in the mask below.
    const int number = layer::number(name);
    if (number < 0) throw std::runtime_error("there is no layer " + name);
    return number;
}

// Takes one path or a list of them, a single one being handled as a list of one. An empty list
// attaches nothing and succeeds. It stops at the first path that finds no object or doesn't
// attach, and what was attached before stays.
bool refer(Component& from, const Member& member, const nlohmann::json& value, const AuthoredValues::File& file) {
    for (const nlohmann::json& path : value.is_array() ? value : nlohmann::json::array({value})) {
        Object* target = path.is_string() ? file.object(path.get<std::string>()) : nullptr;
        if (!target || !member.attach(member.in(from), *target)) return false;
    }
    return true;
}

bool setValue(Component& on, const std::string& name, const nlohmann::json& value, const AuthoredValues::File& file) {
    // A name in the schema is settled here, even when its value fails: it doesn't fall through to
    // the cases below.
    if (const Member* member = on.schema().find(name)) {
        if (member->attach) return refer(on, *member, value, file);
        return member->read && member->read(member->in(on), fieldOf(value));
    }
    if (auto* camera = dynamic_cast<Camera*>(&on); camera && name == "layers") {
        std::vector<std::string> layers;
        if (!read(fieldOf(value), layers)) return false;
        // The list replaces the mask and doesn't add to it. Layers numbered 0 and 3 give 1 | 8 =
        // 9, and an empty list gives 0.
        camera->layers = 0;
        for (const std::string& one : layers) camera->layers |= 1u << layerCalled(one);
        return true;
    }
    if (auto* particles = dynamic_cast<ParticleSystem*>(&on); particles && name == "texture") {
        // A value that isn't a string, or a name the file doesn't have, clears the texture and
        // counts as a problem.
        particles->texture = value.is_string() ? file.picture(value.get<std::string>()) : nullptr;
        return bool(particles->texture);
    }
    return setPlainOfAny<Camera, Light, MeshRenderer, ParticleSystem, Trail, ClipPlayer>(on, name, value);
}

// Uses the first component of that class if the object has one, so the extras can set values on a
// renderer that is already there without adding a second.
Component* componentCalled(Object& object, std::string_view className) {
    for (Component* one : object.components())
        if (one->className() == className) return one;
    return object.add(className);
}

// The mesh of a node with a navigation mesh is where one can walk, and isn't seen.
void walkOnItsMesh(Object& object) {
    auto* walkable = object.get<NavMesh>();
    auto* seen = object.get<MeshRenderer>();
    if (!walkable || !seen) return;
    // The mesh moves over before its renderer is destroyed. Without both components the object
    // stays as it is.
    walkable->ground = std::exchange(seen->mesh, nullptr);
    destroy(seen);
}

}  // namespace

void AuthoredValues::add(Object& object, const std::string& extras) {
    if (extras.empty()) return;
    const auto all = readJson(extras);
    if (!all.is_object()) return;
    // A layer or an activity is queued too. Both keys are lower-case, so they then leave by the
    // test for capitals.
    for (const auto& [key, values] : all.items()) {
        if (key == "layer")
            later_.push_back([&object, to = layerCalled(values.get<std::string>())] { object.setLayer(to); });
        if (key == "active") later_.push_back([&object, to = values.get<bool>()] { object.setActive(to); });
        if (key.empty() || key[0] < 'A' || key[0] > 'Z') continue;  // the artist's program has keys of its own
        Component* component = componentCalled(object, key);
        if (!component || !values.is_object()) {
            problems_.push_back(join(object.name(), ": ", key, " is no component with values"));
            continue;
        }
        // The values are copied because the parsed text ends with this call. The component and
        // this object are only pointed to, so both must live until fill().
        later_.push_back([this, component, values = values] {
            for (const auto& [name, value] : values.items())
                if (!setValue(*component, name, value, file_))
                    problems_.push_back(join(component->object().name(), ": ", component->className(), ".", name,
                                             " can't be ", value.dump()));
        });
    }
    // Runs once the loop has added the components, since the NavMesh may come from these very
    // extras.
    walkOnItsMesh(object);
}

void AuthoredValues::addEnvironment(const std::string& extras) {
    // A scene without extras counts as an empty object, which has no environment.
    const auto all = readJson(extras.empty() ? "{}" : extras);
    if (!all.contains("environment")) return;
    later_.push_back([this, values = all["environment"]] {
        for (const auto& [name, value] : values.items())
            if (!setPlain(&environment(), name, value))
                problems_.push_back(join("environment.", name, " can't be ", value.dump()));
    });
}

std::vector<std::string> AuthoredValues::fill() {
    // The queue is emptied before it runs, so another fill() doesn't repeat the work.
    for (const auto& work : std::exchange(later_, {})) work();
    return std::exchange(problems_, {});
}

}  // namespace engine
