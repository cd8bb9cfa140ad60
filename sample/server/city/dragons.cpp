// The dragons. One waits for each player at his first sign-in; more come from the ticket shop.
#include "sample/server/city/dragons.h"

#include "sample/server/battle/battles.h"
#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "schema/chat.wire.h"
#include "schema/tables/city_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace sample {
namespace {

// A dragon's strength is counted in ten-thousandths, like the hit points of a fighter.
constexpr int dragonCombat = 24, wholeDragon = 10000;
enum DragonLog { summoned = 1, fought = 2, killed = 3 };

// The last row of the table holds the rules; the table must not be empty.
const game::WorldBossParamData& dragonRules() { return rows<game::WorldBossParamData>().back(); }

// The pointer leads into the player's list, so it must not be kept over a removal or a wait. Code
// that runs later keeps the id and looks again.
Dragons::Dragon* findDragon(Session& session, std::int64_t id) {
    auto& all = session.player->of<Dragons>().all;
    const auto found = std::ranges::find(all, id, [](const Dragons::Dragon& one) { return one.state.id; });
    return found == all.end() ? nullptr : &*found;
}

void sendDragons(Session& session) {
    NFMsg::SinGragonTownAck town;
    for (const auto& dragon : session.player->of<Dragons>().all) town.pos.push_back({dragon.state.id, dragon.pos});
    session.send(town);
}

void removeDragon(Session& session, std::int64_t id) {
    // The client hears of it only if a dragon was really removed, so the timer of one that was
    // killed earlier passes in silence.
    if (std::erase_if(session.player->of<Dragons>().all, [id](const auto& one) { return one.state.id == id; }))
        session.send(NFMsg::RemoveSinGragonAck{id});
}

Dragons::Dragon& summonDragon(Session& session, int pos, std::int64_t at, const std::string& by) {
    Dragons::Dragon& dragon = session.player->of<Dragons>().summon(pos, at, by);
    // The delay runs to close_time and not for a full stay, so a dragon summoned in the past
    // leaves sooner. The id is captured because the dragon may be gone by then.
    session.later(double(dragon.state.close_time - session.clock().now()),
                  [id = dragon.state.id](Session& later) { removeDragon(later, id); });
    return dragon;
}

const Loading firstDragon([](Session& session) {
    // The exchange returns the old value and sets the mark at once, so this dragon comes a single
    // time.
    if (!std::exchange(session.player->of<Dragons>().came, true)) {
        std::int64_t at = session.clock().now() - 40 * Clock::minute;
        NFMsg::SinGragonAck& state = summonDragon(session, 1, at, rival(2).name).state;
        // Makes up a past for it: three rivals fought 31, 22 and 13 minutes ago, and their 620,
        // 380 and 250 leave it 8750 of 10000.
        for (const auto& [who, damage] : {std::pair(2, 620), std::pair(5, 380), std::pair(9, 250)}) {
            state.combats.push_back({at += 9 * Clock::minute, rival(who).name, damage, fought});
            state.hprate -= damage;
        }
    }
    sendDragons(session);
});

const Answer<NFMsg::SinGragonQueryReq> dragonState([](Session& session, const NFMsg::SinGragonQueryReq& request) {
    if (const auto* dragon = findDragon(session, request.id)) session.send(dragon->state);
});

const Answer<NFMsg::SinGragonOpenReq> summonDragons([](Session& session, const NFMsg::SinGragonOpenReq&) {
    constexpr int hasAppeared = 410699, dragonModel = 107;
    const auto& offers = rows<game::TicketShopData>();
    const auto offer = std::ranges::find(offers, 1, &game::TicketShopData::isBoss);
    Stock stock(session);
    // While one dragon is left no others can be summoned. This stands before the payment, so a
    // refusal costs no tickets.
    if (!session.player->of<Dragons>().all.empty() || offer == offers.end()) return;
    if (!stock.pay(game::AttributeName::ticket, offer->price)) return;
    // One price brings three dragons, one for each place.
    for (const int pos : {1, 2, 3}) summonDragon(session, pos, session.clock().now(), stock.state.user.name);
    countDeed(session, Deed::SummonDragons);
    sendDragons(session);
    session.send(NFMsg::MessageNoticeAck{.lanid = hasAppeared, .param = {std::to_string(dragonModel)}, .count = 1});
});

// It meets each player whole. What he takes from it there counts a quarter against what all must take together.
void endDragonFight(Session& session, std::int64_t id, const Outcome& outcome) {
    Dragons::Dragon* dragon = findDragon(session, id);
    // The dragon may have left while the fight went on. The client still gets an answer, but
    // without damage or reward.
    if (!dragon) return session.send(NFMsg::SinGragonCombatEndAck{.id = id});
    NFMsg::SinGragonAck& state = dragon->state;
    const auto shares = outcome.hpShares(1);
    // Side 1 is the dragon, and no share at all means that nothing is left of it. At 7000 left he
    // takes 3000 / 4 = 750; a full victory takes 2500, so a whole dragon needs at least four
    // fights. The result is at least 1 and at most what remains, which is above 0 for a dragon
    // still in the list.
    const int taken = std::clamp((wholeDragon - (shares.empty() ? 0 : shares.begin()->second)) / 4, 1, state.hprate);
    Stock stock(session);
    state.hprate -= taken;
    state.combats.push_back({session.clock().now(), stock.state.user.name, taken, state.hprate > 0 ? fought : killed});
    session.send(NFMsg::SinGragonCombatEndAck{id, taken, stock.giveReward(dragonRules().worldBossFightReward)});
    if (state.hprate > 0) return;
    // The final state goes out first, because removeDragon destroys what `state` refers to.
    session.send(state);
    removeDragon(session, id);
    // The killing blow earns this on top of the reward for the fight.
    session.send(NFMsg::SinGragonRewardAck{stock.giveReward(dragonRules().worldBossKillReward)});
}

const Answer<NFMsg::SinGragonCombatReq> fightDragon([](Session& session, const NFMsg::SinGragonCombatReq& request) {
    Dragons::Dragon* dragon = findDragon(session, request.id);
    const game::WorldBossParamData& rules = dragonRules();
    const std::int64_t now = session.clock().now();
    // left_count goes up with each fight, so it holds the fights used and is compared with the
    // limit.
    if (!dragon || dragon->state.left_count >= rules.worldBossCount) return;
    // combat_cd is the time when the last fight began; the pause is added here.
    if (now < dragon->state.combat_cd + rules.worldBossCombatCd) return;
    // Payment is the last check, so a fight that is refused for another reason costs no stamina.
    if (!Stock(session).pay(game::AttributeName::vp, rules.worldBossVp)) return;
    // Booked at the start, so the count and the pause hold while the fight is still running.
    ++dragon->state.left_count;
    dragon->state.combat_cd = now;
    fight(session,
          {.combat = dragonCombat,
           .first = playerSide(*session.player, request.formation),
           .second = mobSide(dragonCombat)},
          [id = request.id](Session& ended, const Outcome& outcome) { endDragonFight(ended, id, outcome); });
});

}  // namespace

// Only adds the dragon; summonDragon also sets the timer that takes it away. Its log opens with
// the summoning, at no damage, and ids count up within the player's own dragons.
Dragons::Dragon& Dragons::summon(int pos, std::int64_t now, const std::string& by) {
    return all.emplace_back(Dragon{pos,
                                   {.hprate = wholeDragon,
                                    .close_time = now + dragonRules().worldBossStay,
                                    .combats = {{now, by, 0, summoned}},
                                    .id = ++lastId}});
}

}  // namespace sample
