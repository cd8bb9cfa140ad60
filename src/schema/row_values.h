// Numbers that design rows spread over columns or pack together, for the client's tables and the server's alike.
#pragma once
#include <cstdint>
#include <vector>

#include "schema/tables/cells.wire.h"

namespace game {

// The parameter columns that a row has, by the numbers of ParamType; 0 is left out.
template <class Row> std::vector<IntPair> ParamColumns(const Row& row) {
    std::vector<IntPair> all;
    const auto add = [&all](int type, int value) {
        if (value) all.push_back({type, value});
    };
    add(0, row.probabilityParam);
    add(1, row.intParam);
    add(2, row.rateParam);
    add(3, row.countParam);
    add(4, row.buffParam);
    if constexpr (requires { row.buffParamEx; }) add(5, row.buffParamEx);
    if constexpr (requires { row.roundParam; }) add(6, row.roundParam);
    if constexpr (requires { row.overlyingParam; }) add(7, row.overlyingParam);
    add(8, row.propertyParam);
    add(9, row.rangeParam);
    if constexpr (requires { row.targetParam; }) add(10, row.targetParam);
    if constexpr (requires { row.removeParam; }) add(11, row.removeParam);
    if constexpr (requires { row.awakeParam; }) add(16, row.awakeParam);
    return all;
}

// An entry of PropertyData's pList: the kind of stat and its value.
inline IntPair UnpackStat(std::int64_t packed) {
    return {int(packed < 1 ? ~(packed >> 56) : packed >> 56), int(std::uint32_t(packed))};
}

}  // namespace game
