/*
 * Runs the living scene. Objects come in through make() or copy(), adopt() puts them into a list
 * of roots, templates or children, and refresh() works out who is active and wakes them with their
 * hooks. frame() then starts, updates and steps them in a fixed order. Destruction is put off:
 * condemn() only marks and queues, and bury() calls the last hooks and deletes near the end of the
 * frame. After that changeScene() clears the old roots and builds the next queued scene.
 */
#include "engine/scene/world.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/inside.h"

namespace engine {

namespace {

World* current = nullptr;

template <class Call> void eachBelow(Object& object, const Call& call) {
    call(object);
    for (Object* child : object.children()) eachBelow(*child, call);
}

}  // namespace

World& world() {
    if (!current) throw std::logic_error("no world is alive");
    return *current;
}

World::World() : inside_(std::make_unique<Inside>(*this)) { current = this; }

World::~World() {
    // The last hooks may still use parts, so the objects go first. Parts follow, the newest first;
    // the list is read again at each turn, so a part first made while another ends is ended too.
    // current is let go last, as hooks and parts may call world().
    inside_->clear(true);
    while (!partOrder_.empty()) {
        const std::size_t last = partOrder_.back();
        partOrder_.pop_back();
        parts_[last].reset();
    }
    inside_.reset();
    if (current == this) current = nullptr;
}

std::size_t World::newPart() {
    // Counted for the whole program, not for one world: a world that first asks for index 3 gets
    // three empty slots before it.
    static std::size_t count = 0;
    return count++;
}

void World::frame() {
    clock().nextFrame();
    inside_->run(Step::Input);
    inside_->begin();
    inside_->run(Step::Contacts);
    inside_->update();
    inside_->run(Step::Tweens);
    inside_->stepAll(false);
    inside_->run(Step::Agents);
    inside_->run(Step::Clips);
    inside_->lateUpdate();
    inside_->run(Step::Effects);
    inside_->run(Step::Layout);
    inside_->run(Step::Draw);
    inside_->stepAll(true);
    inside_->run(Step::End);
    // Objects condemned in the steps above stay in memory until here. The scene change follows, so
    // its new objects get onCreated in this frame and onStarted in the next one at the earliest.
    inside_->bury();
    inside_->changeScene();
}

void World::onStep(Step step, std::function<void()> call) {
    inside_->steps[std::size_t(step)].push_back(std::move(call));
}

void World::Inside::run(Step step) {
    auto& calls = steps[std::size_t(step)];
    for (std::size_t i = 0; i < calls.size(); ++i) {
        // An exception costs only the call that threw it; the rest of the step and of the frame go
        // on. What does not derive from std::exception passes through.
        try {
            calls[i]();
        } catch (const std::exception& failure) {
            error("a step of the frame failed: ", failure.what());
        }
    }
}

void World::setApplication(Component& first) {
    // begin() merges newcomers into both lists and needs them sorted by order_, so a changed
    // number calls for a new sort at once.
    first.order_ = 1;
    const auto byOrder = [](const Component* a, const Component* b) { return a->order_ < b->order_; };
    std::stable_sort(inside_->updates.begin(), inside_->updates.end(), byOrder);
    std::stable_sort(inside_->lateUpdates.begin(), inside_->lateUpdates.end(), byOrder);
}

void World::pause(bool paused) {
    inside_->paused = paused;
    for (Component* one : inside_->everyone()) guarded(*one, "onPaused", [&] { one->onPaused(paused); });
}

void World::quit() {
    if (!running_) return;
    if (!inside_->paused) pause(true);  // what is put in order when the player leaves is so now
    // Cleared before the hooks, so an onQuit that calls quit() again returns at the first line.
    running_ = false;
    for (Component* one : inside_->everyone()) guarded(*one, "onQuit", [&] { one->onQuit(); });
}

// ---- tree and activity

std::vector<Object*>& World::Inside::siblings(const Object& object) {
    if (object.parent_) return object.parent_->children_;
    // A parentless object with template_ set may stand among the roots, where adopt() puts it
    // while a scene is being built, so the list has to be searched.
    if (object.template_ && std::find(templates.begin(), templates.end(), &object) != templates.end()) return templates;
    return world.roots_;
}

// Needs parent_ and template_ set already, and only adds: taking the object out of an earlier list
// is up to the caller.
void World::Inside::adopt(Object& object) {
    if (!object.parent_) {
        (object.template_ && !building ? templates : world.roots_).push_back(&object);
        return;
    }
    object.parent_->children_.push_back(&object);
    if (object.template_ != object.parent_->template_)
        eachBelow(object, [now = object.parent_->template_](Object& one) { one.template_ = now; });
}

void World::Inside::refresh(Object& object) {
    Object* const one = &object;
    refresh({&one, 1});
}

void World::Inside::refresh(std::span<Object* const> objects) {
    // Gathered first and woken at the end, so that effective_ is settled in all the trees before a
    // hook runs.
    std::vector<Component*> changed;
    const auto spread = [&](const auto& self, Object& object) -> void {
        const bool now = object.active_ && !object.template_ && (!object.parent_ || object.parent_->effective_);
        // Children depend on their parent only through effective_, so an unchanged object ends the
        // walk. Switching on a child of an inactive parent gives false as before, and nothing
        // below it is touched.
        if (now == object.effective_) return;
        object.effective_ = now;
        changed.insert(changed.end(), object.components_.begin(), object.components_.end());
        for (Object* child : object.children_) self(self, *child);
    };
    for (Object* object : objects) spread(spread, *object);
    wake(changed);
}

void World::Inside::wake(std::span<Component* const> components) {
    // A hook may switch off, destroy or wake others of these; nothing is freed before the frame ends.
    for (Component* one : components) {
        // Tested at each one's turn, as earlier hooks may have changed the answer. created_ is set
        // before the call, so a wake() from within the hook doesn't call it twice.
        if (one->created_ || one->dying_ || !one->object_->effective_) continue;
        one->created_ = true;
        guarded(*one, "onCreated", [one] { one->onCreated(); });
    }
    for (Component* one : components) one->apply();
}

// ---- creation

Object& World::Inside::make(std::string name, Object* parent, bool isTemplate) {
    auto* object = new Object(std::move(name));
    object->parent_ = parent;
    object->template_ = parent ? parent->template_ : isTemplate;
    adopt(*object);
    ++world.objects_;
    return *object;
}

// Works in passes: clone the tree and link each original to its copy by twin_, copy the members,
// clear the links so that the next copy doesn't follow them, then adopt and wake the copy.
Object& World::Inside::copy(const Object& original, Object* parent) {
    struct Twins final : CopyMap {
        Object* of(Object* one) const override { return one && one->twin_ ? one->twin_ : one; }
        Component* of(Component* one) const override { return one && one->twin_ ? one->twin_ : one; }
    };
    std::vector<std::pair<const Component*, Component*>> components;
    // Without a parent, the copy is a template only while a scene is built, and sleeps until the
    // build ends. At other times a template's copy comes to life.
    const bool isTemplate = parent ? parent->template_ : building;
    const auto clone = [&](const auto& self, const Object& from) -> Object* {
        auto* to = new Object(from.name_);
        from.twin_ = to;
        to->layer = from.layer;
        to->position_ = from.position_;
        to->rotation_ = from.rotation_;
        to->scale_ = from.scale_;
        to->active_ = from.active_;
        to->template_ = isTemplate;
        ++world.objects_;
        to->components_.reserve(from.components_.size());
        for (const Component* part : from.components_) {
            Component* made = part->copy();
            // The component is left out and has no twin, so references to it in the copy still
            // lead to the original's.
            if (!made) {
                error("no copy of ", part->className(), " of ", from.path(), ": its class is not declared");
                continue;
            }
            part->twin_ = made;
            made->object_ = to;
            made->order_ = ++this->made;
            made->enabled_ = part->enabled_;
            to->components_.push_back(made);
            components.emplace_back(part, made);
        }
        to->children_.reserve(from.children_.size());
        for (const Object* child : from.children_) {
            // Leaves out children that die under a living object. If the original itself is dying,
            // its dying children are the ones copied.
            if (child->dying_ != from.dying_) continue;
            to->children_.push_back(self(self, *child));
            to->children_.back()->parent_ = to;
        }
        return to;
    };
    Object& copied = *clone(clone, original);
    // All twins exist by now, so a member may refer to something that comes later in the tree.
    for (const auto& [from, to] : components) {
        // member.at counts from the start of the complete object, and dynamic_cast to void gives
        // that address even where Component isn't at its start.
        const void* source = dynamic_cast<const void*>(from);
        void* target = dynamic_cast<void*>(to);
        for (const Member& member : from->schema().members)
            if (member.copy)
                member.copy(static_cast<char*>(target) + member.at, static_cast<const char*>(source) + member.at,
                            Twins{});
    }
    for (const auto& [from, to] : components) from->twin_ = nullptr;
    const auto part = [](const auto& self, const Object& from) -> void {
        from.twin_ = nullptr;
        for (const Object* child : from.children_) self(self, *child);
    };
    part(part, original);

    copied.name_ += "(Clone)";
    copied.parent_ = parent;
    adopt(copied);
    refresh(copied);
    return copied;
}

// ---- what is visited each frame

void World::Inside::forgetIdle() {
    if (!someIdle) return;
    someIdle = false;
    const auto idle = [](Component* one) {
        if (one->running_) return false;
        one->queued_ = false;
        return true;
    };
    std::erase_if(joining, idle);
    std::erase_if(updates, idle);
    std::erase_if(lateUpdates, idle);
}

void World::Inside::begin() {
    forgetIdle();
    if (joining.empty()) return;
    const auto byOrder = [](const Component* a, const Component* b) { return a->order_ < b->order_; };
    // Taken out whole: what gets into joining while the onStarted hooks run waits for the next
    // begin().
    std::vector<Component*> fresh = std::exchange(joining, {});
    std::sort(fresh.begin(), fresh.end(), byOrder);
    for (Component* one : fresh) {
        // started_ stays set, so one that was switched off and on again skips onStarted and only
        // goes back into the lists.
        if (one->started_ || !one->running_ || one->dying_) continue;
        one->started_ = true;
        guarded(*one, "onStarted", [one] { one->onStarted(); });
    }
    // One that was off at its turn and is on again waits for the next frame.
    std::erase_if(fresh, [this](Component* one) {
        if (one->started_) return false;
        one->queued_ = false;
        if (one->running_) join(*one);
        return true;
    });
    // Both runs are sorted by order_, so a merge keeps the order without a full sort: 3, 8 and the
    // new 5, 9 give 3, 5, 8, 9.
    const auto merge = [&](std::vector<Component*>& list, Wants wish) {
        const auto before = std::ptrdiff_t(list.size());
        std::copy_if(fresh.begin(), fresh.end(), std::back_inserter(list),
                     [wish](Component* one) { return one->wants_ & wish; });
        std::inplace_merge(list.begin(), list.begin() + before, list.end(), byOrder);
    };
    merge(updates, WantsUpdate);
    merge(lateUpdates, WantsLateUpdate);
    for (Component* one : fresh) one->queued_ = one->wants_;
}

void World::Inside::update() {
    for (Component* one : updates)
        if (one->running_ && !one->dying_) guarded(*one, "onUpdate", [one] { one->onUpdate(); });
}

void World::Inside::lateUpdate() {
    for (Component* one : lateUpdates)
        if (one->running_ && !one->dying_) guarded(*one, "onLateUpdate", [one] { one->onLateUpdate(); });
}

// Switched-off components are included, uncreated ones are not. Callers get a list of their own,
// so their hooks may create or condemn objects while it is walked.
std::vector<Component*> World::Inside::everyone() const {
    std::vector<Component*> all;
    for (Object* root : world.roots_)
        eachBelow(*root, [&](Object& object) {
            std::copy_if(object.components_.begin(), object.components_.end(), std::back_inserter(all),
                         [](Component* one) { return one->created_ && !one->dying_; });
        });
    return all;
}

// ---- routines

void World::Inside::step(Run& run, bool endOfFrame) {
    // Above zero, it makes stop() leave the run in the list, as its routine is still executing.
    // The owner is kept aside because stop() sets run.owner to null.
    ++run.stepping;
    Component& owner = *run.owner;
    guarded(owner, "routine", [&] { run.routine.step(endOfFrame); });
    --run.stepping;
}

void World::Inside::stepAll(bool endOfFrame) {
    atEnd = endOfFrame;
    const std::int64_t frame = clock().frameCount();
    for (auto at = runs.begin(); at != runs.end();) {
        // What began in this frame before this pass has run already; it goes on in the next one.
        const bool justBegun = at->frame == frame && (!endOfFrame || at->atEnd);
        if (at->owner && !at->owner->dying_ && !justBegun) step(*at, endOfFrame);
        at = !at->owner || at->routine.done() ? runs.erase(at) : std::next(at);
    }
    atEnd = false;
}

void World::Inside::stop(Component& owner) {
    owner.busy_ = false;
    for (auto at = runs.begin(); at != runs.end();) {
        const auto next = std::next(at);
        if (at->owner == &owner) {
            at->owner = nullptr;
            if (!at->stepping) runs.erase(at);
        }
        at = next;
    }
}

// ---- destruction

void World::Inside::condemn(Object& object) {
    if (object.dying_) return;
    // Only the top of the branch is queued, as bury() walks down from it. A child condemned
    // earlier has an entry of its own.
    dyingObjects.push_back(&object);
    const auto mark = [](const auto& self, Object& one) -> void {
        one.dying_ = true;
        one.hide();
        for (Component* part : one.components_) {
            part->dying_ = true;
            part->hide();
        }
        for (Object* child : one.children_)
            if (!child->dying_) self(self, *child);
    };
    mark(mark, object);
}

void World::Inside::condemn(Component& component) {
    if (component.dying_) return;
    component.dying_ = true;
    component.hide();
    // Taken from its object at once, so that bury() meets it only in dyingComponents and not a
    // second time under the object.
    std::erase(component.object_->components_, &component);
    dyingComponents.push_back(&component);
}

void World::Inside::bury() {
    while (!dyingObjects.empty() || !dyingComponents.empty()) {
        std::vector<Object*> tops, objects;
        std::vector<Component*> singles, components;
        // The last hooks may add to what dies: all of it goes together, so that nothing points to freed memory.
        for (bool called = true; called || !dyingObjects.empty() || !dyingComponents.empty();) {
            // Rounds go on until one calls no hook and nothing new is queued. tops and singles
            // pile up over the rounds; objects and components are gathered afresh, since hooks may
            // have changed the trees.
            called = false;
            tops.insert(tops.end(), dyingObjects.begin(), dyingObjects.end());
            singles.insert(singles.end(), dyingComponents.begin(), dyingComponents.end());
            dyingObjects.clear();
            dyingComponents.clear();
            objects.clear();
            components = singles;
            // Hooks may have hung living ones below dying ones, with others below that die already.
            for (Object* top : tops) eachBelow(*top, [](Object& one) { one.dying_ = true; });
            for (Object* top : tops) {
                // When a child is condemned first and its parent later, both are tops; without
                // this the child would be listed and deleted twice.
                if (top->parent_ && top->parent_->dying_) continue;  // goes with its parent
                eachBelow(*top, [&](Object& one) {
                    objects.push_back(&one);
                    components.insert(components.end(), one.components_.begin(), one.components_.end());
                });
            }
            for (Object* one : objects) one->reveal();
            for (Component* one : components) {
                one->dying_ = true;
                one->reveal();
            }
            for (Component* one : components) {
                // For a dying component apply() has to leave running_ false, or the rounds would
                // not end.
                if (!one->running_) continue;
                called = true;
                one->apply();
            }
            for (Component* one : components) {
                if (!one->created_) continue;
                called = true;
                one->created_ = false;
                guarded(*one, "onDestroyed", [one] { one->onDestroyed(); });
            }
        }
        for (Object* one : objects) one->forget();
        for (Component* one : components) {
            one->stopRoutines();
            one->forget();
        }
        // The update lists hold plain pointers, which have to go before the components are
        // deleted.
        forgetIdle();
        const std::vector<Object*>* cleaned = nullptr;
        for (Object* top : tops) {
            auto& around = siblings(*top);
            if (&around == cleaned) continue;
            cleaned = &around;
            std::erase_if(around, [](const Object* one) { return one->dying_; });
        }
        world.objects_ -= int(objects.size());
        for (Component* one : components) delete one;
        for (Object* one : objects) delete one;
    }
}

// With false, surviving roots and all templates stay. Each round condemns what is left and buries
// it; what an onDestroyed creates falls to the next round.
void World::Inside::clear(bool survivorsToo) {
    bury();
    // Last hooks that create objects get another round, but not for ever.
    for (int round = 0; round < 100; ++round) {
        std::vector<Object*> rest;
        std::copy_if(world.roots_.begin(), world.roots_.end(), std::back_inserter(rest),
                     [&](const Object* root) { return survivorsToo || !root->survives_; });
        if (survivorsToo) rest.insert(rest.end(), templates.begin(), templates.end());
        if (rest.empty()) return;
        for (Object* root : rest) condemn(*root);
        bury();
    }
    error("objects of scene ", world.scene_, " create new ones whenever they are destroyed");
}

// ---- scenes

void World::setSceneSource(SceneSource source) { inside_->source = std::move(source); }

std::function<void()> World::Inside::builder(std::string_view scene) const {
    std::function<void()> build = source ? source(scene) : nullptr;
    if (!build && scene == "Empty") build = [] {};
    return build;
}

bool World::canLoad(std::string_view scene) const { return bool(inside_->builder(scene)); }

std::shared_ptr<Operation> World::load(std::string scene) {
    std::function<void()> build = inside_->builder(scene);
    if (!build) {
        error("there is no scene ", scene);
        return nullptr;
    }
    const auto operation = std::make_shared<Operation>();
    inside_->loads.push_back({std::move(scene), std::move(build), operation});
    return operation;
}

void World::Inside::changeScene() {
    if (loads.empty()) return;
    const Load load = std::move(loads.front());
    loads.pop_front();
    clear(false);
    // Set between the two, so that the last hooks still see the old name and the builder sees the
    // new one.
    world.scene_ = load.scene;
    building = true;
    try {
        load.build();
    } catch (const std::exception& failure) {
        error("scene ", load.scene, " is incomplete: ", failure.what());
    }
    building = false;
    std::vector<Object*> fresh;
    std::copy_if(world.roots_.begin(), world.roots_.end(), std::back_inserter(fresh),
                 [](const Object* root) { return root->template_; });
    // Survivors are not in fresh, as their template_ is false. The marks go in all the new trees
    // before the common refresh(), so the first onCreated finds the other roots ready too.
    for (Object* root : fresh) eachBelow(*root, [](Object& one) { one.template_ = false; });
    refresh(fresh);
    load.operation->set(1, true);
}

}  // namespace engine
