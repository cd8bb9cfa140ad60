// Saved formations, and the levels of lineups. What can't be paid has no answer.
#include "sample/server/design_rows.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/levels.h"
#include "sample/server/rivals.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "sample/server/tasks/tasks.h"
#include "sample/server/veteran.h"
#include "schema/formation.wire.h"
#include "schema/hero.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/lineup_rows.wire.h"

namespace sample {
namespace {

using game::AttributeName;

const Answer<NFMsg::FormationSetReq> saveFormation([](Session& session, const NFMsg::FormationSetReq& request) {
    if (!request.formation || request.formation->idx < 1) return;
    auto& saved = session.player->of<PlayerState>().formations;
    const auto old = std::ranges::find(saved, request.formation->idx, &NFMsg::MsgFormation::idx);
    (old == saved.end() ? saved.emplace_back() : *old) = *request.formation;
    session.send(NFMsg::FormationAck{.formation = request.formation});
});

const Answer<NFMsg::FormationIndexReq> chooseFormation([](Session& session, const NFMsg::FormationIndexReq& request) {
    using enum AttributeName;
    static const std::map<int, AttributeName> byKind = {
        {0, arena_atk_formation},    {1, arena_def_formation},       {2, adventure_formation},   {3, friend_formation},
        {4, peak_formation},         {5, christmas_formation},       {6, competition_formation}, {7, silent_formation},
        {8, origin_formation_index}, {12, endless_journey_formation}};
    if (byKind.contains(request.type)) Stock(session).set(byKind.at(request.type), request.index);
});

const Answer<NFMsg::UnlockArrayReq> buyFormation([](Session& session, const NFMsg::UnlockArrayReq&) {
    Stock stock(session);
    const auto* slot = row<game::ArraryPosData>(stock.get(AttributeName::array_pos_count) + 1);
    if (slot && stock.pay(slot->priceType == 1 ? AttributeName::gold : AttributeName::money, slot->price))
        stock.set(AttributeName::array_pos_count, slot->id);
});

void sendFormationOf(Session& session, std::int64_t player, int index) {
    const std::optional<Rival> known = anyPlayer(session, player);
    const Rival& other = known ? *known : rival(1);
    NFMsg::QueryPlayerFormatnionAck shown{.id = player,
                                          .player = other.name,
                                          .icon = other.head,
                                          .level = other.level,
                                          .kigndom = kingdomOf(session, other.id).name,
                                          .index = index};
    const auto show = [&shown](const NFMsg::MsgPartner& hero, int pos) {
        shown.formation.push_back({.patnerid = hero.configID, .star = hero.star, .level = hero.level, .pos = pos});
    };
    if (player != session.player->id)
        for (const NFMsg::MsgPartner& hero : other.heroes) show(hero, hero.formation);
    else
        for (const NFMsg::MsgFormation& own : session.player->of<PlayerState>().formations)
            for (const NFMsg::MsgFormationPos& place : own.pos)
                if (const auto* hero = Heroes(session).find(place.partnerid); hero && own.idx == index)
                    show(*hero, place.pos);
    const LineupLevels levels = player == session.player->id ? session.player->of<LineupLevels>() : LineupLevels();
    for (const game::LineupData& lineup : rows<game::LineupData>())
        shown.lineup.push_back({.configID = lineup.id, .level = levels.of(lineup.id)});
    session.send(shown);
}

const Answer<NFMsg::QueryPlayerFormatnionReq> showFormation([](Session& session, const auto& request) {
    sendFormationOf(session, request.player, request.idx);
});
const Answer<NFMsg::QueryPlayerArenaDefFormationReq> showDefence([](Session& session, const auto& request) {
    sendFormationOf(session, request.player, 1);
});

// ---- lineups

const Veteran lineupMaterials([](Player& player, const Clock&) { player.of<PlayerState>().own(3021, 20); });

const Loading lineupLevels([](Session& session) {
    NFMsg::LoadLineUpAck all;
    for (const auto& [lineup, level] : session.player->of<LineupLevels>().raised)
        all.lineups.push_back({.configID = lineup, .level = level});
    session.send(all);
});

const Answer<NFMsg::LineupLevelUpReq> raiseLineup([](Session& session, const NFMsg::LineupLevelUpReq& request) {
    const auto* lineup = row<game::LineupData>(request.configId);
    if (!lineup) return;
    int& level = session.player->of<LineupLevels>().raised.try_emplace(lineup->id, 1).first->second;
    const auto* cost = level < lineup->maxLevel ? row<game::LineupPropertyData>(lineup->id * 100 + level) : nullptr;
    if (!cost || !Stock(session).pay(amounts(cost->needItem), cost->needGold)) return;
    session.send(NFMsg::LineupAck{.lineup = NFMsg::MsgLineup{.configID = lineup->id, .level = ++level}});
    countDeed(session, Deed::RaiseLineup);
});

}  // namespace
}  // namespace sample
