#pragma once
#include <cstddef>

namespace game {

enum class NetworkType { ConnectSucceed = 0, ConnectFail = 1, DisConnect = 2, Initiative = 3, Kick = 4 };

// How far a connection has got: for whoever waits until nothing is under way.
struct Traffic {
    bool changing = false;  // it is being made or ending, and that has not been reported yet
    bool open = false;
    std::size_t sent = 0, received = 0;  // bytes handed in; bytes whose messages can be taken out
};

}  // namespace game
