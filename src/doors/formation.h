// Formations and lineups.
#pragma once
#include "core/battle_type.h"
#include "doors/fwd.h"

namespace NFMsg {
struct QueryPlayerFormatnionAck;
}

namespace engine {
class Component;
class Object;
}  // namespace engine

namespace game {
struct FormationInfo;
}

namespace game::Door {

// Puts the heroes on the grid of a formation's preview set, and takes them off. `window` may be none.
void InitFormationPreview(engine::Object& set, const FormationInfo& formation, BattleType kind,
                          engine::Component* window);
void RecycleFormationPreview(engine::Object& set);

void OpenLineup();
void OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck& ack);  // another player's
void ShowLineupTip(int lineup);                                        // while its icon is held
void ReleaseLineupTip();

}  // namespace game::Door
