/*
 * Decodes a table's bytes into rows, owns them, and finds them by the first member of the row
 * class. Rows are decoded into a temporary list, then indexed, stored and prepared one at a time.
 * Number keys use an open hash table and text keys a map; both hold the row's position plus one.
 * The steps that prepare rows are collected separately, by row class, as static Preparation
 * objects are built.
 */
#include "content/table.h"

#include "content/prepare.h"
#include "core/logging.h"
#include "engine/base/log.h"
#include "wire/wire.h"

namespace game {
namespace {

// Reads the first member straight from memory, so that member must be an int.
const int& numberKey(const void* row, const wire::Type& type) {
    return *reinterpret_cast<const int*>(static_cast<const char*>(row) + type.members[0].offset);
}
const std::string& textKey(const void* row, const wire::Type& type) {
    return *reinterpret_cast<const std::string*>(static_cast<const char*>(row) + type.members[0].offset);
}
bool hasTextKey(const wire::Type& type) { return type.members[0].kind == wire::Kind::Text; }

// What the codec fills while it reads a table.
struct Arriving {
    const wire::Type& type;
    std::vector<void*> rows;
};

}  // namespace

// Swaps the last four characters of the id for "Table": EquipData gives EquipTable. A shorter id
// would break the length.
std::string Table::name() const { return std::string(type_.id, std::strlen(type_.id) - 4) + "Table"; }

// Returns false for a key already present. On true the caller must append the row next, as the
// stored position already counts it.
bool Table::index(void* row) {
    if (hasTextKey(type_)) return textSlots_.emplace(textKey(row, type_), std::uint32_t(rows_.size() + 1)).second;
    // Keeps more than one and a half slots a row, so a probe always meets an empty one. The size
    // doubles from 4 and stays a power of two for the mask: the third row makes it 8, the sixth
    // 16.
    if (slots_.size() * 2 <= (rows_.size() + 1) * 3) {
        std::vector<Slot> old(std::max<std::size_t>(slots_.size() * 2, 4));
        old.swap(slots_);
        for (const Slot& slot : old) {
            if (!slot.row) continue;
            // Old keys are known to differ, so looking for an empty slot is enough.
            std::size_t at = start(slot.key);
            while (slots_[at & (slots_.size() - 1)].row) ++at;
            slots_[at & (slots_.size() - 1)] = slot;
        }
    }
    const int key = numberKey(row, type_);
    for (std::size_t at = start(key);; ++at) {
        Slot& slot = slots_[at & (slots_.size() - 1)];
        // The row is tested first, since an empty slot's key means nothing and 0 can be a real
        // key.
        if (slot.row && slot.key == key) return false;
        if (slot.row) continue;
        slot = {key, std::uint32_t(rows_.size() + 1)};
        return true;
    }
}

void Table::add(std::string_view bytes) {
    Arriving arriving{type_, {}};
    const wire::Nested rows{&type_,
                            [](void* to) {
                                auto& table = *static_cast<Arriving*>(to);
                                return table.rows.emplace_back(table.type.make());
                            },
                            nullptr};
    const wire::Member member{"rows", &rows, 1, 0, wire::Kind::Record, true};
    const wire::Type table{"", &member, 1, wire::dropUnknown, sizeof arriving, false, nullptr, nullptr, nullptr};
    // Damage is logged but does not stop the load: rows decoded before it are still added.
    if (!wire::decode(table, &arriving, bytes)) engine::error("the table ", name(), " is damaged");

    const bool prepares = Preparation::any(type_);
    const auto keyOf = [this](void* row) {
        return hasTextKey(type_) ? textKey(row, type_) : std::to_string(numberKey(row, type_));
    };
    rows_.reserve(rows_.size() + arriving.rows.size());
    for (void* row : arriving.rows) {
        // The first row with a key wins, also over later calls of add. The loser is destroyed here
        // because clear frees just the rows in rows_.
        if (!index(row)) {
            engine::error("_path = ", name(), " has repetid = ", keyOf(row));
            type_.destroy(row);
            continue;
        }
        rows_.push_back(row);
        if (!prepares) continue;
        try {
            Preparation::run(type_, row);
        } catch (const std::exception& problem) {
            Debuger::LogError(engine::join(name(), ", row ", keyOf(row), ": ", problem.what()),
                              DebugerLayer::LoadTable);
        }
    }
}

// Both indexes hold positions in rows_, so all three are emptied together.
void Table::clear() {
    for (void* row : rows_) type_.destroy(row);
    rows_.clear();
    slots_.clear();
    textSlots_.clear();
}

// Serves text keys; in a table with number keys the map is empty and the result is null.
const void* Table::find(std::string_view key) const {
    const auto found = textSlots_.find(std::string(key));
    return found == textSlots_.end() ? nullptr : rows_[found->second - 1];
}

// ---- preparation

namespace {
struct Steps {
    std::unordered_map<const wire::Type*, std::vector<std::pair<Preparation::Step, const void*>>> all;
};
Steps& steps() {
    // Built on first use, because static objects of other files may register before this file's
    // own statics exist.
    static Steps one;  // filled by static objects of many files
    return one;
}
}  // namespace

// Keeps addresses, not copies, so the row type and the step must outlive the loading of tables.
Preparation::Preparation(const wire::Type& row, Step call, const void* step) {
    steps().all[&row].emplace_back(call, step);
}
bool Preparation::any(const wire::Type& type) { return steps().all.count(&type) != 0; }
void Preparation::run(const wire::Type& type, void* row) {
    // The [] would add an empty entry for an unknown class, which add avoids by asking any first.
    for (const auto& [call, step] : steps().all[&type]) call(row, step);
}

}  // namespace game
