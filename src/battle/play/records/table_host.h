// Design rows as the battle engine wants them. The client and the local server each read the tables their own way.
#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>

#include "battle/engine/data.h"
#include "battle/engine/host.h"

namespace game {

struct AbilityData;
struct AbilityRankData;
struct BuffData;
struct CombatData;
struct CombatParamData;
struct LineupRows;
struct PropertyData;
struct SkillData;
struct SkillRankData;

// A level without a row has no parameters. A card's `limitBuffs` are left to the caller.
Korvane::KorSkillData GetKorSkillData(const SkillData& skill, const SkillRankData* level);
Korvane::KorAbilityData GetAbilityData(const AbilityData& ability, int level, const AbilityRankData* levelRow);

// Those that only add stats or strengthen another one never become a fighter's own. A monster keeps a PveAssist.
bool IsOwnAbility(Korvane::AbilityType type, Korvane::SoldierType holder);
bool IsHeroCard(Korvane::SkillType type);

void SetCombatRules(Korvane::KorCombat& combat, const CombatData& row, int randomSeed);
void SetCombatParamSet(Korvane::KorTeam& side, const CombatParamData& rules);
void AddStartingBuff(Korvane::KorTeam& side, int buffID);
// The bonuses of a side's lineups. `find` answers a lineup at the level that counts for it; without a level it gives
// none.
void SetLineUp(const std::function<LineupRows(int lineup)>& find, Korvane::KorTeam& own, Korvane::KorTeam& other);
void SetModel(Korvane::KorSoldier& soldier, int modelID);  // with the flags that this model brings its soldierType
// Where a place of a formation lies on the battle's grid.
int FormationPosOn(const Korvane::KorCombat& combat, int position);

// Converts each row once, and keeps all it hands out for as long as it lives. For one thread.
class TableHost : public Korvane::KorHost {
public:
    const Korvane::KorBuffData* GetBuff(int32_t id) const final;
    const Korvane::KorSkillData* GetSkill(int32_t id, int32_t level) const final;
    const Korvane::AttributeProtectSet* GetPropertySet(int32_t id) const final;

    const Korvane::KorSkillData* Keep(Korvane::KorSkillData skill) const;
    const Korvane::KorAbilityData* Keep(Korvane::KorAbilityData ability) const;

protected:
    virtual const BuffData* buffRow(int id) const = 0;
    virtual const PropertyData* propertyRow(int id) const = 0;
    virtual std::optional<Korvane::KorSkillData> makeSkill(int id, int level) const = 0;

private:
    mutable std::map<int, std::optional<Korvane::KorBuffData>> buffs_;
    mutable std::map<int, std::optional<Korvane::AttributeProtectSet>> stats_;
    mutable std::map<std::pair<int, int>, std::optional<Korvane::KorSkillData>> skills_;
    mutable std::deque<Korvane::KorSkillData> keptSkills_;
    mutable std::deque<Korvane::KorAbilityData> keptAbilities_;
};

}  // namespace game
