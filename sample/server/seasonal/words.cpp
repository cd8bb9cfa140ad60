// The word event, its shop, and the prize of its game of counters. The other players' words never change by themselves.
#include "player/city_event.h"
#include "sample/server/city/city.h"
#include "sample/server/new_day.h"
#include "sample/server/rivals.h"
#include "sample/server/seasonal/seasons.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/gifts.wire.h"
#include "schema/seasonal.wire.h"
#include "schema/tables/seasonal_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

constexpr int firstCharacter = 6001, anniversaryPoints = 99, gamePrize = 46032;

const game::SpringParamData& wordParam() { return rows<game::SpringParamData>().back(); }

struct Words {
    int count = 0;  // of today's collects
    std::vector<NFMsg::MsgCollectWord> all;

    Words() {
        for (const int pos : {0b001001101, 0b110110011, 0b011111111, 0b000010010})
            all.push_back({std::ssize(all) + 1, rival(2 + 3 * int(all.size())).name, false, pos});
    }
};

const Veteran wordGoods([](Player& player, const Clock&) {
    player.of<CityEvents>().list.push_back({.type = int(game::CityEventType::Ziji)});
    auto& state = player.of<PlayerState>();
    for (const int character : {0, 1, 2, 3, 4, 6, 8}) state.own(firstCharacter + character, 2);
    state.own(anniversaryPoints, 1500);
});

const NewDay newCollects([](Session& session, bool) { session.player->of<Words>().count = 0; });

const Loading announceWords([](Session& session) {
    const Seasons& dates = session.player->of<Seasons>();
    if (dates.start != 0) session.send(NFMsg::CollectWordsServerAck{dates.start, dates.end, dates.shopsEnd});
});

// ---- words

const Answer<NFMsg::CollectWordsQueryReq> listWords([](Session& session, const auto&) {
    const Words& words = session.player->of<Words>();
    session.send(NFMsg::CollectWordsQueryAck{words.count, words.all});
});

const Answer<NFMsg::CollectWordSearchReq> searchWords([](Session& session, const NFMsg::CollectWordSearchReq& request) {
    NFMsg::CollectWordsSearchAck found;
    for (const NFMsg::MsgCollectWord& word : session.player->of<Words>().all)
        if (word.name.find(request.name) != std::string::npos) found.words.push_back(word);
    session.send(found);
});

// False: nothing has changed.
bool putIntoWord(Session& session, NFMsg::MsgCollectWord& word, const std::vector<int>& characters, int price) {
    Words& words = session.player->of<Words>();
    Stock stock(session);
    Amounts cost;
    int pos = word.pos;
    for (const int item : characters) {
        if (item < firstCharacter || item > firstCharacter + 8 || pos >> (item - firstCharacter) & 1) return false;
        pos |= 1 << (item - firstCharacter);
        cost[item] = 1;
    }
    if (word.hasjoin || words.count >= wordParam().collectWordDayCount) return false;
    if (stock.get(AttributeName::money) < price || !stock.pay(cost)) return false;
    stock.add(AttributeName::money, -price);
    stock.giveReward(wordParam().collectWordReward, int(characters.size()));
    word.pos = pos;
    word.hasjoin = true;
    session.send(NFMsg::CollectWordsCountAck{++words.count});
    session.send(NFMsg::CollectWordsAck{.word = word});
    return true;
}

const Answer<NFMsg::CollectWordsCreateReq> createWord([](Session& session, const auto& request) {
    auto& all = session.player->of<Words>().all;
    NFMsg::MsgCollectWord word{.id = std::ssize(all) + 1, .name = session.player->of<PlayerState>().user.name};
    if (request.words.empty() || request.words.size() > 4) return;
    if (putIntoWord(session, word, request.words, wordParam().createCost)) all.push_back(word);
});

const Answer<NFMsg::CollectWordsFillReq> fillWord([](Session& session, const auto& request) {
    for (NFMsg::MsgCollectWord& word : session.player->of<Words>().all)
        if (word.id == request.id) putIntoWord(session, word, {request.word}, 0);
});

// ---- the shop

Shop wordShop() { return eventShop("words", rows<game::AnniversaryShopData>(), 0, AttributeName::znq_point); }

const Answer<NFMsg::QuerySpringShopReq> listWordShop([](Session& session, const auto&) {
    session.send(NFMsg::LoadSpringShopAck{wordShop().list(session)});
});

const Answer<NFMsg::SpringShopBuyReq> buyInWordShop([](Session& session, const NFMsg::SpringShopBuyReq& request) {
    const auto* data = row<game::AnniversaryShopData>(request.shopPos);
    if (!data) return;
    Stock stock(session);
    Shop shop = wordShop();
    Offer& offer = *std::ranges::find(shop.offers, data->id, &Offer::id);
    if (data->type != 0) offer.count = 0;  // a look brings no item
    // The points are an item, which a shop can't take by itself.
    const std::int64_t points = data->priceType == 0 ? std::int64_t(std::exchange(offer.price, 0)) * request.count : 0;
    if (stock.count(anniversaryPoints) < points) return;
    const std::optional<int> left = shop.buy(session, request.shopPos, request.count);
    if (!left) return;
    stock.give(anniversaryPoints, -int(points));
    if (data->type != 0) stock.set(AttributeName::maincity_flag, stock.state.end.maincity_flag |= 1 << data->type);
    session.send(NFMsg::SpringShopBuyAck{request.shopPos, *left});
});

// ---- the game

const Answer<NFMsg::AnniversaryGameReq> payForWonGame([](Session& session, const auto&) {
    session.send(NFMsg::AnniversaryGameAck{Stock(session).giveReward(gamePrize)});
});

}  // namespace
}  // namespace sample
