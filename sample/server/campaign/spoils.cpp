/*
 * Hands out rows of rewards and adds what they leave to the caller: experience for the team and
 * for the heroes of the campaign's formation. giveSpoils sums the experience over the rows first,
 * then books it once and returns the totals for the answer.
 */
#include "sample/server/campaign/spoils.h"

#include "sample/server/hero/heroes.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/player_rows.wire.h"

namespace sample {

namespace {

using game::AttributeName;

void gainTeamExp(Stock& stock, int gained) {
    int exp = stock.get(AttributeName::exp) + gained, level = stock.get(AttributeName::level), stamina = 0;
    // Experience counts from the current level: if level 1 needs 100, 90 + 50 makes level 2 with
    // 40 left. One gain can pass several levels, each bringing stamina; at the last row it only
    // piles up.
    for (; row<game::TeamExpData>(level + 1) && exp >= row<game::TeamExpData>(level)->exp; ++level) {
        exp -= row<game::TeamExpData>(level)->exp;
        stamina += row<game::TeamExpData>(level + 1)->rewardVp;
    }
    stock.set(AttributeName::exp, exp);
    if (level != stock.get(AttributeName::level)) stock.set(AttributeName::level, level);
    stock.add(AttributeName::vp, stamina);
}

std::vector<std::int64_t> campaignHeroes(const PlayerState& state) {
    std::vector<std::int64_t> heroes;
    for (const NFMsg::MsgFormation& formation : state.formations)
        if (formation.idx == state.user.ad_formation)
            for (const NFMsg::MsgFormationPos& place : formation.pos) heroes.push_back(place.partnerid);
    return heroes;
}

}  // namespace

Spoils giveSpoils(Session& session, const std::vector<int>& rewards) {
    constexpr int goldItem = 70;
    Heroes heroes(session);
    Spoils spoils{.heroes = campaignHeroes(heroes.stock.state)};
    for (const int id : rewards) {
        const auto* reward = row<game::RewardData>(id);
        if (!reward) continue;
        spoils.gold += reward->gold;
        spoils.teamExp += reward->teamexp;
        spoils.heroExp += reward->exp;
        // Gold also comes back as an item; it is left out because spoils.gold has it.
        for (const NFMsg::MsgRewardItem& item : heroes.stock.giveReward(id))
            if (item.config != goldItem) spoils.items.push_back(item);
    }
    gainTeamExp(heroes.stock, spoils.teamExp);
    // Each hero gets the full sum, not a share; a place without an owned hero is skipped.
    for (const std::int64_t id : spoils.heroes)
        if (NFMsg::MsgPartner* hero = heroes.find(id)) heroes.gainExp(*hero, spoils.heroExp);
    return spoils;
}

}  // namespace sample
