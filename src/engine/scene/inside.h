// The machinery that objects, components and the world share. Of no use outside the scene layer.
#pragma once
#include <array>
#include <deque>
#include <list>
#include <span>

#include "engine/scene/component.h"
#include "engine/scene/world.h"

namespace engine {

// Logs the exception that is being handled, with the hook it ended.
void reportHook(const Component& component, std::string_view hook);

template <class Call> void guarded(const Component& component, std::string_view hook, Call&& call) {
    try {
        call();
    } catch (...) {
        reportHook(component, hook);
    }
}

struct World::Inside {
    explicit Inside(World& world) : world(world) {}
    World& world;
    bool paused = false;

    // ---- tree and activity
    std::vector<Object*> templates;                        // their roots
    std::vector<Object*>& siblings(const Object& object);  // its own place among them included
    void adopt(Object& object);                            // files it under its new parent, or among the roots
    void survive(Object& root) { root.survives_ = true; }
    void refresh(Object& object);  // after its own flag or its parent changed
    void refresh(std::span<Object* const> objects);
    void wake(std::span<Component* const> components);  // "created" of all that lack it, then "enabled"

    // ---- creation
    std::uint32_t made = 1;  // components so far; the application object's counts as the first
    bool building = false;   // a scene: its objects stay templates until it is complete
    Object& make(std::string name, Object* parent, bool isTemplate);
    Object& copy(const Object& original, Object* parent);

    // ---- what is visited each frame, in order of creation
    std::vector<Component*> joining, updates, lateUpdates;
    bool someIdle = false;
    void join(Component& component) {
        component.queued_ = true;
        joining.push_back(&component);
    }
    void forgetIdle();
    void begin();  // "started" of those that joined since the last frame
    void update();
    void lateUpdate();
    std::vector<Component*> everyone() const;  // that was created

    // ---- routines
    struct Run {
        Component* owner;  // none: stopped while it ran
        Routine routine;
        std::int64_t frame;
        bool atEnd;  // started while those waiting for the end of the frame ran
        int stepping = 0;
    };
    std::list<Run> runs;
    bool atEnd = false;
    void step(Run& run, bool endOfFrame);
    void stepAll(bool endOfFrame);
    void stop(Component& owner);

    // ---- destruction
    std::vector<Object*> dyingObjects;
    std::vector<Component*> dyingComponents;
    void condemn(Object& object);
    void condemn(Component& component);
    void bury();  // all that was condemned, with the last hooks
    void clear(bool survivorsToo);

    // ---- steps and scenes
    std::array<std::deque<std::function<void()>>, 9> steps;  // a running one stays where it is when others are added
    void run(Step step);
    SceneSource source;
    struct Load {
        std::string scene;
        std::function<void()> build;
        std::shared_ptr<Operation> operation;
    };
    std::deque<Load> loads;
    std::function<void()> builder(std::string_view scene) const;
    void changeScene();
};

}  // namespace engine
