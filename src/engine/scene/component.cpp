/*
 * Brings a component's switches and its hooks into line. A change of switch ends in apply, which
 * compares the state due with running_ and calls a hook only when they differ. Routines are kept
 * in the world's list, and busy_ tells whether stopping them needs a look there.
 */
#include "engine/scene/component.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/inside.h"

namespace engine {

const Schema& Component::schema() const {
    static const Schema none;
    return none;
}

void Component::setEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    if (object_) apply();
}

void Component::apply() {
    const bool now = enabled_ && created_ && !dying_ && object_->activeInHierarchy();
    // Stands before the comparison because start doesn't ask for running_: a component may have
    // routines that must end without having worked.
    if (!now) stopRoutines();
    if (now == running_) return;
    // Set before the hook, so that a setEnabled inside it compares with the new state.
    running_ = now;
    if (now) {
        if (!queued_ && (wants_ || !started_)) world().inside().join(*this);
        guarded(*this, "onEnabled", [this] { onEnabled(); });
    } else {
        world().inside().someIdle |= queued_;
        guarded(*this, "onDisabled", [this] { onDisabled(); });
    }
}

void Component::start(Routine routine) {
    if (dying_ || !enabled_ || !object_->activeInHierarchy()) {
        warn("no routine of ", className(), " was started: ", object_->path(), " is not active");
        return;
    }
    World::Inside& inside = world().inside();
    busy_ = true;
    inside.step(inside.runs.emplace_back(this, std::move(routine), clock().frameCount(), inside.atEnd), false);
}

void Component::stopRoutines() {
    if (busy_) world().inside().stop(*this);
}

void reportHook(const Component& component, std::string_view hook) {
    const std::string where = join(component.className(), "::", hook, " of ", component.object().path(), ": ");
    try {
        // Needs a caller inside a catch block: this raises the handled exception again to learn
        // its type.
        throw;
    } catch (const std::exception& failure) {
        error(where, failure.what());
    } catch (...) {
        error(where, "unknown exception");
    }
}

}  // namespace engine
