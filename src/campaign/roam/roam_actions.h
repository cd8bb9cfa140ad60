// What happens when the player acts on an event point, on the map of markers and on the walkable one alike.
#pragma once
#include <functional>

namespace game {

struct MapData;

// `talked` runs when the dialog closes that goes with finishing the point.
void ActOnPoint(const MapData& point, int group, std::function<void()> talked = {});
bool HasItemFor(const MapData& point);
bool HoldsPrize(const MapData& point);

// The exit was answered: its dialog and notice, the newcomer's reward, the city.
void PassExit(const MapData& exit);

}  // namespace game
