// What the hero book lists: the player's heroes, a divider, and those that he doesn't have yet. Two entries a row.
#pragma once
#include <span>
#include <vector>

namespace game {

struct PartnerData;

enum class BookItemUIType { UnlockedBookUI = 0, BookEmpty = 1, Line = 2, LineEmpty = 3, LockedBookUI = 4 };

struct BookItemInfo {
    BookItemUIType uiType = BookItemUIType::BookEmpty;
    int partnerid = 0;  // config id; 0 for the divider and the fillers
    bool operator==(const BookItemInfo&) const = default;
};

struct BookFilter {
    int career = 0;          // 0: all
    std::vector<int> races;  // empty: all
    bool ownedOnly = false;
};

std::vector<BookItemInfo> BookEntries(std::span<const PartnerData* const> heroes, const BookFilter& filter);

}  // namespace game
