#include "wire/decompress.h"

#include <algorithm>
#include <array>
#include <cstdint>

namespace wire {
namespace {

constexpr std::size_t largestOutput = 1 << 20;

std::uint32_t littleEndian(std::string_view bytes, std::size_t count = 4) {
    std::uint32_t value = 0;
    for (std::size_t i = std::min(count, bytes.size()); i-- > 0;)
        value = value << 8 | static_cast<unsigned char>(bytes[i]);
    return value;
}

struct Match {
    std::size_t from, length, size;  // size: of its own bytes
};

// Level 3 says how far back a match lies. The last two bits of its first byte tell the form.
Match readMatch(std::uint32_t t, std::size_t end) {
    const auto back = [end](std::uint32_t distance) { return end - distance; };  // wraps round when it is too far
    switch (t & 3) {
        case 0: return {back((t & 0xff) >> 2), 3, 1};
        case 1: return {back((t & 0xffff) >> 2), 3, 2};
        case 2: return {back((t & 0xffff) >> 6), (t >> 2 & 15) + 3, 2};
    }
    if ((t & 127) != 3) return {back(t >> 7 & 0x1ffff), (t >> 2 & 31) + 2, 3};
    return {back(t >> 15), (t >> 7 & 255) + 3, 4};
}

// Level 1 names a slot instead, which both sides fill in step from what was written so far.
class Slots {
public:
    Slots() { places_.fill(empty); }

    Match readMatch(std::uint32_t t) const {
        const std::size_t from = places_[t >> 4 & 4095];
        return t & 15 ? Match{from, (t & 15) + 2, 2} : Match{from, t >> 16 & 255, 3};
    }
    void enterUpTo(std::size_t last, std::string_view out) {
        for (; next_ <= last; ++next_) {
            const std::uint32_t v = littleEndian(out.substr(next_), 3);
            places_[(v >> 12 ^ v) & 4095] = next_;
        }
    }
    void skipTo(std::size_t place) { next_ = place; }

private:
    static constexpr std::size_t empty = SIZE_MAX;
    std::array<std::size_t, 4096> places_;
    std::size_t next_ = 0;
};

}  // namespace

bool decompress(std::string_view block, std::string& out) {
    out.clear();
    if (block.empty()) return false;
    const auto flags = static_cast<unsigned char>(block[0]);
    const bool packed = flags & 1, longHeader = flags & 2, level3 = flags & 8;
    if (!(flags & 4)) {
        out = block;
        return true;
    }
    const std::size_t field = longHeader ? 4 : 1, header = 1 + 2 * field;
    if (block.size() < header) return false;
    const std::size_t size = littleEndian(block.substr(1 + field), field);
    block.remove_prefix(header);
    if (size > largestOutput) return false;
    if (!packed) {
        out = block.substr(0, size);
        return out.size() == size;
    }

    out.reserve(size);
    Slots slots;
    std::uint32_t control = 1;  // the next items' kinds, lowest bit first; the highest bit set marks the end
    while (out.size() < size) {
        if (control == 1) {
            if (block.size() < 4) return false;
            control = littleEndian(block) | 0x80000000;
            block.remove_prefix(4);
        }
        const bool literal = !(control & 1);
        control >>= 1;
        if (literal) {
            if (block.empty()) return false;
            out += block[0];
            block.remove_prefix(1);
            if (!level3 && out.size() >= 3) slots.enterUpTo(out.size() - 3, out);
            continue;
        }
        const std::size_t start = out.size();
        const std::uint32_t t = littleEndian(block);
        const Match match = level3 ? readMatch(t, start) : slots.readMatch(t);
        if (match.size > block.size() || match.from >= start || match.length < 3 || match.length > size - start)
            return false;
        for (std::size_t i = 0; i < match.length; ++i) out += out[match.from + i];  // may overlap itself
        block.remove_prefix(match.size);
        if (!level3) {
            slots.enterUpTo(start, out);
            slots.skipTo(out.size());
        }
    }
    return true;
}

}  // namespace wire
