// For a tap that leads somewhere once the server has answered:
//     void Door::OpenOrigin() {
//         AwaitAnswer(OriginManager::Instance->actionQueryOrigin, [] { ... open the window, or change the stage ... });
//         OriginManager::Instance->QueryOrigin();
//     }
// Only the player's latest tap waits: for the first answer of those that it awaits. It waits no more once he has gone
// elsewhere: he has tapped another button, or what he tapped in the scene has opened a window, or the stage changes.
// What opens by itself meanwhile doesn't matter. A lost connection neither: queries are asked again.
#pragma once
#include <type_traits>

#include "engine/base/signal.h"

namespace game {

namespace Awaited {
void Begin(engine::Subscription answer);
void End();
void OnWindowOpens();
}  // namespace Awaited

// `then` takes what the action tells, or nothing. It must not hold on to a view. With `fits` other answers of the same
// kind are passed by.
template <class... Args, class Then> void AwaitAnswer(engine::Action<Args...>& answer, Then then,
                                                      std::type_identity_t<std::function<bool(Args...)>> fits = {}) {
    Awaited::Begin(answer.add([then = std::move(then), fits = std::move(fits)](Args... args) {
        if (fits && !fits(args...)) return;
        Awaited::End();
        if constexpr (std::is_invocable_v<const Then&, Args...>)
            then(args...);
        else
            then();
    }));
}

}  // namespace game
