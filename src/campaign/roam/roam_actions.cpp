/*
 * Decides from a point's event type which dialog, formation window or refusal the player sees, and
 * when the request to finish the point is sent. ActOnPoint is the entry; it builds one request
 * function and passes it to whichever helper must delay it. Nothing is marked finished here: that
 * happens in RoamManager when the answer comes. For an exit, PassExit then continues through
 * dialog, notice and reward to the city.
 */
#include "campaign/roam/roam_actions.h"

#include "campaign/levels/level_fight.h"
#include "campaign/roam/roam_manager.h"
#include "campaign/roam/roam_pop_ups.h"
#include "formation/window/array_window.h"
#include "player/player_requests.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/campaign_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"

namespace game {

namespace {

void goToCity() { TeamManager::Instance->ChangeStage(StageType::TownStage); }

void leaveIfSure(void (*leave)()) {
    constexpr int tasksLeft = 3233;
    // With no task open the player leaves at once. Otherwise `leave` is handed to the confirmation
    // window.
    if (RoamManager::Instance->FinishAllEvent()) return leave();
    GameNotice::ShowConfrimWindow(tasksLeft, leave);
}

void welcomeNewcomer() {
    // The stage changes when the prize display closes, so the player gets to see the reward before
    // the map goes.
    ShowPrize(Prizes{.rewards = {GameParamData::Instance.newbeeReward}, .closed = goToCity});
}

// The description comes only before the first notice.
void refuse(const MapData& point) {
    // Reads isFirst and clears it in one step. The first refusal shows dialog and notice, later
    // ones the notice alone; a point with noticeLid 0 has nothing else to say and repeats its
    // dialog.
    const bool first = std::exchange(RoamManager::Instance->GetRoamMap(point.id)->isFirst, false);
    if (first || point.noticeLid == 0) ShowRoamDialog({.modelId = point.modelId, .lines = point.desList});
    ShowRoamNotice(point.noticeLid);
}

void offerFight(std::function<void()> request) {
    // Opening the window sends nothing. The request waits for the OK callback, so closing the
    // window without it leaves the point as it was.
    ArrayWindow::Open(
        {.challengeLanId = challengeCaption, .callbackOK = [request](const FormationInfo& formation, int index) {
             // The formation and its index go out ahead of the request, because the fight is to be
             // fought with the team just chosen.
             TeamManager::Instance->requests->SendFormation(formation);
             TeamManager::Instance->requests->SendFormationIndex(FormationType::adventure, index);
             request();
         }});
}

void offerChoice(const MapData& point, std::function<void()> request, std::function<void()> talked) {
    using Lines = std::optional<RoamDialog::Lines>;
    // The callbacks keep a reference to the point, so it must outlive the dialog; a temporary copy
    // of the row must not be passed in.
    const auto chosen = [&point, request](int choice) -> Lines {
        // Choice 1 sends the request and returns no lines, since the reply text has to wait for
        // the answer. Another choice returns select2List at once and sends nothing, so the point
        // stays open.
        if (choice != 1) return point.select2List;
        request();
        return std::nullopt;
    };
    // Called with the id of an answered point. An answer for a different point gives no lines.
    const auto answered = [&point](int id) { return id == point.id ? Lines(point.select1List) : std::nullopt; };
    ShowRoamDialog({.modelId = point.modelId,
                    .lines = point.desList,
                    .choices = point.selectList,
                    .chosen = chosen,
                    .answered = answered,
                    .closed = std::move(talked)});
}

}  // namespace

bool HasItemFor(const MapData& point) { return TeamManager::Instance->GetItemCountByConfigID(point.needItem) > 0; }

bool HoldsPrize(const MapData& point) {
    // Other events can have a rewardId too without being counted here. A rewardId of 0 means no
    // prize.
    return (EventOf(point) == RoamEvent::Box || EventOf(point) == RoamEvent::Collect) && point.rewardId != 0;
}

void ActOnPoint(const MapData& point, int group, std::function<void()> talked) {
    RoamManager& roam = *RoamManager::Instance;
    // Acting on a finished point does nothing, so a second request is not sent. The exit is the
    // exception and offers the way to the city again, this time without the newcomer's reward.
    if (roam.IsFinishEvent(point.id)) {
        if (EventOf(point) == RoamEvent::Exit) leaveIfSure(goToCity);
        return;
    }
    PlayRoamVoice(point.yuyinIndex);
    // Copies the id and the group, so the function stays valid however long a formation window or
    // dialog holds it.
    const auto request = [id = point.id, group] {
        RoamManager::Instance->SendRoamMap(id, group);
        GameNotice::HoldToastsForAnswer();
    };
    switch (EventOf(point)) {
        case RoamEvent::Dialog:
            ShowRoamDialog({.modelId = point.modelId, .lines = point.desList, .closed = std::move(talked)});
            return request();
        case RoamEvent::Fight:
            // `condition` names another point that must be finished first. With 0 the fight is
            // open from the start; with 12 it is refused until point 12 is finished.
            return point.condition > 0 && !roam.IsFinishEvent(point.condition) ? refuse(point) : offerFight(request);
        case RoamEvent::HandIn:
            // The item is checked before the dialog, because taskList is the text for a successful
            // hand-in.
            if (!HasItemFor(point)) return refuse(point);
            ShowRoamDialog({.modelId = point.modelId, .lines = point.taskList, .closed = std::move(talked)});
            return request();
        case RoamEvent::Choice: return offerChoice(point, request, std::move(talked));
        // These send the request without a dialog, and `talked` is not called for them. What the
        // exit has to say follows the answer, in PassExit.
        case RoamEvent::Exit:
        case RoamEvent::Box:
        case RoamEvent::Collect: return request();
        default: return;
    }
}

void PassExit(const MapData& exit) {
    if (exit.desList.empty()) return;
    // A chain in which each step starts when the one before closes: dialog, notice, question about
    // open tasks, reward, city. The exit is held by reference throughout, so it must outlive the
    // dialog.
    ShowRoamDialog({.modelId = exit.modelId, .lines = exit.desList, .closed = [&exit] {
                        ShowRoamNotice(exit.noticeLid, [] { leaveIfSure(welcomeNewcomer); });
                    }});
}

}  // namespace game
