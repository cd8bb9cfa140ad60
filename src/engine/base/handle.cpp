/*
 * Keeps the table of generations by which handles learn that their object is gone. An object takes
 * a slot with its first handle, and a handle is good while its generation equals the slot's.
 * Handles ask the table before they touch the object, whose memory may be gone. The table has no
 * lock, so it belongs to one thread.
 */
#include "engine/base/handle.h"

#include <stdexcept>
#include <vector>

namespace engine {

namespace {
constexpr std::uint32_t hiddenBit = 0x80000000;  // of a generation; handles never hold it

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
            // A reused slot keeps its raised generation, so handles to its former owner don't
            // match.
            slot_ = all.free.back();
            all.free.pop_back();
        }
    }
    return slot_;
}

std::uint32_t Tracked::generation(std::uint32_t slot) { return slots().generations[slot]; }

bool Tracked::tracked() const { return slot_ == none || (slot_ < hidden && !(generation(slot_) & hiddenBit)); }

void Tracked::hide() {
    if (slot_ == none)
        slot_ = hidden;
    else if (slot_ < hidden)
        slots().generations[slot_] |= hiddenBit;
}

void Tracked::reveal() {
    if (slot_ == hidden)
        slot_ = none;
    else if (slot_ < hidden)
        slots().generations[slot_] &= ~hiddenBit;
}

void Tracked::forget() {
    if (slot_ != none && slot_ < hidden) {
        Slots& all = slots();
        // Raises the generation and drops the hidden bit: 0x80000005 becomes 6.
        all.generations[slot_] = (all.generations[slot_] + 1) & ~hiddenBit;
        all.free.push_back(slot_);
    }
    // A second call, such as the destructor's, then doesn't free the slot twice.
    slot_ = gone;
}

void throwMissing() { throw std::logic_error("used something that was destroyed, or never set"); }

}  // namespace engine
