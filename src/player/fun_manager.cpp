/*
 * Compares the player's level with the level that a feature's config row asks for. Buildings are
 * first translated to their feature. When a login load ends, UpdateFun announces the features
 * found open and remembers them, so a later load announces only new ones until Clear empties the
 * list.
 */
#include "player/fun_manager.h"

#include <algorithm>

#include "model/rows.h"
#include "net/msg_manager.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"

namespace game {

static const GameDataEntry<FunManager> funEntry{"FunManager"};

void FunManager::Init() {
    Instance = this;
    loaded_ = MsgManager::Instance->actionLoadUserEnd.add([this](const NFMsg::LoadUserEndAck&, bool) { UpdateFun(); });
}
void FunManager::Clear() {
    mListOpenFun.clear();
    loaded_.end();
}

int FunManager::GetOpenLevel(FunType feature) {
    const auto* data = feature == FunType::none ? nullptr : row<FunData>(int(feature));
    // No feature, or one without a row, is open from level 1. That also covers buildings such as
    // mail and board, which GetFunType turns into none.
    return data ? data->needLevel : 1;
}
bool FunManager::IsOpen(FunType feature) { return TeamManager::Instance->Level() >= GetOpenLevel(feature); }

FunType FunManager::GetFunType(CityUIType building) {
    switch (building) {
        case CityUIType::mercenary: return FunType::mercenary;
        case CityUIType::arena: return FunType::arena;
        case CityUIType::market: return FunType::market;
        case CityUIType::pub: return FunType::pub;
        case CityUIType::king: return FunType::brave;
        case CityUIType::yongheng: return FunType::eternal;
        case CityUIType::explore: return FunType::explore;
        case CityUIType::jialan: return FunType::jialan;
        case CityUIType::teamcopy: return FunType::teamcopy;
        case CityUIType::qiyuan: return FunType::qiyuan;
        case CityUIType::goddess: return FunType::goddess;
        default: return FunType::none;
    }
}

void FunManager::UpdateFun() {
    const auto announce = [this](FunType feature) {
        if (std::ranges::count(mListOpenFun, feature) || !IsOpen(feature)) return;
        actionFunOpen(feature);
        mListOpenFun.push_back(feature);
    };
    // The loop relies on the numbers from none to goddess having no gaps; NewBieLevel, at 100,
    // lies outside and is announced separately.
    for (int feature = int(FunType::none); feature <= int(FunType::goddess); ++feature) announce(FunType(feature));
    announce(FunType::NewBieLevel);
}

}  // namespace game
