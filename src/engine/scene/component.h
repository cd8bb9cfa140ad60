// What gives an object behaviour. Derive, declare with COMPONENT(Name), override the hooks you need.
#pragma once
#include "engine/base/routine.h"
#include "engine/scene/declare.h"
#include "engine/scene/object.h"

namespace engine {

class Collider;
struct ClipEvent;

class Component : public Tracked {
public:
    Component() = default;  // must touch nothing: declarations are read from a throw-away object
    Component(const Component& other) : Tracked(other), enabled_(other.enabled_) {}
    virtual ~Component() = default;

    Object& object() const { return *object_; }
    bool enabled() const { return enabled_; }  // the own switch
    void setEnabled(bool enabled);
    bool working() const { return running_; }  // enabled, and the object active in the hierarchy

    // Runs up to its first wait at once. Ends with the component, and when it stops working.
    void start(Routine routine);
    void stopRoutines();

    virtual const Schema& schema() const;
    virtual std::string_view className() const { return "Component"; }
    // A fresh component with the declared values of this one. Plain data components copy all they have.
    virtual Component* copy() const { return nullptr; }

    // ---- hooks, in the order of a component's life
    // Those of each frame must be public where they are overridden.
    virtual void onCreated() {}  // once, within create/copy/add; put off while the object is inactive
    virtual void onEnabled() {}
    virtual void onDisabled() {}
    virtual void onStarted() {}       // once, before the first frame
    virtual void onUpdate() {}        // every frame while working
    virtual void onLateUpdate() {}    // after all updates, clips and agents
    virtual void onBeforeRender() {}  // on the object of a camera
    virtual void onAfterRender() {}
    virtual void onTriggerEnter(Collider&) {}
    virtual void onTriggerStay(Collider&) {}
    virtual void onTriggerExit(Collider&) {}
    virtual void onClipEvent(const ClipEvent&) {}
    virtual void onPaused(bool) {}  // the application went to the background or came back
    virtual void onQuit() {}
    virtual void onDestroyed() {}  // once, when it is freed, if it was ever created; its own parts can still be reached

private:
    friend class Object;
    friend class World;
    template <class C> friend struct ClassOf;
    template <class C> friend Component* copyOf(const C&);
    void apply();  // brings "working" up to date, with its hooks
    Object* object_ = nullptr;
    mutable Component* twin_ = nullptr;  // its counterpart, while it is being copied
    std::uint32_t order_ = 0;            // of creation
    std::uint8_t wants_ = 0;             // which per-frame hooks the class overrides
    bool enabled_ = true, running_ = false, created_ = false, started_ = false, dying_ = false;
    bool queued_ = false;  // the world holds it in one of its lists
    bool busy_ = false;    // has routines
};

// Only classes that override a per-frame hook are visited each frame.
enum Wants : std::uint8_t { WantsUpdate = 1, WantsLateUpdate = 2 };

template <class C> Component* ClassOf<C>::make() {
    C* made = new C;
    made->wants_ = (std::is_same_v<decltype(&C::onUpdate), void (Component::*)()> ? 0 : WantsUpdate) |
                   (std::is_same_v<decltype(&C::onLateUpdate), void (Component::*)()> ? 0 : WantsLateUpdate);
    return made;
}

// Classes that are plain data say `static constexpr bool plainData = true` and are copied with all their members.
template <class C> Component* copyOf(const C& original) {
    if constexpr (requires { C::plainData; }) {
        C* made = new C(original);
        made->wants_ = original.wants_;
        return made;
    } else {
        return ClassOf<C>::make();
    }
}

template <class T> T& Object::add() { return static_cast<T&>(attach(ClassOf<T>::make())); }

template <class T> Handle<T> findOn(Object& object) {
    if constexpr (std::is_same_v<T, Object>)
        return Handle<T>(&object);
    else
        return Handle<T>(object.get<T>());
}

}  // namespace engine
