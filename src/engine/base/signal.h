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
    Subscription(std::weak_ptr<List> list, std::uint32_t id) : list_(std::move(list)), id_(id) {}
    Subscription(const Subscription&) {}
    Subscription(Subscription&& other) noexcept : list_(std::exchange(other.list_, {})), id_(other.id_) {}
    Subscription& operator=(Subscription other) noexcept {
        std::swap(list_, other.list_);
        std::swap(id_, other.id_);
        return *this;
    }
    ~Subscription() { end(); }
    void end() {
        if (auto list = std::exchange(list_, {}).lock()) list->drop(id_);
    }
    explicit operator bool() const { return !list_.expired(); }

private:
    std::weak_ptr<List> list_;
    std::uint32_t id_ = 0;
};

// All subscriptions of one owner: `subscriptions_ += team.actionLevel.add([this] { ... });`
class Subscriptions {
public:
    void operator+=(Subscription one) { all_.push_back(std::move(one)); }
    void clear() { all_.clear(); }

private:
    std::vector<Subscription> all_;
};

// Listeners are called in the order they subscribed. One that is added during a call hears the next one; one that
// is dropped is not called any more. A copy of an Action has no listeners.
template <class... Args> class Action {
public:
    Action() = default;
    Action(const Action&) {}
    Action& operator=(const Action&) { return *this; }
    ~Action() { clear(); }

    [[nodiscard]] Subscription add(std::function<void(Args...)> listener) {
        listen(std::move(listener));
        return {list_, list_->last};
    }
    // For a listener that lives at least as long as the Action.
    void listen(std::function<void(Args...)> listener) {
        if (!list_) list_ = std::make_shared<Listeners>();
        list_->entries.push_back({++list_->last, std::move(listener)});
    }
    void operator()(Args... args) const {
        if (!*this) return;
        const auto list = list_;  // a listener may destroy the owner of this Action
        const std::uint32_t last = list->last;
        const typename Listeners::Calling calling(*list);
        for (auto entry = list->entries.begin(); entry != list->entries.end() && entry->id <= last; ++entry)
            if (!entry->dropped) entry->call(args...);
    }
    void clear() {
        if (!list_) return;
        for (auto& entry : list_->entries) entry.dropped = true;
        list_->sweep();
    }
    explicit operator bool() const { return list_ && !list_->entries.empty(); }

private:
    struct Entry {
        std::uint32_t id;
        std::function<void(Args...)> call;
        bool dropped = false;
    };
    struct Listeners final : Subscription::List {
        std::list<Entry> entries;  // a call stays where it is while it runs
        std::uint32_t last = 0;
        int calling = 0;
        struct Calling {
            explicit Calling(Listeners& list) : list(list) { ++list.calling; }
            ~Calling() {
                --list.calling;
                list.sweep();
            }
            Listeners& list;
        };
        void drop(std::uint32_t id) override {
            for (auto& entry : entries)
                if (entry.id == id) entry.dropped = true;
            sweep();
        }
        void sweep() {
            if (!calling) entries.remove_if([](const Entry& entry) { return entry.dropped; });
        }
    };
    std::shared_ptr<Listeners> list_;
};

}  // namespace engine
