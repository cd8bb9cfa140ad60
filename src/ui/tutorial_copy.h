// The tutorial lays copies of widgets over its veil. A component that needs more than its template's values to work
// there takes it from the original.
#pragma once

namespace engine {
class Component;
}

namespace game {

class ITutorialCleanacble {
public:
    virtual void CopyFrom(const engine::Component& raw) = 0;

protected:
    ~ITutorialCleanacble() = default;
};

}  // namespace game
