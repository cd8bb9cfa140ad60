// Where the city's buildings and buttons lead.
#include "city/hud/main_window.h"
#include "doors/formation.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "doors/kingdom.h"
#include "doors/profile.h"
#include "doors/skills.h"
#include "doors/social.h"
#include "doors/tasks.h"
#include "doors/team_dungeon.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "start/outside/ads_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

namespace {

// The click sounds before the check, so a locked button is heard too. The door runs only if the
// check passes, and a button without a feature sends FunType::none through the same check. Being a
// plain function pointer, the door takes no arguments and can carry no state.
void enterByButton(void (*door)(), FunType feature = FunType::none) {
    GameUtils::PlaySound("click");
    if (CheckUnlocked(feature)) door();
}

}  // namespace

// ---- buildings

void MainWindow::OnCityClickEvent(CityUIType building) {
    GameUtils::PlaySound("click");
    // The building itself is the key to the check here, where buttons use a FunType. It must come
    // before Entrance::Open, since nothing after it in this method holds a locked building back.
    if (!CheckUnlocked(building)) return;
    Entrance::Open(building);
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

// The window needs a parameter, the kind of reward, so this can't go through enterByButton; no
// unlock is checked.
void MainWindow::OnClickAds() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<AdsWindow>({AdRewardType::MONEY});
}

void MainWindow::OnClickKingdom() { enterByButton(Door::VisitKingdom, FunType::kingdom); }

}  // namespace game
