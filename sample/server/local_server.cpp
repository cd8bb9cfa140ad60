#include "sample/server/local_server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>

#include <cerrno>
#include <future>
#include <system_error>

#include "engine/base/log.h"
#include "sample/server/veteran.h"
#include "sample/server/web.h"

namespace sample {
namespace {

// Port 0 becomes the free one that was found.
int listenOn(int& port) {
    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int on = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    socklen_t size = sizeof address;
    auto* const plain = reinterpret_cast<sockaddr*>(&address);
    if (bind(listener, plain, size) != 0 || listen(listener, 16) != 0 || getsockname(listener, plain, &size) != 0)
        throw std::system_error(errno, std::generic_category(), "port " + std::to_string(port));
    port = ntohs(address.sin_port);
    return listener;
}

// False when the client is gone.
bool exchange(Connection& client, short events) {
    if (events & (POLLIN | POLLHUP | POLLERR)) {
        char bytes[65536];
        const ssize_t got = recv(client.socket, bytes, sizeof bytes, MSG_DONTWAIT);
        if (got == 0 || (got < 0 && errno != EAGAIN && errno != EINTR)) return false;
        if (got > 0) {
            client.bytesIn += static_cast<std::size_t>(got);
            client.in.append(bytes, static_cast<std::size_t>(got));
            try {
                client.received();
            } catch (const std::exception& failure) {
                engine::error("no answer: ", failure.what());
                return false;
            }
        }
    }
    if (!client.out.empty()) {
        const ssize_t sent = send(client.socket, client.out.data(), client.out.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
        if (sent < 0 && errno != EAGAIN && errno != EINTR) return false;
        if (sent > 0) {
            client.out.erase(0, static_cast<std::size_t>(sent));
            client.bytesOut += static_cast<std::size_t>(sent);
        }
    }
    return !client.ending || !client.out.empty();
}

}  // namespace

LocalServer::LocalServer(InTurns, int gamePort, int webPort)
    : gamePort_(gamePort),
      webPort_(webPort),
      gameListener_(listenOn(gamePort_)),
      webListener_(listenOn(webPort_)),
      wake_(eventfd(0, EFD_CLOEXEC)) {}

LocalServer::LocalServer(int gamePort, int webPort) : LocalServer(InTurns{}, gamePort, webPort) {
    thread_ = std::thread([this] {
        while (!ending_) serveOnce(-1);
    });
}

LocalServer::~LocalServer() {
    run([this] { ending_ = true; });
    if (thread_.joinable()) thread_.join();
    connections_.clear();
    for (const int open : {gameListener_, webListener_, wake_}) close(open);
}

void LocalServer::run(const std::function<void()>& work) {
    if (!thread_.joinable()) return work();
    const auto task = std::make_shared<std::packaged_task<void()>>(work);
    {
        const std::lock_guard lock(mutex_);
        work_.push_back([task] { (*task)(); });
    }
    eventfd_write(wake_, 1);
    task->get_future().get();
}

std::vector<Session*> LocalServer::sessions() const {
    std::vector<Session*> all;
    for (const auto& connection : connections_)
        if (auto* session = dynamic_cast<Session*>(connection.get())) all.push_back(session);
    return all;
}

Player& LocalServer::player(std::int64_t id) {
    const auto [found, isNew] = players.try_emplace(id, id);
    if (isNew && id == Veteran::id) Veteran::make(found->second, clock);
    return found->second;
}

Player& LocalServer::player01() { return player(Veteran::id); }

bool LocalServer::doDueWork() {
    bool waits = false;
    for (Session* session : sessions()) waits |= session->doDueWork();
    return waits;
}

void LocalServer::serveOnce(int waitMilliseconds) {
    constexpr int tick = 50;
    if (doDueWork() && clock.runs() && waitMilliseconds < 0) waitMilliseconds = tick;
    std::vector<pollfd> waiting{{wake_, POLLIN, 0}, {gameListener_, POLLIN, 0}, {webListener_, POLLIN, 0}};
    for (const auto& client : connections_)
        waiting.push_back({client->socket, static_cast<short>(client->out.empty() ? POLLIN : POLLIN | POLLOUT), 0});
    poll(waiting.data(), waiting.size(), waitMilliseconds);

    if (waiting[0].revents) {
        eventfd_t count;
        eventfd_read(wake_, &count);
        std::vector<std::function<void()>> work;
        {
            const std::lock_guard lock(mutex_);
            work.swap(work_);
        }
        for (const auto& one : work) one();
    }
    for (std::size_t i = 3; i < waiting.size(); ++i)
        if (auto& client = connections_[i - 3]; !exchange(*client, waiting[i].revents)) client.reset();
    std::erase(connections_, nullptr);
    for (const int listener : {gameListener_, webListener_}) {
        const int made = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        if (made < 0) continue;
        const int on = 1;
        setsockopt(made, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        if (listener == gameListener_)
            connections_.push_back(std::make_unique<Session>(made, *this));
        else
            connections_.push_back(std::make_unique<WebConnection>(made, *this));
    }
}

}  // namespace sample
