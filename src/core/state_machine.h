// Nested states. A parent runs one child at a time, or all at once; events lead from one sibling to the next.
//     fsm::State& protocol = mainloop.Child("Protocol");
//     protocol.onEnter = [this](const fsm::Event&) { EnterProtocol(); };
//     protocol.Add(checkVersion, CheckVersion);
// Events wait for the next update and are handled there in the order they were sent.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace fsm {

struct Event {
    static constexpr int UNKNOWN = -1, Null = 0, NEXT = 1, TRIGGER = 2, FINISHED = 3;
    static constexpr int USER_FIELD = 1000;  // the first id for the users of a machine
    int id = UNKNOWN;
    explicit Event(int id) : id(id) {}
    virtual ~Event() = default;
};

class Machine;
class State;

struct Transition {
    State* source;
    State* target;                                  // none: the source is entered again
    std::function<bool(const Event&)> onTestEvent;  // none: any event will do
    std::function<void(const Event&)> onTransition;
};

class State {
public:
    enum class Mode { Exclusive, Parallel };
    using TransitionEventHandler = std::function<void(const Event&)>;

    explicit State(std::string name = {}) : name(std::move(name)) {}
    State(const State&) = delete;
    virtual ~State() = default;

    // The first child is the initial state, unless another one is set.
    template <class S = State> S& Child(std::string name) {
        auto child = std::make_unique<S>(std::move(name));
        S& added = *child;
        adopt(std::move(child));
        return added;
    }
    void SetInitState(State& child);
    State* initState() const { return initState_; }
    State* parent() const { return parent_; }
    Machine* machine();

    Transition& Add(State& target);          // on any event
    Transition& Add(State& target, int id);  // on this event

    std::string name;
    Mode mode = Mode::Exclusive;
    TransitionEventHandler onEnter, onExit;
    TransitionEventHandler onEvent;  // for every event while active
    std::function<void()> onAction;  // once a frame while active

    const std::vector<State*>& currentStates() const { return currentStates_; }  // the active children
    int TotalStates() const;                                                     // with this one

private:
    friend class Machine;
    void adopt(std::unique_ptr<State> child);
    State* parent_ = nullptr;
    State* initState_ = nullptr;
    std::vector<std::unique_ptr<Transition>> transitionList_;
    std::vector<State*> currentStates_;
    std::vector<std::unique_ptr<State>> children_;
};

// The machine ends when a FINISHED event finds only final states active. Entering one sends that event.
class FinalState : public State {
public:
    explicit FinalState(std::string name);
};

class Machine : public State {
public:
    enum class MachineState { Running, Paused, Stopping, Stopped };

    Machine() : State("fsm_state_machine") {}
    bool logDebugInfo = false;
    std::function<void()> onStart, onStop;
    MachineState machineState() const { return machineState_; }

    void Start();
    void Stop();  // within an update: at its end. Nothing is told that it is left.
    void Restart();
    void Pause() { machineState_ = MachineState::Paused; }
    void Resume() { machineState_ = MachineState::Running; }

    void Send(int id, bool immediately = false) { Send(std::make_unique<Event>(id), immediately); }
    void Send(std::unique_ptr<Event> event, bool immediately = false);
    void Update();
    bool IsWaiting(int id) const;  // such an event was sent and is not handled yet

private:
    bool handle(const Event& event);  // true: the machine has finished
    void collect(State& parent, const Event& event, std::vector<Transition*>& firing);
    void enter(State& state, const Event& event);
    void leave(State& state, const Event& event);
    void leaveChildren(State& parent, const Event& event);
    void processStop();

    MachineState machineState_ = MachineState::Stopped;
    std::vector<std::unique_ptr<Event>> current_, next_;
    bool isUpdating_ = false;
};

}  // namespace fsm
