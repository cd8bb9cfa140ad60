// Actions that tell the story, open a window, or ask for something on the player's behalf.
#include "campaign/roam/roam_manager.h"
#include "campaign/roam/roam_pop_ups.h"
#include "city/scene/camera_rotate.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "social/profile/names/name_windows.h"
#include "start/launch/animation_window.h"
#include "tutorial/actions/action_bases.h"
#include "tutorial/paths.h"

namespace game {

namespace {

// Opens the windows that carry the story, sets whether the camera may turn, and asks for a summon
// in the player's name. Where a step may wait for a window, the sender of its event is handed over
// as the window's callback, so the machine moves on when that calls back; otherwise the event is
// sent at once. TutorialUnLockPartner differs, as it checks on each update until its condition
// holds.
struct DoAnimation : engine::MachineAction {
    MACHINE_ACTION(DoAnimation)
    EVENT(Ready)

    void onEnter() override {
        // The sender is made now and captured by value, so the callback doesn't depend on this
        // action when the animation ends.
        const auto ended = [tell = SenderOf(machine(), Ready)] {
            // The change of stage is asked for before Ready goes out, so the next state starts
            // after that request.
            TeamManager::Instance->ChangeStage(StageType::RoamStage);
            tell();
        };
        UIManager::Instance()->OpenWindowByParam<AnimationWindow>({ended}, true);
    }
};

struct DoChangeName : InstantAction {
    MACHINE_ACTION(DoChangeName)
    VALUE(int, YuYin_Index, 0)

    void act() override {
        PlayRoamVoice(YuYin_Index);
        // The callback is empty and no event is declared here, so something else has to move the
        // machine on. Leaving the state then closes the window.
        UIManager::Instance()->OpenWindowByParam<PlayerNameWindow>([] {});
    }
    void onExit() override { UIManager::Instance()->CloseWindow<PlayerNameWindow>(); }
};

struct DoNewDialog : engine::MachineAction {
    MACHINE_ACTION(DoNewDialog)
    VALUE(std::string, LangeLid, "")  // text ids: a,b
    VALUE(bool, bWaitDialogEnd, false)
    EVENT(WaitEndEvent)

    void onEnter() override {
        constexpr int speaker = 1004;
        ShowRoamDialog({.modelId = speaker,
                        .lines = NumbersOf(LangeLid()).value_or(std::vector<int>()),
                        .closed = bWaitDialogEnd ? SenderOf(machine(), WaitEndEvent) : nullptr});
        // The event has one source in either case: the callback when waiting, this line when not.
        if (!bWaitDialogEnd) send(WaitEndEvent);
    }
};

struct DoNewNotice : engine::MachineAction {
    MACHINE_ACTION(DoNewNotice)
    VALUE(int, LangeLid, 0)
    VALUE(bool, bWaitDialogEnd, false)
    VALUE(int, YuYin_Index, 0)
    EVENT(WaitEndEvent)

    void onEnter() override {
        PlayRoamVoice(YuYin_Index);
        // Follows the same scheme as DoNewDialog, but takes a single text id instead of a list.
        ShowRoamNotice(LangeLid, bWaitDialogEnd ? SenderOf(machine(), WaitEndEvent) : nullptr);
        if (!bWaitDialogEnd) send(WaitEndEvent);
    }
};

struct TutoriaCameraRotateAllow : InstantAction {
    MACHINE_ACTION(TutoriaCameraRotateAllow)
    VALUE(bool, Allow, false)

    void act() override {
        // Without a CameraRotate the setting is dropped, not kept for one that appears later.
        if (CameraRotate::Instance) CameraRotate::Instance->AllowRotateInTutorial = Allow();
    }
};

// Summons the hero as soon as its contracts are there.
struct TutorialUnLockPartner : engine::MachineAction {
    MACHINE_ACTION(TutorialUnLockPartner)
    VALUE(int, unlockID, 0)
    VALUE(int, quality, 0)

    void onUpdate() override {
        const auto* hero = row<PartnerData>(unlockID);
        const auto* star = row<PartnerStarData>(quality);
        // The row for quality says how many contracts are needed: with initStar 30, 29 keep
        // waiting and 30 summon. A missing row also means waiting, so wrong ids never lead to a
        // request.
        if (!hero || !star || TeamManager::Instance->GetItemCountByConfigID(hero->partnerContract) < star->initStar)
            return;
        TeamManager::Instance->requests->PartnerSummon(unlockID);
        // Ends the updates, so the request goes out once and not again while the contracts are
        // still counted.
        finish();
    }
};

// ---- Templates may hold these four, which do nothing.

struct CheckEarlyGoal : engine::MachineAction {
    // Ready is declared but never sent here, so a state that holds this needs another action to
    // move on.
    MACHINE_ACTION(CheckEarlyGoal)
    VALUE(int, Config, 0)
    VALUE(bool, IsFinish, false)
    EVENT(Ready)
};

struct TutorialShowSkill : engine::MachineAction {
    MACHINE_ACTION(TutorialShowSkill)
    VALUE(std::string, SkillCardPath, "")
    VALUE(bool, FrameUpdate, true)
};

struct DoDialog : InstantAction {
    MACHINE_ACTION(DoDialog)
    VALUE(int, dialogID, 0)
    VALUE(bool, bWaitDialogEnd, false)
    EVENT(WaitEndEvent)
};

struct TutorialEarlyGoalIndex : InstantAction {
    MACHINE_ACTION(TutorialEarlyGoalIndex)
    VALUE(int, ContitionId, 0)
};

}  // namespace

}  // namespace game
