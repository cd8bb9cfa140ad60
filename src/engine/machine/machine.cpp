#include "engine/machine/machine.h"

#include <nlohmann/json.hpp>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/scene/field_json.h"

namespace engine {

DEFINE_COMPONENT(ActionMachine)

static std::map<std::string_view, MachineAction* (*)()>& actionClasses() {
    static std::map<std::string_view, MachineAction* (*)()> all;
    return all;
}

ActionEntry::ActionEntry(const char* name, MachineAction* (*make)()) { actionClasses()[name] = make; }

Object& MachineAction::owner() const { return machine_->object(); }
void MachineAction::send(const std::string& event) const {
    if (!event.empty()) machine_->send(event);
}

void ActionMachine::setTemplate(std::shared_ptr<const MachineTemplate> plan) {
    leave();
    plan_ = std::move(plan);
    begun_ = false;
    events_.clear();
    variables_.clear();
    objects_.clear();
    if (plan_) variables_.insert(plan_->variables.begin(), plan_->variables.end());
}

void ActionMachine::onUpdate() {
    left_.clear();
    changes_ = 0;
    if (!plan_) return;
    if (!begun_) {
        begun_ = true;
        enter(plan_->start);
        return;
    }
    if (handleEvents()) return;
    const int entry = entries_;
    for (std::size_t i = 0; i < actions_.size(); ++i)
        if (!actions_[i]->finished_ && call(*actions_[i], "onUpdate", &MachineAction::onUpdate)) return;
    if (entry == entries_) checkFinished();
}

// True when the state has changed: what the caller walks over is gone.
bool ActionMachine::call(MachineAction& action, std::string_view hook, void (MachineAction::*what)()) {
    const int entry = entries_;
    try {
        (action.*what)();
    } catch (const std::exception& failure) {
        error("state ", state_, " of machine ", object().name(), ", ", hook, ": ", failure.what());
    }
    return entry != entries_ || handleEvents();
}

bool ActionMachine::handleEvents() {
    constexpr int most = 20;  // a circle of states must not stop the frame; it goes on in the next one
    while (!events_.empty() && !state_.empty() && changes_ < most) {
        const std::string event = std::move(events_.front());
        events_.pop_front();
        const auto& own = plan_->states.find(state_)->second.transitions;
        auto found = own.find(event);
        if (found == own.end() && (found = plan_->transitions.find(event)) == plan_->transitions.end()) continue;
        ++changes_;
        const std::string next = found->second;
        const auto plan = plan_;
        leave();
        if (plan == plan_) enter(next);
        return true;
    }
    return false;
}

void ActionMachine::leave() {
    if (state_.empty()) return;
    ++entries_;
    auto actions = std::exchange(actions_, {});
    for (const auto& one : actions) {
        try {
            if (one->entered_) one->onExit();
        } catch (const std::exception& failure) {
            error("state ", state_, " of machine ", object().name(), ", onExit: ", failure.what());
        }
    }
    state_.clear();
    std::move(actions.begin(), actions.end(), std::back_inserter(left_));
}

void ActionMachine::enter(const std::string& state) {
    state_ = state;
    finished_ = false;
    const int entry = ++entries_;
    for (const auto& planned : plan_->states.find(state)->second.actions)
        if (auto made = make(planned)) actions_.push_back(std::move(made));
    for (std::size_t i = 0; i < actions_.size(); ++i) {
        actions_[i]->entered_ = true;
        if (call(*actions_[i], "onEnter", &MachineAction::onEnter)) return;
    }
    if (entry == entries_) checkFinished();
}

void ActionMachine::checkFinished() {
    if (finished_ || !std::all_of(actions_.begin(), actions_.end(), [](const auto& one) { return one->finished_; }))
        return;
    finished_ = true;
    send("FINISHED");
    handleEvents();
}

std::unique_ptr<MachineAction> ActionMachine::make(const MachineTemplate::Action& planned) {
    const auto known = actionClasses().find(planned.className);
    if (known == actionClasses().end()) {
        error("machine ", plan_->name, ", state ", state_, ": there is no action ", planned.className);
        return nullptr;
    }
    std::unique_ptr<MachineAction> action(known->second());
    action->machine_ = this;
    for (const auto& [name, value] : planned.values) {
        const Member* member = action->schema().find(name);
        const bool variable = value.text.starts_with('$');
        const Field& given = variable ? variables_[value.text.substr(1)] : value;
        if (!member || !member->read ||
            !member->read(reinterpret_cast<char*>(dynamic_cast<void*>(action.get())) + member->at, given))
            error("machine ", plan_->name, ", state ", state_, ": ", planned.className, " can't take ", name);
    }
    return action;
}

std::shared_ptr<const MachineTemplate> readMachine(std::string_view text, std::string name) {
    const auto plan = std::make_shared<MachineTemplate>();
    const auto check = [&plan](const auto& transitions) {
        for (const auto& [event, target] : transitions)
            if (!plan->states.contains(target)) throw std::runtime_error("there is no state " + target);
    };
    try {
        const auto json = readJson(text);
        plan->name = name;
        plan->start = json.at("start");
        const auto variables = json.value("variables", nlohmann::json::object());
        for (const auto& [variable, value] : variables.items()) plan->variables[variable] = fieldOf(value);
        for (const auto& [key, value] : json.at("states").items()) {
            MachineTemplate::State& state = plan->states[key];
            state.transitions = value.value("on", decltype(state.transitions)());
            for (const auto& planned : value.value("actions", nlohmann::json::array())) {
                MachineTemplate::Action& action = state.actions.emplace_back();
                for (const auto& [field, given] : planned.items())
                    if (field == "class")
                        action.className = given;
                    else
                        action.values.emplace_back(field, fieldOf(given));
            }
        }
        plan->transitions = json.value("on", decltype(plan->transitions)());
        check(std::map<std::string, std::string>{{"", plan->start}});
        check(plan->transitions);
        for (const auto& [key, state] : plan->states) check(state.transitions);
    } catch (const std::exception& failure) {
        error("machine ", name, " is damaged: ", failure.what());
        return nullptr;
    }
    return plan;
}

}  // namespace engine
