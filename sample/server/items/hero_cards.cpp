// Hero cards: raising them, and moving them between the bag and the heroes' grids.
#include "sample/server/hero/heroes.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/gear.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace sample {
namespace hero_cards {

int& cardIn(NFMsg::MsgPartner& hero, int grid) {
    const auto held = std::ranges::find(hero.partnercards, grid, &NFMsg::MsgPartnerCard::grid);
    return (held != hero.partnercards.end() ? *held : hero.partnercards.emplace_back(NFMsg::MsgPartnerCard{grid}))
        .configid;
}

// Gives what was there.
int put(Session& session, NFMsg::MsgPartner& hero, int grid, int card) {
    session.send(NFMsg::PCReplaceAck{.grid = grid, .config = card, .partnerid = hero.id});
    const int old = std::exchange(cardIn(hero, grid), card);
    std::erase_if(hero.partnercards, [](const NFMsg::MsgPartnerCard& one) { return one.configid == 0; });
    return old;
}

const Veteran someCards([](Player& player, const Clock&) { player.of<PlayerState>().own(6057, 3); });

const Answer<NFMsg::PCUpStarReq> raise([](Session& session, const NFMsg::PCUpStarReq& request) {
    const auto* card = row<game::BagItemData>(request.configid);
    const auto* recipe = card ? row<game::BagCombinData>(card->nextCombin) : nullptr;
    Stock stock(session);
    if (!recipe || !stock.pay({{card->id, 3}}, recipe->needGold)) return;
    stock.give(card->nextCombin, 1);
    session.send(NFMsg::PCUpStarAck{.config = card->nextCombin});
});

const Answer<NFMsg::PCReplaceReq> replace([](Session& session, const NFMsg::PCReplaceReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner* hero = heroes.find(request.partnerid);
    if (!hero || (request.configid != 0 && !heroes.stock.pay({{request.configid, 1}}))) return;
    if (const int old = put(session, *hero, request.grid, request.configid)) heroes.stock.give(old, 1);
    if (request.configid != 0) countDeed(session, Deed::PutCardInGrid);
});

const Answer<NFMsg::PCReplaceOtherReq> swap([](Session& session, const NFMsg::PCReplaceOtherReq& request) {
    Heroes heroes(session);
    NFMsg::MsgPartner *hero = heroes.find(request.partnerid), *other = heroes.find(request.partneridother);
    if (!hero || !other) return;
    put(session, *other, request.gridother, put(session, *hero, request.grid, cardIn(*other, request.gridother)));
});

}  // namespace hero_cards
}  // namespace sample
