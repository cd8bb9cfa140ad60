// When the server was last asked for what it tells of, or has told it. While the connection was lost it told nobody, so
// what is known then isn't fresh any more:
//     if (asked_.IsFresh(60)) return show();
//     asked_.Now(), Send(NFMsg::QueryFriendReq{});
#pragma once
#include <limits>

#include "core/game_time.h"
#include "core/session.h"

namespace game {

class Asked {
public:
    void Now() { time_ = GameTime::Time(), signIn_ = Session::signIns; }
    bool IsFresh(float seconds = std::numeric_limits<float>::infinity()) const {
        return signIn_ == Session::signIns && GameTime::Time() - time_ < seconds;
    }

private:
    double time_ = 0;
    int signIn_ = -1;  // never
};

}  // namespace game
