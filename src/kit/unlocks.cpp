/*
 * Compares the team's level with the one an entrance needs, and on failure shows a notice before
 * returning false.
 */
#include "kit/unlocks.h"

#include "content/language_manager.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

bool CheckLevel(int level) {
    constexpr int reachLevelFirst = 1030;
    // The level itself is enough: at 10 of 10 the entrance is open.
    if (TeamManager::Instance->Level() >= level) return true;
    GameNotice::ShowNotcie(reachLevelFirst, level);
    return false;
}

// Differs from CheckLevel in its notice: a confirm window that names the building along with the
// level.
bool CheckUnlocked(CityUIType building) {
    constexpr int unlocksAtLevel = 410318;
    const int level = FunManager::GetOpenLevel(building);
    if (TeamManager::Instance->Level() >= level) return true;
    GameNotice::ShowStringConfirmWindow(
        GameNoticeType::notice,
        LanguageManager::GetCityUITypeName(int(building)) + LanguageManager::GetLanguage(unlocksAtLevel, level));
    return false;
}

}  // namespace game
