// The battle screen over a record that the test writes. No engine runs behind it: what the player does shows in what is
// sent. A cell is row + 5 * column:
//        column  1          3           4     6     7
//     row 0                                         14
//     row 1      3 mage
//     row 2      2 archer   1 warrior   11    12
//     row 3                             13
#pragma once
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/screen/battle_window.h"
#include "core/battle_type.h"
#include "model/rows.h"
#include "schema/battle.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "support/game.h"

namespace game {

// Fixture for the screen tests: the constructor fills a battle record, open() delivers it as
// received messages and deal() starts a turn. A test that wants another record changes combat,
// own() or other() before the first of these two calls, because the record goes out when the
// window opens.
struct BattleScreen : Game {
    static constexpr std::int64_t warrior = 1, archer = 2, mage = 3, nearest = 11, combatId = 7;
    static constexpr int combatRow = 101;
    static constexpr int heavySwing = 101, twinArrows = 102, ember = 103, powderTrap = 119, brightIdea = 121;  // cards

    BattleScreen() {
        // The side follows from the id: ids below nearest, 11, are the player's own and face
        // direction 0, the rest get soldierType 1 and direction 4.
        const auto fighter = [](std::int64_t id, int config, int cell, int range, int hp = 100) {
            const bool own = id < nearest;
            return NFMsg::MsgKorSoldier{.soldierID = id,
                                        .configID = config,
                                        .soldierType = !own,
                                        .combatPos = cell,
                                        .hp = hp,
                                        .maxhp = 100,
                                        .dir = own ? 0 : 4,
                                        .range = range};
        };
        combat.teams = {{.id = player01, .players = {{.id = player01, .name = "Rowan"}}},
                        {.id = -1, .players = {{.id = -1, .name = "Rival"}}}};
        own().soldiers = {fighter(warrior, 1001, 17, 1), fighter(archer, 1002, 7, 4), fighter(mage, 1003, 6, 4)};
        other().soldiers = {fighter(nearest, 5001, 22, 1), fighter(12, 5001, 32, 1), fighter(13, 5001, 23, 1, 40),
                            fighter(14, 5001, 35, 1)};
        setType(BattleType::arena);
    }
    NFMsg::MsgKorPlayer& own() { return combat.teams[0].players[0]; }
    NFMsg::MsgKorPlayer& other() { return combat.teams[1].players[0]; }
    // Writes into the table row itself, so whatever looks that row up afterwards sees the change.
    // The id has to exist already, since the result of the lookup is dereferenced.
    template <class Row> static Row& changed(int id) { return const_cast<Row&>(*row<Row>(id)); }
    static void setType(BattleType type) { changed<CombatData>(combatRow).battleType = int(type); }

    BattleWindow& open() {
        receive(NFMsg::KorCombatAck{combat});
        screen = &window<BattleWindow>();
        UNTIL(canTap(screen->timeScaleBtn));
        screen->SetTimeScale(0);
        receive(NFMsg::KorCombatStartAck{combatId});
        return *screen;
    }
    // His turn, with these cards. Their ids are 1, 2, ...
    void deal(std::vector<int> cards, int mp = 10) {
        if (!screen) open();
        NFMsg::KorTurnRoundAck turn{.combatID = combatId, .teamid = player01, .round = 1, .mp = {{player01, mp}}};
        // The size is read before the card is added, so the first card gets id 1.
        for (const int card : cards) turn.skills.push_back({.id = std::ssize(turn.skills) + 1, .configID = card});
        receive(turn);
        // Cards that none of the fighters can play are dropped from the hand, so at least one
        // playable card has to be dealt for this condition to come true. The extra second lets the
        // cards come to rest.
        UNTIL(!hand().Cards().empty());
        seconds(1);
    }

    static BattleFieldController& field() { return BattleFieldController::Inst(); }
    static BattleActor& actor(std::int64_t id) { return *field().GetBattleActor(id); }
    static Vec3 bodyOf(std::int64_t id) { return actor(id).GetPos(ActorPlace::center); }
    BattleSkillSelectUI& hand() { return *screen->skillUI; }
    BattleSkillCard& card(std::int64_t id) { return *engine::Handle(hand().FindCard(id)); }
    // A row of the sample, made into a buff of this type.
    static NFMsg::MsgBuffChange buffOf(Korvane::BuffType type, int id = 1, int intParam = 0) {
        // Replaces the whole row and leaves its other fields at their defaults, so a test sets an
        // icon or a kind only after this call. The id names both the buff and its row: two buffs
        // held at once need different ids, or the second would change the type of the first.
        changed<BuffData>(id) = {.id = id, .buffType = int(type), .intParam = intParam};
        return {.buffId = id, .buffCfgId = id, .buffCount = 1, .teamId = player01};
    }

    NFMsg::KorCombatInfo combat{.combatID = combatId, .configID = combatRow};
    Handle<BattleWindow> screen;
};

}  // namespace game
