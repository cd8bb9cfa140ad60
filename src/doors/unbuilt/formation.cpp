#include "doors/formation.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

void Door::InitFormationPreview(engine::Object&, const FormationInfo&, BattleType, engine::Component*) {
    Unbuilt::Called();
}
void Door::RecycleFormationPreview(engine::Object&) {}
void Door::OpenLineup() { Unbuilt::Called(); }
void Door::OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck&) { Unbuilt::Called(); }
void Door::ShowLineupTip(int) { Unbuilt::Called(); }
void Door::ReleaseLineupTip() {}

}  // namespace game
