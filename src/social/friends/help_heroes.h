// The heroes that the player lends to his friends, and those that they lend to him.
#pragma once
#include "core/game_data.h"
#include "model/fwd.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "player/ordered_map.h"
#include "schema/friends.wire.h"

namespace game {

class HelpHeroes final : public IGameData {
public:
    static constexpr std::size_t mostLent = 4;
    void Init() override;
    void Clear() override;

    // ---- lent by the player. His choice counts from the moment he makes it, and is sent when he saves.
    void QueryFriendHelpList();
    const std::vector<PartnerPtr>& Lent() const { return FriendHelpList; }
    bool IsInFriendHelp(std::int64_t hero) const;
    bool Toggle(const PartnerPtr& hero);  // false: he lends as many as he may
    void DropChoice() { FriendHelpList = *saved_; }
    bool SendSetFriendHelpPartner();     // false: nothing has changed
    std::int64_t SecondsLocked() const;  // until the choice may be changed again
    engine::Action<> actionQueryHelpList;

    // ---- lent to him
    void QueryFriendPartnerList(int braveId);  // 0: for the campaign
    PartnerPtr GetPartner(std::int64_t id) const { return mDicFriendPartners.get(id); }
    std::vector<PartnerPtr> GetPartnerList() const;
    engine::Action<> actionLoadFriendPartnerList;

private:
    void OnFriendHelpPartnerListAck(const NFMsg::FriendHelpPartnerListAck& ack);
    void OnLoadFriendPartnerAck(const NFMsg::LoadFriendPartnerAck& ack);

    std::vector<PartnerPtr> FriendHelpList;  // as chosen
    Saved<std::vector<PartnerPtr>> saved_;
    std::int64_t freetime = 0;
    OrderedMap<std::int64_t, PartnerPtr> mDicFriendPartners;
    MsgListener messages_;
};

}  // namespace game
