/*
 * Rebuilds the dragon figures from the manager's list on each ShowBossActor. The new ones are set
 * up in a list of their own while the old still stand, so that their places can be read; only then
 * are the old reverted and replaced.
 */
#include "city/scene/city_dragons.h"

#include "model/rows.h"
#include "modes/dragons/sin_gragon_manager.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

static CityActorInfo::Spot dragonSpot(int pos) {
    constexpr float scale = 2.2f;
    switch (pos) {
        case 3: return {{-11.67f, 1.45f, -8.17f}, {0, 52.19172f, 0}, scale};
        case 2: return {{9.72f, 3.06f, 1.71f}, {0, -120.4561f, 0}, scale};
        // Position 1 and any unlisted number share this place.
        default: return {{2.36f, 2.94f, -5.87f}, {0, -75.43042f, 0}, scale};
    }
}

void CityDragons::ShowBossActor() {
    constexpr std::size_t most = 10;  // there are three places
    std::vector<Dragon> living;
    for (const DragonPtr& info : SinGragonManager::Instance->GetDicSinDragonInfo()) {
        if (info->IsRemove || living.size() == most) continue;
        CityActorInfo::Spot spot = dragonSpot(info->Pos);
        // A dragon that already stands keeps its position and turn, but takes its scale from
        // dragonSpot.
        const auto before = std::ranges::find(bossList, info->ID, &Dragon::bossid);
        if (before != bossList.end() && before->mActor) {
            spot.position = before->mActor->object().position();
            spot.rotation = before->mActor->object().localEuler();
        }
        Dragon dragon;
        dragon.bossid = info->ID;
        // The copy in the list takes over the loan, so the local one is not reverted.
        if (dragon.Show(expectedRow<ModelData>(model), spot)) living.push_back(dragon);
    }
    Revert();
    bossList = std::move(living);
}

std::int64_t CityDragons::IdAt(const CityTouch& touch) const {
    const auto hit = std::ranges::find_if(bossList, [&touch](const Dragon& one) { return one.IsHit(touch); });
    return hit == bossList.end() ? 0 : hit->bossid;
}

void CityDragons::Revert() {
    for (Dragon& dragon : bossList) dragon.Revert();
    bossList.clear();
}

}  // namespace game
