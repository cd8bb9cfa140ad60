// The running scene: all living objects, the order of a frame, and the change from one scene to the next.
#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/object.h"

namespace engine {

// A load that goes on over frames. Never done within the call that started it.
class Operation {
public:
    bool done() const { return done_; }
    float progress() const { return progress_; }  // 0 to 1
    void set(float progress, bool done = false) {
        progress_ = progress;
        done_ = done;
    }

private:
    float progress_ = 0;
    bool done_ = false;
};

class World {
public:
    World();
    ~World();  // destroys every object, with its hooks

    // One frame, in this order: clocks; "started" of new components; trigger contacts; updates (the application object
    // first, the others in the order they were made); tweens; routines; agents; clips with their events; late updates;
    // drawing; routines that wait for the end of the frame; destruction; a scene change that is ready.
    void frame();

    // ---- steps that other parts of the layer hang into the frame, called in the order they were added
    enum class Step { Input, Contacts, Tweens, Agents, Clips, Effects, Layout, Draw, End };
    void onStep(Step step, std::function<void()> call);

    // State that lives and ends with the world, made when first asked for: `world().part<Tweens>()`.
    template <class T> T& part() {
        static const std::size_t index = newPart();
        while (parts_.size() <= index) parts_.emplace_back();
        std::shared_ptr<void>& one = parts_[index];
        if (!one) {
            one = std::make_shared<T>();
            partOrder_.push_back(index);
        }
        return *static_cast<T*>(one.get());
    }

    // ---- scenes
    // A scene's content is built by the function that the asset layer gives for its name; none: no such scene. What it
    // creates comes to life, with its hooks, when it returns. "Empty" is always there.
    using SceneSource = std::function<std::function<void()>(std::string_view name)>;
    void setSceneSource(SceneSource source);
    bool canLoad(std::string_view scene) const;
    // Between two frames: all objects of the old scene end with their hooks, then those of the new one begin.
    // Loading a scene over itself gives a fresh copy. None when it can't be loaded.
    std::shared_ptr<Operation> load(std::string scene);
    const std::string& sceneName() const { return scene_; }

    // ---- roots
    const std::vector<Object*>& roots() const { return roots_; }
    Object* find(std::string_view path) const;  // full path from a root, active objects only
    // Anywhere in the scene, survivors included: depth first, in child order.
    template <class T> T* get(bool inactiveToo = false) const {
        for (const Object* root : roots_)
            if (!root->dying() && !root->isTemplate())
                if (T* found = root->getInChildren<T>(inactiveToo)) return found;
        return nullptr;
    }
    void setApplication(Component& first);  // updated before all others

    void pause(bool paused);  // tells every component
    void quit();              // tells every component; running() is false from then on
    bool running() const { return running_; }

    int objectCount() const { return objects_; }

    struct Inside;  // inside.h: for objects, components and the other facilities of this folder
    Inside& inside() { return *inside_; }

private:
    static std::size_t newPart();
    std::unique_ptr<Inside> inside_;
    std::deque<std::shared_ptr<void>> parts_;  // one that is being made may ask for others
    std::vector<std::size_t> partOrder_;       // they end in the opposite order
    std::vector<Object*> roots_;
    std::string scene_;
    int objects_ = 0;
    bool running_ = true;
};

// The one that is alive; tests make a fresh one each.
World& world();

}  // namespace engine
