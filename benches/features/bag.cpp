// One rebuild of the bag's grid, as after every change of the bag.
#include "benches/measure.h"
#include "doors/items.h"
#include "items/bag/bag_window.h"
#include "sample/server/items/runes.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/play.h"

static const Bench bagBench("bag", [] {
    sample::Play play;
    auto& items = play.player().of<sample::PlayerState>().items;
    items.clear();
    // Seven and 40 share no factor, so the stacks go through all 40 ids from 3001 to 3040, 25
    // stacks for each, with neighbours of different kinds.
    for (int i = 0; i < 1000; ++i) items.push_back({.id = i + 1, .configID = 3001 + i * 7 % 40, .num = i + 1});
    auto& runes = play.player().of<sample::Runes>();
    runes.all.clear();
    for (int i = 0; i < 300; ++i) runes.make(5001 + i % 8, 1 + i % 6, 1 + i * 7 % 5);
    play.signIn();

    for (const auto& [tab, name] :
         {std::pair(game::BagItemType::mat, "bag_1000_stacks"), std::pair(game::BagItemType::rune, "bag_300_runes")}) {
        game::Door::OpenBag(tab);
        // Lets the opening finish first, so that only the rebuild is timed.
        play.seconds(1);
        auto& bag = play.window<game::BagWindow>();
        report(name, medianMs(51, [&] { bag.RefreshScroll(); }), "ms");
    }
});
