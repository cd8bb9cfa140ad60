// At a sign-in the server lists all that the player owns. After a lost connection he knows most of it; what isn't on
// the list any more was sold or used up, and nobody tells of that again. A list that never came says nothing.
#pragma once
#include <cstdint>
#include <optional>
#include <set>

namespace game {

class ListedAnew {
public:
    void Begin() {  // or go on: it may come in several messages
        if (!ids_) ids_.emplace();
    }
    void Add(std::int64_t id) {
        if (ids_) ids_->insert(id);
    }
    bool LeavesOut(std::int64_t id) const { return ids_ && !ids_->contains(id); }

private:
    std::optional<std::set<std::int64_t>> ids_;
};

}  // namespace game
