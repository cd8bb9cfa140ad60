#include "modes/team_dungeon/team_notify_window.h"

#include "modes/team_dungeon/room/team_copy_combat_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamNotifyWindow)

static const GameNotice::PopShow callToFight{
    PopShowType::NotifyTeam, GameNotice::InStage<StageType::TownStage>, [](const WndParam&) -> MyWindow* {
        UIManager& windows = *UIManager::Instance();
        return windows.IsOpen<TeamCopyCombatWindow>() ? nullptr : windows.OpenWindow<TeamNotifyWindow>();
    }};

void TeamNotifyWindow::OnOpenWindow() { SlideX(parent, 394); }
void TeamNotifyWindow::OnCloseWindow() { PlaceX(parent, 1000); }

void TeamNotifyWindow::OnClickChallenge() {
    OnClickCancel();
    TeamCopyManager::Instance->OpenWindow();
}

void TeamNotifyWindow::OnClickCancel() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
