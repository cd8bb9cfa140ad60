/*
 * Connects to a host by name while staying interruptible and within one deadline. Connect leaves
 * the look-up to a detached thread, waits for it, then tries the addresses in turn with
 * non-blocking sockets. The shared state carries the result and the stop flag under one mutex, and
 * stop wakes whichever wait is under way. Stopping is final: the flag is never cleared.
 */
#include "net/socket_builder.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

namespace game {
namespace {

using Clock = std::chrono::steady_clock;

std::string trimmed(std::string_view text) {
    constexpr const char* blanks = " \t\r\n";
    // Text of blanks only finds npos, which min turns into the full size, so the result is empty.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}

}  // namespace

// A look-up can't be interrupted: its thread shares this, and may finish when nobody waits for it any more.
struct SocketBuilder::State {
    const std::string host, port;
    std::mutex mutex;
    std::condition_variable changed;
    bool resolved = false, stopped = false;
    addrinfo* addresses = nullptr;
    int connecting = -1;

    ~State() {
        if (addresses) freeaddrinfo(addresses);
    }
    void resolve() {
        addrinfo wanted{}, *found = nullptr;
        wanted.ai_socktype = SOCK_STREAM;
        // Runs without the lock, so that stop and the time limit needn't wait for it. On failure
        // found stays null, and Connect has no address to try.
        getaddrinfo(host.c_str(), port.c_str(), &wanted, &found);
        const std::lock_guard lock(mutex);
        addresses = found;
        resolved = true;
        changed.notify_all();
    }
    int connect(const addrinfo& address, Clock::time_point deadline);
};

int SocketBuilder::State::connect(const addrinfo& address, Clock::time_point deadline) {
    const int made = socket(address.ai_family, address.ai_socktype | SOCK_CLOEXEC | SOCK_NONBLOCK, address.ai_protocol);
    if (made < 0) return -1;
    bool good = false, waiting = false;
    {
        // The flag is checked and the socket made known under one lock: stop either comes first
        // and prevents the attempt, or finds the socket to shut down.
        const std::lock_guard lock(mutex);
        if (!stopped) {
            good = ::connect(made, address.ai_addr, address.ai_addrlen) == 0;
            waiting = !good && errno == EINPROGRESS;
            connecting = made;
        }
    }
    if (waiting) {
        pollfd writable{made, POLLOUT, 0};
        int ready;
        do {
            // Rounded up, so that 0.4 ms left waits 1 ms instead of ending early. Past the
            // deadline it is 0, and poll only looks once.
            const auto left = std::chrono::ceil<std::chrono::milliseconds>(deadline - Clock::now()).count();
            ready = poll(&writable, 1, static_cast<int>(std::max<std::int64_t>(left, 0)));
        } while (ready < 0 && errno == EINTR);
        // A socket becomes writable when connecting fails, too; SO_ERROR tells the two apart.
        int error = 0;
        socklen_t size = sizeof error;
        good = ready == 1 && getsockopt(made, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
    }
    const std::lock_guard lock(mutex);
    // Withdrawn before the close, or stop could shut down an unrelated socket that got the same
    // number.
    connecting = -1;
    if (!good || stopped) {
        close(made);
        return -1;
    }
    const int on = 1;
    setsockopt(made, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    fcntl(made, F_SETFL, fcntl(made, F_GETFL) & ~O_NONBLOCK);
    return made;
}

SocketBuilder::SocketBuilder(std::string_view hostName, int port)
    : state_(new State{.host = trimmed(hostName), .port = std::to_string(port)}) {}

int SocketBuilder::Connect(std::chrono::milliseconds limit) {
    const auto deadline = Clock::now() + limit;
    std::thread([state = state_] { state->resolve(); }).detach();
    {
        std::unique_lock lock(state_->mutex);
        state_->changed.wait_until(lock, deadline, [this] { return state_->resolved || state_->stopped; });
        if (!state_->resolved || state_->stopped) return -1;
    }
    // The list needs no lock here, as resolve sets it once, before resolved. All addresses share
    // what the look-up left of the limit.
    for (const addrinfo* address = state_->addresses; address; address = address->ai_next)
        if (const int made = state_->connect(*address, deadline); made >= 0) return made;
    return -1;
}

void SocketBuilder::stop() {
    const std::lock_guard lock(state_->mutex);
    state_->stopped = true;
    state_->changed.notify_all();
    if (state_->connecting >= 0) shutdown(state_->connecting, SHUT_RDWR);
}

}  // namespace game
