/*
 * Runs a tree of states whose active part is held in each parent's currentStates_. Send puts
 * events into next_; Update swaps them into current_, handles them one by one and then runs
 * onAction of the active states. Handling an event shows it to the active states, collects the
 * transitions it fires, then leaves the sources and enters the targets. Start has to come first,
 * since a stopped machine drops what is sent to it.
 */
#include "core/state_machine.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace fsm {

namespace {
// Calls for this state and the active ones below it, from the top down.
template <class Call> void visit(State& state, const Call& call) {
    call(state);
    // A copy, because a callback may change the active children during the walk. It is taken after
    // the state's own call, so changes made there are already seen.
    const std::vector<State*> active = state.currentStates();
    for (State* child : active) visit(*child, call);
}
}  // namespace

void State::adopt(std::unique_ptr<State> child) {
    child->parent_ = this;
    if (children_.empty()) initState_ = child.get();
    children_.push_back(std::move(child));
}

void State::SetInitState(State& child) {
    const bool own = child.parent_ == this;
    if (!own) engine::error("FSM error: You must use child state as initial state.");
    // A state that isn't a child clears the initial state; entering an exclusive parent then logs
    // an error and activates no child.
    initState_ = own ? &child : nullptr;
}

Machine* State::machine() {
    State* root = this;
    while (root->parent_) root = root->parent_;
    // Null when the topmost state is no Machine, as in a tree that hasn't been attached to one.
    return dynamic_cast<Machine*>(root);
}

Transition& State::Add(State& target) {
    // Held by pointer, so the returned reference stays valid when more transitions are added.
    return *transitionList_.emplace_back(std::make_unique<Transition>(Transition{this, &target, {}, {}}));
}
Transition& State::Add(State& target, int id) {
    Transition& added = Add(target);
    added.onTestEvent = [id](const Event& event) { return event.id == id; };
    return added;
}

int State::TotalStates() const {
    int total = 1;
    for (const auto& child : children_) total += child->TotalStates();
    return total;
}

FinalState::FinalState(std::string name) : State(std::move(name)) {
    onEnter = [this](const Event&) {
        // The machine is looked up on entering, since the state has no parent yet while it is
        // constructed. The event is queued, so the machine ends in a later update at the earliest.
        if (Machine* owner = machine()) owner->Send(Event::FINISHED);
    };
}

void Machine::Start() {
    if (machineState_ == MachineState::Running || machineState_ == MachineState::Paused) return;
    // Set before the callbacks: Send drops events while the machine is stopped, and onStart or an
    // onEnter may already send some.
    machineState_ = MachineState::Running;
    if (onStart) onStart();
    enter(*this, Event(Event::Null));
}

void Machine::Stop() {
    if (machineState_ == MachineState::Stopped) return;
    // An update is still walking current_ and the active states, so clearing them has to wait for
    // its end. The remaining events of the batch and the actions still run before that.
    if (isUpdating_)
        machineState_ = MachineState::Stopping;
    else
        processStop();
}

void Machine::Restart() {
    Stop();
    Start();
}

void Machine::processStop() {
    current_.clear();
    next_.clear();
    // Empties the active lists of the whole tree without calling onExit. The lambda gets itself as
    // an argument because it can't call itself by name.
    const auto forget = [](auto& self, State& state) -> void {
        state.currentStates_.clear();
        for (const auto& child : state.children_) self(self, *child);
    };
    forget(forget, *this);
    if (onStop) onStop();
    machineState_ = MachineState::Stopped;
}

void Machine::Send(std::unique_ptr<Event> event, bool immediately) {
    if (machineState_ == MachineState::Stopped) return;
    if (!immediately)
        next_.push_back(std::move(event));
    else if (handle(*event))
        Stop();
    else
        visit(*this, [](State& state) {
            if (state.onAction) state.onAction();
        });
}

bool Machine::IsWaiting(int id) const {
    const auto is = [id](const std::unique_ptr<Event>& event) { return event->id == id; };
    return std::any_of(current_.begin(), current_.end(), is) || std::any_of(next_.begin(), next_.end(), is);
}

void Machine::Update() {
    if (machineState_ == MachineState::Paused || machineState_ == MachineState::Stopped) return;
    if (machineState_ != MachineState::Stopping) {
        // Events sent during the update land in the emptied next_ and wait for the following one,
        // so states that answer each other can't keep one update going forever. If a callback
        // throws, the rest of the batch is dropped.
        struct Updating {  // also when a callback throws
            explicit Updating(Machine& machine) : machine(machine) {
                machine.isUpdating_ = true;
                machine.current_.swap(machine.next_);
            }
            ~Updating() {
                machine.isUpdating_ = false;
                machine.current_.clear();
            }
            Machine& machine;
        } const updating(*this);
        bool finished = false;
        // Once the machine has finished, the later events of the batch are not handled and no
        // onAction runs.
        for (std::size_t i = 0; i < current_.size() && !finished; ++i) finished = handle(*current_[i]);
        if (finished)
            machineState_ = MachineState::Stopping;
        else
            visit(*this, [](State& state) {
                if (state.onAction) state.onAction();
            });
    }
    // Also reached directly when an earlier update was asked to stop and then ended in an
    // exception.
    if (machineState_ == MachineState::Stopping) processStop();
}

bool Machine::handle(const Event& event) {
    visit(*this, [&event](State& state) {
        if (state.onEvent) state.onEvent(event);
    });

    std::vector<Transition*> firing;
    // All transitions are chosen before the first state is left, because leaving changes the
    // active lists that collect walks. With parallel children A and B both firing, both are left,
    // then both onTransition calls run, then both targets are entered.
    collect(*this, event, firing);
    for (const Transition* transition : firing) leave(*transition->source, event);
    for (const Transition* transition : firing)
        if (transition->onTransition) transition->onTransition(event);
    for (const Transition* transition : firing) {
        State& entered = transition->target ? *transition->target : *transition->source;
        // leave took the source out of its parent's list; enter adds only children, so the entered
        // state itself is added here.
        if (entered.parent_) entered.parent_->currentStates_.push_back(&entered);
        enter(entered, event);
    }
    // Looks only at the machine's direct children. A final state deeper down also sends FINISHED,
    // which a transition of its parent can use to move on.
    return event.id == Event::FINISHED && std::all_of(currentStates_.begin(), currentStates_.end(),
                                                      [](State* state) { return dynamic_cast<FinalState*>(state); });
}

// At most one transition fires per active state, and it shields the states below.
void Machine::collect(State& parent, const Event& event, std::vector<Transition*>& firing) {
    for (State* state : parent.currentStates_) {
        // The first match in the order of adding wins: a transition without a test hides all that
        // were added after it to the same state.
        const auto found =
            std::find_if(state->transitionList_.begin(), state->transitionList_.end(),
                         [&event](const auto& one) { return !one->onTestEvent || one->onTestEvent(event); });
        if (found != state->transitionList_.end())
            firing.push_back(found->get());
        else
            collect(*state, event, firing);
    }
}

void Machine::leaveChildren(State& parent, const Event& event) {
    // The list is emptied before the callbacks run, and the innermost states are left first.
    for (State* child : std::exchange(parent.currentStates_, {})) {
        leaveChildren(*child, event);
        if (logDebugInfo) engine::info("FSM Debug: Exit State - ", child->name, " at ", engine::clock().time());
        if (child->onExit) child->onExit(event);
    }
}

void Machine::leave(State& state, const Event& event) {
    leaveChildren(state, event);
    if (logDebugInfo) engine::info("FSM Debug: Exit State - ", state.name, " at ", engine::clock().time());
    if (state.onExit) state.onExit(event);
    if (state.parent_) std::erase(state.parent_->currentStates_, &state);
}

void Machine::enter(State& state, const Event& event) {
    if (&state != this) {
        if (logDebugInfo) engine::info("FSM Debug: Enter State - ", state.name, " at ", engine::clock().time());
        if (state.onEnter) state.onEnter(event);
        if (state.children_.empty()) return;
    }
    // The child counts as active before its onEnter runs. The parent's onEnter came earlier still,
    // so it can choose the child with SetInitState.
    const auto enterChild = [&](State& child) {
        state.currentStates_.push_back(&child);
        enter(child, event);
    };
    if (state.mode == Mode::Parallel)
        for (const auto& child : state.children_) enterChild(*child);
    else if (state.initState_)
        enterChild(*state.initState_);
    else
        engine::error("FSM error: can't find initial state in ", state.name);
}

}  // namespace fsm
