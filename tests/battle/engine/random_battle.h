// Whole battles from a number: tables, teams, inputs. The same number gives the same battle everywhere.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "battle/effects/effects.h"
#include "battle/engine/combat.h"

namespace Korvane {

// A generator of its own, so that making a battle draws nothing from it.
struct Dice {
    uint64_t state;

    explicit Dice(uint64_t number) : state(number * 0x9E3779B97F4A7C15u + 1) {}
    int32_t operator()(int32_t low, int32_t high) {  // both included
        state = state * 6364136223846793005u + 1442695040888963407u;
        return low + static_cast<int32_t>((state >> 33) % (static_cast<uint64_t>(high) - low + 1));
    }
    bool chance(int32_t percent) { return (*this)(1, 100) <= percent; }
    template <class List> auto& of(List& list) { return list[(*this)(0, static_cast<int32_t>(list.size()) - 1)]; }
};

struct Shape {
    bool wild = false;      // parameters that make no sense: 0, negative, huge
    int32_t fighters = 10;  // on each side
    int32_t abilities = 8;  // of each fighter
    int32_t buffs = 3;      // that each starts with
    int32_t cards = 2;
    int32_t rounds = 15;
    int32_t toughness = 1;   // times HP
    bool mixed = false;      // any number up to these, and a side may have two members
    bool byComputer = true;  // both sides; else the left one by chance, with mistakes
};

// Every registered effect with a few settings.
class RandomTables : public KorHost {
public:
    explicit RandomTables(uint64_t number, bool wild = false, const Registry& effects = allEffects());

    const KorBuffData* GetBuff(int32_t id) const override;
    const KorSkillData* GetSkill(int32_t id, int32_t level) const override;
    const AttributeProtectSet* GetPropertySet(int32_t id) const override;
    bool GetSoldier(int32_t mobID, int32_t level, KorSoldier& out) const override;

    void fill(KorSoldier& s, Dice& dice, const Shape& shape) const;
    static int32_t buffId(BuffType type) { return 1000 + 2 * static_cast<int32_t>(type); }  // the first of two
    static int32_t cardId(SkillType type) { return 5000 + 2 * static_cast<int32_t>(type); }
    int32_t someBuff(Dice& dice) const { return buffs.empty() ? 0 : dice.of(buffs).configID; }

    static constexpr int32_t insectMob = 1, windMob = 11;

    std::vector<KorBuffData> buffs;
    std::vector<KorSkillData> skills;
    std::vector<KorAbilityData> abilities;

private:
    ParamSet params(Dice& dice, bool wild) const;

    std::map<int32_t, AttributeProtectSet> stats;
};

class RandomBattle : public KorListener {
public:
    RandomBattle(uint64_t number, const KorHost& host, const RandomTables& tables, const Shape& shape,
                 const Registry& effects = allEffects());

    void play();  // to the end
    bool step();  // one control call; false: it is over

    KorCombat combat;
    int32_t results = 0;  // how often the host was told

private:
    void addSide(int64_t id, const RandomTables& tables);
    void buffSides(const RandomTables& tables);
    void playCards(KorPlayer& p);
    void actionCombatResult(KorCombat&) override { ++results; }

    Dice dice;
    Shape shape;
};

// What a battle told its host, a line for each record.
class Story : public KorListener {
public:
    explicit Story(bool keepText) : keep(keepText) {}

    std::string text;
    uint64_t hash = 14695981039346656037u;  // over every line, kept or not

private:
    void actionTurnRound(KorCombat& c, KorTeam& t, const Cards& drawn, const List<KorAttrChange>& changes) override;
    void actionGetSkillRound(KorCombat&, KorTeam&, const Rounds& rounds) override { tell(rounds); }
    void actionUseSkill(KorCombat&, KorSkillImpact& card, KorPlayer& p, const Rounds& rounds) override;
    void actionSkillRound(KorCombat&, KorPlayer&, const Rounds& rounds) override { tell(rounds); }
    void actionCombatRound(KorCombat&, const Rounds& rounds) override { tell(rounds); }
    void actionCombatResult(KorCombat& c) override;

    void tell(const Rounds& rounds);
    void tell(const KorBaseInfo& info, int depth);
    void tell(const KorDamage& wd, int depth);
    void line(const std::string& s);

    bool keep;
};

// The names of all flags, a blank before each.
std::string flagsOf(int32_t damageFlag, int32_t damageFlag2);

// Empty when all is as it always must be.
std::string whatIsWrong(const KorCombat& c);

}  // namespace Korvane
