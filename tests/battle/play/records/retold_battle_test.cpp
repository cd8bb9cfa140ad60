// Whole battles told twice: by the engine's own records, and by the messages made of them after a trip over the wire.
#include <gtest/gtest.h>

#include <regex>

#include "battle/play/records/battle_acks.h"
#include "schema/battle_actions.h"
#include "tests/battle/engine/random_battle.h"

namespace game {
namespace {

using namespace Korvane;

// Id 0 stands for no fighter.
std::string name(int64_t soldier) { return soldier ? std::to_string(soldier) : "-"; }

// Writes the messages down in the wording of Story, so that the two texts can be compared as
// strings. Any change to the wording or order here has to be matched there.
class Retold : public KorListener {
public:
    explicit Retold(bool byWire) : overWire(byWire) {}

    std::string text;

private:
    const bool overWire;

    template <class Ack> Ack travelled(Ack built) const {
        if (!overWire) return built;
        Ack read;
        // A fatal assertion can't be used in a function that returns a value, so a failed decode
        // is noted and the battle goes on.
        EXPECT_TRUE(wire::decode(read, wire::encode(built)));
        return read;
    }

    void actionTurnRound(KorCombat& c, KorTeam& t, const Cards& drawn, const List<KorAttrChange>& changes) override {
        auto ack = travelled(NewKorTurnRoundAck(c, t, drawn, changes));
        text += "== round " + std::to_string(ack.round) + " side " + std::to_string(ack.teamid) + " draws";
        for (auto& card : ack.skills) text += " " + std::to_string(card.configID);
        for (auto& a : ack.attarChanges) text += " mp " + std::to_string(a.value);
        text += "\n";
    }
    void actionGetSkillRound(KorCombat& c, KorTeam& t, const Rounds& rounds) override {
        auto ack = travelled(NewKorGetSkillRoundAck(c, t, rounds));
        // Here the actions arrive packed in actionStrs. They are unpacked into actions, the list
        // that tell reads; the other messages are told without this step.
        for (auto& info : ack.infos) EXPECT_TRUE(NFMsg::DeserializeMsgAction(info.actionStrs, info.actions));
        tell(ack.infos);
    }
    void actionUseSkill(KorCombat& c, KorSkillImpact& card, KorPlayer& p, const Rounds& rounds) override {
        auto ack = travelled(NewKorUseSkillAck(c, card, p, rounds));
        text += "== " + std::to_string(ack.teamid) + " plays " + std::to_string(ack.skillCfgId) + "\n";
        tell(ack.infos);
    }
    void actionSkillRound(KorCombat& c, KorPlayer& p, const Rounds& rounds) override {
        tell(travelled(NewKorSkillRoundAck(c, p, rounds)).infos);
    }
    void actionCombatRound(KorCombat& c, const Rounds& rounds) override {
        tell(travelled(NewKorCombatRoundAck(c, rounds)).infos);
    }
    void actionCombatResult(KorCombat& c) override {
        auto ack = travelled(NewKorCombatResultAck(c));
        text += "== won by " + std::to_string(ack.winTeamID) + " as " + std::to_string(ack.winResult) + "\n";
    }

    void tell(const std::vector<NFMsg::MsgKorRoundInfo>& infos) {
        // Indexed by infoType, so the words must stay in the order of its values, from 0 for a
        // turn to 4 for an exit.
        static const char* const steps[] = {"turn", "card", "enter", "action", "exit"};
        for (auto& info : infos) {
            text += std::string(steps[info.infoType]) + " " + name(info.rounder) + "\n";
            tell(info, 1);
        }
    }
    // Serves the steps as well as the actions, as both hold damages and nested actions. Damages
    // come first, and each nesting indents by two more; a damage itself picks the plain overload
    // below, which ends the recursion.
    template <class Record> void tell(const Record& record, int depth) {
        for (auto& d : record.damages) tell(d, depth);
        for (const NFMsg::BattleAction& a : record.actions) {
            text += std::string(depth, ' ');
            if (a.move) {
                const auto& m = *a.move;
                text += name(m.soldier) + " moves to " + std::to_string(m.targerPos) + " way " +
                        std::to_string(m.moveFlag) + "\n";
                tell(m, depth + 2);
            } else if (a.attack) {
                const auto& m = *a.attack;
                text += name(m.soldier) + " attacks " + name(m.targeter) + " #" + std::to_string(m.count) + " card " +
                        std::to_string(m.skillCfgId);
                if (m.protector) text += " covered by " + name(m.protector);
                text += "\n";
                tell(m, depth + 2);
            } else if (a.ability) {
                const auto& m = *a.ability;
                text += name(m.soldier) + " uses " + std::to_string(m.abilityId) + " on " + name(m.targeter) + "\n";
                tell(m, depth + 2);
            } else {
                // Reached when the other three are unset, so an action must carry one of the four
                // kinds.
                const auto& m = *a.create;
                text += name(m.soldier) + " brings";
                for (auto& n : m.creaters)
                    text += " " + std::to_string(n.soldierID) + " at " + std::to_string(n.combatPos) + " hp " +
                            std::to_string(n.hp);
                text += "\n";
                tell(m, depth + 2);
            }
        }
    }
    void tell(const NFMsg::MsgKorDamage& d, int depth) {
        // The parts follow a fixed order, and lists that are empty or help values of 0 leave no
        // trace, so a plain hit is one short line.
        text += std::string(depth, ' ') + name(d.targeter) + " by " + name(d.attacker) + " hp " + std::to_string(d.hp) +
                flagsOf(d.damageFlag, d.damageFlag2);
        if (d.helpParam) text += " help " + std::to_string(d.helpParam);
        if (d.helpParam2) text += " help2 " + std::to_string(d.helpParam2);
        for (auto& b : d.buffs) text += " buff " + std::to_string(b.buffCfgId) + "x" + std::to_string(b.buffCount);
        for (auto& a : d.attrs) text += " mp " + std::to_string(a.value);
        for (auto& m : d.maps)
            text += " cell " + std::to_string(m.pos) + "=" + std::to_string(m.mapType) + "/" +
                    std::to_string(m.bombMapType) + "/" + std::to_string(m.mapGridFlag);
        for (auto& m : d.mapRound) text += " bomb " + std::to_string(m.pos) + " in " + std::to_string(m.round);
        for (auto& c : d.changes) text += " stat " + std::to_string(c.pty) + "=" + std::to_string(c.value);
        for (auto& card : d.cards) text += " card " + std::to_string(card.configID);
        for (auto& card : d.cardchanges) text += " cardflags " + std::to_string(card.cardtype);
        text += "\n";
    }
};

// Asks for everything that can be asked.
struct Curious : KorListener {
    // The records are built and thrown away. What matters is that asking for them in the middle of
    // a battle leaves it unchanged, which the comparison of hashes below would show.
    void actionTurnRound(KorCombat& c, KorTeam&, const Cards&, const List<KorAttrChange>&) override {
        NewKorCombatAck(c);
        for (KorTeam* t : c.teamList) {
            NewTeamSkillAck(c, *t);
            for (KorSoldier* s : t->soldiers) NewKorSoldierAck(c, *s), NewKorSoldierPropertyAck(c, *s);
        }
    }
};

// Messages don't carry the nature of a damage, MP changes outside a damage, and the ends of a way.
std::string carried(const std::string& story) {
    // Multiline lets ^ and $ match at each line. A line that holds just "mp 3" goes with its line
    // break, while " mp 3" within a damage's line stays. The pattern is static, so it is compiled
    // once for all battles.
    static const std::regex left("( nature [0-9]+)|(^ *mp -?[0-9]+\n)|( over [0-9]+$)", std::regex::multiline);
    return std::regex_replace(story, left, "");
}

TEST(Messages, TellEveryBattleAsTheEngineDoes) {
    for (uint64_t number = 0; number < 200; ++number) {
        // Odd numbers give wild battles and even ones tame, a hundred of each.
        Shape shape{.wild = number % 2 == 1, .mixed = true, .byComputer = false};
        RandomTables tables(number, shape.wild);
        Story undisturbed(false), story(true);
        Retold built(false), read(true);
        Curious curious;
        // Both battles have the same number, tables and shape, and differ only in who listens.
        // They are declared after the tables and listeners, so they are destroyed before them.
        RandomBattle alone(number, tables, tables, shape), battle(number, tables, tables, shape);
        alone.combat.listen(undisturbed);
        for (KorListener* l : std::initializer_list<KorListener*>{&story, &built, &read, &curious})
            battle.combat.listen(*l);
        alone.play();
        battle.play();
        // The order of the checks narrows down a failure: first whether listening changed the
        // battle, then whether the messages tell what the engine did, and last whether the trip
        // over the wire lost anything.
        ASSERT_EQ(story.hash, undisturbed.hash) << "battle " << number;
        ASSERT_EQ(built.text, carried(story.text)) << "battle " << number;
        ASSERT_EQ(read.text, built.text) << "battle " << number;
    }
}

}  // namespace
}  // namespace game
