// The sign-in of a player who has everything, and one changed number that 300 listeners wait for.
#include "benches/measure.h"
#include "content/loader_manager.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "model/item/icon_info.h"
#include "model/rows.h"
#include "net/msg_manager.h"
#include "net/msg_mgr.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "sample/content.h"
#include "schema/bag.wire.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/login.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

using namespace game;

// Builds the messages of a sign-in from the loaded tables, so the configurations must be there
// before the call. main handles them in the order of the returned list, with the end of loading
// last.
static std::vector<std::string> grownPlayer() {
    const auto kinds = LoaderManager::Instance->GetAllConfigData<PartnerData>();
    std::vector<int> items, gear, runes;
    for (const BagItemData& item : LoaderManager::Instance->GetAllConfigData<BagItemData>())
        (item.itemType < int(ItemSubType::EquipEnd) ? gear
         : item.itemType == int(ItemSubType::Rune)  ? runes
                                                    : items)
            .push_back(item.id);
    // Goes round the list, so a few kinds serve many ids: among 7 entries, 10 picks the one at
    // index 3. The list must not be empty, since the remainder by 0 is undefined.
    const auto pick = [](const std::vector<int>& from, std::int64_t i) { return from[std::size_t(i) % from.size()]; };

    NFMsg::LoadItemAck bag;
    for (int id = 1; id <= 1500; ++id) bag.items.push_back({.id = id, .configID = pick(items, id), .num = id});
    NFMsg::LoadPartnerAck heroes;
    for (int id = 1; id <= 500; ++id) {
        // With fewer kinds than heroes, several heroes share a kind but differ in id. The
        // abilities below are those of the hero's own kind.
        const PartnerData& kind = kinds[std::size_t(id) % kinds.size()];
        auto& hero = heroes.partners.emplace_back();
        hero.id = id;
        hero.configID = kind.id;
        hero.level = 3085;
        hero.star = 5;
        hero.awake_flag = 0xfff;
        for (const int ability : kind.protectAbilitys)
            hero.ability.push_back({.id = ability, .configID = ability, .level = 5});
    }
    NFMsg::LoadEquipAck worn;  // three pieces on each hero
    // Pieces 1, 501 and 1001 all go to hero 2, at positions 2, 1 and 3. They differ because 500
    // isn't a multiple of 3.
    for (int id = 1; id <= 1500; ++id)
        worn.equips.push_back(
            {.id = id, .pos = id % 3 + 1, .configID = pick(gear, id), .partnerid = id % 500 + 1, .level = 501});
    NFMsg::LoadRuneAck loaded;  // four on each
    // Runes 1, 501, 1001 and 1501 go to hero 2 with the types 1, 2, 3 and 4, as the division drops
    // the rest.
    for (int id = 1; id <= 2000; ++id)
        loaded.runes.push_back({.id = id,
                                .config = pick(runes, id),
                                .type = id / 500 + 1,
                                .partner = id % 500 + 1,
                                .quality = 5,
                                .property = {{.property = 1, .value = 50}, {.property = 3, .value = 5}}});
    return {wire::Serialize(NFMsg::UserAck{.idAcconut = 1, .name = "Test", .level = 80}),
            wire::Serialize(bag),
            wire::Serialize(heroes),
            wire::Serialize(worn),
            wire::Serialize(loaded),
            wire::Serialize(NFMsg::LoadUserEndAck{.time = 1})};
}

int main() {
    // The order matters: the source of the content, then the tables, then grownPlayer, which reads
    // them.
    sample::useContent();
    LoaderManager::Instance->StartLoadConfig();
    const engine::World world;
    const engine::LogCapture gapsOfTheSample;
    const std::vector<std::string> load = grownPlayer();

    MsgManager server;
    server.Init();
    int heroes = 0;
    // New managers in each run keep the heroes of one sign-in out of the next. Init and Clear are
    // part of the time, and the count is read before Clear.
    const double time = medianMs(11, [&] {
        TeamManager team;
        FunManager features;
        team.Init();
        features.Init();
        for (const std::string& message : load) MsgMgr::Instance().ProcessMsg(message);
        heroes = team.GetPartnerCount();
        features.Clear();
        team.Clear();
    });
    report("player_load", time, "ms");

    TeamManager team;
    team.Init();
    int heard = 0;
    for (int i = 0; i < 300; ++i) team.actionTeamPropertyChange.listen([&](AttributeName, int, int) { ++heard; });
    // Serialized once, so the runs below measure decoding and listeners, not encoding.
    const std::string change =
        wire::Serialize(NFMsg::UserAttrAck{.id = 0, .attr = int(AttributeName::honor), .value = 5});
    constexpr int times = 1000;
    // One message is too short to time well, so a run handles 1000. The median times 1000 gives
    // microseconds, and the division gives one message's share: 4 ms a run are 4 us each.
    report("player_attribute_to_300_listeners",
           medianMs(11,
                    [&] {
                        for (int i = 0; i < times; ++i) MsgMgr::Instance().ProcessMsg(change);
                    }) *
               1000 / times,
           "us");
    team.Clear();
    // Fails if heroes were lost or no listener was called, as the figures would then stand for
    // less work than they claim.
    return heroes == 500 && heard > 0 ? 0 : 1;
}
