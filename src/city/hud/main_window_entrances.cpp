// Where the city's buildings and buttons lead. Many only ask the server; its answer then opens the feature.
#include "account/notices/board_window.h"
#include "city/hud/main_window.h"
#include "core/generator_type.h"
#include "doors/arena.h"
#include "doors/campaign.h"
#include "doors/city.h"
#include "doors/eternal.h"
#include "doors/fate_battle.h"
#include "doors/formation.h"
#include "doors/fungame.h"
#include "doors/goddess.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "doors/origin.h"
#include "doors/profile.h"
#include "doors/seasonal.h"
#include "doors/silent.h"
#include "doors/skills.h"
#include "doors/social.h"
#include "doors/tasks.h"
#include "doors/tavern.h"
#include "doors/team_dungeon.h"
#include "doors/tower.h"
#include "doors/trials.h"
#include "doors/tutorial.h"
#include "engine/base/clock.h"
#include "kit/unlocks.h"
#include "player/endless_state.h"
#include "player/explore_state.h"
#include "player/team_manager.h"
#include "player/up_tasks.h"
#include "schema/tables/client_rows.wire.h"
#include "start/outside/ads_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

namespace {

constexpr int notUnlockedYet = 42;
constexpr int maxLevelWithoutGoddess = 80;
constexpr int tutorialOfTheRun = 2;

void enterByButton(void (*door)(), FunType feature = FunType::none) {
    GameUtils::PlaySound("click");
    if (CheckUnlocked(feature)) door();
}

// Some answers come in pairs.
bool isFirstInASecond(float& last) {
    const float now = engine::clock().time();
    if (last > 0 && now - last < 1) return false;
    last = now;
    return true;
}

}  // namespace

// ---- buildings

void MainWindow::OnCityClickEvent(CityUIType building) {
    GameUtils::PlaySound("click");
    if (!FunManager::IsOpen(building)) return GameNotice::ShowNotcie(notUnlockedYet);
    switch (building) {
        case CityUIType::adventure: return Door::OpenCampaign();
        case CityUIType::mercenary:
            isQueryMercenary = true;
            if (!Door::IsTutorialEnd(tutorialOfTheRun)) return Door::StartFirstMercenaryRun();
            return TeamManager::Instance->endless->QueryMercenary();
        case CityUIType::arena: return Door::OpenSports();
        case CityUIType::market: return Door::OpenMarket();
        case CityUIType::pub: return Door::OpenPub();
        case CityUIType::mail: return Door::OpenMail();
        case CityUIType::board: UIManager::Instance()->OpenWindow<BoardWindow>(); return;
        case CityUIType::king: return Door::OpenBrave();
        case CityUIType::yongheng: return Door::OpenEternal();
        case CityUIType::explore: return TeamManager::Instance->explore->ExploreQuery();
        case CityUIType::jialan: return Door::OpenJiaLan();
        case CityUIType::teamcopy:
            if (CheckUnlocked(FunType::silent)) Door::OpenSilent();
            return;
        case CityUIType::qiyuan: return Door::QueryOrigin();
        case CityUIType::goddess:
            if (GameParamData::Instance.maxLevel == maxLevelWithoutGoddess)
                return GameNotice::ShowNotcie(notUnlockedYet);
            return Door::QueryGoddess();
        case CityUIType::None: return;
    }
}

// ---- buttons

void MainWindow::OnClickPartner() { enterByButton(Door::OpenPartnerBook); }
void MainWindow::OnClickSkill() { enterByButton(Door::OpenSkills, FunType::skill); }
void MainWindow::OnClickBag() { enterByButton(Door::OpenBag); }
void MainWindow::OnClickLineup() { enterByButton(Door::OpenLineup, FunType::lineup); }
void MainWindow::OnClickAchievement() { enterByButton(Door::QueryAchievements); }
void MainWindow::OnClickTask() { enterByButton(Door::OpenTasks); }
void MainWindow::OnClickFriend() { enterByButton(Door::OpenFriends, FunType::firends); }
void MainWindow::OnClickHeadIcon() { enterByButton(Door::OpenProfile); }
void MainWindow::OnClickSign() { enterByButton(Door::OpenSign); }
void MainWindow::OnClickRank() { enterByButton(Door::OpenRanks, FunType::rank); }
void MainWindow::OnClickKTPlay() { enterByButton(Door::OpenCommunity); }
void MainWindow::ClickChat() { enterByButton(Door::OpenWorldChat); }

void MainWindow::OnClickAds() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<AdsWindow>({AdRewardType::MONEY});
}

void MainWindow::OnClickKingdom() {
    GameUtils::PlaySound("click");
    if (!CheckUnlocked(FunType::kingdom)) return;
    loadKingdom = false;
    Door::KingdomID() < 1 ? Door::QueryKingdomList() : Door::QueryOwnKingdom();
}

// ---- answers, whoever asked

void MainWindow::FollowAnswers() {
    TeamManager& team = *TeamManager::Instance;
    RegisterEvent(GeneratorType::CityClickEvent, [this](CityUIType building) { OnCityClickEvent(building); });
    whileOpen += team.endless->actionQueryMercenary.add([this] { OnQueryMercenary(); });
    whileOpen += team.explore->actionExploreChange.add([](int, const ExplorePtr&) { Door::OpenExplore(); });
    whileOpen += team.upTasks->OnQueryUpTasks.add(Door::OpenProgressReward);
    whileOpen += Door::OnOwnKingdomLoaded([this] { OnLoadKingdom(); });
    whileOpen += Door::OnKingdomListLoaded([this] { OnKingdomJoin(); });
    whileOpen += Door::OnKingdomWarLoaded(Door::OpenKingdomWar);
    whileOpen += Door::OnPeakLoaded(Door::OpenPeak);
    whileOpen += Door::OnChristmasLoaded(Door::EnterChristmas);
    whileOpen += Door::OnChristmasStageUpdate(Door::EnterChristmas);
    whileOpen += Door::OnAchievementsLoaded(Door::OpenAchievements);
    whileOpen += Door::OnOriginLoaded(Door::OpenOrigin);
    whileOpen += Door::OnFunGameLoaded(Door::EnterFunGame);
    whileOpen += Door::OnFateBattleLoaded(Door::OpenFateBattle);
    whileOpen += Door::OnGoddessLoaded(Door::OpenGoddess);
    whileOpen += Door::OnZijiLoaded([this] {
        if (isFirstInASecond(ziji_time)) Door::OpenZiji();
    });
    whileOpen += Door::OnJiaLanLoaded([this] {
        if (isFirstInASecond(jialan_time)) Door::EnterJiaLan();
    });
}

void MainWindow::OnQueryMercenary() {
    if (!std::exchange(isQueryMercenary, false)) return;
    if (!Door::HasMercenaryRun())
        Door::OpenMercenarySelect();
    else if (Door::IsMercenaryRunEndless())
        Door::OpenMercenaryEndless();
    else
        Door::OpenMercenaryStart(Door::MercenaryRunDifficulty());
}

void MainWindow::OnLoadKingdom() {
    if (loadKingdom || !FunManager::IsOpen(FunType::kingdom) || Door::KingdomID() < 1) return;
    loadKingdom = true;
    Door::OpenKingdom();
}

void MainWindow::OnKingdomJoin() {
    if (!std::exchange(loadKingdom, true) && Door::KingdomID() < 1) Door::OpenKingdomJoin();
}

}  // namespace game
