// Ten against ten, with every effect there is, through the whole client without a screen.
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "benches/measure.h"
#include "tests/battle/play/playback/staged_battle.h"

namespace {

struct FirstActionRound : Korvane::KorListener {
    void actionCombatRound(Korvane::KorCombat& combat, const Korvane::Rounds& rounds) override {
        // Once a round with infos is stored, later ones are ignored. A round that gave none is
        // replaced by the next.
        if (ack.infos.empty()) ack = game::NewKorCombatRoundAck(combat, rounds);
    }
    NFMsg::KorCombatRoundAck ack;
};

const Bench playbackBench("playback", [] {
    sample::Play client;
    client.signIn();
    const game::DressedTables tables(1);
    const game::StagedBattle::Setting setting{.shape = {.abilities = 4, .cards = 0, .rounds = 2, .toughness = 3}};
    // Declared before the battles and so destroyed after them, as the rehearsal is given a
    // reference to it.
    FirstActionRound round;
    // Two battles from the same setting: the rehearsal runs only to fill round.ack, and the other
    // is the one served to the client.
    game::StagedBattle rehearsal(client, tables, setting), battle(client, tables, setting);
    rehearsal.combat.listen(round);
    rehearsal.Replay();
    battle.Serve();
    client.window<game::BattleWindow>();

    game::BattleFieldController& field = game::BattleFieldController::Inst();
    const auto build = [&] {
        // Feeds the same recorded round in again and again. Cancelling after each one keeps
        // performances from piling up over the 30 repeats.
        field.OnMainBattleRound(round.ack);
        field.CancelPerform();
    };
    report("playback.build_round", medianMs(30, build), "ms");
    battle.Resynchronise();
    // Frames are timed only once the first entry of afterRounds is there, so waiting for it is not
    // counted.
    client.until([&] { return !battle.afterRounds.empty(); });
    report("playback.frame", medianMs(300, [&] { client.frames(); }), "ms");
});

}  // namespace
