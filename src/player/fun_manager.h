// Which features are open: each from a level of the player on.
//     if (!FunManager::IsOpen(FunType::arena))
//         return GameNotice::ShowNotcie(1030, FunManager::GetOpenLevel(FunType::arena));
#pragma once
#include <vector>

#include "core/game_data.h"
#include "engine/base/signal.h"

namespace game {

enum class FunType {
    none = 0,
    firends = 1,
    arena = 2,
    market = 3,
    brave = 4,
    skill = 5,
    None = 6,  // asked for by nobody
    lineup = 7,
    pub = 8,
    eternal = 9,
    teach = 10,
    explore = 11,
    vortalwar = 12,
    partnercard = 13,
    fate = 14,
    mercenary = 15,
    kingdom = 16,
    jialan = 17,
    duanzao = 18,  // forging
    rank = 19,
    pubshop = 20,
    cardshop = 21,
    partnershop = 22,
    teamcopy = 23,
    clothes = 24,
    kingdomtech = 25,
    challenge = 26,
    silent = 27,
    rune = 28,
    adventure_boss = 29,
    qiyuan = 30,
    fungame = 31,
    legend = 32,
    goddess = 33,
    NewBieLevel = 100,
};

// The buildings of the city.
enum class CityUIType {
    adventure = 0,
    mercenary = 1,
    arena = 2,
    market = 3,
    pub = 4,
    mail = 5,
    board = 6,
    king = 7,
    yongheng = 8,
    explore = 9,
    jialan = 10,
    teamcopy = 11,
    qiyuan = 12,
    goddess = 13,
    None = 14,
};

class FunManager final : public IGameData {
public:
    static inline FunManager* Instance = nullptr;

    static int GetOpenLevel(FunType feature);
    static int GetOpenLevel(CityUIType building) { return GetOpenLevel(GetFunType(building)); }
    static bool IsOpen(FunType feature);
    static bool IsOpen(CityUIType building) { return IsOpen(GetFunType(building)); }
    static FunType GetFunType(CityUIType building);

    // Once for each feature found open; looked for at the end of every login load.
    engine::Action<FunType> actionFunOpen;
    void UpdateFun();

    void Init() override;
    void Clear() override;

private:
    std::vector<FunType> mListOpenFun;
    engine::Subscription loaded_;
};

}  // namespace game
