// A function as a plain value: it holds a small closure inside and needs neither heap nor destructor.
#pragma once
#include <cstddef>
#include <cstring>
#include <new>
#include <type_traits>
#include <utility>

namespace Korvane {

template <class Signature> class Func;

template <class R, class... Args> class Func<R(Args...)> {
    static constexpr size_t room = 4 * sizeof(void*);

public:
    Func() = default;
    Func(std::nullptr_t) {}
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, Func> && std::is_invocable_r_v<R, F&, Args...>) Func(F f) {
        static_assert(sizeof(F) <= room && std::is_trivially_copyable_v<F> && std::is_trivially_destructible_v<F>,
                      "capture a few pointers and numbers only");
        std::memcpy(closure, &f, sizeof(F));  // bytes: GCC may copy this object before it stores an F into it
        call = [](void* c, Args... args) -> R {
            return (*std::launder(static_cast<F*>(c)))(std::forward<Args>(args)...);
        };
    }
    explicit operator bool() const { return call != nullptr; }
    R operator()(Args... args) const { return call(closure, std::forward<Args>(args)...); }

private:
    R (*call)(void*, Args...) = nullptr;
    alignas(void*) mutable unsigned char closure[room] = {};
};

}  // namespace Korvane
