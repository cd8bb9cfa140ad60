/*
 * In each contacts step it gathers the tracked colliders, finds the pairs that touch and compares
 * them with the pairs of the step before. Pairs only in the old list get an exit, pairs in both a
 * stay, new ones an enter, with exits told first. Hooks may destroy components or colliders, so
 * pairs and listeners are held as handles and checked just before use.
 */
#include "engine/physics/contacts.h"

#include <algorithm>
#include <set>

#include "engine/physics/collider.h"
#include "engine/scene/inside.h"

namespace engine {

namespace {

// Goes back and forth between the nearest points; they meet when the shapes do.
bool touch(const Collider& a, const Collider& b) {
    const float room = a.skin() + b.skin() + 0.0001f;
    Vec3 at = a.closest(b.middle());
    for (int i = 0; i < 50; ++i) {
        const Vec3 there = b.closest(at), back = a.closest(there);
        if (glm::distance(there, back) <= room) return true;
        // The point has stopped moving while the gap is still wider than the skins, so further
        // rounds would change nothing.
        if (near(back, at)) return false;
        at = back;
    }
    return false;
}

void tell(Collider& to, Collider& other, std::string_view hook, void (Component::*call)(Collider&)) {
    const auto components = [](const Object& object) {
        return std::vector<Handle<Component>>(object.components().begin(), object.components().end());
    };
    // A copy, so that a hook which adds or removes components doesn't upset the loop.
    auto listeners = components(to.object());
    const Body* body = to.object().getInParents<Body>();
    // Where the collider sits on the body's own object, its components would otherwise be told
    // twice.
    if (body && &body->object() != &to.object()) {
        const auto more = components(body->object());
        listeners.insert(listeners.end(), more.begin(), more.end());
    }
    for (const Handle<Component>& one : listeners)
        if (one && one->working()) guarded(*one, hook, [&] { (*one.*call)(other); });
}

}  // namespace

Contacts::Contacts() {
    world().onStep(World::Step::Contacts, [this] { step(); });
}

void Contacts::step() {
    struct One {
        Collider* collider;
        Vec3 middle;
        float reach;
        const Body* body;
    };
    std::vector<One> all;
    bool triggers = false;
    for (Collider* one : Collider::all()) {
        if (!one->tracked()) continue;
        all.push_back({one, one->middle(), one->reach(), one->object().getInParents<Body>()});
        triggers |= one->trigger();
    }
    std::vector<Pair> now;
    for (std::size_t i = 0; triggers && i < all.size(); ++i)
        for (std::size_t k = i + 1; k < all.size(); ++k) {
            const One &a = all[i], &b = all[k];
            // Equal bodies cover two cases: both colliders belong to one figure, or both are null
            // and no body takes part.
            if (a.body == b.body || !(a.collider->trigger() || b.collider->trigger())) continue;
            const Vec3 way = a.middle - b.middle;
            const float reach = a.reach + b.reach;
            if (glm::dot(way, way) <= reach * reach && touch(*a.collider, *b.collider))
                now.push_back({a.collider, b.collider});
        }

    const std::vector<Pair> before = std::exchange(touching_, now);
    using Key = std::pair<const Collider*, const Collider*>;  // in the same order, whichever came first
    // The stated return type copies the pointers; minmax itself returns references, here to
    // temporaries that end with the statement.
    const auto keyOf = [](const Pair& pair) -> Key { return std::minmax<const Collider*>(pair.a, pair.b); };
    const auto keysOf = [&](const std::vector<Pair>& list) {
        std::set<Key> keys;
        for (const Pair& pair : list) keys.insert(keyOf(pair));
        return keys;
    };
    const std::set<Key> touched = keysOf(before), touching = keysOf(now);
    const auto tellBoth = [](const Pair& pair, std::string_view hook, void (Component::*call)(Collider&)) {
        if (pair.a && pair.b) tell(*pair.a, *pair.b, hook, call);
        // Asked again, because the hooks of the first call may have destroyed either collider.
        if (pair.a && pair.b) tell(*pair.b, *pair.a, hook, call);
    };
    for (const Pair& pair : before)
        if (!touching.contains(keyOf(pair))) tellBoth(pair, "onTriggerExit", &Component::onTriggerExit);
    for (const Pair& pair : now)
        if (touched.contains(keyOf(pair)))
            tellBoth(pair, "onTriggerStay", &Component::onTriggerStay);
        else
            tellBoth(pair, "onTriggerEnter", &Component::onTriggerEnter);
}

}  // namespace engine
