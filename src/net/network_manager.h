// The way to the game server. Requests go by Send, at the end of this file.
#pragma once
#include <deque>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/signal.h"
#include "net/network_type.h"
#include "net/open_requests.h"
#include "wire/message.h"

namespace game {

class TcpPipe;

class NetworkManager {
public:
    static NetworkManager& Instance();
    NetworkManager();
    ~NetworkManager();

    engine::Action<NetworkType> networkNotif;  // on the main thread, after the messages that came before
    // A request that changes something goes out; true: the server has dealt with those that did.
    engine::Action<bool> actionChange;

    bool ConncetToServer(std::string_view address, int port);  // networkNotif tells how it went
    void DisconnectToServer();
    bool Connected() const;
    bool KnowsPlayer() const { return Connected() && !awaitsSignIn_; }  // again, after a lost connection
    bool IsUnderWay(std::string_view id) const { return openRequests_.Has(id); }
    bool IsAnswering() const { return isAnswering_; }  // what happens now follows from its word, not from a tap
    int MessagesSent() const { return n_MsgCount; }    // over this connection
    bool IsSlow() const;  // the server hasn't answered for so long that the player should see it
    Traffic GetTraffic() const;
    void Update();  // once a frame: hands out what has arrived

    // times: for who means several of the same; what is merely repeated before its answer doesn't go out.
    template <class Request> void SendMsgToServer(const Request& request, int times = 1) {
        send(wire::Serialize(request), times);
    }
    // For the few requests that must arrive: they go out again after a lost connection. At most one of a kind waits.
    template <class Request> void ImportantSend(const Request& request) {
        importantSend(Request::wireType, wire::Serialize(request));
    }
    // Ends it once the server has answered all that was sent so far, or when the connection is lost.
    void KeepUntilAnswered(engine::Subscription one);
    void OnPingBack(int index);
    void ResendImportentQueue();
    void ForgetImportent();  // another player signs in

    // Each connection begins with this, and then the sign-in: nothing goes out before.
    void InitSerialNum() {
        n_MsgCount = 0;
        isGreeted_ = true;
    }

private:
    void send(std::string_view text, int times = 1);
    void sendOnce(std::string_view text);
    bool isRepeated(std::string_view text) const;
    void importantSend(const wire::Type& type, std::string text);
    bool ImprotantConnectCheck() const;

    std::mutex statesMutex_;
    std::deque<NetworkType> networkmsg;
    int n_MsgCount = 0;
    bool isGreeted_ = false;
    bool awaitsSignIn_ = false;  // the connection follows a lost one, and the server doesn't know the player yet
    bool isAnswering_ = false;   // a message of the server is being handled
    OpenRequests openRequests_;
    int revCheckIndex = 0;
    std::map<int, std::string> revCheckTab;                                 // sent, not yet confirmed
    std::vector<std::pair<const wire::Type*, std::string>> importentQueue;  // not sent
    std::map<int, engine::Subscription> untilAnswered_;                     // by the ping behind the request
    std::unique_ptr<TcpPipe> pipe;  // the last member, so the first to go: its threads report here until then
};

// A request to the game server:  Send(NFMsg::SignReq{});
// While it is unanswered, the same isn't sent again, unless it only asks.
template <class Request> void Send(const Request& request) { NetworkManager::Instance().SendMsgToServer(request); }
// One of this kind is unanswered:  for choices that exclude each other.
template <class Request> bool IsUnderWay() { return NetworkManager::Instance().IsUnderWay(Request::wireType.id); }

}  // namespace game
