// Sets of values by a small number: stats, parameters, types.
#pragma once
#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <utility>

#include "battle/engine/core/ids.h"
#include "battle/engine/core/num.h"

namespace Korvane {

// One value for each key; keys that were never set read 0, and so do keys outside the range.
template <class Key, int32_t count> class ValueSet {
public:
    constexpr ValueSet() = default;
    constexpr ValueSet(std::initializer_list<std::pair<Key, int32_t>> list) {
        for (auto& [key, value] : list) SetAttributeValue(key, value);
    }
    constexpr int32_t GetAttributeValue(Key key) const { return holds(key) ? values[at(key)] : 0; }
    constexpr void SetAttributeValue(Key key, int32_t value) {
        if (holds(key)) values[at(key)] = value;
    }
    constexpr void AddAttributeValue(Key key, int32_t amount) {
        if (holds(key)) values[at(key)] = wrapAdd(values[at(key)], amount);
    }
    constexpr int32_t& operator[](Key key) { return values[at(key)]; }
    void AddAttributeProtectSet(const ValueSet& other) {
        const auto more = other.values;  // can't overlap with its own, so several are added at a time
        for (int32_t i = 0; i < count; ++i) values[i] = wrapAdd(values[i], more[i]);
    }
    void Clear() { values.fill(0); }

    // Each value as `f(key, value)` gives it.
    template <class F> void change(F f) {
        for (int32_t i = 0; i < count; ++i) values[i] = f(static_cast<Key>(i), values[i]);
    }
    bool operator==(const ValueSet&) const = default;

private:
    static constexpr uint32_t at(Key key) { return static_cast<uint32_t>(key); }
    static constexpr bool holds(Key key) { return at(key) < static_cast<uint32_t>(count); }

    std::array<int32_t, count> values{};
};

using AttributeProtectSet = ValueSet<PropertyType, propertyTypeCount>;
using ParamSet = ValueSet<ParamType, paramTypeCount>;

// Which members of an enumeration there are.
template <class E, int32_t count> class Flags {
public:
    constexpr void add(E e) { words[at(e) / 64] |= uint64_t{1} << at(e) % 64; }
    [[gnu::always_inline]] constexpr bool has(E e) const {
        return at(e) < count && (words[at(e) / 64] >> at(e) % 64 & 1);
    }
    constexpr void add(const Flags& other) {
        for (size_t i = 0; i < words.size(); ++i) words[i] |= other.words[i];
    }
    template <class F> void each(F f) const {
        for (uint32_t i = 0; i < words.size(); ++i)
            for (uint64_t left = words[i]; left; left &= left - 1) f(static_cast<E>(i * 64 + std::countr_zero(left)));
    }
    constexpr int size() const {
        int n = 0;
        for (uint64_t w : words) n += std::popcount(w);
        return n;
    }

private:
    static constexpr uint32_t at(E e) { return static_cast<uint32_t>(e); }

    std::array<uint64_t, (count + 63) / 64> words{};
};

}  // namespace Korvane
