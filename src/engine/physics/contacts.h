// Tells components when colliders begin, go on and cease to touch: at least one a trigger, at least one with a body.
#pragma once
#include <vector>

#include "engine/base/handle.h"

namespace engine {

class Collider;

class Contacts {
public:
    Contacts();

private:
    void step();
    struct Pair {
        Handle<Collider> a, b;
    };
    std::vector<Pair> touching_;
};

}  // namespace engine
