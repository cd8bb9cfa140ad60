/*
 * Keeps a marker for each point group and remembers the chosen group in mInfo, on which the action
 * button works. RefreshUI redraws in a fixed order: progress and head, markers, the effect of a
 * completed point, then the selection. An answer about a point arrives in OnMapInfoFinish, while
 * RoamManager's FinishCombat remembers that its effect is still to be shown. That effect waits
 * until dialogs and notices are through, and moves the selection on when it ends.
 */
#include "campaign/roam/new_roam_map_window.h"

#include "campaign/map/adventure_camera.h"
#include "campaign/roam/roam_actions.h"
#include "campaign/roam/roam_manager.h"
#include "content/language_manager.h"
#include "doors/tutorial.h"
#include "player/prizes.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(NewRoamMapWindow)

static float selectionHeight(const RoamMapPointGroup& group) {
    const MapData* point = group.Data();
    // The frame's top part has to clear the sign over the marker. Finished groups and those
    // without a point need no room for one, so they get 30.
    if (!point || group.Finish()) return 30;
    if (EventOf(*point) != RoamEvent::Fight) return 80;
    // A boss fight has the larger, higher sign and needs 105. Other fights carry no sign and stay
    // at 30.
    return point->newRoamFlag == bossRoamFlag ? 105 : 30;
}

void NewRoamMapWindow::OnInitWindow() {
    // This widget is the pattern that makeMarkers copies, so it is never shown itself. The glow
    // stays hidden until showCompletion hangs it on a marker.
    mMapUI->object().setActive(false);
    mTrAnima->setActive(false);
}

void NewRoamMapWindow::OnRegisterEvent() {
    RoamHudWindow::OnRegisterEvent();
    whileOpen += GameNotice::actionFinishNoticeTip.add([this] {
        // showCompletion gives up while a notice is waiting and leaves FinishCombat set. The end
        // of a notice is therefore the moment to try again.
        if (RoamManager::Instance->FinishCombat > 0 && !PointEffectMustWait()) RefreshUI(false);
    });
    whileOpen += Door::OnUIAllow([](bool locked) {
        if (locked) NewRoamMapPointSystem::ResetCamera();  // what the guide points at must be in sight
    });
}

void NewRoamMapWindow::OnUpdate() {
    for (const auto& marker : mListUI) marker->UpdatePosition();
}

void NewRoamMapWindow::OnSSSrag() { AdventureCamera::FollowFinger(); }

void NewRoamMapWindow::RefreshUI(bool reset) {
    RefreshTask(PercentStyle::TwoDecimals);
    RefreshHead();
    // The steps after this one look through mListUI, so the markers must exist and know their
    // groups first.
    makeMarkers();
    showCompletion();
    if (reset) advanceSelection();
    RefreshSelect();
}

void NewRoamMapWindow::makeMarkers() {
    if (!NewRoamMapPointSystem::Instance) return;
    const auto& groups = NewRoamMapPointSystem::Instance->GetPointList();
    for (std::size_t i = 0; i < groups.size(); ++i) {
        // Markers are reused between refreshes. With 3 markers and 5 groups, indexes 3 and 4 get a
        // new copy, while 0 to 2 are just set again.
        if (i == mListUI.size()) mListUI.emplace_back(engine::copy(mMapUI->object(), &object()).get<RoamMapUI>());
        mListUI[i]->object().setActive(true);
        mListUI[i]->actionClickPoint = [this](RoamMapPointGroup& group) { OnClickPoint(group); };
        mListUI[i]->SetInfo(*groups[i]);
    }
}

RoamMapUI* NewRoamMapWindow::markerOf(int point) const {
    const auto found = std::ranges::find_if(mListUI, [point](const auto& one) { return one->mInfo->config == point; });
    // A point of 0 means none, as in FinishCombat, so it must not match a group whose config is 0.
    return point > 0 && found != mListUI.end() ? found->get() : nullptr;
}

void NewRoamMapWindow::showCompletion() {
    RoamMapUI* marker = markerOf(RoamManager::Instance->FinishCombat);
    if (!marker || PointEffectMustWait()) return;
    // Cleared before the effect starts: the callback refreshes again, and with the number still
    // set that would start the same effect anew.
    RoamManager::Instance->FinishCombat = 0;
    ui::setParent(mTrAnima, &marker->object());
    mTrAnima->setActive(true);
    marker->ShowPointEffect([this] {
        mTrAnima->setActive(false);
        RefreshUI(true);
    });
}

// To the group right behind the last finished one.
void NewRoamMapWindow::advanceSelection() {
    for (const auto& marker : mListUI) {
        RoamMapPointGroup& group = *marker->mInfo;
        // mInfo moves during the loop, so one pass goes the whole way if the markers are in index
        // order. With 3 and 4 finished and nothing chosen, it takes 3, then 4, then 5 as the next
        // one, and stops there because 5 is open. With nothing finished and nothing chosen, mInfo
        // stays empty.
        const bool further = !mInfo || group.index > mInfo->index;
        const bool next = mInfo && mInfo->Finish() && group.index == mInfo->index + 1;
        if (further && (group.Finish() || next)) mInfo = &group;
    }
}

void NewRoamMapWindow::RefreshSelect() {
    mTrSelect->setActive(bool(mInfo));
    for (const auto& marker : mListUI) {
        marker->RefreshIcon(marker->mInfo == mInfo);
        if (marker->mInfo == mInfo) ui::setParent(mTrSelect, &marker->object());
    }
    if (!mInfo) return;
    PlaceY(mTrSelect2, selectionHeight(*mInfo));
    const MapData* point = mInfo->Data();
    // A finished point loses the button, except the exit: acting on that again is how the player
    // leaves after having stayed.
    mTrActionBtn->setActive(point && (!mInfo->Finish() || EventOf(*point) == RoamEvent::Exit));
    if (point) mLabActionBtn->setText(LanguageManager::GetLanguage(point->actionLid));
}

void NewRoamMapWindow::OnClickPoint(RoamMapPointGroup& group) {
    constexpr int notReached = 3344;
    // A refused click leaves the earlier choice in place.
    if (!RoamManager::Instance->CanDoEvent(group.index)) return GameNotice::ShowNotcie(notReached);
    mInfo = &group;
    RefreshSelect();
}

void NewRoamMapWindow::OnClickAction() {
    GameUtils::PlaySound("click");
    if (PointEffectMustWait()) return;  // somebody speaks, or is about to
    if (mInfo && mInfo->Data()) ActOnPoint(*mInfo->Data(), mInfo->index);
}

void NewRoamMapWindow::OnMapInfoFinish(int id) {
    RoamMapUI* marker = markerOf(id);
    // A point without a marker can still count for the progress, so the window is refreshed all
    // the same.
    if (!marker) return RefreshUI(false);
    const MapData& point = *marker->mInfo->Data();
    const RoamEvent event = EventOf(point);
    if (HoldsPrize(point)) ShowPrize(Prizes{.rewards = {point.rewardId}});
    if (event == RoamEvent::Exit) PassExit(point);
    // A fight plays its effect on the marker straight away and refreshes when it ends. Other
    // events refresh now and leave the effect to showCompletion, which respects waiting dialogs.
    if (event == RoamEvent::Fight)
        marker->ShowPointEffect([this] { RefreshUI(false); });
    else
        RefreshUI(false);
}

}  // namespace game
