#include "engine/base/signal.h"

namespace engine {

Subscription::Subscription(std::weak_ptr<List> list, std::uint32_t id) : list_(std::move(list)), id_(id) {}
Subscription::Subscription(Subscription&& other) noexcept : list_(std::exchange(other.list_, {})), id_(other.id_) {}
Subscription& Subscription::operator=(Subscription other) noexcept {
    std::swap(list_, other.list_);
    std::swap(id_, other.id_);
    return *this;
}
void Subscription::end() {
    if (auto list = std::exchange(list_, {}).lock()) list->drop(id_);
}

void Subscriptions::operator+=(Subscription one) { all_.push_back(std::move(one)); }

struct ActionBase::Listeners final : Subscription::List {
    std::list<std::unique_ptr<Listener>> all;
    std::uint32_t last = 0;
    int calls = 0;  // that are running

    void drop(std::uint32_t id) override {
        for (auto& listener : all)
            if (listener->id == id) listener->dropped = true;
        sweep();
    }
    void sweep() {
        if (!calls) all.remove_if([](const auto& listener) { return listener->dropped; });
    }
};

ActionBase::Call::Call(std::shared_ptr<Listeners> list)
    : list_(std::move(list)), last_(list_->last), next_(list_->all.begin()) {
    ++list_->calls;
}

ActionBase::Call::~Call() {
    --list_->calls;
    list_->sweep();
}

ActionBase::Listener* ActionBase::Call::next() {
    while (next_ != list_->all.end() && (*next_)->id <= last_) {
        Listener* listener = (next_++)->get();
        if (!listener->dropped) return listener;
    }
    return nullptr;
}

void ActionBase::listen(std::unique_ptr<Listener> listener) {
    if (!list_) list_ = std::make_shared<Listeners>();
    listener->id = ++list_->last;
    list_->all.push_back(std::move(listener));
}
Subscription ActionBase::add(std::unique_ptr<Listener> listener) {
    listen(std::move(listener));
    return {list_, list_->last};
}

void ActionBase::clear() {
    if (!list_) return;
    for (auto& listener : list_->all) listener->dropped = true;
    list_->sweep();
}

ActionBase::operator bool() const { return list_ && !list_->all.empty(); }

}  // namespace engine
