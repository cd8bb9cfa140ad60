// The message handlers of one owner. They end with it:
//     messages_.Register(this, &RuneStore::OnLoadRuneAck, &RuneStore::OnRuneAck);
#pragma once
#include <vector>

#include "net/msg_mgr.h"

namespace game {

class MsgListener {
public:
    MsgListener() = default;
    MsgListener(const MsgListener&) = delete;
    ~MsgListener() { UnRegisterAll(); }

    template <class Owner, class... Acks> void Register(Owner* owner, void (Owner::*... handlers)(const Acks&)) {
        (MsgMgr::Instance().RegisterMsgHandler(owner, handlers), ...);
        drops_.push_back([] { MsgMgr::Instance().UnregisterMsgHandler<Acks...>(); });
    }
    template <class Ack, class Handler> void Register(Handler handler) {
        MsgMgr::Instance().RegisterMsgHandler<Ack>(std::move(handler));
        drops_.push_back([] { MsgMgr::Instance().UnregisterMsgHandler<Ack>(); });
    }
    void UnRegisterAll() {
        for (void (*drop)() : drops_) drop();
        drops_.clear();
    }

private:
    std::vector<void (*)()> drops_;
};

}  // namespace game
