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

// Which members of an enumeration there are.
template <class E, int32_t count> class Flags {
public:
    constexpr Flags() = default;
    constexpr Flags(std::initializer_list<E> members) {
        for (E e : members) add(e);
    }
    static constexpr Flags all() {
        Flags f;
        for (int32_t i = 0; i < count; ++i) f.add(static_cast<E>(i));
        return f;
    }
    constexpr void add(E e) { words[at(e) / 64] |= uint64_t{1} << at(e) % 64; }
    constexpr void remove(E e) { words[at(e) / 64] &= ~(uint64_t{1} << at(e) % 64); }
    [[gnu::always_inline]] constexpr bool has(E e) const {
        return at(e) < count && (words[at(e) / 64] >> at(e) % 64 & 1);
    }
    constexpr void add(const Flags& other) {
        for (size_t i = 0; i < words.size(); ++i) words[i] |= other.words[i];
    }
    template <class F> constexpr void each(F f) const {
        for (uint32_t i = 0; i < words.size(); ++i)
            for (uint64_t left = words[i]; left; left &= left - 1) f(static_cast<E>(i * 64 + std::countr_zero(left)));
    }
    constexpr bool empty() const {
        uint64_t any = 0;
        for (uint64_t w : words) any |= w;
        return !any;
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

// One value for each key; keys that were never set read 0, and so do keys outside the range.
// Most sets hold few values, so whole sets are added, scaled and emptied by those that were ever set.
template <class Key, int32_t count> class ValueSet {
public:
    constexpr ValueSet() = default;
    constexpr ValueSet(std::initializer_list<std::pair<Key, int32_t>> list) {
        for (auto& [key, value] : list) SetAttributeValue(key, value);
    }
    constexpr int32_t GetAttributeValue(Key key) const { return holds(key) ? values[at(key)] : 0; }
    constexpr void SetAttributeValue(Key key, int32_t value) {
        if (holds(key)) (*this)[key] = value;
    }
    constexpr void AddAttributeValue(Key key, int32_t amount) {
        if (holds(key)) (*this)[key] = wrapAdd(values[at(key)], amount);
    }
    constexpr int32_t& operator[](Key key) { return used.add(key), values[at(key)]; }
    void AddAttributeProtectSet(const ValueSet& other, int32_t times = 1) {
        other.used.each([&](Key key) { AddAttributeValue(key, wrapMul(other.values[at(key)], times)); });
    }
    void Clear() {
        used.each([&](Key key) { values[at(key)] = 0; });
        used = {};
    }
    const Flags<Key, count>& keys() const { return used; }  // all others are 0

    // Each value as `f(key, value)` gives it, where there was one.
    template <class F> void change(F f) {
        used.each([&](Key key) { values[at(key)] = f(key, values[at(key)]); });
    }
    bool operator==(const ValueSet& other) const { return values == other.values; }

private:
    static constexpr uint32_t at(Key key) { return static_cast<uint32_t>(key); }
    static constexpr bool holds(Key key) { return at(key) < static_cast<uint32_t>(count); }

    Flags<Key, count> used;
    std::array<int32_t, count> values{};
};

using AttributeProtectSet = ValueSet<PropertyType, propertyTypeCount>;
using PropertyTypes = Flags<PropertyType, propertyTypeCount>;
using ParamSet = ValueSet<ParamType, paramTypeCount>;

}  // namespace Korvane
