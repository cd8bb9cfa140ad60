#include "sample/server/player_state.h"

#include "sample/server/session.h"
#include "schema/bag.wire.h"
#include "schema/formation.wire.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/mercenary.wire.h"
#include "schema/player.wire.h"
#include "schema/tutorial.wire.h"

namespace sample {

PlayerState::PlayerState() {
    user.name = "Test";
    user.level = 30;
    user.exp = 700;
    user.gold = 100000;
    user.money = 500;
    user.vp = 96;
    user.head = 100001;  // the first avatar in the first frame
    user.area = 1;
    user.mercenary_level = 5;  // of the runs won
    user.guide = "31|127";     // past the tutorials of the first day
    user.ad_level = 10000 + 100 + 1;
    user.ad_formation = user.arena_atk_formation = user.arena_def_formation = 1;
    NFMsg::MsgFormation first{.idx = 1, .name = "First"};
    for (int i = 0; i < 3; ++i) {
        const int id = 1 + i;
        auto& hero = partners.emplace_back();
        hero.id = id;
        hero.configID = 1001 + i;
        hero.level = 20;
        hero.star = 3;
        hero.formation = -1;
        for (const int ability : {3 * i + 1, 3 * i + 2})
            hero.ability.push_back({.id = ability, .configID = ability, .level = 1});
        first.pos.push_back({.pos = 1 + i, .partnerid = id, .hprate = 10000});
    }
    formations.push_back(first);
    items.push_back({.id = 1, .configID = 15, .num = 50});
    // For a star, a bond, a transfer and a dismissal.
    for (const auto& [item, count] : {std::pair(2001, 90), std::pair(3016, 10), std::pair(8, 1), std::pair(6, 1)})
        items.push_back({.id = std::int64_t(items.size()) + 1, .configID = item, .num = count});
}

namespace {

// Heroes come before what they wear.
const Loading things([](Session& session) {
    auto& state = session.player->of<PlayerState>();
    state.user.idAcconut = session.player->id;
    session.send(state.user);
    session.send(NFMsg::LoadItemAck{.items = state.items});
    session.send(NFMsg::LoadPartnerAck{.partners = state.partners});
    session.send(NFMsg::LoadEquipAck{.equips = state.equips});
    session.send(NFMsg::LoadFormationAck{.formations = state.formations});
});

const Answer<NFMsg::QueryMercemaryReq> mercenary([](Session& session, const NFMsg::QueryMercemaryReq&) {
    session.send(NFMsg::QueryMercemaryAck{});
});
const Answer<NFMsg::ChangeMapRep> changeMap([](Session&, const NFMsg::ChangeMapRep&) {});
const Answer<NFMsg::GuideReq> guide([](Session& session, const NFMsg::GuideReq& request) {
    session.player->of<PlayerState>().user.guide = request.info;
    session.send(NFMsg::GuideAck{.guide = request.info});
});

}  // namespace
}  // namespace sample
