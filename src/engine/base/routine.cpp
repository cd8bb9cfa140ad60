#include "engine/base/routine.h"

#include "engine/base/clock.h"

namespace engine {

void Routine::Wait::await_suspend(Coroutine waiting) {
    promise_type& root = *waiting.promise().root;
    root.innermost = waiting;
    root.wait = std::move(*this);
}

std::coroutine_handle<> Routine::Final::await_suspend(Coroutine ended) const noexcept {
    const Coroutine parent = ended.promise().parent;
    if (!parent) return std::noop_coroutine();
    ended.promise().root->innermost = parent;
    return parent;
}

Routine::Wait Routine::promise_type::await_transform(Seconds time) {
    return {[end = clock().time() + time.seconds] { return clock().time() >= end; }};
}

Routine::Wait Routine::promise_type::await_transform(RealSeconds time) {
    return {[end = clock().realtime() + time.seconds] { return clock().realtime() >= end; }};
}

std::coroutine_handle<> Routine::await_suspend(Coroutine parent) {
    promise_type& child = coroutine_.promise();
    child.root = parent.promise().root;
    child.parent = parent;
    child.root->innermost = coroutine_;
    return coroutine_;
}

void Routine::await_resume() const {
    if (coroutine_ && coroutine_.promise().failure) std::rethrow_exception(coroutine_.promise().failure);
}

void Routine::step(bool endOfFrame) {
    if (done()) return;
    promise_type& root = coroutine_.promise();
    if (root.wait.endOfFrame != endOfFrame || (root.wait.done && !root.wait.done())) return;
    root.wait = {};
    root.innermost.resume();
    if (coroutine_.done()) await_resume();
}

}  // namespace engine
