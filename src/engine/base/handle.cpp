#include "engine/base/handle.h"

#include <vector>

namespace engine {

namespace {
struct Slots {
    std::vector<std::uint32_t> generations{0};  // slot 0 means "no handle taken yet"
    std::vector<std::uint32_t> free;
};
// Never destroyed: static objects may outlive any order of destruction.
Slots& slots() {
    static Slots& all = *new Slots;
    return all;
}
}  // namespace

std::uint32_t Tracked::slot() const {
    if (slot_ == none) {
        Slots& all = slots();
        if (all.free.empty()) {
            slot_ = static_cast<std::uint32_t>(all.generations.size());
            all.generations.push_back(0);
        } else {
            slot_ = all.free.back();
            all.free.pop_back();
        }
    }
    return slot_;
}

std::uint32_t Tracked::generation(std::uint32_t slot) { return slots().generations[slot]; }

void Tracked::forget() {
    if (slot_ != none && slot_ != gone) {
        ++slots().generations[slot_];
        slots().free.push_back(slot_);
    }
    slot_ = gone;
}

}  // namespace engine
