#include "modes/kingdom/stronghold/stronghold_field.h"

#include <algorithm>

#include "core/game_time.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

std::int64_t StrongholdTowerInfo::ProtectTime() const {
    return msg.protect_time + StrongholdParamData::Instance.CityTimeProtect;
}

bool StrongholdTowerInfo::IsProtected() const { return GameTime::CurrentTime() < ProtectTime(); }

void StrongholdTowerInfo::SetFormation(std::vector<NFMsg::StrongholdTower> defenders) {
    formationList = std::move(defenders);
    msg.formation_count = int(formationList.size());
    msg.break_count = int(std::ranges::count_if(formationList, [](const auto& one) { return one.attack_flag > 0; }));
}

// ---- loading

void StrongholdField::LoadFromTable() {
    for (const StrongholdData& tower : LoaderManager::Instance->GetAllConfigData<StrongholdData>()) FindOrAdd(tower.id);
}

void StrongholdField::Load(std::int64_t ownKingdom, std::vector<NFMsg::StrongholdKingdom> kingdoms,
                           std::vector<NFMsg::MsgTower> towers) {
    constexpr std::size_t sides = 3;
    const StrongholdField before = std::exchange(*this, {});
    const auto at =
        std::size_t(std::ranges::find(kingdoms, ownKingdom, &NFMsg::StrongholdKingdom::id) - kingdoms.begin());
    if (at < kingdoms.size()) SelfKingdomConfig = kingdoms[at].config;
    if (kingdoms.size() >= sides && at < sides) {
        YellowKingdomConfig = kingdoms[(at + 1) % sides].config;
        RedKingdomConfig = kingdoms[(at + 2) % sides].config;
    }
    const auto place = [this](int side) { return side == SelfKingdomConfig ? 0 : side == YellowKingdomConfig ? 1 : 2; };
    std::ranges::stable_sort(kingdoms, {}, [&](const auto& one) { return place(one.config); });
    mDicKingdom = std::move(kingdoms);
    std::ranges::stable_sort(towers, {}, [&](const NFMsg::MsgTower& one) {
        return std::pair(place((one.config - 1) / StrongholdTowerInfo::perKingdom + 1), one.config);
    });
    for (const NFMsg::MsgTower& told : towers) {
        StrongholdTowerInfo* tower = FindOrAdd(told.config);
        if (!tower) continue;
        tower->msg = told;
        if (const StrongholdTowerInfo* known = before.GetTower(told.config))
            tower->formationList = known->formationList;
    }
}

StrongholdTowerInfo* StrongholdField::FindOrAdd(int config) {
    if (StrongholdTowerInfo* known = GetTower(config)) return known;
    if (const auto* data = row<StrongholdData>(config))
        return &mDicTower.emplace_back(StrongholdTowerInfo{data, {.config = config}});
    engine::error("not find StrongholdData id = ", config);
    return nullptr;
}

// ---- kingdoms

const NFMsg::StrongholdKingdom* StrongholdField::GetKingdom(int config) const {
    const auto found = std::ranges::find(mDicKingdom, config, &NFMsg::StrongholdKingdom::config);
    return found == mDicKingdom.end() ? nullptr : &*found;
}

int StrongholdField::GetToweKingdom(std::int64_t id) const {
    const auto found = std::ranges::find(mDicKingdom, id, &NFMsg::StrongholdKingdom::id);
    return found == mDicKingdom.end() ? 0 : found->config;
}

int StrongholdField::GetKindomColor(int config) const {
    if (SelfKingdomConfig == 0) return config;
    return config == SelfKingdomConfig ? own : config == YellowKingdomConfig ? yellow : red;
}

int StrongholdField::GetKindomColorByID(std::int64_t id) const {
    const int config = GetToweKingdom(id);
    return config == 0 ? own : GetKindomColor(config);
}

// ---- towers

StrongholdTowerInfo* StrongholdField::GetTower(int config) {
    const auto found = std::ranges::find(mDicTower, config, &StrongholdTowerInfo::ConfigID);
    return found == mDicTower.end() ? nullptr : &*found;
}

const StrongholdTowerInfo* StrongholdField::GetTower(int config) const {
    return const_cast<StrongholdField*>(this)->GetTower(config);
}

int StrongholdField::BelongKingdom(const StrongholdTowerInfo& tower) const {
    return tower.msg.belong == 0 ? tower.Data->kingdom : GetToweKingdom(tower.msg.belong);
}

bool StrongholdField::CanAddPoint(const StrongholdTowerInfo& tower) const {
    std::set<int> visited;
    return IsAddPointTower(tower, BelongKingdom(tower), visited);
}

bool StrongholdField::IsAddPointTower(const StrongholdTowerInfo& tower, int kingdom, std::set<int>& visited) const {
    if (tower.Data->addPoint == 1 && tower.Data->kingdom == kingdom) return true;
    visited.insert(tower.ConfigID());
    return std::ranges::any_of(tower.Data->LinkTower, [&](int linked) {
        const StrongholdTowerInfo* next = visited.contains(linked) ? nullptr : GetTower(linked);
        return next && BelongKingdom(*next) == kingdom && IsAddPointTower(*next, kingdom, visited);
    });
}

StrongholdField::Holdings StrongholdField::GetKingdomTowerCount(int config) const {
    Holdings held;
    for (const StrongholdTowerInfo& tower : mDicTower) {
        if (BelongKingdom(tower) != config) continue;
        ++held.towers;
        if (CanAddPoint(tower)) held.pointRate += StrongholdParamData::Instance.CityMark;
    }
    return held;
}

bool StrongholdField::CanAttackTower(int config, bool protect) const {
    const StrongholdTowerInfo* tower = GetTower(config);
    if (!tower || BelongKingdom(*tower) == SelfKingdomConfig) return false;
    if (tower->Data->kingdom == SelfKingdomConfig && tower->Data->addPoint > 0) return true;  // home can be won back
    return !tower->IsProtected() && std::ranges::any_of(tower->Data->LinkTower, [&](int linked) {
        const StrongholdTowerInfo* base = GetTower(linked);
        return base && BelongKingdom(*base) == SelfKingdomConfig &&
               (protect || base->ProtectTime() < GameTime::CurrentTime());
    });
}

}  // namespace game
