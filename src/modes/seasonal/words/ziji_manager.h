// The word event (ziji: collecting characters): players put nine characters, which are items, together to words.
#pragma once
#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "modes/seasonal/event_period.h"
#include "net/msg_listener.h"
#include "schema/seasonal.wire.h"
#include "shops/shop_goods.h"

namespace game {

class ZijiManager final : public IGameData {
public:
    static inline ZijiManager* Instance = nullptr;
    ~ZijiManager() override;
    void Init() override;
    void Clear() override;

    EventPeriod period;  // of building words
    bool IsShopEnd() const { return shop_end_time < GameTime::CurrentTime(); }

    // ---- characters, counted from 0. `pos` has a bit for each one that is in a word
    static constexpr int characters = 9, ziji_config = 6001;  // the item of the first
    static bool HasFuil(int pos, int index) { return (pos >> index & 1) != 0; }
    static bool HasFinish(int pos) { return pos == (1 << characters) - 1; }
    static bool Holds(int index);

    // ---- words
    void QueryZiji();  // at most every five seconds
    void Search(const std::string& name);
    void CreateZiji(const std::vector<int>& indexes);
    void ZijiFill(std::int64_t word, int item);
    const std::vector<NFMsg::MsgCollectWord>& GetCollectWords() const { return mDicCollectWord; }
    int GetWordsCount() const { return int(mDicCollectWord.size()); }
    int CollectCount = 0;  // today's creations and fills
    int CollectsLeft() const;

    engine::Action<const NFMsg::MsgCollectWord*> actionLoadZiji;  // the word that has changed; none: all came anew
    engine::Action<> actionCountUpdate;
    engine::Action<const std::vector<NFMsg::MsgCollectWord>&> onSearchWords;
    engine::Action<const std::vector<NFMsg::MsgRewardItem>&> actionUseGift;

    // ---- the shop
    void QueryShop();  // at most every five seconds
    void ShopBuy(int config, int count);
    GoodsList ShopList;
    engine::Action<> actionLoadShop;

private:
    void OnServerAck(const NFMsg::CollectWordsServerAck& ack);
    void OnQueryAck(const NFMsg::CollectWordsQueryAck& ack);
    void OnWordAck(const NFMsg::CollectWordsAck& ack);
    void OnCountAck(const NFMsg::CollectWordsCountAck& ack);
    void OnSearchAck(const NFMsg::CollectWordsSearchAck& ack) { onSearchWords(ack.words); }
    void OnGiftAck(const NFMsg::SpringGiftAck& ack) { actionUseGift(ack.rewarditem); }
    void OnLoadShopAck(const NFMsg::LoadSpringShopAck& ack);
    void OnShopBuyAck(const NFMsg::SpringShopBuyAck& ack);
    void store(const NFMsg::MsgCollectWord& word);

    std::int64_t shop_end_time = 0;
    std::vector<NFMsg::MsgCollectWord> mDicCollectWord;
    Asked wordsAsked_, shopAsked_;
    MsgListener messages_;
};

}  // namespace game
