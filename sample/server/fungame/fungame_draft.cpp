// The FunGame arena up to its fights: signing up, heroes, skills, formations. Offers come in turn, whatever the
// chances.
#include "sample/server/fungame/fungame.h"
#include "sample/server/new_day.h"
#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "schema/tables/fungame_rows.wire.h"

namespace sample {
namespace {

const game::FunCompetitionParamData& funGameTerms() { return rows<game::FunCompetitionParamData>().front(); }

void beginFunGameDay(FunGame& own) {
    own.all.shop_count = funGameTerms().pubFreeCount;
    own.all.shop_money_count = funGameTerms().pubBuyCount;
    own.all.train_count = funGameTerms().skillFreeCount;
    own.all.today_count = funGameTerms().combatFreeCount;
}

const Answer<NFMsg::FunGameReq> funGameState([](Session& session, const NFMsg::FunGameReq&) {
    const FunGame& own = FunGame::of(session);
    if (own.signedUp) return session.send(own.all);
    session.send(NFMsg::FunGameSignStageAck{.start_time = own.all.start_time, .end_time = own.all.end_time});
});

const Loading funGameAtSignIn([](Session& session) {
    // When it gets this, the client must know the time.
    if (FunGame::of(session).signedUp) session.later(0, [](Session& now) { now.send(FunGame::of(now).all); });
});

const Answer<NFMsg::FunGameSignReq> signUpForFunGame([](Session& session, const NFMsg::FunGameSignReq&) {
    FunGame& own = FunGame::of(session);
    if (std::exchange(own.signedUp, true)) return;
    own.all.point = 100;
    own.all.rank = rivalCount - 1;
    beginFunGameDay(own);
    session.send(NFMsg::FunGameSignAck{});
});

// ---- heroes

void sendHeroOffer(Session& session, FunGame& own) {
    constexpr int firstHero = 1001, heroKinds = 16, slots = 5;
    if (own.heroOffer.empty()) {
        for (int slot = 0; slot < slots; ++slot)
            own.heroOffer.push_back(firstHero + (own.heroOffers * slots + slot) * 7 % heroKinds);
        ++own.heroOffers;
    }
    session.send(NFMsg::FunGameShopQueryAck{own.heroOffer, own.all.shop_count, own.all.shop_money_count});
}

const Answer<NFMsg::FunGameShopQueryReq> heroOffer([](Session& session, const NFMsg::FunGameShopQueryReq&) {
    sendHeroOffer(session, FunGame::of(session));
});

const Answer<NFMsg::FunGameShopRefreshReq> nextHeroOffer([](Session& session, const NFMsg::FunGameShopRefreshReq&) {
    FunGame& own = FunGame::of(session);
    if (own.all.shop_count > 0) {
        --own.all.shop_count;
    } else {
        if (own.all.shop_money_count < 1) return;
        const int price =
            numbers(funGameTerms().pubBuyCost).at(std::size_t(funGameTerms().pubBuyCount - own.all.shop_money_count));
        if (!Stock(session).pay(game::AttributeName::money, price)) return;
        --own.all.shop_money_count;
    }
    own.heroOffer.clear();
    sendHeroOffer(session, own);
});

const Answer<NFMsg::FunGameShopBuyReq> draftHero([](Session& session, const NFMsg::FunGameShopBuyReq& request) {
    FunGame& own = FunGame::of(session);
    const auto slot = std::ranges::find(own.heroOffer, request.shopPos);
    if (slot == own.heroOffer.end() || std::ranges::count(own.heroOffer, 0) > 0) return;
    own.all.partner_list.push_back({.config = std::exchange(*slot, 0)});
    session.send(NFMsg::FunGameShopBuyAck{.partner = request.shopPos});
});

const Answer<NFMsg::FunGameArrayReq> placeDraftedHeroes([](Session& session, const NFMsg::FunGameArrayReq& request) {
    NFMsg::FunGameAck& all = FunGame::of(session).all;
    (request.attack ? all.attack : all.defense) = request.pos;
    session.send(NFMsg::FunGameArrayAck{request.attack, request.pos});
});

// ---- skills

const Answer<NFMsg::FunGameTrainQueryReq> skillOffer([](Session& session, const NFMsg::FunGameTrainQueryReq&) {
    FunGame& own = FunGame::of(session);
    const int first = 101 + 3 * int(own.all.skill_list.size());
    if (own.all.train_count > 0) own.skillOffer = {first, first + 1, first + 2};
    session.send(NFMsg::FunGameTrainQueryAck{own.skillOffer, own.all.train_count});
});

const Answer<NFMsg::FunGameTrainSelectReq> draftSkill([](Session& session,
                                                         const NFMsg::FunGameTrainSelectReq& request) {
    FunGame& own = FunGame::of(session);
    if (std::ranges::count(own.skillOffer, request.config) == 0) return;
    own.skillOffer.clear();
    const int index = int(own.all.skill_list.size()) + 1;
    own.all.skill_list.push_back({.config = request.config, .idx = index});
    session.send(NFMsg::FunGameTrainSelectAck{request.config, --own.all.train_count, index});
});

const Answer<NFMsg::FunGameUseReq> useDraftedSkill([](Session& session, const NFMsg::FunGameUseReq& request) {
    for (NFMsg::MsgFunGameInfo& skill : FunGame::of(session).all.skill_list)
        if (skill.idx == request.idx) {
            skill.used = request.isused != 0;
            session.send(NFMsg::FunGameUseAck{.thing = skill});
        }
});

const NewDay newChallenges([](Session& session, bool) {
    if (FunGame& own = session.player->of<FunGame>(); own.signedUp) beginFunGameDay(own);
});

}  // namespace

FunGame& FunGame::of(Session& session) {
    FunGame& own = session.player->of<FunGame>();
    if (own.all.start_time == 0) own.all.start_time = session.clock().today();
    own.all.end_time = own.all.start_time + 5 * Clock::day;
    return own;
}

}  // namespace sample
