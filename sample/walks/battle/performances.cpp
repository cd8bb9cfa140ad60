/*
 * Stages fights whose line-ups bring out certain attacks and cards, and takes a picture of each as
 * it appears. A side is built from a map of cells to heroes, the fight is started on the sample
 * server and played on auto, and the scene is polled until every awaited effect or clip has been
 * caught. The first walk looks for four sights in a single fight. The second starts a new fight
 * for each card, so each pass has to end its fight and return to the town before the next can
 * begin.
 */
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "engine/scene/world.h"
#include "player/team_manager.h"
#include "sample/server/battle/battles.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

namespace {

// One thing to wait for. The name labels both the picture and the wait.
struct Sight {
    const char* name;
    std::string sign;  // an effect that is out, or a clip that a fighter plays
    // Frames between the first sign and the picture: 1 catches a swing as it lands, 22 lets a
    // longer clip run on.
    int framesLater = 5;
};

// Matches whole names, not parts: the sign "eff_hit" finds an object called "eff_hit(Clone)" but
// not "eff_cold_hit(Clone)". A sign such as "attack03" is found through the clip that an actor
// plays now; entries without an owner actor are passed over.
bool isOnField(const std::string& sign) {
    std::vector<ParticleCtrl*> effects;
    for (const engine::Object* root : engine::world().roots()) root->collect(effects);
    const auto plays = [&](const auto& one) { return one->OwnerActor() && one->OwnerActor()->CurrAnimation() == sign; };
    return std::ranges::any_of(effects, [&](ParticleCtrl* one) { return one->object().name() == sign + "(Clone)"; }) ||
           std::ranges::any_of(BattleFieldController::Inst().actorTab(), plays);
}

// The map sorts by cell, so fighters are added in rising order of cell, whatever order the caller
// wrote. PerformRareCards relies on this when it takes the last one.
sample::Side sideOf(sample::Player& player, const std::map<int, int>& heroesByCell) {
    sample::Side side = sample::playerSide(player, std::vector<NFMsg::MsgFormationPos>());
    for (const auto& [cell, hero] : heroesByCell)
        side.fighters.push_back({.hero = sample::makeHero(sample::heroId(hero), hero, 1, 1), .cell = cell});
    return side;
}

// On auto, with a picture of each sight when it first comes. All fighters last until the dear cards can be paid.
void watchFight(sample::Play& play, sample::Fight fight, std::vector<Sight> sights) {
    constexpr int moreHitPoints = 1586;
    // Done before the fight is moved to the server below. The fight came in by value, so the
    // caller's own sides keep their properties.
    for (sample::Side* side : {&fight.first, &fight.second})
        for (sample::Fighter& fighter : side->fighters) fighter.properties.assign(3, moreHitPoints);
    sample::fight(*play.server().sessions().front(), std::move(fight), [](sample::Session&, const sample::Outcome&) {});
    BattleWindow& battle = sample::awaitOwnTurn(play);
    // The frame counts of the sights are meant for this speed.
    battle.SetTimeScale(int(BattleSpeed::Normal));
    play.tap(battle.autoBtn);
    while (!sights.empty()) {
        // Set by the lambda while it polls, so it points at the sight that came once the wait is
        // over. It is declared anew in each pass because erase invalidates it.
        auto seen = sights.end();
        const auto comes = [&] {
            return (seen = std::ranges::find_if(sights, isOnField, &Sight::sign)) != sights.end();
        };
        // Sights may come in any order; the label is merely that of the first one still missing.
        play.until(comes, 300, sights.front().name);
        play.frames(seen->framesLater);
        play.snapshot(seen->name);
        sights.erase(seen);
    }
}

}  // namespace

WALK(PerformFirstHeroes) {
    constexpr int firstLevel = 101;
    watchFight(
        *this,
        {.combat = firstLevel,
         .first = sideOf(player(), {{2, 1001}, {6, 1002}, {8, 1003}}),
         .second = sample::mobSide(firstLevel)},
        {{"swing", "eff_hit", 1}, {"arrow", "eff_arrow_bullet"}, {"line", "eff_wave"}, {"bounce", "eff_cold_hit", 3}});
    sample::fightToEnd(*this);
    check();
}

// Cards and abilities with a choreography of their own, from the engine's records to the field.
WALK(PerformRareCards) {
    // An ability of 0 means none. In the last row hero 1003 gets ability 112 besides card 103.
    struct Card {
        int id, hero;
        Sight sight;
        int ability = 0;
    };
    const Card cards[] = {
        {125, 1003, {"eight-lines", "attack03", 22}},
        {130, 1014, {"illusion", "eff_illusion"}},
        {161, 1003, {"area-strike", "eff_spark", 3}},
        {163, 1007, {"demon-time", "eff_emoshike_bullet", 15}},
        {164, 1002, {"wheels", "eff_star_wheel_bullet", 12}},
        {166, 1007, {"chasing-swords", "eff_chasing_sword", 3}},
        {167, 1008, {"flask", "eff_poison_bullet"}},
        {169, 1003, {"thunder-path", "eff_spark", 10}},
        {170, 1003, {"sector", "eff_star_bullet", 10}},
        {171, 1002, {"fan", "eff_fan_arrow_bullet", 8}},
        {172, 1004, {"wave", "eff_heal_bullet", 3}},
        {103, 1003, {"chain-lightning", "eff_thunder_hit", 2}, 112},
    };
    constexpr int playerAgainstPlayer = 2;
    for (const Card& card : cards) {
        sample::Side own = sideOf(player(), {{0, 1005}, {12, card.hero}});
        // The last fighter is the card's hero, as cell 12 sorts after cell 0.
        if (card.ability != 0) own.fighters.back().hero.ability.push_back({.configID = card.ability, .level = 1});
        for (sample::Fighter& fighter : own.fighters) fighter.hpShare = 6000;  // so that there is something to heal
        own.cards = {card.id, card.id, card.id};
        sample::Side other = sideOf(player(), {{1, 1005}, {12, 1016}, {13, 1016}, {19, 1016}});
        // Both sides are built from the same player, so the rival needs an id and a name of its
        // own.
        other.id = 2;
        other.name = "Sparring";
        other.offline = true;
        watchFight(*this, {.combat = playerAgainstPlayer, .first = own, .second = other}, {card.sight});
        seconds(5);
        CombatManager::Instance->GiveUp();
        sample::fightToEnd(*this);
        check();
        TeamManager::Instance->ChangeStage(StageType::TownStage);
        window("MainWindow");
        // The next pass starts another fight, so this one must be over for the client too, not
        // just left behind by the change of stage.
        UNTIL(!CombatManager::Instance->IsInCombat);
        seconds(1);
    }
}

}  // namespace game
