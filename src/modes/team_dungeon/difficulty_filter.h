// The difficulties whose teams the player wants to see. Kept on the device.
#pragma once
#include <cstdint>
#include <span>

namespace game {

struct TeamCopyInfo;

class DifficultyFilter {
public:
    static DifficultyFilter Load();
    void Save() const;

    bool IsSelect(const TeamCopyInfo& dungeon) const;
    void Toggle(const TeamCopyInfo& dungeon);
    // As requests carry it: bit d for difficulty d, bit 0 for all. Without a choice: what he hasn't finished.
    std::int64_t Mark(std::span<const TeamCopyInfo> dungeons) const;

private:
    std::int64_t LocalSelectType = 0;  // the mark, one bit higher
};

}  // namespace game
