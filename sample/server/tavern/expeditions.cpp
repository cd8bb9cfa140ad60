// Expeditions. Offers come in turn, and chances come true as often as they say. What can't be done has no answer.
#include "sample/server/hero/heroes.h"
#include "sample/server/new_day.h"
#include "sample/server/tasks/tasks.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/tavern_rows.wire.h"
#include "schema/tavern.wire.h"

namespace sample {
namespace {

using game::AttributeName;

// What is left of it counts for the next time.
class Chance {
public:
    bool comesTrue(int percent) {
        saved_ += std::min(percent, 100);
        const bool now = saved_ >= 100;
        saved_ %= 100;
        return now;
    }

private:
    int saved_ = 99;  // the first time is lucky
};

struct Expeditions {
    NFMsg::LoadExploreAck all;  // a slot runs while it has a finish time
    std::size_t dealt = 0;
    Chance success, twice;

    Expeditions() {
        for (int index = 1; index <= 6; ++index) all.explores.push_back(offer(index));
    }
    NFMsg::MsgExplore offer(int index) {
        const auto& table = rows<game::ExploreData>();
        const game::ExploreData& data = table[3 * dealt % table.size()];
        return {.index = index, .config = data.id, .career = int(dealt++ % 8) + 1, .reward = data.rewardID};
    }
};

NFMsg::MsgExplore* slotOf(Session& session, int index, bool running) {
    for (NFMsg::MsgExplore& slot : session.player->of<Expeditions>().all.explores)
        if (slot.index == index && (slot.finish_time != 0) == running) return &slot;
    return nullptr;
}

void setAway(Heroes& heroes, NFMsg::MsgPartner& hero, int slot, int made) {
    hero.explore_team_count = 100 * slot + made;
    heroes.tell(hero, AttributeName::explore_team_count, hero.explore_team_count);
}

// Returns who has come home.
std::vector<std::int64_t> bringHome(Heroes& heroes, int slot, int moreMade) {
    std::vector<std::int64_t> team;
    for (NFMsg::MsgPartner& hero : heroes.stock.state.partners)
        if (hero.explore_team_count / 100 == slot) {
            setAway(heroes, hero, 0, hero.explore_team_count % 100 + moreMade);
            team.push_back(hero.id);
        }
    return team;
}

// How often the reward is paid: the chances are those that the client shows.
int resultOf(Expeditions& own, const PlayerState& state, const NFMsg::MsgExplore& slot) {
    int success = 0, twice = rows<game::ExploreRefreshData>().front().exploreDoubleRate;
    for (const NFMsg::MsgPartner& hero : state.partners) {
        if (hero.explore_team_count / 100 != slot.index) continue;
        const auto& rates = *row<game::ExploreQualityData>(row<game::PartnerData>(hero.configID)->quality);
        success += rates.successRate;
        if (careerOf(hero.configID) == slot.career) twice += rates.doubleRate;
    }
    return own.success.comesTrue(success) ? 1 + own.twice.comesTrue(twice) : 0;
}

const NewDay restedHeroes([](Session& session, bool) {
    session.player->of<Expeditions>().all.refresh_count = 0;
    Heroes heroes(session);
    for (NFMsg::MsgPartner& hero : heroes.stock.state.partners)
        if (hero.explore_team_count % 100 > 0) setAway(heroes, hero, hero.explore_team_count / 100, 0);
});

void tellExpeditions(Session& session) { session.send(session.player->of<Expeditions>().all); }
const Loading expeditionsAtSignIn(tellExpeditions);
const Answer<NFMsg::ExploreQueryReq> listExpeditions([](Session& session, const NFMsg::ExploreQueryReq&) {
    tellExpeditions(session);
});

const Answer<NFMsg::ExploreRefreshReq> refreshExpeditions([](Session& session, const NFMsg::ExploreRefreshReq&) {
    Expeditions& own = session.player->of<Expeditions>();
    const game::ExploreRefreshData& terms = rows<game::ExploreRefreshData>().front();
    if (own.all.refresh_count >= terms.refreshCount) return;
    if (own.all.refresh_count > 0 && !Stock(session).pay(AttributeName::money, terms.needMoney)) return;
    ++own.all.refresh_count;
    for (NFMsg::MsgExplore& slot : own.all.explores)
        if (slot.finish_time == 0) slot = own.offer(slot.index);
    session.send(own.all);
});

const Answer<NFMsg::ExploreReq> sendHeroes([](Session& session, const NFMsg::ExploreReq& request) {
    Heroes heroes(session);
    NFMsg::MsgExplore* slot = slotOf(session, request.index, false);
    const auto isHome = [&](std::int64_t id) { return heroes.find(id) && heroes.find(id)->explore_team_count < 100; };
    if (!slot || request.partners.empty() || !std::ranges::all_of(request.partners, isHome)) return;
    for (const std::int64_t id : request.partners)
        setAway(heroes, *heroes.find(id), slot->index, heroes.find(id)->explore_team_count % 100);
    slot->finish_time = int(session.clock().now()) + row<game::ExploreData>(slot->config)->needTime;
    session.send(NFMsg::ExploreAck{.explore = *slot});
});

const Answer<NFMsg::ExploreCannelReq> recallHeroes([](Session& session, const NFMsg::ExploreCannelReq& request) {
    NFMsg::MsgExplore* slot = slotOf(session, request.index, true);
    if (!slot) return;
    Heroes heroes(session);
    bringHome(heroes, slot->index, 0);
    slot->finish_time = 0;
    session.send(NFMsg::ExploreAck{.explore = *slot});
});

const Answer<NFMsg::ExploreFinishReq> finishEarly([](Session& session, const NFMsg::ExploreFinishReq& request) {
    NFMsg::MsgExplore* slot = slotOf(session, request.index, true);
    if (!slot) return;
    const std::int64_t now = session.clock().now();
    const std::int64_t hours = (std::max<std::int64_t>(slot->finish_time - 2 - now, 0) + Clock::hour - 1) / Clock::hour;
    if (!Stock(session).pay(AttributeName::money, hours * rows<game::GameParamData>().front().exploreSpeedCost)) return;
    slot->finish_time = int(now) - 1;
    session.send(NFMsg::ExploreAck{.explore = *slot});
});

const Answer<NFMsg::ExploreAwardReq> collect([](Session& session, const NFMsg::ExploreAwardReq& request) {
    NFMsg::MsgExplore* slot = slotOf(session, request.index, true);
    if (!slot || slot->finish_time - 2 > session.clock().now()) return;
    Expeditions& own = session.player->of<Expeditions>();
    Heroes heroes(session);
    const int times = resultOf(own, heroes.stock.state, *slot);
    const NFMsg::ExploreAwardAck award{.reward = slot->reward,
                                       .result = times,
                                       .exp = row<game::ExploreData>(slot->config)->exp,
                                       .partners = bringHome(heroes, slot->index, 1)};
    for (const std::int64_t id : award.partners) heroes.gainExp(*heroes.find(id), award.exp);
    if (times > 0)
        heroes.stock.giveReward(award.reward, times);
    else
        heroes.stock.giveReward(rows<game::ExploreRefreshData>().front().failureReward);
    *slot = own.offer(slot->index);
    session.send(NFMsg::ExploreAck{.explore = *slot});
    session.send(award);
    countDeed(session, Deed::FinishExpedition);
});

const Answer<NFMsg::SetExplorePartnerReq> prefer([](Session& session, const NFMsg::SetExplorePartnerReq& request) {
    session.player->of<Expeditions>().all.partners = request.partners;
    session.send(NFMsg::SetExplorePartnerAck{.partners = request.partners});
});

}  // namespace
}  // namespace sample
