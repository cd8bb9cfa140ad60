#include "modes/team_dungeon/difficulty_filter.h"

#include "core/game_setting.h"
#include "modes/team_dungeon/team_copy_info.h"
#include "wire/number.h"

namespace game {
namespace {

constexpr std::int64_t allDifficulties = 2;
std::int64_t filterBit(const TeamCopyInfo& dungeon) { return allDifficulties << dungeon.difficult; }

}  // namespace

DifficultyFilter DifficultyFilter::Load() {
    DifficultyFilter filter;
    filter.LocalSelectType = wire::readNumber<std::int64_t>(std::string(GameSetting::TeamCopySelect)).value_or(0);
    return filter;
}

void DifficultyFilter::Save() const { GameSetting::TeamCopySelect = std::to_string(LocalSelectType); }
bool DifficultyFilter::IsSelect(const TeamCopyInfo& dungeon) const { return LocalSelectType & filterBit(dungeon); }

void DifficultyFilter::Toggle(const TeamCopyInfo& dungeon) {
    if (!IsSelect(dungeon) && dungeon.IsPassed()) LocalSelectType &= ~allDifficulties;
    LocalSelectType ^= filterBit(dungeon);
}

std::int64_t DifficultyFilter::Mark(std::span<const TeamCopyInfo> dungeons) const {
    std::int64_t bits = LocalSelectType;
    if (bits <= allDifficulties)
        for (const TeamCopyInfo& dungeon : dungeons)
            if (dungeon.IsOpen() && !dungeon.IsPassed()) bits ^= filterBit(dungeon);
    return bits >> 1;
}

}  // namespace game
