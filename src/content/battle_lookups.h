// What the rows of a battle say about its place and its fighters.
#pragma once
#include <string>

namespace game {

struct CombatData;
struct MobData;

namespace GameUtils {

std::string CombatScene(const CombatData& combat);
std::string CombatBgm(const CombatData& combat);
int MapRowCount(const CombatData& combat);
int MapColCount(const CombatData& combat);
const MobData* GetBoss(const CombatData& combat);
int GetHeadIcon(const CombatData& combat);  // the model that stands for the battle; 0: none
std::string GetAtlasNameByType(int type);   // 0 buffs, 1 icons, 2 and 3 skills

}  // namespace GameUtils

}  // namespace game
