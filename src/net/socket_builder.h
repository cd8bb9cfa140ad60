// Opens one TCP connection within a time limit.
#pragma once
#include <chrono>
#include <memory>
#include <string_view>

namespace game {

class SocketBuilder {
public:
    SocketBuilder(std::string_view hostName, int port);

    // The connected socket, or -1. Looking up the name counts towards the limit.
    int Connect(std::chrono::milliseconds limit);
    // From any thread: Connect ends at once, without a socket.
    void stop();

private:
    struct State;
    std::shared_ptr<State> state_;
};

}  // namespace game
