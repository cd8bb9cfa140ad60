// The city: its events, its champion, and the gifts of its people.
#include "sample/server/city/city.h"

#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/player.wire.h"
#include "schema/tables/city_rows.wire.h"

namespace sample {

// The question is asked once, while the player's data loads. `waits` is a plain function pointer,
// so a lambda given here cannot capture anything.
RedDot::RedDot(game::CityEventType dot, bool (*waits)(Session&))
    : Loading([dot, waits](Session& session) {
          if (waits(session)) session.send(NFMsg::NewMsgQueryAck{int(dot)});
      }) {}

namespace {

const Veteran standingEvents([](Player& player, const Clock&) {
    for (const auto type : {game::CityEventType::Silent, game::CityEventType::FunGame})
        player.of<CityEvents>().list.push_back({.type = int(type)});
});

const Loading cityNews([](Session& session) {
    session.send(NFMsg::EventQueryAck{session.player->of<CityEvents>().list});
    // Only filled in here, not sent: the champion's id, name and picture come from the first
    // rival.
    NFMsg::LoadUserEndAck& end = session.player->of<PlayerState>().end;
    end.arena_top_id = rival(1).id;
    end.arena_top_name = rival(1).name;
    end.arena_top_icon = rival(1).head;
});

const Answer<NFMsg::NpcRewardReq> npcGift([](Session& session, const NFMsg::NpcRewardReq& request) {
    const auto* npc = row<game::NPCData>(request.config);
    Stock stock(session);
    NFMsg::LoadUserEndAck& end = stock.state.end;
    // Two masks with a bit for each person: npc_flag says whose gift is open, npc_reward whose is
    // taken. Person 3 is bit 3, the value 8.
    if (!npc || !(end.npc_flag >> npc->id & 1) || end.npc_reward >> npc->id & 1) return;
    stock.giveReward(npc->reward);
    // Marks the gift as taken in the state and passes on the whole new mask, not the single bit.
    stock.set(game::AttributeName::npc_reward, end.npc_reward |= 1 << npc->id);
});

}  // namespace
}  // namespace sample
