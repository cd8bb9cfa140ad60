// Friends, applications and gifts of stamina. All else between players has a class of its own here:
//     FriendManager::Instance->SendFriendInviteReq(player);
//     FriendManager::Instance->chats->ReportPlayer(player);
#pragma once
#include <set>

#include "core/game_data.h"
#include "net/msg_listener.h"
#include "player/ordered_map.h"
#include "social/friends/friend_info.h"

namespace game {

class CardExchange;
class ChatService;
class FriendBattles;
class HelpHeroes;

enum class ApplyAnswer { accept = 1, refuse = 2, refuseAll = 3 };

class FriendManager final : public IGameData {
public:
    static inline FriendManager* Instance = nullptr;
    FriendManager();
    ~FriendManager() override;
    void Init() override;
    void Clear() override;

    const std::unique_ptr<ChatService> chats;
    const std::unique_ptr<FriendBattles> battles;
    const std::unique_ptr<CardExchange> exchange;
    const std::unique_ptr<HelpHeroes> help;

    // ---- friends. From the sign-in to the first QueryFriend only their ids are known.
    void QueryFriend();
    FriendPtr GetFriend(std::int64_t id) const { return mDicFriends.get(id); }  // none also without details
    FriendPtr GetFriendOrMentor(std::int64_t id) const;
    bool ContainFriend(std::int64_t id) const { return mDicFriends.find(id); }
    int FriendCount() const { return int(mDicFriends.size()); }
    std::vector<FriendPtr> getSortFriendList() const;  // those online first
    void SendFriendDelReq(std::int64_t id);
    void SendInviteFriendMsgReq(std::int64_t id);  // asks for his figures
    engine::Action<> actionFriendQuery, actionFriendUpdate, actionDelFriend;
    engine::Action<const FriendPtr&> actionGetFriendMsg;

    // ---- the player applies
    bool SendFriendInviteReq(std::int64_t id);                       // false: a notice has said why not
    void SendFriendInviteReq(const std::vector<std::int64_t>& ids);  // unchecked
    bool HasAppliedTo(std::int64_t id) const { return FriendAddList.contains(id); }
    void QueryFriendTuiJian(), SendFriendTuiJianChange();  // recommended players: the current ones, new ones
    void QueryFriendByName(const std::string& name);
    engine::Action<const std::vector<NFMsg::MsgQueryFriend>&, std::int64_t /*next refresh*/, bool /*recommended*/>
        actionTuiJian;

    // ---- others apply
    void QueryApplyFriend();
    FriendPtr GetApplyFriend(std::int64_t id) const { return mDicApplyFriends.get(id); }
    int ApplyFriendCount() const { return int(mDicApplyFriends.size()); }
    std::vector<FriendPtr> getSortApplyFriendList() const;  // as they came
    void SendFriendAddReq(std::int64_t id, ApplyAnswer answer);
    void RemoveFriendgAdd(std::int64_t id);  // it was answered elsewhere
    engine::Action<> actionInvidFriendUpdate;

    // ---- stamina
    void SendFriendVp(std::int64_t id, FriendVP type);
    bool ShowAllSend() const, ShowAllRecive() const;  // some friend has had no gift today; some gift waits
    int NowLoadVPCount = 0;                           // collected today
    engine::Action<> actionSendVpUpdate;
    engine::Action<int /*vpCount*/, int /*collected*/> actionNowVP;

private:
    bool mayCollect() const;
    void checkGiftDot() const;
    void OnLoadFriendAck(const NFMsg::LoadFriendAck& ack);
    void OnLoadFriendIdAck(const NFMsg::LoadFriendIdAck& ack);
    void OnLoadApplyFriendAck(const NFMsg::LoadApplyFriendAck& ack);
    void OnFriendInviteAck(const NFMsg::FriendInviteAck& ack);
    void OnFriendAck(const NFMsg::FriendAck& ack);
    void OnFriendDelAck(const NFMsg::FriendDelAck& ack);
    void OnFriendAddAck(const NFMsg::FriendAddAck& ack) { RemoveFriendgAdd(ack.id); }
    void OnFriendWatchAck(const NFMsg::FriendWatchAck& ack);
    void OnFriendTuiJianAck(const NFMsg::FriendTuiJianAck& ack) { actionTuiJian(ack.friends, ack.time, true); }
    void OnQueryFriendByNameAck(const NFMsg::QueryFriendByNameAck& ack) { actionTuiJian(ack.friends, ack.time, false); }
    void OnLoadVpAck(const NFMsg::LoadVpAck& ack);
    void OnLoadReciveVpAck(const NFMsg::LoadReciveVpAck& ack);
    void OnFriendOnlineAck(const NFMsg::FriendOnlineAck&) {}

    const std::vector<IGameData*> parts_;
    OrderedMap<std::int64_t, FriendPtr> mDicFriends, mDicApplyFriends;
    std::set<std::int64_t> FriendAddList;
    MsgListener messages_;
};

}  // namespace game
