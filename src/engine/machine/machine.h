// Machines that designers draw: states with actions, and named events that lead from one to the next. The tutorial is
// made of them.
//     struct CheckLevel : MachineAction {
//         MACHINE_ACTION(CheckLevel)
//         VALUE(int, Level, 0)
//         VALUE(std::string, Ready, "")            // an event's name
//         void onUpdate() override {
//             if (level() >= Level) send(Ready);
//         }
//     };
#pragma once
#include <deque>
#include <map>

#include "engine/scene/component.h"

namespace engine {

class ActionMachine;

// Made anew whenever its state is entered.
class MachineAction {
public:
    virtual ~MachineAction() = default;
    virtual const Schema& schema() const = 0;
    virtual void onEnter() {}
    virtual void onUpdate() {}  // every frame, until it is finished
    virtual void onExit() {}    // of all that were entered, finished or not

    Object& owner() const;  // the machine's object
    ActionMachine& machine() const { return *machine_; }

protected:
    void send(const std::string& event) const;
    void finish() { finished_ = true; }  // when all actions of a state have, it sends "FINISHED"

private:
    friend class ActionMachine;
    ActionMachine* machine_ = nullptr;
    bool entered_ = false, finished_ = false;
};

struct MachineTemplate {
    struct Action {
        std::string className;
        std::vector<std::pair<std::string, Field>>
            values;  // "$name": what that variable holds when the state is entered
    };
    struct State {
        std::vector<Action> actions;
        std::map<std::string, std::string, std::less<>> transitions;  // event to state
    };
    std::string name, start;
    std::map<std::string, State, std::less<>> states;
    std::map<std::string, std::string, std::less<>> transitions;  // from any state, when it has none of its own
    std::map<std::string, Field, std::less<>> variables;
};
// {"start": "wait", "variables": {"count": 3},
//  "states": {"wait": {"actions": [{"class": "CheckLevel", "Level": "$count", "Ready": "next"}], "on": {"next":
//  "show"}}}, "on": {"skip": "end"}}
// None when it is damaged, which is logged with its name.
std::shared_ptr<const MachineTemplate> readMachine(std::string_view text, std::string name);

class ActionMachine : public Component {
public:
    DECLARE_COMPONENT(ActionMachine)
    // Begins with the next frame. None: the machine stays empty.
    void setTemplate(std::shared_ptr<const MachineTemplate> plan);
    const std::string& state() const { return state_; }  // empty: none is active
    // Handled after the running callback, outside of one in the next frame; without a transition it is ignored.
    void send(std::string event) { events_.push_back(std::move(event)); }
    void leave();  // ends the active state with its exits; the machine stands still from then on

    Field& variable(const std::string& name) { return variables_[name]; }
    using Component::object;
    Handle<Object>& object(const std::string& name) { return objects_[name]; }  // variables that hold objects

    void onUpdate() override;

private:
    void enter(const std::string& state);
    bool call(MachineAction& action, std::string_view hook, void (MachineAction::*what)());
    bool handleEvents();
    void checkFinished();
    std::unique_ptr<MachineAction> make(const MachineTemplate::Action& planned);

    std::shared_ptr<const MachineTemplate> plan_;
    std::string state_;
    std::vector<std::unique_ptr<MachineAction>> actions_;
    std::vector<std::unique_ptr<MachineAction>> left_;  // one of them may still be running
    std::deque<std::string> events_;
    std::map<std::string, Field> variables_;
    std::map<std::string, Handle<Object>> objects_;
    int changes_ = 0, entries_ = 0;  // changes: of this frame
    bool begun_ = false, finished_ = false;
};

struct ActionEntry {
    ActionEntry(const char* name, MachineAction* (*make)());
};
template <class C> MachineAction* makeAction() { return new C; }

}  // namespace engine

#define MACHINE_ACTION(C)                                                               \
public:                                                                                 \
    const ::engine::Schema& schema() const override { return ::engine::schemaOf<C>(); } \
    static inline const ::engine::ActionEntry entry_{#C, &::engine::makeAction<C>};
