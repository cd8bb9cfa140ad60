// A small battle drawn as text. Lower-case letters fight on the left side, upper-case ones on the right.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

// The game's data as the combat asks for it, held in maps that a test fills by hand. Unknown ids
// give null. Entries may be added after the battle has begun, because a map never moves the
// elements it already has.
struct Tables : KorHost {
    std::map<int32_t, KorBuffData> buffs;
    std::map<int32_t, AttributeProtectSet> stats;
    std::map<int32_t, KorSkillData> skills;
    const KorAbilityData* mobAbility = nullptr;

    const KorBuffData* GetBuff(int32_t id) const override { return find(buffs, id); }
    const KorSkillData* GetSkill(int32_t id, int32_t) const override { return find(skills, id); }
    const AttributeProtectSet* GetPropertySet(int32_t id) const override { return find(stats, id); }
    // Any positive id is a valid mob and gets the same values. Zero or less is answered with
    // false, and the caller must then not use the fighter.
    bool GetSoldier(int32_t mobID, int32_t, KorSoldier& out) const override {
        out.configID = mobID;
        out.propertySet[PropertyType::MaxHp] = 10000;  // a share of its summoner's
        if (mobAbility) out.abilitys.add(mobAbility);
        return mobID > 0;
    }

    // A buff without an effect of its own.
    void addBuff(BuffType type, int32_t stacks = 1, BuffClass c = BuffClass::state) {
        int32_t id = buffId(type);
        buffs[id] = {.configID = id, .buffType = type, .negative = c, .paramSet = {{overlyingParam, stacks}}};
    }
    // Starts at 1000 to stay clear of the small ids that tests choose themselves, such as 2 or 9.
    static int32_t buffId(BuffType type) { return 1000 + static_cast<int32_t>(type); }

private:
    template <class Map> static const typename Map::mapped_type* find(const Map& map, int32_t id) {
        auto at = map.find(id);
        return at == map.end() ? nullptr : &at->second;
    }
};

struct Invisible : KorBuffImpact {
    bool IsYinShen() override { return true; }
};

struct NeverLegal : KorSkillImpact {
    // The reason for the failure is left unset, so callers get a refusal without an explanation.
    bool IsLegalUseParam(const KorSkillUseParam&, std::optional<UseSkillFailedType>&) override { return false; }
};

// Effects that do nothing, but for invisibility and a card that is never legal.
inline const Registry& plainEffects() {
    // Every number below the three counts gets an entry, so a test can use any type without
    // registering it. The registry is built once and shared by all boards that name no other.
    static const Registry all = [] {
        Registry r;
        for (int32_t i = 0; i < buffTypeCount; ++i)
            if (BuffType type{i}; type == BuffType::YinShen)
                r.add<Invisible>(type);
            else
                r.add<KorBuffImpact>(type);
        for (int32_t i = 0; i < abilityTypeCount; ++i) r.add<KorAbilityImpact>(AbilityType{i});
        for (int32_t i = 0; i < skillTypeCount; ++i)
            if (SkillType type{i}; type == SkillType::KingPower)
                r.add<NeverLegal>(type);
            else
                r.add<KorSkillImpact>(type);
        return r;
    }();
    return all;
}

class Board {
public:
    // Needs at least one row, and no row shorter than the first, whose length sets the width.
    // Fighters are added row by row from left to right, which also fixes their combatPos within
    // their side.
    explicit Board(const std::vector<std::string>& picture, const Registry& effects = plainEffects())
        : combat(1, tables, effects) {
        combat.mapRowCount = static_cast<int32_t>(picture.size());
        combat.mapColCount = static_cast<int32_t>(picture[0].size());
        left = &combat.AddPlayer(combat.AddTeam(1, true), 1);
        right = &combat.AddPlayer(combat.AddTeam(2, false), 2);
        for (int32_t row = 0; row < combat.mapRowCount; ++row)
            for (int32_t col = 0; col < combat.mapColCount; ++col)
                if (char name = picture[row][col]; name != '.') add(name, GetPosition(combat.mapRowCount, row, col));
    }

    // Once the fighters are as they should be.
    Board& start() {
        // InitCombat comes first, as it brings the fighters into the battle with the values the
        // test gave them. Changes to current values, such as hp or AttackRange, belong after
        // start().
        combat.InitCombat();
        // Everyone is taken off the map before anyone is put down. In a single pass a fighter
        // could be sent to a cell where another one still stands.
        for (auto& [name, f] : fighters) combat.place(f.soldier, -1);
        for (auto& [name, f] : fighters) combat.place(f.soldier, f.pos);
        return *this;
    }

    // A letter that is not in the picture throws std::out_of_range.
    KorSoldier* operator[](char name) { return fighters.at(name).soldier; }
    KorMapGird* cell(int32_t row, int32_t col) { return combat.GetKorMapGird(row, col); }
    KorBaseInfo& info() { return combat.offRecord(); }
    void give(char name, BuffType type, int32_t stacks = 1) {
        // The first call for a type also fixes its limit of stacks. After give('a', type, 1) a
        // later give('a', type, 3) finds the entry with a limit of 1 and leaves it so.
        if (!tables.buffs.count(Tables::buffId(type))) tables.addBuff(type, stacks);
        fighters.at(name).soldier->AddBuff(nullptr, Tables::buffId(type), stacks, nullptr, nullptr, info());
    }

    std::string names(const Soldiers& list) {
        std::string s;
        for (KorSoldier* f : list) s += name(f);
        return s;
    }
    char name(const KorSoldier* s) {
        for (auto& [name, f] : fighters)
            if (f.soldier == s) return name;
        // '-' stands for nobody, '?' for a fighter that was not drawn, such as one summoned during
        // the battle.
        return s ? '?' : '-';
    }
    // "row col" for each position.
    std::string places(const List<int32_t>& list) {
        std::string s;
        for (int32_t pos : list) s += place(pos) + " ";
        return s;
    }
    std::string place(int32_t pos) {
        if (pos < 0) return "-";
        // Positions run down the columns: with two rows, position 5 is row 5 % 2 = 1 and column 5
        // / 2 = 2, told as "12".
        return std::to_string(pos % combat.mapRowCount) + std::to_string(pos / combat.mapRowCount);
    }

    // Has to stand before combat, which is constructed with it. Members are made in this order and
    // destroyed in the reverse one, so the tables outlive the combat.
    Tables tables;
    KorCombat combat;
    KorPlayer *left, *right;

private:
    struct Fighter {
        KorSoldier* soldier;
        int32_t pos;
    };

    void add(char name, int32_t pos) {
        // In ASCII the small letters come after the capitals, so this one comparison tells the
        // sides apart.
        bool isLeft = name >= 'a';
        KorSoldier& s = combat.AddSoldier(isLeft ? *left : *right);
        s.soldierID = name;
        s.attackRange = 1;
        s.moveRange = 2;
        s.combatPos = isLeft ? leftCount++ : rightCount++;
        s.careerRace.add(CareerRace::zhanshi);
        s.propertySet[PropertyType::MaxHp] = 1000;
        s.propertySet[PropertyType::PhysicalAttack] = 100;
        // A letter used twice would leave both fighters in the battle but only the later one
        // within reach, so each may be drawn once.
        fighters[name] = {&s, pos};
    }

    std::map<char, Fighter> fighters;
    int32_t leftCount = 0, rightCount = 0;
};

}  // namespace Korvane
