// Brings each message of the server to those who handle it:
//     void OnNoviceAck(const NFMsg::NoviceAck& ack);
//     messages.RegisterMsgHandler(this, &NewbieTaskManager::OnNoviceAck);
//     messages.RegisterMsgHandler<NFMsg::HeartAck>([](std::string_view payload) { ... });
//     messages.UnregisterMsgHandler<NFMsg::NoviceAck, NFMsg::HeartAck>();
// A handler that throws ends the handling of that one message.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/base/signal.h"
#include "wire/message.h"

namespace game {

class MsgMgr {
public:
    static MsgMgr& Instance();

    // The handler takes the decoded message, or its payload as it came.
    template <class Ack, class Handler> void RegisterMsgHandler(Handler handler) {
        if constexpr (std::is_invocable_v<Handler, std::string_view>)
            add(Ack::wireType.id, std::move(handler));
        else
            add(Ack::wireType.id, [handler = std::move(handler)](std::string_view payload) {
                Ack message;
                decode(Ack::wireType, &message, payload);
                handler(message);
            });
    }
    template <class Owner, class Ack> void RegisterMsgHandler(Owner* owner, void (Owner::*handler)(const Ack&)) {
        RegisterMsgHandler<Ack>([owner, handler](const Ack& message) { (owner->*handler)(message); });
    }
    // Drops every handler of these messages, whoever registered it.
    template <class... Acks> void UnregisterMsgHandler() { (mDicMsgHandler.erase(Acks::wireType.id), ...); }

    void ProcessMsg(std::string_view text);

private:
    void add(const char* id, std::function<void(std::string_view)> handler);
    static void decode(const wire::Type& type, void* message, std::string_view payload);

    std::map<std::string, engine::Action<std::string_view>, std::less<>> mDicMsgHandler;
};

}  // namespace game
