// A callback set by code: one at a time, a new one replaces it. A copy of its owner starts without one.
#pragma once
#include <functional>
#include <utility>

namespace engine::ui {

template <class... Args> class Callback {
public:
    Callback() = default;
    Callback(const Callback&) {}
    Callback& operator=(const Callback&) { return *this; }
    Callback& operator=(std::function<void(Args...)> call) {
        call_ = std::move(call);
        return *this;
    }
    explicit operator bool() const { return bool(call_); }
    void operator()(Args... args) const {
        if (!call_) return;
        const auto call = call_;  // it may replace itself, or destroy its owner
        call(args...);
    }
    const std::function<void(Args...)>& get() const { return call_; }

private:
    std::function<void(Args...)> call_;
};

}  // namespace engine::ui
