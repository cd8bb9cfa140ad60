// A busy frame of the battle screen without drawing: 20 head bars, 30 hit texts on their way, 8 cards.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/hurt_data.h"
#include "battle/play/screen/battle_window.h"
#include "benches/measure.h"
#include "sample/walks/support/play.h"
#include "schema/battle.wire.h"

namespace {

const Bench battleScreenBench("battle_screen", [] {
    NFMsg::KorCombatInfo combat{.combatID = 7, .configID = 101};
    combat.teams = {{.id = sample::Play::player01, .players = {{.id = sample::Play::player01}}},
                    {.id = -1, .players = {{.id = -1}}}};
    // Fighters 0 to 9 go to the first team and 10 to 19 to the second. Their positions are the
    // even numbers from 0 to 38, so no two share one.
    for (int i = 0; i < 20; ++i)
        combat.teams[i / 10].players[0].soldiers.push_back(
            {.soldierID = i + 1, .configID = 1001, .combatPos = 2 * i, .hp = 50, .maxhp = 100});
    for (int i = 0; i < 8; ++i) combat.teams[0].players[0].skills.push_back({.id = i + 1, .configID = 101});
    sample::Play client;
    client.signIn();
    client.receive(NFMsg::KorCombatAck{combat});
    game::BattleWindow& window = client.window<game::BattleWindow>();
    client.seconds(2);

    const game::BattleFieldController& field = game::BattleFieldController::Inst();
    std::vector<engine::Object*> points;
    for (int i = 0; i < 30; ++i)
        window.ShowHurt(points.emplace_back(&engine::create("point")), field.GetBattleCamera(), {.hurtValue = 1234},
                        1e6f);
    // The models move along with the points of the hit texts, so whatever follows either of them
    // has a new position to follow in each frame.
    for (const auto& actor : field.actorTab()) points.push_back(actor->Model());
    float step = 0.01f;
    const auto frame = [&] {
        for (engine::Object* point : points) point->setPosition(point->position() + step);
        // The step changes its sign after each frame: everything goes 0.01 forward and then back,
        // and does not drift away however many frames are timed.
        step = -step;
        client.frames();
    };
    // This has to be taken while the window is open. The same frame is timed again after Close(),
    // and the difference is the window's share: 0.9 ms before and 0.3 ms after would report 0.6.
    const double whole = medianMs(300, frame);
    window.Close();
    report("battle_screen.frame", whole - medianMs(300, frame), "ms");  // what the window adds to a frame
});

}  // namespace
