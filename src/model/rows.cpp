#include "model/rows.h"

#include <set>

#include "engine/base/log.h"

namespace game {

void missingRow(const char* table, int id) {
    static std::set<std::pair<std::string_view, int>> known;
    if (known.emplace(table, id).second) engine::warn(table, " has no row or entry ", id);
}

}  // namespace game
