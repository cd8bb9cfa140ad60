// Where the city's buildings and buttons lead.
#include "account/notices/board_window.h"
#include "city/hud/main_window.h"
#include "core/generator_type.h"
#include "doors/arena.h"
#include "doors/campaign.h"
#include "doors/city.h"
#include "doors/eternal.h"
#include "doors/formation.h"
#include "doors/goddess.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "doors/kingdom.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "doors/origin.h"
#include "doors/profile.h"
#include "doors/silent.h"
#include "doors/skills.h"
#include "doors/social.h"
#include "doors/tasks.h"
#include "doors/tavern.h"
#include "doors/team_dungeon.h"
#include "doors/tower.h"
#include "doors/trials.h"
#include "doors/tutorial.h"
#include "kit/unlocks.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "start/outside/ads_window.h"
#include "ui/await_answer.h"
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

void openMercenaries() {
    EndlessState& runs = *TeamManager::Instance->endless;
    AwaitAnswer(runs.actionQueryMercenary, [] {
        if (!Door::HasMercenaryRun()) return Door::OpenMercenarySelect();
        Door::IsMercenaryRunEndless() ? Door::OpenMercenaryEndless()
                                      : Door::OpenMercenaryStart(Door::MercenaryRunDifficulty());
    });
    runs.QueryMercenary();
}

}  // namespace

// ---- buildings

void MainWindow::OnCityClickEvent(CityUIType building) {
    GameUtils::PlaySound("click");
    if (!CheckUnlocked(building)) return;
    switch (building) {
        case CityUIType::adventure: return Door::OpenCampaign();
        case CityUIType::mercenary:
            return Door::IsTutorialEnd(tutorialOfTheRun) ? openMercenaries() : Door::StartFirstMercenaryRun();
        case CityUIType::arena: return Door::OpenSports();
        case CityUIType::market: return Door::OpenMarket();
        case CityUIType::pub: return Door::OpenPub();
        case CityUIType::mail: return Door::OpenMail();
        case CityUIType::board: UIManager::Instance()->OpenWindow<BoardWindow>(); return;
        case CityUIType::king: return Door::OpenBrave();
        case CityUIType::yongheng: return Door::OpenEternal();
        case CityUIType::explore: return Door::OpenExplore();
        case CityUIType::jialan: return Door::OpenJiaLan();
        case CityUIType::teamcopy:
            if (CheckUnlocked(FunType::silent)) Door::OpenSilent();
            return;
        case CityUIType::qiyuan: return Door::OpenOrigin();
        case CityUIType::goddess:
            if (GameParamData::Instance.maxLevel == maxLevelWithoutGoddess)
                return GameNotice::ShowNotcie(notUnlockedYet);
            return Door::OpenGoddess();
        case CityUIType::None: return;
    }
}

// ---- buttons

void MainWindow::OnClickPartner() { enterByButton(Door::OpenPartnerBook); }
void MainWindow::OnClickSkill() { enterByButton(Door::OpenSkills, FunType::skill); }
void MainWindow::OnClickBag() { enterByButton(Door::OpenBag); }
void MainWindow::OnClickLineup() { enterByButton(Door::OpenLineup, FunType::lineup); }
void MainWindow::OnClickAchievement() { enterByButton(Door::OpenAchievements); }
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

void MainWindow::OnClickKingdom() { enterByButton(Door::VisitKingdom, FunType::kingdom); }

}  // namespace game
