/*
 * Runs the screen of a war: the stage opens the window, and the window joins the map, the list of
 * mobs and the event player. Events from the manager start the playback or redraw the map. While
 * events play, Refresh updates only the blocker and the count of mobs, and the rest of the screen
 * waits for the player's callback. A tap on a cell ends in a notice, in the list of mobs, or in
 * the window of teams, which is told by its parameter what it is opened for.
 */
#include "modes/goddess/war/goddess_war_window.h"

#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "engine/device/keyboard.h"
#include "modes/goddess/goddess_manager.h"
#include "modes/goddess/war/goddess_war_array_window.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_COMPONENT(GoddessStage)
DEFINE_VIEW(GoddessMobList)
DEFINE_VIEW(GoddessWarWindow)

static void arrangeGoddessTeams(const GoddessWarArrayWindow::Param& purpose) {
    UIManager::Instance()->OpenWindowByParam<GoddessWarArrayWindow>(purpose);
}

// ---- the stage

void GoddessStage::OnInitScene(Completion completion) {
    AudioSourceManager::Instance->PlayBGM("bgm_tornvalebaoding");
    PlayerStage::OnInitScene(std::move(completion));
}

void GoddessStage::OnRunStart() {
    GoddessManager::Instance->war.activeCombatData = nullptr;  // back from an attack
    UIManager::Instance()->OpenWindow<GoddessWarWindow>();
    PlayerStage::OnRunStart();
}

// ---- the list of mobs

void GoddessMobList::Show(const GoddessMapGridInfo& cell) {
    // Sorts a copy, as the cell belongs to the caller. Mobs of equal config keep their order. The
    // list must not be empty, because at(0) below would throw.
    std::vector<GoddessMob> mobs = cell.Mobs;
    std::ranges::stable_sort(mobs, {}, [](const GoddessMob& mob) { return mob.msgMob.config; });
    cell_ = cell.Config;
    select_mob = mobs.at(0).msgMob.id;
    mScrollMob->ShowList(mobs);
    mScrollMob->WireCells<GoddessMobTipUI>([this](GoddessMobTipUI& row) {
        // The choice is kept in select_mob and not in the rows, so a tap has to redraw them for
        // the old mark to go and the new one to appear.
        row.IsSelect = [this](std::int64_t mob) { return mob == select_mob; };
        row.actionClickMob = [this](std::int64_t mob) {
            select_mob = mob;
            mScrollMob->RefreshCurrent(true);
        };
        // A row drawn before it was wired had no IsSelect and showed no mark, so it is drawn
        // again.
        mScrollMob->RefreshCurrent(true);
    });
    trLeftMobHideBtn->setActive(true);
    SlideX(trL, 0);
}

void GoddessMobList::Hide() {
    trLeftMobHideBtn->setActive(false);
    SlideX(trL, -900);
}

void GoddessMobList::OnClickLeftMobCombat() {
    // It is 0 only until the first Show, since Hide leaves the choice as it is.
    if (select_mob == 0) return;
    arrangeGoddessTeams({.mappos = cell_, .mobID = select_mob});
    Hide();
}

void GoddessMobList::OnClickLeftMobHide() {
    GameUtils::PlaySound("click");
    Hide();
}

// ---- the window

void GoddessWarWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mMap->onClickCell = [this](const GoddessMapGridInfo& cell) { OnClickMapGridUI(cell); };
    events_.Init(*mMap, [this] { Refresh(false); });
}

void GoddessWarWindow::OnRegisterEvent() {
    whileOpen += GoddessManager::Instance->onMapEvent.add([this] { events_.Play(); });
    whileOpen += GoddessManager::Instance->onGoddessTurnOverAck.add([this] { Refresh(false); });
    // Called without arguments, this redraws all cells, teams included; only within a round are
    // teams left out.
    whileOpen += GoddessManager::Instance->onGoddessSetTeamAck.add([this] { mMap->RefreshMapGridUIs(); });
}

void GoddessWarWindow::OnOpenWindow() {
    GoddessWar& war = GoddessManager::Instance->war;
    const bool isOver = war.WarID == 0 && !IsFirstOpen();  // its last sight stays behind the result
    // Coming back from another window must neither restart a playback that is still running nor
    // redraw a war that has ended.
    if (IsRecovery() && (IsPlaying() || isOver)) return;
    // Has to come before Refresh, which would leave the map undrawn while events are playing.
    events_.Stop();
    war.SkipToEnd();
    mMobList->Hide();
    Refresh(true);
    events_.Play();
}

void GoddessWarWindow::Refresh(bool fromStart) {
    constexpr int towerText = 65283, roundText = 65287;
    const GoddessWar& war = GoddessManager::Instance->war;
    // Set before the early return, so that the blocker goes up as soon as a refresh finds events
    // playing and comes down with the first one after.
    trBlocker->setActive(IsPlaying());
    labCount->setText(war.MobsToCome());
    if (IsPlaying()) return;
    mMap->RefreshMap(fromStart);
    labLeftTop->setText(engine::join(LanguageManager::GetLanguage(towerText), war.Floor));
    labRound->setText(engine::join(LanguageManager::GetLanguage(roundText), war.CurRound));
}

// A key for developers, to try the scrolling.
void GoddessWarWindow::OnUpdate() {
    constexpr int trialCell = 110;
    const bool held = engine::keyHeld("R");
    // exchange stores the new state and returns the old one, so holding the key acts once per
    // press. A press during playback is used up as well: the key must be released before it works
    // again.
    if (!std::exchange(locateKeyHeld_, held) && held && !IsPlaying())
        events_.LocateSrollTo(trialCell, [] { engine::info("Scroll Locate End"); });
}

void GoddessWarWindow::OnClickMapGridUI(const GoddessMapGridInfo& cell) {
    using enum GoddessMapGridType;
    constexpr int noPlaceForATeam = 3381;
    // Tested before the mobs, so a nest is refused even when mobs stand on it.
    if (cell.Type() == BornMob || cell.Type() == Entry) return GameNotice::ShowNotcie(noPlaceForATeam);
    if (cell.Type() == End) return;
    // With several mobs the player has to choose first; a single one is taken straight from the
    // cell below.
    if (cell.Mobs.size() > 1) return mMobList->Show(cell);
    mMobList->Hide();
    // An empty cell gives mobID 0, which means placing a team. A cell of type Team also names its
    // team, so that the window opens with it; for other cells 0 leaves the choice to the window.
    arrangeGoddessTeams({.mappos = cell.Config,
                         .mobID = cell.Mobs.empty() ? 0 : cell.Mobs.front().msgMob.id,
                         .team = cell.Type() == Team ? cell.Team->Index() : 0});
}

void GoddessWarWindow::OnClickEndRound() {
    GameUtils::PlaySound("click");
    // Nothing is redrawn here; that happens when the answer reaches the subscription in
    // OnRegisterEvent.
    GoddessManager::Instance->GoddessTurnOver();
}

void GoddessWarWindow::OnClickGiveUp() {
    constexpr int reallyGiveUp = 3382;
    GameUtils::PlaySound("click");
    GameNotice::ShowConfrimWindow(reallyGiveUp, [] { GoddessManager::Instance->GoddessGiveUp(); });
}

void GoddessWarWindow::OnClickFormation() {
    GameUtils::PlaySound("click");
    // With all fields at 0 the window opens just for editing.
    arrangeGoddessTeams({});
}

void GoddessWarWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
