// Tickets and supplies for the map's teams, for gold. A member of KingdomManager.
#pragma once
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "shops/shop_goods.h"

namespace game {

class ExpeditionShop final : public IGameData {
public:
    void Init() override;
    void Clear() override;

    GoodsList ShopList;
    std::int64_t shop_time = 0;  // of the next stock
    engine::Action<> actionLoadShop;

    void QueyExpeditionShop();
    void ExpeditionShopBuy(int id);

private:
    MsgListener messages_;
};

}  // namespace game
