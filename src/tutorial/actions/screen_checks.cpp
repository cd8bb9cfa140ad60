// Checks of what is on the screen, and of what the player does.
#include "battle/play/control/battle_state.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "core/stage_type.h"
#include "engine/physics/cast.h"
#include "engine/physics/collider.h"
#include "engine/ui/touch.h"
#include "player/fun_manager.h"
#include "tutorial/actions/action_bases.h"
#include "tutorial/paths.h"
#include "tutorial/tutoria_condition_helper.h"

namespace game {

namespace {

// Reports to the tutorial's state machine what is visible, which stage is running, what the player
// taps and what the event bus announces. The polling checks look at the present state when their
// base calls check. CheckTutorialClick and the two actions built on BusAction wait instead: they
// subscribe on entry, send events from the callbacks and must unsubscribe on exit, because the
// callbacks hold the action. Bus events pass through listen, which turns their first argument into
// an optional number before heard decides what to send.
struct TutorialConditionCheck : PollingCheck {
    MACHINE_ACTION(TutorialConditionCheck)
    VALUE(int, ContitionId, 0)
    EVENT(Ready)
    EVENT(UnReady)
    void check() override { sendEither(TutoriaConditionHelper::IsConditionReady(ContitionId), Ready, UnReady); }
};

struct CheckTutorialUIView : PollingCheck {
    MACHINE_ACTION(CheckTutorialUIView)
    CheckTutorialUIView() : PollingCheck(Wait::Once) {}
    VALUE(std::string, windowName, "")
    VALUE(std::string, uiPath, "")
    EVENT(Exist)
    EVENT(NotExist)

    void check() override {
        using namespace TutoriaConditionHelper;
        // An empty uiPath asks about the window as a whole, otherwise about one widget within it.
        sendEither(uiPath().empty() ? WindowVisible(windowName()) : IsUIVisible(windowName(), uiPath()), Exist,
                   NotExist);
    }
};

struct CheckTutorialGameObj : PollingCheck {
    MACHINE_ACTION(CheckTutorialGameObj)
    CheckTutorialGameObj() : PollingCheck(Wait::Once) {}
    VALUE(std::string, objectPath, "")
    VALUE(bool, OnlyActive, true)  // no others are ever found
    EVENT(Exist)
    EVENT(NotExist)
    void check() override { sendEither(FindByPath(objectPath()), Exist, NotExist); }
};

struct CheckTutorialObjPosition : PollingCheck {
    MACHINE_ACTION(CheckTutorialObjPosition)
    VALUE(std::string, Item, "")
    VALUE(float, X, 0)
    VALUE(float, Y, 0)
    EVENT(GreaterX)
    EVENT(EqualX)
    EVENT(LessThanX)
    EVENT(GreaterY)
    EVENT(EqualY)
    EVENT(LessThanY)
    EVENT(NoReady)

    void check() override {
        const engine::Object* item = FindByPath(Item());
        // Without the item neither axis can be compared, so NoReady is the only event of this
        // pass.
        if (!item) return send(NoReady);
        // Each axis sends its own event, x before y: an item at (5, 0) against X 3 and Y 0 sends
        // GreaterX and then EqualY. The position is relative to the item's parent, and equal means
        // exactly equal floats, so 3.01 against 3 is greater.
        sendOrder(item->localPosition().x <=> X(), LessThanX, EqualX, GreaterX);
        sendOrder(item->localPosition().y <=> Y(), LessThanY, EqualY, GreaterY);
    }
};

struct CheckTutorialStage : PollingCheck {
    MACHINE_ACTION(CheckTutorialStage)
    CheckTutorialStage() : PollingCheck(Wait::Repeats, 1) {}
    VALUE(StageType, checkStage, StageType::LaunchStage)
    EVENT(InStage)
    EVENT(NoInStage)
    void check() override { sendEither(GetCurStageType() == checkStage, InStage, NoInStage); }
};

// A tap on a widget, or on an object of the scene.
struct CheckTutorialClick : engine::MachineAction {
    MACHINE_ACTION(CheckTutorialClick)
    VALUE(std::string, Path, "")
    EVENT(Exist)
    EVENT(NotExist)

    void onEnter() override {
        // Two sources are needed: click brings taps on widgets, while objects of the scene have to
        // be found by a ray from the camera.
        taps_ += ui::touchEvents().click.add([this](ui::Node* node) { tapped(node); });
        taps_ += ui::touchEvents().press.add([this](ui::Node*, bool down) {
            const engine::Camera* camera = engine::Camera::mainCamera();
            const ui::Touch* finger = ui::currentTouch();
            // Only the release of a press counts, so holding a finger down sends nothing. The ray
            // also needs a main camera and a current touch.
            if (down || !camera || !finger) return;
            if (const auto hit =
                    engine::castRay(camera->screenRay(finger->position), 100, 1u << engine::layer::Default))
                tapped(&hit->collider->object());
        });
    }
    void onExit() override { taps_.clear(); }

    void tapped(const engine::Object* object) const {
        // Path is a prefix, so a tap on a child such as Path + "/icon" counts as well, and an
        // empty Path accepts every object. A null object sends nothing.
        if (object) send(object->path().starts_with(Path()) ? Exist : NotExist);
    }

    engine::Subscriptions taps_;
};

// Hears one kind of event of the bus, with the number it carries.
class BusAction : public engine::MachineAction {
public:
    void onExit() override { events_.end(); }

protected:
    virtual void heard(std::optional<int> number) = 0;
    // Only the first argument is passed on, and an event without arguments arrives as nullopt.
    // Derived actions call this from onEnter, and onExit ends what it stored.
    void listen(GeneratorType type) {
        events_ = EventGenerator::RegisterEvent(type, [this](const auto& args) {
            heard(args.empty() ? std::nullopt : numberIn<int, BattleState, CityUIType>(args[0]));
        });
    }

private:
    // Tries each listed type in turn. The pointer form of any_cast gives null on a mismatch
    // instead of throwing, and an any holds exactly one type, so at most one attempt succeeds: a
    // BattleState comes out as its int, a string as nullopt.
    template <class... Kinds> static std::optional<int> numberIn(const std::any& value) {
        std::optional<int> number;
        ((std::any_cast<Kinds>(&value) ? void(number = int(std::any_cast<Kinds>(value))) : void()), ...);
        return number;
    }

    engine::Subscription events_;
};

struct CheckGeneratorTypeAction : BusAction {
    MACHINE_ACTION(CheckGeneratorTypeAction)
    VALUE(GeneratorType, Type, GeneratorType::PlayerAttribute)
    VALUE(int, Va, 0)  // 0: any event will do
    VALUE(int, NotEqual, 0)
    EVENT(Ready)
    EVENT(Greater)
    EVENT(LessThan)

    void onEnter() override { listen(Type); }
    void heard(std::optional<int> number) override {
        // Decided before the number is read, so events that carry none are accepted too.
        if (Va == 0) return send(Ready);
        const int value = number.value_or(0);
        // A missing number counts as 0, and 0 is never compared; nor is NotEqual. With Va 5 and
        // NotEqual 9, 5 sends Ready, 3 LessThan, 7 Greater, and 9 nothing.
        if (value != 0 && value != NotEqual) send(value == Va ? Ready : value < Va ? LessThan : Greater);
    }
};

struct TutorialEventListener : BusAction {
    MACHINE_ACTION(TutorialEventListener)
    VALUE(GeneratorType, listenType, GeneratorType::BattleSkillUse)
    EVENT(OnListenEvent)
    EVENT(OnUnBattleState)  // the battle has entered another state than the player's card turn

    void onEnter() override { listen(listenType); }
    void heard(std::optional<int> number) override {
        // For every other type the event itself is enough, and its number is ignored.
        if (listenType != GeneratorType::BattleState) return send(OnListenEvent);
        // A battle event without a readable number is skipped, as it can't be told which state was
        // entered.
        if (number) send(BattleState(*number) == BattleState::UseSkill ? OnListenEvent : OnUnBattleState);
    }
};

}  // namespace

}  // namespace game
