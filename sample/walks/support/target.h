// What a finger aims at, and what the screen shows.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace sample {

// One of
//     "MailWindow/close"   a node by its name, behind any of the names above it. "(Clone)" may be left out.
//     "MailCell#2/open"    the third of those that match; counted from 0, as they stand on the screen
//     "text:Claim all"     the button that shows this text
//     "scene:pub"          an object of the 3D scene, by its path
//     window.mTrOk         a node or a component, of the interface or of the scene
//     Vec3{..}, Vec2{..}   a point of the scene; a pixel
class Target {
public:
    Target(std::string path);
    Target(const char* path) : Target(std::string(path)) {}
    Target(engine::Object* node);
    Target(engine::Object& node) : Target(&node) {}
    Target(const engine::Component* part) : Target(part ? &part->object() : nullptr) {}
    Target(const engine::Component& part) : Target(&part) {}
    template <class T> Target(const engine::Handle<T>& handle) : Target(handle.get()) {}
    Target(engine::Vec3 inScene);
    Target(engine::Vec2 pixel);

    std::optional<engine::Vec2> pixel() const { return find_(); }  // none while no finger can reach it
    const std::string& name() const { return name_; }

private:
    std::string name_;
    std::function<std::optional<engine::Vec2>()> find_;
};

std::vector<engine::Object*> reachableNodes();  // all that a finger could hit now
struct ShownText {
    const engine::Object* node;
    std::string text;
};
std::vector<ShownText> shownTexts();  // of all labels on the screen, covered ones too

}  // namespace sample
