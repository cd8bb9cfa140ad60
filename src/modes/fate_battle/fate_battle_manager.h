// The fate battle: one dated copy at a time, which the player fights with the buffs he chooses, for stars.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/fate_battle/fate_buffs.h"
#include "net/msg_listener.h"
#include "schema/fate_battle.wire.h"
#include "shops/shop_goods.h"

namespace game {

// One offer of the shop.
struct FateBattleShopCellData : ShopGoods {
    FateBattleShopCellData(const FateBattleShopData& row, int count);
    int Order = 0;
};

class FateBattleManager final : public IGameData {
public:
    static inline FateBattleManager* Instance = nullptr;
    ~FateBattleManager() override;
    void Init() override;
    void Clear() override;

    // ---- the open copy
    void ReqOpenFateBattle();
    engine::Action<> actQueryPrepare;  // the answer has named a copy
    int copyID = 0;                    // 0: none
    int finishedStars = 0;             // the best that were won in it
    FateCopyDates dates;
    FateBuffs curBuffs;  // that it offers
    FateBuffChoice choice{dates};
    std::vector<NFMsg::MsgFormationPos> formation;  // of the last fight
    static std::string GetCopyName(int copy);

    void ReqFateBattleStart();  // with `choice` and `formation`

    // ---- the shop
    void ReqShopLoad();
    void ReqShopBuy(int count, int shoppos);
    GoodsList ShopList;
    engine::Action<> actionLoadShop;

private:
    void AckOpenFateBattle(const NFMsg::FateBattleOpenAck& ack);
    void AckFateBattleEnd(const NFMsg::FateBattleCombatEndAck& ack);
    void AckShopLoad(const NFMsg::FateBattleShopLoadAck& ack);
    void AckShopBuy(const NFMsg::FateBattleShopBuyAck& ack);
    void CheckShopItem() const;

    MsgListener messages_;
    engine::Subscription points_;
};

}  // namespace game
