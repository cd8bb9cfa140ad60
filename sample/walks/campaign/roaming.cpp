/*
 * Plays the roaming map in both its forms, one with markers to tap and one that is walked on foot.
 * In the first the points are taken in a fixed order, because some refuse until others are done,
 * and pop-ups are cleared after each point before the next is touched. The helpers cover entering,
 * acting on a marker, winning a fight and clearing pop-ups. The second form is loaded by hand and
 * steered with a key and the joystick.
 */
#include "campaign/roam/new_roam_map_window.h"
#include "campaign/roam/roam_manager.h"
#include "campaign/roam/roam_map_end_window.h"
#include "campaign/roam/roam_pop_ups.h"
#include "campaign/roam/walk/roam_map_mover.h"
#include "campaign/roam/walk/roam_map_point.h"
#include "campaign/roam/walk/roam_map_system.h"
#include "campaign/roam/walk/roam_map_window.h"
#include "engine/device/keyboard.h"
#include "engine/scene/world.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/campaign.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

// The stage is changed directly, without going through the city. The map counts as entered only
// when the loading window has gone.
static void enterRoamingMap(sample::Play& play) {
    TeamManager::Instance->ChangeStage(StageType::RoamStage);
    play.until([&] { return play.opened<NewRoamMapWindow>() && !play.opened("LoadingWindow"); });
}

// Gives the first pop-up a second to come, then taps while any is waiting. The limit of 30 taps,
// about 21 seconds, keeps a queue that never empties from holding the walk for ever.
static void tapPopUpsAway(sample::Play& play) {
    play.seconds(1);
    for (int taps = 0; taps < 30 && GameNotice::NextPopShow(); ++taps) {
        play.tap(Vec2(40, 300));
        play.seconds(0.7);
    }
    play.seconds(1.2);  // the point's effect; and the next request may go
}

// Two taps, as the first only chooses the marker and the second acts on it.
static void actOnMarker(sample::Play& play, int point) {
    play.tap(engine::join("NewRoamMapWindow/", point));
    play.tap("NewRoamMapWindow/action");
}

// Comes back with the map open and the pop-ups gone, so the caller may act on another marker at
// once. The point's number keeps the pictures apart, as in "won-103".
static void winRoamingFight(sample::Play& play, int point) {
    actOnMarker(play, point);
    play.tap("ArrayWindow/ok");
    sample::fightToEnd(play);
    play.station<RoamMapEndWindow>(engine::join("won-", point));
    play.tap("RoamMapEndWindow/close");
    play.until([&] { return play.opened<NewRoamMapWindow>() && !play.opened("LoadingWindow"); });
    tapPopUpsAway(play);
}

WALK(RoamingMap) {
    enterRoamingMap(*this);
    station("start");
    MUST(sees("0.00%"));
    // Point 102 is still closed and answers with a notice; it opens after 101.
    tap("NewRoamMapWindow/102");
    MUST(seesNotice(3344));
    actOnMarker(*this, 101);
    station<RoamDialogWindow>("dialog");
    tap("RoamDialogWindow/skip");
    station<RoamNoticeWindow>("notice");
    tapPopUpsAway(*this);
    station("next");
    tap("NewRoamMapWindow/action");  // the box has been chosen by itself
    station("PrizeWindow", "box");
    tapPopUpsAway(*this);
    winRoamingFight(*this, 103);

    actOnMarker(*this, 104);
    // The dialog is led to its choice by hand. Skipping comes only after the answer, as the buff
    // depends on it.
    seconds(2);
    tap(Vec2(40, 300));
    station("choice");
    tap("RoamDialogWindow/choice1");
    UNTIL(sees("It suits you"));
    tap("RoamDialogWindow/skip");
    tap("RoamNoticeWindow/behind");
    // This window leaves by itself: nothing below taps it, so the picture is taken at a set time.
    window<RoamBuffWindow>();
    seconds(0.7);
    snapshot("buff");
    MUST_EQ(RoamManager::Instance->CombatBuff, 1901);
    UNTIL(!opened<RoamBuffWindow>());

    actOnMarker(*this, 106);
    tapPopUpsAway(*this);
    actOnMarker(*this, 109);  // the goblins come first
    MUST(opened<RoamDialogWindow>() && !opened("ArrayWindow"));
    tapPopUpsAway(*this);
    winRoamingFight(*this, 107);
    // The buff from the choice was there for the fight at 107 and is used up by it.
    MUST_EQ(RoamManager::Instance->CombatBuff, 0);
    winRoamingFight(*this, 109);
    station("exit");

    actOnMarker(*this, 110);
    tap("RoamDialogWindow/skip");
    MUST(sees("100.00%"));
    tap("RoamNoticeWindow/behind");
    station("PrizeWindow", "welcome");
    tap(Vec2(40, 40));
    UNTIL(opened("MainWindow") && !opened("LoadingWindow"));
}

// Nothing in the game leads to this form of the map.
WALK(RoamingOnFoot) {
    enterRoamingMap(*this);
    // Closed before the other scene is loaded, so that the two forms are not open together.
    UIManager::Instance()->CloseWindow<NewRoamMapWindow>();
    Stage::curstage()->LoadScene("sceneRoamWalk", [] {});
    UNTIL(RoamMapSystem::Inst && !opened("LoadingWindow"));
    UIManager::Instance()->OpenWindow<RoamMapWindow>();
    RoamMapWindow& window = station<RoamMapWindow>("start");
    // Holds the stick towards the point until the action button shows. The height is left out: a
    // way of (0.6, 0, 0.8) pulls the stick by (54, 72) pixels. The direction is worked out once,
    // so the way must be straight and clear, and the button must be off at the start or the wait
    // ends at once.
    const auto walkTo = [&](int config) {
        const RoamMapPoint* point = RoamMapSystem::Inst->FindMapPoint(config);
        const Vec3 way = glm::normalize(point->object().position() - RoamMapMover::GetInst()->object().position());
        press(window.mUIJoystick);
        moveTo(ui::worldToScreen(window.mUIJoystick->object().position()) + Vec2(way.x, way.z) * 90.f);
        UNTIL(window.mTrActionBtn->active());
        release();
        return point;
    };

    // The key is tried before the stick and let go again, or it would go on pushing during walkTo.
    const auto north = [] { return RoamMapMover::GetInst()->object().position().z; };
    const float start = north();
    engine::setKeyHeld("W", true);
    UNTIL(north() > start + 0.1f);
    engine::setKeyHeld("W", false);

    const RoamMapPoint* talker = walkTo(101);
    station("in-reach");
    tap("RoamMapWindow/bag");
    tap("BagWindow/corner/close");
    tap("RoamMapWindow/action");
    station<RoamDialogWindow>("dialog");
    // The button has to go off here, since the walk to the chest waits for it to come on.
    MUST(!window.mTrActionBtn->active());
    tapPopUpsAway(*this);
    UNTIL(!talker->working());

    const RoamMapPoint* chest = walkTo(102);
    tap("RoamMapWindow/action");
    seconds(0.4);
    // The chest opens before its notice comes; 0.4 seconds after the tap there must be none yet.
    MUST(!opened<RoamNoticeWindow>());
    snapshot("opening");
    station<RoamNoticeWindow>("opened");
    // The stick is locked while the notice is up and free again once it has been tapped away.
    MUST(window.mUIJoystick->isForBid());
    tapPopUpsAway(*this);
    MUST(!chest->working() && !window.mUIJoystick->isForBid());
    // Two points were done, and the whole walk may send no more than two requests.
    MUST_EQ(sent<NFMsg::RoamMapReq>().size(), 2);
}

}  // namespace game
