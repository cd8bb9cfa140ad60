#include "start/game_data_manager.h"

#include "core/sign_in_reset.h"
#include "ui/notice/pop_queue.h"

namespace game {

namespace {
// In this order. One without a factory is left out; the wiring check reports it.
constexpr std::string_view managers[] = {
    "MsgManager",           "TeamManager",       "ShopManager",        "CombatHistoryManamger", "MercenaryManager",
    "ArenaManager",         "BraveManager",      "CombatManager",      "AdventureManager",      "PeakManager",
    "FriendManager",        "MailManager",       "RankManager",        "TaskManager",           "PartnerMsgManager",
    "AdsManager",           "TutorialManager",   "FunManager",         "EternalManager",        "ECityMapManager",
    "PairMercenaryManager", "VortalWarManager",  "ChristmasManager",   "KingdomManager",        "JiaLanManager",
    "YuanDanManager",       "ZijiManager",       "FestivalManager",    "TeamCopyManager",       "TeachManager",
    "RoamManager",          "StrongholdManager", "AchievementManager", "SilentManager",         "SinGragonManager",
    "NewbieTaskManager",    "FunGameManager",    "OriginManager",      "FateBattleManager",     "LegendContestManager",
    "GoddessManager",       "DayWatch"};
}  // namespace

GameDataManager& GameDataManager::Instance() {
    static GameDataManager one;
    return one;
}

std::span<const std::string_view> GameDataManager::Names() { return managers; }

void GameDataManager::InitGameData() {
    SignInReset::RunAll();
    for (const std::string_view name : managers) {
        const GameDataFactory* factory = GameDataFactory::find(name);
        if (factory) mListGameData_.emplace_back(factory->make())->Init();
    }
    cleared_.clear();
}

void GameDataManager::ClearGameData() {
    GameNotice::Clear();
    for (const auto& one : mListGameData_) one->Clear();
    std::move(mListGameData_.begin(), mListGameData_.end(), std::back_inserter(cleared_));
    mListGameData_.clear();
}

void GameDataManager::Tick() {
    for (const auto& one : mListGameData_) one->OnUpdate();
}

}  // namespace game
