// What is made of a row's cells once, when its table is loaded. One static object a row class, wherever it belongs:
//     static const Prepare<EquipData> prepareEquip([](auto& row) { row.protectNeedItem = pairs(take(row.needItem)); });
// An exception is logged with the table and the row, which then stays as far as it got.
#pragma once
#include <string>
#include <utility>

#include "content/cells.h"

namespace game {

struct Preparation {
    using Step = void (*)(void* row, const void* step);
    Preparation(const wire::Type& row, Step call, const void* step);
    static void run(const wire::Type& type, void* row);  // all of this class, in the order they were made
    static bool any(const wire::Type& type);
};

template <class Row> class Prepare {
public:
    explicit Prepare(void (*prepare)(Row& row) = nullptr) : prepare_(prepare), made_(Row::wireType, &call, this) {}

private:
    static void call(void* record, const void* self) {
        Row& row = *static_cast<Row*>(record);
        if constexpr (requires { Row::Instance; }) Row::Instance = row;
        if (auto prepare = static_cast<const Prepare*>(self)->prepare_) prepare(row);
        if constexpr (requires { Row::Instance; }) Row::Instance = row;
    }
    void (*prepare_)(Row& row);
    Preparation made_;
};

// Empties a cell whose parts are kept instead.
inline std::string take(std::string& cell) { return std::exchange(cell, {}); }

}  // namespace game
