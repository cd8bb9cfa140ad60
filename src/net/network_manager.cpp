#include "net/network_manager.h"

#include <algorithm>

#include "core/build_settings.h"
#include "core/game_time.h"
#include "engine/base/log.h"
#include "net/msg_mgr.h"
#include "net/tcp_pipe.h"
#include "schema/login.wire.h"
#include "wire/requests.h"

namespace game {

NetworkManager& NetworkManager::Instance() {
    static NetworkManager instance;
    return instance;
}
NetworkManager::NetworkManager() = default;
NetworkManager::~NetworkManager() = default;

bool NetworkManager::ConncetToServer(std::string_view address, int port) {
    awaitsSignIn_ = pipe != nullptr;
    isGreeted_ = false;
    openRequests_.LineLost();
    std::exchange(untilAnswered_, {});
    pipe.reset();  // its threads have ended, and what they reported says nothing about the new one
    networkmsg.clear();
    pipe = std::make_unique<TcpPipe>(address, port, [this](NetworkType state) {
        const std::lock_guard lock(statesMutex_);
        networkmsg.push_back(state);
    });
    pipe->Connect();
    return true;
}

void NetworkManager::DisconnectToServer() {
    if (GetTraffic().changing && !Connected()) pipe.reset();  // else it would still succeed
    {
        const std::lock_guard lock(statesMutex_);
        networkmsg.clear();
    }
    if (Connected()) pipe->Disconnect();
}

bool NetworkManager::Connected() const { return pipe && pipe->Connected(); }
Traffic NetworkManager::GetTraffic() const { return pipe ? pipe->GetTraffic() : Traffic{}; }
bool NetworkManager::ImprotantConnectCheck() const { return pipe && pipe->ImportantConnectCheck(); }

void NetworkManager::Update() {
    // A state that is reported from now on waits for the next frame, so that no message comes after the end of its
    // connection.
    std::size_t due;
    {
        const std::lock_guard lock(statesMutex_);
        due = networkmsg.size();
    }
    // The rest waits for the next frame, and the end of the connection behind it: a server that never stops talking
    // must not stop the client.
    constexpr std::size_t mostBytes = 1 << 20, least = 1024;  // what the shortest message counts
    for (std::size_t handled = 0; Connected();) {             // a handler may end or replace the connection
        if (handled >= mostBytes) return;
        const auto text = pipe->CheckMsg();
        if (!text) break;
        handled += std::max(text->size(), least);
        const bool changed = openRequests_.Received(wire::MessageText(*text).id);
        isAnswering_ = true;
        MsgMgr::Instance().ProcessMsg(*text);
        isAnswering_ = false;
        if (changed) actionChange(true);
    }
    if (Connected() && openRequests_.AwaitsPing()) SendMsgToServer(NFMsg::PingReq{});
    for (; due > 0; --due) {
        NetworkType state;
        {
            const std::lock_guard lock(statesMutex_);
            if (networkmsg.empty()) return;
            state = networkmsg.front();
            networkmsg.pop_front();
        }
        if (state != NetworkType::ConnectSucceed) std::exchange(untilAnswered_, {});
        networkNotif(state);
    }
}

bool NetworkManager::IsSlow() const {
    constexpr float patience = 0.5f;
    const std::optional<double> since = openRequests_.OldestSince();
    return Connected() && since && GameTime::Time() - *since > patience;
}

void NetworkManager::send(std::string_view text, int times) {
    if (!pipe || isRepeated(text)) return;
    if (!wire::findRequest(wire::MessageText(text).id)) actionChange(false);
    for (; times > 0; --times) sendOnce(text);
}

void NetworkManager::sendOnce(std::string_view text) {
    openRequests_.Add(text, isGreeted_ && !awaitsSignIn_ && Connected());
    if (!isGreeted_) return;
    const std::int32_t check = wire::checkValue(text, n_MsgCount, buildSettings().checkConstant);
    if (pipe->SendMsg(engine::join(text, ' ', check)))
        ++n_MsgCount;
    else
        engine::error("too long to be sent: ", wire::MessageText(text).id, ", ", text.size(), " bytes");
}

// What answers the server's word is no second tap.
bool NetworkManager::isRepeated(std::string_view text) const { return !isAnswering_ && openRequests_.IsRepeated(text); }

void NetworkManager::importantSend(const wire::Type& type, std::string text) {
    if (ImprotantConnectCheck() && !awaitsSignIn_) {
        if (isRepeated(text)) return;
        send(text);
        revCheckTab[++revCheckIndex] = std::move(text);
        SendMsgToServer(NFMsg::PingReq{.idx = revCheckIndex});
        return;
    }
    if (std::ranges::any_of(revCheckTab, [&text](const auto& sent) { return sent.second == text; })) return;
    const auto sameKind = [&type](const auto& waiting) { return waiting.first == &type; };
    if (std::any_of(importentQueue.begin(), importentQueue.end(), sameKind)) return;
    importentQueue.emplace_back(&type, std::move(text));
    // Has the connection made anew. One that the server closed ends by itself, when its last messages are out.
    if (Connected() && !pipe->Ended() && !awaitsSignIn_) DisconnectToServer();
}

void NetworkManager::KeepUntilAnswered(engine::Subscription one) {
    if (!Connected()) return;
    untilAnswered_[++revCheckIndex] = std::move(one);
    SendMsgToServer(NFMsg::PingReq{.idx = revCheckIndex});
}

void NetworkManager::OnPingBack(int index) {
    revCheckTab.erase(index);
    const auto answered = untilAnswered_.extract(index);  // whose end may lead to new requests
}

void NetworkManager::ResendImportentQueue() {
    if (!ImprotantConnectCheck()) {
        if (!revCheckTab.empty()) engine::error("revCheckTab queue resend fail!");
        if (!importentQueue.empty()) engine::error("Importent queue resend fail!");
        return;
    }
    awaitsSignIn_ = false;
    for (const auto& [index, text] : revCheckTab) {  // kept until confirmed: this connection may break too
        send(text);
        SendMsgToServer(NFMsg::PingReq{.idx = index});
    }
    for (const auto& [type, text] : std::exchange(importentQueue, {})) importantSend(*type, text);
    for (const std::string& query : openRequests_.TakeUnsent()) send(query);
}

void NetworkManager::ForgetImportent() {
    awaitsSignIn_ = false;
    openRequests_ = {};
    revCheckTab.clear();
    importentQueue.clear();
}

}  // namespace game
