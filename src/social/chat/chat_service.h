// Every chat line that the client knows, who has written, and what is unread: FriendManager::Instance->chats.
#pragma once
#include <map>
#include <set>

#include "core/event_bus.h"
#include "core/game_data.h"
#include "net/msg_listener.h"
#include "social/chat/chat_partner.h"
#include "social/chat/friend_chat_info.h"

namespace game {

class FriendManager;

class ChatService final : public IGameData {
public:
    static constexpr std::size_t keptLines = 30, mostPartners = 50;
    explicit ChatService(FriendManager& friends) : friends(friends) {}
    void Init() override;
    void Clear() override;

    // ---- lines, the oldest first
    const ChatLines& GetChatMsgByID(std::int64_t partner) const;
    const ChatLines& GetWorldChatMsg(ChatType type, std::int64_t partner = 0) const;  // of a channel or a private chat
    ChatLines GetMainWorldChat() const;  // the two newest of all, the newest first
    void AddWorldChat(const ChatPtr& line);
    void ClearMsg(ChatType type) { mDicChatInfoList.erase(type); }
    void LoadFriendChat(std::int64_t partner);              // asks for the stored ones
    engine::Action<const ChatPtr&> actionRefreshWorldChat;  // a channel's line, or a private one from the server
    engine::Action<std::int64_t> actionGetFrienfChat;       // any private line, by partner
    bool RemoveChat = true;                                 // channels are trimmed; false while the window is open

    // ---- writing; texts are those of chat_format.h. `hero`: the kind that the line links to.
    void Say(ChatType type, std::int64_t partner, std::string_view text, int hero = 0);
    void SendWorldChatMsg(std::string_view text, ChatType type, int msgType);

    // ---- unread private chats
    std::int64_t GetNewMsgID() const { return HaveNewMsg() ? mListNewMsgID.front() : 0; }
    int GetNewMsgCount() const { return int(mListNewMsgID.size()); }
    bool HaveNewMsg() const { return !mListNewMsgID.empty(); }
    bool ShowMark(std::int64_t partner) const;
    void OnWatchedChat(std::int64_t partner);
    void ForgetPrivateChat(std::int64_t partner);
    engine::Action<> actionRefeshMark;

    // ---- recent partners
    const std::vector<FriendChatGroup>& GetFriendChatGroup() const { return mListFriendChatGroup; }
    bool FriendChatDot() const;                                       // one of them has unread lines
    void RefreshFriendChat(std::int64_t partner, bool isNew = true);  // he becomes one, if he isn't
    void RemoveFriendChat(std::int64_t partner);                      // here and on the server
    std::int64_t NeighbourOf(std::int64_t partner) const;  // who is chosen when his chat is closed; 0: nobody

    // ---- other players
    ChatFace SetFriendChat(std::int64_t player) const;  // what is known of him; maybe nothing
    // With `showTip` the answer opens his tip, with a chat button if `siliao`.
    void QueryWorldChatMsg(std::int64_t player, bool siliao, bool showTip);
    engine::Action<std::int64_t> actionRefreshFriendChat;  // his details are here
    void ReportPlayer(std::int64_t player);                // his lines leave the channels, for good
    engine::Action<> actionReporePlayer;

    // ---- for the chat window
    ChatType NowChatType = ChatType::world;     // where it opens
    std::string worldChatMsg;                   // typed, and not sent
    engine::Action<std::int64_t> actionToChat;  // raise it to turn the open window to this player

private:
    void AddChatMsg(std::int64_t partner, const ChatPtr& line);
    void markUnread(std::int64_t partner);
    std::int64_t nextLineTime();
    void OnLoadChatAck(const NFMsg::LoadChatAck& ack);
    void OnLoadOffFriendChatAck(const NFMsg::LoadOffFriendChatAck& ack);
    void OnWorldChatListAck(const NFMsg::WorldChatListAck& ack);
    void OnWorldChatLoadMsgAck(const NFMsg::WorldChatLoadMsgAck& ack);
    void OnWorldChatSystemMsgAck(const NFMsg::WorldChatSystemMsgAck& ack);
    void OnWorldChatPartnerAck(const NFMsg::WorldChatPartnerAck& ack);

    FriendManager& friends;
    std::map<std::int64_t, ChatLines> mChatMsgs;
    std::map<std::int64_t, bool> toLoad_;  // the server has lines that aren't here
    std::map<ChatType, ChatLines> mDicChatInfoList;
    std::vector<std::int64_t> mListNewMsgID;
    std::vector<FriendChatGroup> mListFriendChatGroup;
    std::map<std::int64_t, WorldChatPartnerInfo> mDicWorldChatPartnerInfo;
    std::set<std::int64_t> mListReportPlayer;
    std::int64_t lastAddMsgTime = 0;
    MsgListener messages_;
    EventListener mEventListener;
};

ChatService& Chats();  // of the player who is signed in

}  // namespace game
