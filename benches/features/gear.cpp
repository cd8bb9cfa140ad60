// The runes that the hero window lists for one slot.
#include "benches/measure.h"
#include "items/runes/rune_rules.h"
#include "sample/server/items/runes.h"
#include "sample/walks/support/play.h"

static const Bench gearBench("gear", [] {
    sample::Play play;
    play.signIn();
    sample::Runes runes;
    for (int i = 0; i < 2000; ++i) runes.make(5001 + i % 8, 1 + i % 6, 1 + i * 7 % 5);
    // The loop ends only when it meets end() exactly, so the number of runes has to be a multiple
    // of 200. The 2,000 go out in ten messages.
    for (auto from = runes.all.begin(); from != runes.all.end(); from += 200)  // too many for one message
        play.receive(NFMsg::LoadRuneAck{.runes = {from, from + 200}});
    NFMsg::QueryRuneSetsAck sets;
    for (std::size_t i = 0; i < 60; ++i) {
        // Every sixth rune opens a new set: 60 runes fill ten sets, and rune 6 starts the one with
        // index 2. Rune 0 opens the first, so back() below has a set to refer to.
        if (i % 6 == 0) sets.sets.push_back({.index = int(i / 6) + 1});
        sets.sets.back().runes.push_back(runes.all[i].id);
    }
    play.receive(sets);
    report("gear.runes_listed", double(game::RunesForSlot(1, {}).size()), "runes");
    report("gear.slot_list_2000_runes", medianMs(51, [] { game::Padded(game::RunesForSlot(1, {}), 5); }), "ms");
});
