// The campaign and the roaming map.
#pragma once
#include <optional>

#include "doors/fwd.h"

namespace NFMsg {
struct AdventureCombatResultAck;
}

namespace game {

// A level, as a place that gives an item.
struct LevelSource {
    int id = 0;
    std::string name;
    bool open = false;
    int star = 0, dayCount = 0, dayLimit = 0;
    int needLevel = 0;  // of the player
};

}  // namespace game

namespace game::Door {

void OpenCampaign();                           // in the mode that was chosen last
void OpenCampaignAt(int mode, int level = 0);  // 0: on the map, with no level chosen
void OpenAdventureEnd(const NFMsg::AdventureCombatResultAck& ack);
LoadingWatcher GetAdventureLoadingProcess();
int AdventureStars(int mode);                           // for the modes see TeamManager::GetPassAdventure
std::optional<LevelSource> FindLevelSource(int level);  // none: there is no such level
void QueryChapterOfLevel(int level);
engine::Subscription OnLevelsChanged(std::function<void()> then);  // a chapter or a single level
void ShowLevelPanel(MyWindow& host, engine::Object& place,
                    int level);  // made below `place` on first use; on its normal page; it works until the host closes
bool CheckRoamMap(bool notice);  // true: the player is on the roaming map, and is told so if asked

// ---- for the city
void ShowTestInvitation(int model, int line);  // queues the roaming map's dialog, with its button to the test fights

}  // namespace game::Door
