/*
 * Keeps small lists of id and value pairs and does arithmetic on them. A view reads a design row
 * or a set without copying it, so the set operations take either one. Sums, differences, minima
 * and maxima go id by id through SetAttributeValue, the one place that adds entries. Scaling goes
 * through change, which rewrites values in place and neither adds nor removes an entry.
 */
#include "model/hero/attribute_sets.h"

#include <algorithm>

#include "battle/engine/core/num.h"

namespace game {

using Korvane::ratio, Korvane::wrapAdd, Korvane::wrapMul, Korvane::wrapSub;

int AttributeView::GetAttributeValue(AttributeId id) const {
    for (const IntPair& one : *this)
        if (one.first == id.number) return one.second;
    return 0;
}

AttributeProtectSet& AttributeProtectSet::operator=(AttributeProtectSet other) noexcept {
    // The parameter is already a copy of its own, so assigning a set to itself does no harm.
    mListKorAttribute.swap(other.mListKorAttribute);
    return *this;
}

bool AttributeProtectSet::SetAttributeValue(AttributeId id, int value) {
    // The exchange stores the new value and hands back the old one for the comparison.
    for (IntPair& one : mListKorAttribute)
        if (one.first == id.number) return std::exchange(one.second, value) != value;
    if (value) mListKorAttribute.push_back({id.number, value});
    return true;
}
void AttributeProtectSet::AddAttributeValue(AttributeId id, int amount) {
    if (amount) SetAttributeValue(id, wrapAdd(GetAttributeValue(id), amount));
}
void AttributeProtectSet::SubAttributeValue(AttributeId id, int amount) {
    if (amount) SetAttributeValue(id, wrapSub(GetAttributeValue(id), amount));
}

// The new set is complete before the old one is replaced, so the view may be of this very set.
void AttributeProtectSet::SetAttributeProtectSet(AttributeView other) { *this = AttributeProtectSet(other); }
void AttributeProtectSet::AddAttributeProtectSet(AttributeView other) {
    for (const auto& [id, value] : other) AddAttributeValue(id, value);
}
// An id that this set lacks counts as 0: taking 5 from it stores -5.
void AttributeProtectSet::SubAttributeProtectSet(AttributeView other) {
    for (const auto& [id, value] : other) SubAttributeValue(id, value);
}
// Only the ids in the other set are touched. One lacking here counts as 0, so 5 adds nothing,
// while -5 is stored.
void AttributeProtectSet::MinAttributeProtectSet(AttributeView other) {
    for (const auto& [id, value] : other) SetAttributeValue(id, std::min(value, GetAttributeValue(id)));
}
void AttributeProtectSet::MaxAttributeProtectSet(AttributeView other) {
    for (const auto& [id, value] : other) SetAttributeValue(id, std::max(value, GetAttributeValue(id)));
}

template <class Change> void AttributeProtectSet::change(Change change) {
    for (IntPair& one : mListKorAttribute)
        if (one.second) one.second = change(one.first, one.second);
}
void AttributeProtectSet::Multiply(int factor) {
    change([=](int, int value) { return wrapMul(value, factor); });
}
void AttributeProtectSet::Divide(int divisor) {
    change([=](int, int value) { return ratio(value, divisor); });
}
void AttributeProtectSet::Multiply2(int factor, int divisor) {
    // The product is made in 64 bits: 100000 * 30000 is already too large for an int.
    change([=](int, int value) { return ratio(std::int64_t(value) * factor, divisor); });
}
void AttributeProtectSet::AddAttributeRate(AttributeView rates, int base) {
    change([=](int id, int value) {
        const int rate = rates.GetAttributeValue(id);
        // A value of 200 with rate 500 and base 1000 becomes 200 * 1500 / 1000 = 300.
        return rate ? ratio(std::int64_t(value) * wrapAdd(rate, base), base) : value;
    });
}
void AttributeProtectSet::AddAttributeRate2(AttributeView rates, int base, const std::vector<int>& excluded) {
    change([&](int id, int value) {
        const int rate = rates.GetAttributeValue(id);
        const bool changes = rate && std::find(excluded.begin(), excluded.end(), id) == excluded.end();
        // Here 200 with rate 500 and base 1000 becomes 100. Without a rate the value stays as it
        // is and doesn't drop to 0.
        return changes ? ratio(std::int64_t(value) * rate, base) : value;
    });
}

std::vector<int> AttributeProtectSet::GetAttributeType() const {
    std::vector<int> ids;
    for (const IntPair& one : mListKorAttribute) ids.push_back(one.first);
    return ids;
}

AttributeProtectSet operator+(AttributeProtectSet a, AttributeView b) {
    a.AddAttributeProtectSet(b);
    return a;
}
AttributeProtectSet operator-(AttributeProtectSet a, AttributeView b) {
    a.SubAttributeProtectSet(b);
    return a;
}
AttributeProtectSet operator*(AttributeProtectSet a, int factor) {
    a.Multiply(factor);
    return a;
}
AttributeProtectSet operator/(AttributeProtectSet a, int divisor) {
    a.Divide(divisor);
    return a;
}

}  // namespace game
