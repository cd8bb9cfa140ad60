// What managers know that stand above the player's store. Each sets its function; without it, its feature isn't there.
#pragma once
#include <functional>
#include <string>
#include <vector>

namespace game::TeamSources {

inline std::function<bool(int tutorial)> isTutorialEnd;
inline bool IsTutorialEnd(int tutorial) { return !isTutorialEnd || isTutorialEnd(tutorial); }

struct NewbieTasks {
    bool show = false;
    int career = 0;  // 0: not chosen yet
};
inline std::function<NewbieTasks()> newbieTasks;

inline std::function<int(int mode)> adventureStars;  // of a campaign mode, see TeamManager::GetPassAdventure
inline std::function<bool()> silentRewardWaits;      // floors of the silent tower whose reward wasn't taken
inline std::function<bool()> teamCopyWaits;          // a team dungeon that isn't finished, or none was entered yet
inline std::function<bool()> isCollectWordsTime;     // the event
inline std::function<std::string()> kingdomName;
// Shows the result of a server battle as soon as the battle on the screen has come to its end.
inline std::function<void(std::function<void()> show)> setResultCallback;

}  // namespace game::TeamSources
