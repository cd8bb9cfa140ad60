// The items that the kingdom has won, and the wishes that its members spend on them. A member of KingdomManager.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "schema/kingdom_war.wire.h"

namespace game {

class KingdomSpoils final : public IGameData {
public:
    void Init() override;
    void Clear() override;

    std::vector<NFMsg::MsgRewardItem> mListSpoilsItem;
    std::int64_t spoil_time = 0;  // of the next pool
    int WantCount = 0;            // wishes made
    int Want = 0;                 // allowed, where the player's prestige lies in no band

    struct Allowance {
        int wishes = 0;
        int prestigeForMore = 0;  // 0: no higher band is known
    };
    Allowance GetWantCount() const;
    int WishesLeft() const { return std::max(GetWantCount().wishes - WantCount, 0); }

    void LoadItemList();
    void QueryItem(int item);  // who else wants it
    void WantItem(int item);
    engine::Action<> actionLoadKingdomItem;
    engine::Action<const NFMsg::QueryKingdomWantItemAck&> actionQueryItemWant;
    engine::Action<int, int> actionSetWantItem;  // item, points

private:
    void OnLoadKingdomItemAck(const NFMsg::LoadKingdomItemAck& ack);
    void OnQueryKingdomWantItemAck(const NFMsg::QueryKingdomWantItemAck& ack) { actionQueryItemWant(ack); }
    void OnKingdomWantItemAck(const NFMsg::KingdomWantItemAck& ack);
    void RefreshSpoil(int made, int allowed);

    MsgListener messages_;
    engine::Subscription record_;
};

}  // namespace game
