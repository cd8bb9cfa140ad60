#include "kit/unlocks.h"

#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

bool CheckLevel(int level) {
    constexpr int reachLevelFirst = 1030;
    if (TeamManager::Instance->Level() >= level) return true;
    GameNotice::ShowNotcie(reachLevelFirst, level);
    return false;
}

}  // namespace game
