// Work that waits over frames:
//     Routine LoginStage::Enter() {
//         co_await NextFrame{};
//         co_await Seconds{0.5f};
//         co_await Until{[this] { return operation_.done(); }};
//         co_await Fade();                       // another Routine
//     }
//     start(Enter());                            // Component::start: ends with the component
#pragma once
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

struct NextFrame {};
struct EndOfFrame {};  // after the pictures of this frame were drawn
struct Seconds {
    float seconds;
};  // game time
struct RealSeconds {
    float seconds;
};
// Asked once a frame.
struct Until {
    // GCC 12 destroys the members of plain structures and lambdas twice that are written inside a co_await expression.
    // So what holds more than pointers and numbers gets a name first: `auto ready = [text] {...}; co_await
    // Until{ready};`
    template <class Call> explicit Until(Call&& done) : done(std::forward<Call>(done)) {
        static_assert(std::is_lvalue_reference_v<Call> || std::is_trivially_destructible_v<Call>,
                      "name this condition before the co_await");
    }
    std::function<bool()> done;
};

class Routine {
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    struct Wait {
        std::function<bool()> done;  // none: the next frame will do
        bool endOfFrame = false;
        bool await_ready() const noexcept { return false; }
        void await_suspend(Coroutine waiting);
        void await_resume() const noexcept {}
    };
    struct Final {
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(Coroutine ended) const noexcept;
        void await_resume() const noexcept {}
    };
    struct promise_type {
        promise_type* root = this;  // the routine that was started; it knows what the whole chain waits for
        Coroutine innermost = Coroutine::from_promise(*this);
        Wait wait;
        Coroutine parent;  // continues when this one ends
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
        std::suspend_always initial_suspend() const noexcept { return {}; }
        Final final_suspend() const noexcept { return {}; }
        void return_void() const {}
        void unhandled_exception() { failure = std::current_exception(); }

        Wait await_transform(NextFrame) { return {}; }
        Wait await_transform(EndOfFrame) { return {nullptr, true}; }
        Wait await_transform(Seconds time);
        Wait await_transform(RealSeconds time);
        Wait await_transform(Until until) { return {std::move(until.done)}; }
        template <class T> T&& await_transform(T&& other) { return std::forward<T>(other); }
    };

    Routine() = default;
    Routine(Routine&& other) noexcept : coroutine_(std::exchange(other.coroutine_, {})) {}
    Routine& operator=(Routine other) noexcept {
        std::swap(coroutine_, other.coroutine_);
        return *this;
    }
    ~Routine() {
        if (coroutine_) coroutine_.destroy();
    }

    bool done() const { return !coroutine_ || coroutine_.done(); }
    // Runs on if its wait is over. An exception of the routine comes out here and ends it.
    void step(bool endOfFrame = false);

    // co_await of another Routine.
    bool await_ready() const noexcept { return done(); }
    std::coroutine_handle<> await_suspend(Coroutine parent);
    void await_resume() const;

private:
    explicit Routine(Coroutine coroutine) : coroutine_(coroutine) {}
    Coroutine coroutine_;
};

}  // namespace engine
