// Whole battles through the whole client: after each action round and at the end, what the player sees is what the
// engine has. PLAYBACK_BATTLES=400 plays more than the usual few.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/battle_schedule.h"
#include "battle/play/records/state_records.h"
#include "battle/play/screen/battle_skill_ctr.h"
#include "battle/play/screen/battle_window.h"
#include "core/battle_type.h"
#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "support/game.h"
#include "tests/battle/play/playback/staged_battle.h"

namespace game {
namespace {

using BattleFormationHelper::HomeCourtPos;
constexpr int mostMp = 10;
using Facts = std::map<std::string, std::string>;  // "mp": "4"

std::string listed(std::vector<std::string> entries) {
    std::ranges::sort(entries);
    std::string text;
    for (const std::string& one : entries) text += one + " ";
    return text;
}

// Tallies that sides keep for themselves come and go without a record. The random tables have them poisoned, too.
bool isSidesTally(const NFMsg::MsgKorBuff& buff) {
    using enum Korvane::BuffType;
    const auto type = Korvane::BuffType(row<BuffData>(buff.buffCfgId)->buffType);
    return type == MaxWind || type == LunHuiTeam || type == PoisonKill || type == ZhongDu;
}

std::string stacksOf(const std::vector<NFMsg::MsgKorBuff>& buffs) {
    std::vector<std::string> all;
    for (const auto& buff : buffs)
        if (buff.buffCount > 0) all.push_back(engine::join(buff.buffCfgId, "x", buff.buffCount));
    return listed(all);
}
std::vector<NFMsg::MsgKorBuff> recordsOf(const BattleBuffs& buffs) {
    std::vector<NFMsg::MsgKorBuff> records;
    for (const BattleBuffInst& buff : buffs) records.push_back({buff.ID, buff.ConfigId, buff.BuffCount});
    return records;
}
std::string sidesStacks(std::vector<NFMsg::MsgKorBuff> buffs) {
    std::erase_if(buffs, isSidesTally);
    return stacksOf(buffs);
}

// The living that stand on the grid, with HP or as spirits.
void addFighter(Facts& facts, std::int64_t id, int cell, int hp, int cap, int shield, const std::string& buffs) {
    facts[engine::join("fighter ", id)] =
        engine::join("cell ", cell, " hp ", hp, " cap ", cap, " shield ", shield, " buffs ", buffs);
}

void addGround(Facts& facts, int cell, int terrain, int bomb) {
    if (terrain || bomb) facts[engine::join("cell ", cell)] = engine::join("terrain ", terrain, " bomb ", bomb);
}

// A card that nobody can play leaves the screen for good, while the engine keeps it for whoever may still come.
std::set<int> careersMissed;

void noteMissingCareers() {
    constexpr int lastCareer = 8;
    const BattleFieldController& field = BattleFieldController::Inst();
    for (int career = 1; career <= lastCareer && field.uiCtr(); ++career)
        if (field.GetCareer(career, true).empty()) careersMissed.insert(career);
}

bool hasUser(int card) {
    const int career = row<SkillData>(card)->needCareer;
    return career == 0 ||
           (!careersMissed.contains(career) && !BattleFieldController::Inst().GetCareer(career, true).empty());
}

Facts engineFacts(const NFMsg::KorCombatInfo& combat) {
    Facts facts;
    for (const NFMsg::MsgKorTeam& team : combat.teams) {
        const bool mine = BattleFieldController::IsMyTeam(team.id);
        facts[mine ? "own buffs" : "other buffs"] = sidesStacks(team.buffs);
        for (const NFMsg::MsgKorSoldier& one : team.players[0].soldiers)
            if (BattleActor::Lives(one) && one.combatPos >= 0)
                addFighter(facts, one.soldierID, HomeCourtPos(one.combatPos), one.hp, one.hpcap, one.sp,
                           stacksOf(one.buffList));
        if (!mine) continue;
        std::vector<std::string> hand;
        for (const NFMsg::MsgKorSkill& card : team.players[0].skills)
            if (hasUser(card.configID)) hand.push_back(std::to_string(card.id));
        facts["hand"] = listed(hand);
        facts["mp"] = std::to_string(team.players[0].mp);
    }
    for (const NFMsg::MsgMapInfo& cell : combat.girds)
        addGround(facts, HomeCourtPos(cell.pos), cell.mapType, cell.bombMapType);
    return facts;
}

// Empty when its model is where, and as, the field's registry says.
std::string wrongModel(const BattleActor& actor, bool stands) {
    const BattleFieldController& field = BattleFieldController::Inst();
    const bool seen = actor.Model() && actor.Model()->activeInHierarchy();
    if (seen != stands) return seen ? "is seen" : "is not seen";
    if (!stands) return "";
    if (field.GetActorByPos(actor.RawPos) != &actor) return "is not found on its cell";
    if (glm::distance(actor.GetBasePostion(), field.GetFieldPos(actor.RawPos)->position()) > 0.05f)
        return engine::join("stands at ", actor.GetBasePostion().x, " ", actor.GetBasePostion().z);
    return "";
}

Facts shownFacts() {
    const BattleFieldController& field = BattleFieldController::Inst();
    Facts facts{{"own buffs", sidesStacks(recordsOf(field.GetTeamBuffs(true)))},
                {"other buffs", sidesStacks(recordsOf(field.GetTeamBuffs(false)))},
                {"mp", std::to_string(field.ownerMp)}};
    for (const auto& actor : field.actorTab()) {
        const bool stands = actor->bActive && actor->RawPos >= 0;
        if (stands)
            addFighter(facts, actor->ID, actor->RawPos, actor->Hp, actor->HpCap, actor->SP,
                       stacksOf(recordsOf(actor->mBuffTab)));
        if (const std::string wrong = wrongModel(*actor, stands); !wrong.empty())
            facts[engine::join("fighter ", actor->ID, " model")] = wrong;
    }
    std::vector<std::string> hand;
    for (const BattleSkillInst& card : BattleSkillCtr::GetInst().GetAllSkillInst())
        if (hasUser(card.ConfigID)) hand.push_back(std::to_string(card.ID));
    facts["hand"] = listed(hand);
    for (int cell = 0; cell < BattleFormationHelper::CellCount(); ++cell)
        if (const BattleFieldGridInfo* grid = field.GetMapGrid(cell))
            addGround(facts, cell, int(grid->mapType), int(grid->mapBombType));
    return facts;
}

// No record tells of it.
bool mostHpChanged(const NFMsg::KorCombatInfo& combat) {
    for (const NFMsg::MsgKorTeam& team : combat.teams)
        for (const NFMsg::MsgKorSoldier& one : team.players[0].soldiers)
            if (const BattleActor* actor = BattleFieldController::Inst().GetBattleActor(one.soldierID))
                if (actor->MaxHp != one.maxhp || one.hp > one.maxhp) return true;
    return false;
}

std::string differences(Facts real, Facts shown) {
    for (const auto& [name, value] : shown) real.try_emplace(name, "-");
    std::string text;
    for (const auto& [name, value] : real)
        if (const std::string seen = shown.try_emplace(name, "-").first->second; seen != value)
            text += engine::join("\n  ", name, ": engine ", value, ", field ", seen);
    return text;
}

template <class T> std::vector<T*> activeInScene() {
    std::vector<T*> found;
    for (const engine::Object* root : engine::world().roots())
        if (!root->dying()) root->collect(found);
    return found;
}

struct Playback : Game, testing::WithParamInterface<int> {
    Playback() {
        GameSetting::IsEffectSkip = dice.chance(20);
        careersMissed.clear();
    }

    void compare(const NFMsg::KorCombatInfo& real, std::string_view when) {
        exact = exact && real.round < firstUnshownRound() && !mostHpChanged(real);
        if (!exact) return;
        Facts engine = engineFacts(real), shown = shownFacts();
        // A gain is recorded in full; the next turn's message says what the limit has left of it.
        if (engine["mp"] == std::to_string(mostMp) && BattleFieldController::Inst().ownerMp > mostMp)
            shown["mp"] = engine["mp"];
        if (hasUntoldMp(real.round)) shown["mp"] = engine["mp"];
        if (when == "at the end")  // the window has closed, and they with it
            for (const char* gone : {"hand", "mp"}) engine.erase(gone), shown.erase(gone);
        if (const std::string text = differences(engine, shown); !text.empty() && wrong.empty())
            wrong = engine::join(when, " of round ", real.round, text);
    }

    // `truth` is asked after each action round, and with true at the end; `eachFrame` may disturb the battle.
    void watch(const std::function<NFMsg::KorCombatInfo(bool end)>& truth, const std::function<void()>& eachFrame) {
        BattleFieldController& field = BattleFieldController::Inst();
        const auto rounds = field.roundShown.add([&] { compare(truth(false), "after the actions"); });
        bool ended = false;
        EventListener events;
        events.RegisterEvent(GeneratorType::BattleEnd, [&] {
            compare(truth(true), "at the end");
            ended = true;
        });
        const BattleSpeed speed = dice.chance(75) ? BattleSpeed::Speed3 : BattleSpeed::Normal;
        window<BattleWindow>().SetTimeScale(int(speed));
        until(
            [&] {
                eachFrame();
                watchForStandstill();
                noteMissingCareers();
                return ended || !wrong.empty();
            },
            1500, "the battle ends");
        ASSERT_EQ(wrong, "");
        check();
    }

    // Nodes give up waiting after ten seconds, without a word.
    void watchForStandstill() {
        const BattleSchedule* schedule = BattleFieldController::Inst().battleSchedule.get();
        const bool moves = std::exchange(nodes, NodePool::NodesOut()) != NodePool::NodesOut();
        if (moves || !schedule || !schedule->IsInBattlePerform()) lastChange = engine::clock().time();
        if (engine::clock().time() - lastChange > 9 && wrong.empty()) wrong = "a node waits in vain";
    }

    void expectNothingLeft() {
        CombatManager::Instance->BattleClear();
        EXPECT_EQ(engine::clock().timeScale, 1);
        EXPECT_EQ(NodePool::NodesOut(), 0);
        for (const Actor* model : activeInScene<Actor>()) ADD_FAILURE() << "still out: " << model->object().path();
        for (const ParticleCtrl* effect : activeInScene<ParticleCtrl>())
            EXPECT_GT(effect->duration(), 0) << "still out: " << effect->object().path();
    }

    Korvane::Dice dice{std::uint64_t(GetParam())};
    std::function<int()> firstUnshownRound = [] { return std::numeric_limits<int>::max(); };
    std::function<bool(int round)> hasUntoldMp = [](int) { return false; };
    bool exact = true;  // false: something has happened that is never shown, and the battle only has to end well
    std::string wrong;
    int nodes = 0;
    double lastChange = 0;
};

TEST_P(Playback, OfEveryEffect) {
    const auto number = std::uint64_t(GetParam());
    allowError("damage not find target");  // a card dressed as one that hops, which it doesn't
    const DressedTables tables(number);
    StagedBattle battle(*this, tables, {.number = number, .wide = dice.chance(30), .onTheRight = dice.chance(50)});
    firstUnshownRound = [&battle] { return battle.firstRoundWithDrawActions; };
    hasUntoldMp = [&battle](int round) { return battle.roundsWithStepMp.contains(round); };
    battle.tellsAtLength = [this] { allowError("a performance doesn't end"); };
    const bool replay = number % 3 == 0;
    int untilSync = number % 3 == 1 ? dice(150, 500) : -1;
    if (replay)
        CombatManager::Instance->StartCombatRePlay(battle.Replay());
    else
        battle.Serve();
    const auto truth = [&battle](bool end) {
        if (end) return battle.atTheEnd;
        const NFMsg::KorCombatInfo first = battle.afterRounds.at(0);
        battle.afterRounds.pop_front();
        return first;
    };
    std::set<int> excused;
    watch(truth, [&] {
        for (const Korvane::KorSkillData& card : tables.skills)  // the computer may play what the screen has dropped
            if (careersMissed.contains(int(card.needCareer)) && excused.insert(card.configID).second)
                allowError(engine::join("  cfg:", card.configID));
        if (untilSync-- != 0) return;
        // Between two rounds it would have nothing to break off.
        if (NodePool::NodesOut() > 5)
            battle.Resynchronise();
        else
            untilSync = 1;
    });
    if (!HasFailure()) expectNothingLeft();
}

TEST_P(Playback, OfTheSampleOnTheClient) {
    std::vector<const CombatData*> levels;
    for (const CombatData& combat : LoaderManager::Instance->GetAllConfigData<CombatData>())
        if (!combat.ProtectMobs.empty() && combat.playerMob.empty()) levels.push_back(&combat);
    const CombatData* drawn = dice.of(levels);
    // The cards of a run's battle are those of the run's own heroes, and there is no run here.
    while (BattleType(drawn->battleType) == BattleType::mercenary) drawn = dice.of(levels);
    const CombatData& level = *drawn;
    NFMsg::MsgCombat msg{
        .id = 1, .battleType = int(BattleType::test), .combatid = level.id, .randomSeed = dice(1, 1'000'000)};
    for (const IntPair& mob : level.ProtectMobs)
        msg.mobs.push_back({.id = std::ssize(msg.mobs) + 1, .config = mob.second, .pos = mob.first});
    std::vector<PartnerPtr> heroes;
    for (const PartnerData& hero : LoaderManager::Instance->GetAllConfigData<PartnerData>()) {
        if (!dice.chance(30) && hero.id != 1001) continue;
        const PartnerPtr made = heroes.emplace_back(PartnerInfo::NewPartnerInfo(1'000'000 + hero.id, hero.id));
        made->SetLevel(dice(10, 40));
        made->SetFormation(int(heroes.size()) - 1);
    }
    CombatManager& manager = *CombatManager::Instance;
    manager.StartCombat(msg, heroes);
    watch([&manager](bool) { return NewKorCombatInfo(*manager.LocalCombat()); },
          [&manager] {
              if (manager.LocalCombat() && !manager.LocalCombat()->teamList[0]->player[0]->aoto)
                  manager.SetAotoCombat(true);
          });
    if (!HasFailure()) expectNothingLeft();
}

int playbackBattles() {
    const char* wanted = std::getenv("PLAYBACK_BATTLES");
    return wanted ? std::atoi(wanted) : 18;
}
INSTANTIATE_TEST_SUITE_P(Battle, Playback, testing::Range(0, playbackBattles()));
// The other side's cards under an own fighter; a rescue by the second bar; two changes of one cell that overtake; a
// buff given with a part of a damage that was split off; a price in HP that only the life just stolen can pay; an egg's
// shell, recorded under its dead parent; a spirit that fights on without HP; an egg that is a spirit when its shell
// breaks; a spirit healed in its last action; one that rises from an undying fighter whose time is up; a buff recorded
// ahead of its fighter's creation; copies whose creation adds to the stacks they bring.
INSTANTIATE_TEST_SUITE_P(OnceWrong, Playback,
                         testing::Values(137, 93, 145, 176, 130, 305, 504, 529, 1103, 1342, 964, 1602));

}  // namespace
}  // namespace game
