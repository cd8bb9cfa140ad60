// Invitations to friendly battles. The server runs the fight itself.
#pragma once
#include "core/game_data.h"
#include "core/timers.h"
#include "model/formation/formation_info.h"
#include "net/msg_listener.h"
#include "schema/friends.wire.h"

namespace game {

class FriendBattles final : public IGameData {
public:
    enum class Answer { accept = 1, refuse = 2 };
    void Init() override;
    void Clear() override {
        messages_.UnRegisterAll();
        asking_.StopAll();
    }

    void SendFightingMsg(std::int64_t id);       // the player chooses his formation, and invites
    void InviteAgain(std::int64_t id);           // the same from the result
    void SendInvitFightingReq(std::int64_t id);  // with the formation that is saved
    void SendHandleInvite(std::int64_t id, Answer answer);
    void SendFriendBattleCancleReq(std::int64_t id);  // withdraws the invitation

private:
    void ask();
    void forget();
    void OnFriendInviteFightingAck(const NFMsg::FriendInviteFightingAck& ack);
    void OnFriendWaitAck(const NFMsg::FriendWaitAck& ack);
    void OnFriendReceiveFightingAck(const NFMsg::FriendReceiveFightingAck& ack);
    void OnFriendBattleCancleAck(const NFMsg::FriendBattleCancleAck&) { forget(); }
    void OnFriendFightingEndAck(const NFMsg::FriendFightingEndAck&) {}
    void OnFriendBattleEndAck(const NFMsg::FriendBattleEndAck& ack);

    std::int64_t mNowBattleId = 0;                              // whom the player has invited
    std::optional<NFMsg::FriendInviteFightingAck> invitation_;  // of a friend, who waits for the answer
    std::optional<FormationInfo> accepted_;                     // with this one, in that sign-in
    int acceptedIn_ = 0;
    TimerCtrl asking_;
    MsgListener messages_;
};

// The question that waits for a friend goes, if it is on the screen; then the notice shows, unless it is 0.
void EndWaiting(int question, int notice = 0);

}  // namespace game
