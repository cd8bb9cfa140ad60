// What the server keeps for the player, as he has left it himself. A save counts from the moment it is sent, until the
// server has answered all that it was asked up to then: a refused one is taken back.
//     Send(SetTeamReq{positions}), team_.Sent(positions);
//     messages_.Register<SetTeamAck>([this](const SetTeamAck& ack) { team_.Stored() = ack.positions; });
#pragma once
#include <map>
#include <memory>

#include "net/network_manager.h"

namespace game {

template <class Value> class Saved {
public:
    const Value& operator*() const { return state_->sent.empty() ? state_->stored : state_->sent.rbegin()->second; }
    const Value* operator->() const { return &**this; }

    void Sent(Value value) {  // behind its request
        state_->sent.emplace(++state_->last, std::move(value));
        NetworkManager::Instance().KeepUntilAnswered(engine::Subscription(state_, state_->last));
    }
    Value& Stored() { return state_->stored; }  // for the server's own words
    // An answer that only says yes is one to the oldest save. False: there is none.
    bool Accept() {
        if (state_->sent.empty()) return false;
        state_->stored = state_->sent.begin()->second;
        return true;
    }

private:
    struct State : engine::Subscription::List {
        Value stored{};
        std::map<std::uint32_t, Value> sent;  // the oldest first
        std::uint32_t last = 0;
        void drop(std::uint32_t id) override { sent.erase(id); }
    };
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

}  // namespace game
