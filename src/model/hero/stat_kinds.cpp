/*
 * Takes the names of enumerators from the compiler and uses them to turn names into numbers and
 * back. Each enum gets an array built at compile time, in which the index is the enumerator's
 * number and a number without a name holds an empty text. The searches pass over these gaps.
 * Property name rows get their kind through the same parsing.
 */
#include "model/hero/stat_kinds.h"

#include <algorithm>
#include <array>
#include <utility>

#include "battle/engine/core/effect_ids.h"
#include "content/cells.h"
#include "content/prepare.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

namespace {

// The compiler knows the names: "... value = Korvane::PropertyType::MaxHp; ..." or "... (Korvane::PropertyType)16]".
template <auto value> constexpr std::string_view nameOf() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    // Without a colon, rfind gives npos, and adding 1 wraps to 0, so the text stays whole.
    text.remove_prefix(text.rfind(':') + 1);
    // A number without an enumerator is printed as a cast, which leaves "PropertyType)16" here.
    // The bracket gives it away.
    return text.find(')') == text.npos ? text : std::string_view();
}

template <class Enum, int... number> constexpr auto namesOf(std::integer_sequence<int, number...>) {
    return std::array{nameOf<Enum(number)>()...};
}
template <class Enum, int count> constexpr auto names = namesOf<Enum>(std::make_integer_sequence<int, count>());

constexpr auto& propertyNames = names<PropertyType, Korvane::propertyTypeCount>;
// Stops the build if a compiler words its function names differently, which would otherwise spoil
// every lookup.
static_assert(propertyNames[1] == "MaxHp" && propertyNames[16].empty());

template <class Names> int find(const Names& names, std::string_view name) {
    // An empty name must not reach the search, or it would match the first gap.
    const auto found = name.empty() ? names.end() : std::find(names.begin(), names.end(), name);
    return found == names.end() ? -1 : int(found - names.begin());
}

// The table names its stat in words; an unknown word makes the kind None.
const Prepare<PropertyNameData> preparePropertyName([](auto& row) { row.kind = int(ParsePropertyType(row.property)); });

}  // namespace

std::string ToString(PropertyType kind) {
    // A negative kind becomes a huge index, so the one bound check covers it too.
    const auto at = std::size_t(kind);
    return at < propertyNames.size() && !propertyNames[at].empty() ? std::string(propertyNames[at])
                                                                   : std::to_string(int(kind));
}

PropertyType ParsePropertyType(std::string_view name) {
    const std::string wanted = lowerCase(name);
    for (std::size_t kind = 0; kind < propertyNames.size(); ++kind)
        if (!propertyNames[kind].empty() && lowerCase(propertyNames[kind]) == wanted) return PropertyType(kind);
    return PropertyType::None;
}

int FindPropertyType(std::string_view name) { return find(propertyNames, name); }
int FindParamType(std::string_view name) { return find(names<ParamType, Korvane::paramTypeCount>, name); }
int FindBuffType(std::string_view name) { return find(names<BuffType, Korvane::buffTypeCount>, name); }

}  // namespace game
