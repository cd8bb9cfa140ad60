#pragma once
#include <unistd.h>

#include <string>

namespace sample {

// One client. What is sent waits in `out` until the client takes it.
class Connection {
public:
    explicit Connection(int socket) : socket(socket) {}
    virtual ~Connection() { close(socket); }
    Connection(const Connection&) = delete;

    virtual void received() = 0;  // takes what is complete out of `in`

    const int socket;
    std::string in, out;
    std::size_t bytesIn = 0, bytesOut = 0;  // so far
    bool ending = false;                    // closes when `out` is empty
};

}  // namespace sample
