#include "kit/lineups/races_window.h"

#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "engine/base/clock.h"
#include "model/formation/lineup_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RacesWindow)
DEFINE_COMPONENT(RaceTutorialParts)

static constexpr float shortestShowing = 1;  // seconds

void RacesWindow::Press(bool down, int lineup, int count, bool isPm) {
    if (!down) return Release();
    const auto* data = expectedRow<LineupData>(lineup);
    if (RacesWindow* tip = data ? UIManager::Instance()->OpenWindow<RacesWindow>() : nullptr)
        tip->ShowRace(*data, count, isPm, 0);
}

void RacesWindow::Release() {
    if (UIManager::Instance()->IsOpen<RacesWindow>()) UIManager::Instance()->FindWindow<RacesWindow>()->HoldRace();
}

void RacesWindow::ShowRace(const LineupData& row, int count, bool isPm, int targetLv) {
    show(isPm ? LineupInfo::NewLineupInfo(row.id, targetLv < 1 ? row.maxLevel : targetLv)
              : TeamManager::Instance->GetLineupInfo(row.id),
         count, isPm);
    curSelectCount = 0;
    if (info) info->GetGrade(localCount, *curSelectCount);  // opens at the grade that is reached
    RefreshProps();
}

void RacesWindow::ShowPlayerRace(const LineupPtr& lineup, int count) {
    show(lineup, count, false);
    curSelectCount = 0;
    RefreshProps();
}

void RacesWindow::show(const LineupPtr& lineup, int count, bool isPm) {
    closeWindow = false;
    closeTime = 0;
    info = lineup;
    trRoot->setActive(bool(info));
    if (!info) return;
    moveAwayFromTheFinger();
    sprIcon->setSprite(info->Icon());
    labDes->setText(LineupHeading(*info));
    localCount = count;
    if (count == countOfTheRun)
        localCount =
            isPm ? Door::PairMercenaryLineupReached(info->ConfigID()) : Door::MercenaryLineupReached(info->ConfigID());
}

void RacesWindow::moveAwayFromTheFinger() {
    const engine::ui::Touch* finger = engine::ui::currentTouch();
    if (!finger) return;
    const bool onTheRight = engine::ui::screenToLocal(finger->position, object()).x >= 0;
    engine::ui::setParent(trRoot, onTheRight ? trL : trR);
    trRoot->setLocalPosition({onTheRight ? 310 : -310, 0, 0});
}

int RacesWindow::writePlainGrades() {
    int heroes = 0;
    const int reached = info->IsOnly() ? (localCount == 1 ? 0 : -1) : info->GetGrade(localCount, heroes);
    return WriteGrades(labInfos, *info, [&](int grade) {
        if (grade == reached) return "[39e12f]" + info->GetPropertyDes(grade, false, "", "") + "[-]";
        return "[dfccaf]" + info->GetPropertyDes(grade, false, info->IsOnly() ? "[39e12f]" : "", "") + "[-]";
    });
}

void RacesWindow::RefreshProps() {
    if (!info) return;
    const bool upLevels = HasUpLevels(*info);
    trProps->setActive(!upLevels);
    trProgressedProps->setActive(upLevels);
    trCountBtns->setActive(upLevels);
    sprSelectCountBtns->object().setActive(upLevels && !info->IsOnly());
    const int height = upLevels ? WriteUpLevels(*info) + 8 : writePlainGrades() + 5;
    mSprPropertyBk->setHeight(height);
    mSprBk1->setHeight(height + 205);
    mSprBk2->setHeight(height + 190);
}

void RacesWindow::HoldRace() {
    closeWindow = true;
    if (closeTime >= shortestShowing) Close();
}

void RacesWindow::OnUpdate() {
    closeTime += engine::clock().deltaTime();
    if (closeWindow) HoldRace();
}

void RacesWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

void RacesWindow::OnCloseWindow() {
    closeTime = 0;
    closeWindow = false;
    mTrBk->setActive(false);
    trRoot->setActive(false);
    info = nullptr;
}

void RaceTutorialParts::onCreated() {
    const engine::ui::Screen& screen = engine::ui::screen();
    const int ratio = screen.height ? screen.width / screen.height : 0;
    if (ratio < 2) return;
    for (engine::Object* part : object().children())
        part->setLocalPosition(part->localPosition() * Vec3(1 + (float(ratio) - 1.8f), 1, 1));
}

void RaceTutorialParts::onDisabled() {
    if (UIManager* windows = UIManager::TryGetInstance()) windows->CloseWindow<RacesWindow>();
}

}  // namespace game
