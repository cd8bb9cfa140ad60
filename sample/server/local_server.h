// A small game server and web service on the loopback address, so that the client runs anywhere:
//     LocalServer server;  // on free ports
//     NetworkManager::Instance().ConncetToServer("127.0.0.1", server.gamePort());
// It forgets its players when it ends. What it answers: session.h and web.h.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "sample/server/player.h"
#include "sample/server/session.h"

namespace sample {

class LocalServer {
public:
    explicit LocalServer(int gamePort = 0, int webPort = 0);  // throws std::system_error for a port that is taken
    // Without a thread of its own: it works only within serveOnce().
    struct InTurns {};
    explicit LocalServer(InTurns, int gamePort = 0, int webPort = 0);
    void serveOnce(int waitMilliseconds);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;

    int gamePort() const { return gamePort_; }
    int webPort() const { return webPort_; }

    // Runs the work on the server's thread and waits for it. So tests look at players, send what nobody asked for, or
    // cut a connection.
    void run(const std::function<void()>& work);

    // For answers, and for work that is run.
    Clock clock;
    double lateness = 0;  // seconds of its clock for which the game's answers are kept back, as on a slow line
    Player& player(std::int64_t id);         // made when first asked for
    Player& player01();                      // the veteran
    std::map<std::int64_t, Player> players;  // those made so far, by id
    Player common;                           // records that belong to no player, such as the web accounts
    std::vector<Session*> sessions() const;

private:
    bool doDueWork();  // true: more waits

    int gamePort_, webPort_;
    const int gameListener_, webListener_, wake_;
    std::vector<std::unique_ptr<Connection>> connections_;
    std::mutex mutex_;
    std::vector<std::function<void()>> work_;
    bool ending_ = false;
    std::thread thread_;
};

}  // namespace sample
