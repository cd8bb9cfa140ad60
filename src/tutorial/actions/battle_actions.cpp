// Actions that look at a battle or the mercenary run, or set their switches.
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/hand/battle_skill_select_ui.h"
#include "core/battle_type.h"
#include "doors/mercenary.h"
#include "model/hero/partner_info.h"
#include "player/team_info.h"
#include "tutorial/actions/action_bases.h"
#include "tutorial/paths.h"

namespace game {

namespace {

// ---- a battle

// The player may end his turn.
struct CheckTutorialBattelEnd : PollingCheck {
    MACHINE_ACTION(CheckTutorialBattelEnd)
    CheckTutorialBattelEnd() : PollingCheck(Wait::Once) {}
    EVENT(Ready)

    void check() override {
        // The base never restarts its wait for Wait::Once, so after WaitCheckTime this runs every
        // frame, and Ready goes out in each frame in which the button works and the field isn't
        // waiting.
        const auto* window = OpenedWindow<BattleWindow>();
        if (window && window->roundBtn->working() && !BattleFieldController::Inst().IsWaitingBattle()) send(Ready);
    }
};

struct CheckTutorialCombatAuto : TutorialCheck {
    MACHINE_ACTION(CheckTutorialCombatAuto)
    VALUE(bool, Auto, false)
    EVENT(Ready)
    EVENT(NoReady)

    void check() override {
        // Without a battle state neither event is sent.
        if (const BattleStateCtr* state = CombatManager::Instance->StateCtr())
            sendEither(state->IsAutoBattle() == Auto, Ready, NoReady);
    }
};

struct CheckTutorialCombatType : TutorialCheck {
    MACHINE_ACTION(CheckTutorialCombatType)
    VALUE(BattleType, Type, BattleType::adventure)
    VALUE(int, Config, 0)
    EVENT(Ready)

    void check() override {
        const CombatManager& battle = *CombatManager::Instance;
        // A Config of 0 accepts any battle of the type.
        const bool meant = battle.battleType == Type && (Config == 0 || battle.CombatConfigID() == Config);
        if (meant && !battle.IsRePlay() && battle.IsInBattlePerform()) send(Ready);
    }
};

// The comparison is exact and TimeScale is whole, so a speed of 1.5 gives NoReady whatever the
// value.
struct CheckTutorialTimeScale : TutorialCheck {
    MACHINE_ACTION(CheckTutorialTimeScale)
    VALUE(int, TimeScale, 0)
    EVENT(Ready)
    EVENT(NoReady)
    void check() override { sendEither(engine::clock().timeScale == float(TimeScale), Ready, NoReady); }
};

struct TutorialFinishRound : InstantAction {
    MACHINE_ACTION(TutorialFinishRound)
    VALUE(bool, FinishRound, false)  // only the player ends the turn

    void act() override {
        // Nothing here undoes the flag on exit; a later action with the other FinishRound has to
        // turn it back.
        if (auto* window = OpenedWindow<BattleWindow>()) window->skillUI->isTutorial = FinishRound();
    }
};

// Null unless a battle is running and its window is open, so both restore functions do nothing
// outside a battle.
BattleWindow* windowOfRunningBattle() {
    return CombatManager::Instance->IsInBattle() ? OpenedWindow<BattleWindow>() : nullptr;
}

// Only switches auto battle on; if IsBattleAuto is false, the present state is left alone.
void restoreAuto() {
    if (windowOfRunningBattle() && BattleWindow::IsBattleAuto()) CombatManager::Instance->SetAotoCombat(true);
}

void restoreSpeed() {
    BattleWindow* window = windowOfRunningBattle();
    if (window && BattleWindow::BattleSpeedFaster() > 0) window->SetTimeScale(BattleWindow::BattleSpeedFaster());
}

// The action finishes at once, but the change lasts: auto battle comes back in onExit if
// RestoreOnExit is set, or else through RestoreBattleAuto.
struct ResetBattleAuto : InstantAction {
    MACHINE_ACTION(ResetBattleAuto)
    VALUE(bool, RestoreOnExit, false)

    void act() override {
        const auto* window = OpenedWindow<BattleWindow>();
        if (window && window->bAutoBattle) CombatManager::Instance->SetAotoCombat(false);
    }
    void onExit() override {
        if (RestoreOnExit) restoreAuto();
    }
};

struct RestoreBattleAuto : InstantAction {
    MACHINE_ACTION(RestoreBattleAuto)
    void act() override { restoreAuto(); }
};

// Sets the engine's clock whether or not a battle runs, while restoreSpeed acts only with a
// running battle and a stored speed above 0.
struct ResetBattleTimeScale : InstantAction {
    MACHINE_ACTION(ResetBattleTimeScale)
    VALUE(bool, RestoreOnExit, false)

    void act() override { engine::clock().timeScale = 1; }
    void onExit() override {
        if (RestoreOnExit) restoreSpeed();
    }
};

struct RestoreBattleTimeScale : InstantAction {
    MACHINE_ACTION(RestoreBattleTimeScale)
    void act() override { restoreSpeed(); }
};

// ---- the mercenary run

struct CheckTutorialMercenaryLevel : PollingCheck {
    MACHINE_ACTION(CheckTutorialMercenaryLevel)
    VALUE(int, Level, 0)
    EVENT(Exist)
    EVENT(NoExist)

    void check() override {
        // The level must match exactly: a run at level 5 gives NoExist for Level 4. Without a run
        // nothing is sent.
        if (const auto run = Door::MercenaryStanding()) sendEither(run->level == Level, Exist, NoExist);
    }
};

struct CheckTutorialMercenaryRound : PollingCheck {
    MACHINE_ACTION(CheckTutorialMercenaryRound)
    VALUE(int, Round, 0)
    EVENT(Exist)

    void check() override {
        // No event tells of a mismatch; the check just goes on until the round fits.
        if (const auto run = Door::MercenaryStanding(); run && run->round == Round) send(Exist);
    }
};

struct CheckTutorialMercenaryHard : TutorialCheck {
    MACHINE_ACTION(CheckTutorialMercenaryHard)
    VALUE(int, Hard, 0)
    EVENT(Exist)
    EVENT(UnExist)

    void check() override {
        // Difficulty 0 gives UnExist even if Hard is 0. With Hard 2, a run of difficulty 3 gives
        // Exist and one of 1 gives UnExist.
        if (const auto run = Door::MercenaryStanding())
            sendEither(run->difficulty > 0 && run->difficulty >= Hard, Exist, UnExist);
    }
};

struct CheckTutorialMercenaryPartnerLevel : TutorialCheck {
    MACHINE_ACTION(CheckTutorialMercenaryPartnerLevel)
    VALUE(int, PartnerId, 0)
    VALUE(int, PartnerLevel, 0)
    EVENT(Exist)
    EVENT(NotExist)

    void check() override {
        const TeamInfo* run = Door::MercenaryTeam();
        if (!run) return;
        const PartnerPtr hero = run->GetPartnerByConfigID(PartnerId);
        // A hero missing from the run's team gives NotExist, while a missing team has already
        // ended the check without an event.
        sendEither(hero && hero->Level() >= PartnerLevel, Exist, NotExist);
    }
};

struct CheckTutorialMercenaryCanLevelUp : TutorialCheck {
    MACHINE_ACTION(CheckTutorialMercenaryCanLevelUp)
    EVENT(Exist)
    EVENT(NoExist)

    void check() override {
        // Looks only at every fourth frame, so the events can come up to three frames late.
        if (engine::clock().frameCount() % 4 != 0) return;
        if (const auto run = Door::MercenaryStanding()) sendEither(run->canBuyLevel, Exist, NoExist);
    }
};

// A PosList that NumbersOf can't read is passed on as an empty list. The action doesn't lift the
// limit on exit.
struct TutorialMercenaryShopOnly : InstantAction {
    MACHINE_ACTION(TutorialMercenaryShopOnly)
    VALUE(std::string, PosList, "")
    void act() override { Door::LimitMercenaryShop(NumbersOf(PosList()).value_or(std::vector<int>())); }
};

}  // namespace

}  // namespace game
