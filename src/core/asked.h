// When the server was last asked for what it keeps telling of afterwards. It told nobody while the connection was lost.
#pragma once
#include <limits>
#include <optional>

#include "core/game_time.h"

namespace game {

class Asked {
public:
    static inline int signIns = 0;  // on the game server, also after a lost connection

    void Now() { at_ = {GameTime::Time(), signIns}; }
    // What came then may be shown again.
    bool IsFresh(float seconds = std::numeric_limits<float>::infinity()) const {
        return at_ && at_->signIn == signIns && GameTime::Time() - at_->time <= seconds;
    }

private:
    struct Moment {
        float time;
        int signIn;
    };
    std::optional<Moment> at_;
};

}  // namespace game
