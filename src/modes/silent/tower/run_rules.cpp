// What may be done in a run, by what is known of it.
#include "model/rows.h"
#include "modes/silent/generator/silent_map.h"
#include "modes/silent/silent_manager.h"
#include "schema/tables/silent_rows.wire.h"

namespace game {

// ---- a cell

static SilentMapType cellType(int type, int subType) {
    using enum SilentMapType;
    constexpr SilentMapType fights[] = {Monster, Elite, Boss}, others[] = {Bonfire, Reward, Event};
    const auto kind = Silent::MapGridType(type);
    if (kind == Silent::MapGridType::Birth) return Birth;
    if (subType < 0 || subType > 2) return None;
    if (kind == Silent::MapGridType::Combat) return fights[subType];
    return kind == Silent::MapGridType::GameEvent ? others[subType] : None;
}

SilentMapInfo SilentMapInfo::NewSilentMapInfo(const NFMsg::MsgSilentMapGrid& msg) {
    return {msg.id, msg.x, msg.y, cellType(msg.type, msg.subtype), msg.linkState, msg.canMove, msg.done, msg.config};
}

std::string SilentMapInfo::Icon() const {
    constexpr int signs[] = {1, 2, 3, 4, 5, 8, 7, 6};  // by SilentMapType
    return "wj-gq-0" + std::to_string(signs[int(Type)]);
}

bool SilentMapInfo::HasDir(int dir) const { return Silent::HasLink(linkState, dir); }

// ---- the floor

const SilentMapInfo* SilentManager::GetMapInfo(int x, int y) const {
    const auto found =
        std::ranges::find_if(mDicMapInfo, [=](const SilentMapInfo& cell) { return cell.X == x && cell.Y == y; });
    return found == mDicMapInfo.end() ? nullptr : &*found;
}

bool SilentManager::CanMove(const SilentMapInfo& cell) const {
    if (cell.move || cell.Type == SilentMapType::Birth) return true;
    for (int dir = 0; dir < Silent::dirCount; ++dir) {
        const SilentMapInfo* beside = GetMapInfo(cell.X + Silent::dX[dir], cell.Y + Silent::dY[dir]);
        if (cell.HasDir(dir) && beside && beside->Done) return true;
    }
    return false;
}

bool SilentManager::BossOpen() const {
    return std::ranges::any_of(
        mDicMapInfo, [this](const SilentMapInfo& cell) { return cell.Type == SilentMapType::Boss && CanMove(cell); });
}

bool SilentManager::BossDone() const {
    return std::ranges::any_of(mDicMapInfo,
                               [](const SilentMapInfo& cell) { return cell.Type == SilentMapType::Boss && cell.Done; });
}

bool SilentManager::HasNotDoneMap() const {
    return std::ranges::any_of(
        mDicMapInfo, [](const SilentMapInfo& cell) { return cell.Type != SilentMapType::None && !cell.Done; });
}

int SilentManager::GetFinishMap() const { return int(std::ranges::count(mDicMapInfo, true, &SilentMapInfo::Done)); }

// ---- the heroes

bool SilentManager::CanCombat() const { return std::ranges::any_of(mDicPartner, &SilentPartnerInfo::Fights); }

bool SilentManager::ParnterNotPos() const {
    return std::ranges::any_of(mDicPartner, [](const SilentPartnerInfo& hero) { return hero.Alive() && hero.pos < 0; });
}

// ---- the shop

const SilentData* SilentManager::MaxLevelData() const {
    const SilentData* best = nullptr;
    for (const SilentData& floor : LoaderManager::Instance->GetAllConfigData<SilentData>())
        if (floor.buyCount > 0 && floor.id >= 1 && floor.id <= MaxFloor() && (!best || floor.id > best->id))
            best = &floor;
    return best ? best : row<SilentData>(std::max(1, MaxFloor()));
}

const SilentData* SilentManager::GetShopData() const {
    constexpr int highestFloor = 999;
    const SilentData* reached = MaxLevelData();
    for (int below = MaxFloor(); below < highestFloor; ++below) {
        const SilentData* floor = row<SilentData>(below + 1);
        if (!floor || floor->buyCount > (reached ? reached->buyCount : 0)) return floor;
    }
    return nullptr;
}

}  // namespace game
