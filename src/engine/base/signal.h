// Change notifications: a model has an Action field, a window keeps a Subscription to it.
#pragma once
#include <cstdint>
#include <functional>
#include <list>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

// Ends the subscription when it is destroyed. A copy is not subscribed, so copies of a view start unsubscribed.
class Subscription {
public:
    struct List {
        virtual void drop(std::uint32_t id) = 0;
        virtual ~List() = default;
    };
    Subscription() = default;
    Subscription(std::weak_ptr<List> list, std::uint32_t id);
    Subscription(const Subscription&) {}
    Subscription(Subscription&& other) noexcept;
    Subscription& operator=(Subscription other) noexcept;
    ~Subscription() { end(); }
    void end();
    explicit operator bool() const { return !list_.expired(); }

private:
    std::weak_ptr<List> list_;
    std::uint32_t id_ = 0;
};

// All subscriptions of one owner: `subscriptions_ += team.actionLevel.add([this] { ... });`
class Subscriptions {
public:
    void operator+=(Subscription one);
    void clear() { all_.clear(); }

private:
    std::vector<Subscription> all_;
};

// What all Actions share, whatever they tell: their listeners, and who is called.
class ActionBase {
public:
    ActionBase() = default;
    ActionBase(const ActionBase&) {}
    ActionBase& operator=(const ActionBase&) { return *this; }
    ~ActionBase() { clear(); }
    void clear();
    explicit operator bool() const;

protected:
    struct Listener {
        virtual ~Listener() = default;
        std::uint32_t id = 0;
        bool dropped = false;
    };
    struct Listeners;

    // One call of the Action: those who listened when it began.
    class Call {
    public:
        explicit Call(std::shared_ptr<Listeners> list);
        ~Call();
        Listener* next();

    private:
        const std::shared_ptr<Listeners> list_;  // a listener may destroy the owner of the Action
        const std::uint32_t last_;
        std::list<std::unique_ptr<Listener>>::iterator next_;  // a list: a call stays where it is while it runs
    };

    Subscription add(std::unique_ptr<Listener> listener);
    void listen(std::unique_ptr<Listener> listener);
    std::shared_ptr<Listeners> list_;
};

// Listeners are called in the order they subscribed. One that is added during a call hears the next one; one that
// is dropped is not called any more. A copy of an Action has no listeners.
template <class... Args> class Action : public ActionBase {
public:
    [[nodiscard]] Subscription add(std::function<void(Args...)> listener) {
        return ActionBase::add(std::unique_ptr<Listener>(new Function(std::move(listener))));
    }
    // For a listener that lives at least as long as the Action.
    void listen(std::function<void(Args...)> listener) {
        ActionBase::listen(std::unique_ptr<Listener>(new Function(std::move(listener))));
    }
    void operator()(Args... args) const {
        if (!*this) return;
        Call call(list_);
        while (Listener* listener = call.next()) static_cast<Function*>(listener)->call(args...);
    }

private:
    struct Function final : Listener {
        explicit Function(std::function<void(Args...)> call) : call(std::move(call)) {}
        std::function<void(Args...)> call;
    };
};

}  // namespace engine
