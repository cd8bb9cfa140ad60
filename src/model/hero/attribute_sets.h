// Values by a small number, in the order in which the numbers came: stats, parameters, the counts of chosen items.
// The sums of many sets, as fighters have them, are Korvane::AttributeProtectSet: a place for every stat, no order.
//     for (const auto& [kind, value] : GameUtils::GetPropertyAttributeSet(id)) ...
#pragma once
#include <concepts>
#include <type_traits>

#include "schema/tables/cells.wire.h"

namespace game {

struct AttributeId {
    template <class Id>
    requires std::is_enum_v<Id> || std::integral<Id>
    constexpr AttributeId(Id id) : number(int(id)) {}
    int number;
};

// Reads the values of a design row or of a set, which must outlive it. One of a missing row is none, and all 0.
class AttributeView {
public:
    AttributeView() = default;
    AttributeView(const std::vector<IntPair>& entries) : entries_(&entries) {}

    explicit operator bool() const { return entries_; }
    int GetAttributeValue(AttributeId id) const;
    int Count() const { return entries_ ? int(entries_->size()) : 0; }
    const IntPair* begin() const { return entries_ ? entries_->data() : nullptr; }
    const IntPair* end() const { return begin() + Count(); }

private:
    const std::vector<IntPair>* entries_ = nullptr;
};

// A value that became 0 keeps its place; a new one of 0 gets none, and copies leave it out. Sums and products wrap
// around; divisions cut toward zero, and by zero give 0.
class AttributeProtectSet {
public:
    AttributeProtectSet() = default;
    explicit AttributeProtectSet(AttributeView source) { AddAttributeProtectSet(source); }
    AttributeProtectSet(const AttributeProtectSet& other) : AttributeProtectSet(AttributeView(other)) {}
    AttributeProtectSet(AttributeProtectSet&&) = default;
    AttributeProtectSet& operator=(AttributeProtectSet) noexcept;
    operator AttributeView() const { return mListKorAttribute; }

    int GetAttributeValue(AttributeId id) const { return AttributeView(*this).GetAttributeValue(id); }
    bool SetAttributeValue(AttributeId id, int value);  // false: it has this value already
    void AddAttributeValue(AttributeId id, int amount);
    void SubAttributeValue(AttributeId id, int amount);

    void SetAttributeProtectSet(AttributeView other);
    void AddAttributeProtectSet(AttributeView other);
    void SubAttributeProtectSet(AttributeView other);
    void MinAttributeProtectSet(AttributeView other);  // the smaller of both values
    void MaxAttributeProtectSet(AttributeView other);

    void Multiply(int factor);
    void Divide(int divisor);
    void Multiply2(int factor, int divisor);               // without overflow in between
    void AddAttributeRate(AttributeView rates, int base);  // raises each by its rate: by rate / base
    void AddAttributeRate2(AttributeView rates, int base, const std::vector<int>& excluded = {});  // to rate / base

    std::vector<int> GetAttributeType() const;  // the ids
    int Count() const { return int(mListKorAttribute.size()); }
    const IntPair* begin() const { return mListKorAttribute.data(); }
    const IntPair* end() const { return begin() + Count(); }
    void Clear() { mListKorAttribute.clear(); }

private:
    template <class Change> void change(Change change);  // every value but 0
    std::vector<IntPair> mListKorAttribute;
};

AttributeProtectSet operator+(AttributeProtectSet a, AttributeView b);
AttributeProtectSet operator-(AttributeProtectSet a, AttributeView b);
AttributeProtectSet operator*(AttributeProtectSet a, int factor);
AttributeProtectSet operator/(AttributeProtectSet a, int divisor);

}  // namespace game
