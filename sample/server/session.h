// The game connection of one client, and how to answer it. Each feature has a file with its answers:
//     static const Answer<NFMsg::LoadTeacherReq> teacher([](Session& session, const NFMsg::LoadTeacherReq&) {
//         session.send(session.player->of<Teachers>().list);
//     });
//     static const Loading tasks([](Session& session) { session.send(NFMsg::WeekTaskQueryAck{}); });
#pragma once
#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "sample/server/clock.h"
#include "sample/server/connection.h"
#include "sample/server/player.h"
#include "wire/message.h"

namespace sample {

class LocalServer;

class Session : public Connection {
public:
    Session(int socket, LocalServer& server) : Connection(socket), server(server) {}

    LocalServer& server;
    std::int64_t account = 0;
    Player* player = &nobody_;  // until it is loaded

    // Hears every request, on the server's thread: for tests. Set it before anybody connects.
    static inline std::function<void(std::string_view request)> heard;

    template <class Ack> void send(const Ack& message) { sendText(wire::Serialize(message)); }
    void sendText(std::string_view message);
    bool keepsBack() const { return !late_.empty(); }  // see LocalServer::lateness

    const Clock& clock() const;
    // Work for this player when the server's clock has gone so far; if he is away then, after his next sign-in.
    // Returns its number.
    int later(double seconds, std::function<void(Session&)> work);
    void cancel(int work);  // one that is done already is fine
    // For the server's loop: does what is due. True: more waits.
    bool doDueWork();

private:
    void received() override;
    void handle(std::string_view message);
    int messageCount_ = 0;
    std::deque<std::pair<std::int64_t, std::string>> late_;  // frames, each with the time when it goes out
    Player nobody_;
};

class AnswerBase {  // to one kind of request; lives as long as the program
public:
    explicit AnswerBase(const char* id);
    AnswerBase(const AnswerBase&) = delete;
    virtual void read(Session& session, std::string_view payload) const = 0;
};
// The base of answers that first look up what a request is about. One that can't be read ends the connection.
template <class Request> class AnswerTo : public AnswerBase {
public:
    AnswerTo() : AnswerBase(Request::wireType.id) {}
    virtual void give(Session& session, const Request& request) const = 0;

private:
    void read(Session& session, std::string_view payload) const final {
        Request request;
        if (wire::Deserialize(request, payload))
            give(session, request);
        else
            session.ending = true;
    }
};
template <class Request> struct Answer final : AnswerTo<Request> {
    explicit Answer(void (*answer)(Session&, const Request&)) : answer(answer) {}
    void give(Session& session, const Request& request) const override { answer(session, request); }
    void (*const answer)(Session&, const Request&);
};

// Part of what a player gets after signing in, before the client is told that this was all.
// Lower orders go first: the player with his attributes, bag, heroes and formations, then all at 0 in no order.
struct Loading {
    static constexpr int first = -100;
    explicit Loading(std::function<void(Session&)> load) : Loading(0, std::move(load)) {}
    Loading(int order, std::function<void(Session&)> load);
    static void all(Session& session);
};

}  // namespace sample
