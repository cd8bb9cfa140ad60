// The heroes that the player marks in the hiring pool of one difficulty, and how many of a quality he may.
#pragma once
#include <optional>
#include <vector>

namespace game {

class PoolMarks {
public:
    explicit PoolMarks(int difficulty = 2) : level(difficulty) {}
    int Level() const { return level; }

    // Nothing can be marked or saved before the server has told its list.
    bool IsLoaded() const { return loaded_; }
    void Load(const std::vector<int>& heroes);
    void Revert() { limitList = lastLimits; }
    bool HasChanged() const;

    const std::vector<int>& Heroes() const { return limitList; }
    bool Has(int hero) const;
    bool Toggle(int hero);  // false: its quality is at the cap
    int CountOf(int quality) const, CapOf(int quality) const;
    std::optional<int> QualityOverCap() const;  // as after the privilege has run out

private:
    int level;
    bool loaded_ = false;
    std::vector<int> lastLimits, limitList;
};

}  // namespace game
