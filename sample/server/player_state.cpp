#include "sample/server/player_state.h"

#include <algorithm>

#include "player/team_manager.h"
#include "sample/server/session.h"
#include "schema/bag.wire.h"
#include "schema/formation.wire.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/player.wire.h"
#include "schema/tutorial.wire.h"

namespace sample {

PlayerState::PlayerState() {
    user.signCount = user.signFlag = 1;  // or every story would begin with the sign-in calendar
    user.name = "Test";
    user.level = 30;
    user.exp = 700;
    user.gold = 100000;
    user.money = 500;
    user.vp = 96;
    user.head = 100001;  // the first avatar in the first frame
    user.area = 1;
    user.mercenary_level = 5;       // of the runs won
    user.guide = "31|127|154|312";  // past the tutorial
    user.ad_level = 10000 + 100 + 1;
    user.market_pos_count = 5;
    user.flag = int(game::TeamFlag::buyPartner);  // nobody sells the hero packs here
    end.npc_flag = 0b1111110;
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

PlayerState::~PlayerState() = default;

int& PlayerState::attribute(game::AttributeName name) {
    using enum game::AttributeName;
    switch (name) {
        case money: return user.money;
        case gold: return user.gold;
        case vp: return user.vp;
        case g_coin: return user.g_coin;
        case honor: return user.honor;
        case ticket: return user.ticket;
        case card_point: return user.card_point;
        case soul_point: return user.soul_point;
        case level: return user.level;
        case exp: return user.exp;
        case head: return user.head;
        case flag: return user.flag;
        case mercenary_time: return user.mercenary_time;
        case mercenary_level: return user.mercenary_level;
        case mercenary_endless_level: return user.mercenary_endless_level;
        case adventure_formation: return user.ad_formation;
        case silent_formation: return user.silent_formation;
        case arena_atk_formation: return user.arena_atk_formation;
        case arena_def_formation: return user.arena_def_formation;
        case friend_formation: return user.friend_formation;
        case peak_formation: return user.peak_formation;
        case adventure_level: return user.ad_level;
        case adventure_diff_level: return user.ad_diff_level;
        case adventure_hell_level: return user.ad_hell_level;
        case adventure_story: return user.adventure_story;
        case market_pos_count: return user.market_pos_count;
        case sign_count: return user.signCount;
        case sign_flag: return user.signFlag;
        case array_pos_count: return user.array_pos_count;
        case skill_card_flag: return user.skill_card_flag;
        case skill_card_now: return user.skill_card_now;
        case battle_pass_exp: return user.battle_pass_exp;
        case battle_pass_level: return user.battle_pass_level;
        case battle_pass_reward: return user.battle_pass_reward;
        case battle_pass_brave_reward: return user.battle_pass_brave_reward;
        case bind_recommend_game: return user.bind_games;
        default: return attributes[name];
    }
}

void PlayerState::own(int item, int count) {
    NFMsg::MsgItem& held = stack(item);
    held.num = std::max(held.num, count);
}

NFMsg::MsgItem& PlayerState::stack(int item) {
    if (const auto found = std::ranges::find(items, item, &NFMsg::MsgItem::configID); found != items.end())
        return *found;
    std::int64_t last = 0;
    for (const NFMsg::MsgItem& one : items) last = std::max(last, one.id);
    items.push_back({.id = last + 1, .configID = item, .num = 0});
    return items.back();
}

namespace {

// Heroes come before what they wear.
const Loading things(Loading::first, [](Session& session) {
    auto& state = session.player->of<PlayerState>();
    state.user.idAcconut = session.player->id;
    session.send(state.user);
    session.send(NFMsg::LoadItemAck{.items = state.items});
    session.send(NFMsg::LoadPartnerAck{.partners = state.partners});
    session.send(NFMsg::LoadEquipAck{.equips = state.equips});
    session.send(NFMsg::LoadFormationAck{.formations = state.formations});
    for (const auto& [name, value] : state.attributes)
        session.send(NFMsg::UserAttrAck{.id = session.player->id, .attr = int(name), .value = value});
});

const Answer<NFMsg::ChangeMapRep> changeMap([](Session& session, const NFMsg::ChangeMapRep& request) {
    session.player->of<PlayerState>().end.map_type = request.map;
});
const Answer<NFMsg::GuideReq> guide([](Session& session, const NFMsg::GuideReq& request) {
    session.player->of<PlayerState>().user.guide = request.info;
    session.send(NFMsg::GuideAck{.guide = request.info});
});

}  // namespace
}  // namespace sample
