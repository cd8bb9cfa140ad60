// Whom and what a card will reach, asked of the field as it is shown. Orders and ties are those of the engine, so that
// a preview shows what will happen. `isMy` names a side; "in scan order" is row by row.
#pragma once
#include "battle/play/field/battle_formation_helper.h"

namespace engine {
class Object;
}

namespace game::BattleFormationHelper {

using Cells = std::vector<int>;

// ---- fighters that can be found
BattleActors GetAttackSoldierCamp(const BattleActor* findActor, int mapPos, int range, bool isMy);  // in scan order
BattleActors GetAttackSoldierCamp(const BattleActor& actor, bool ignoreRange);  // its enemies, the likeliest first
BattleActors GetAttackSoldierCamp(int pos, int dir, const BattleActor& actor, bool ignoreRange);  // if it stood there
BattleActors GetFriendlySoldierCamp(const BattleActor& actor, int range);                         // 0: its own range
BattleActors GetSoldierCampByCareer(const BattleActor* findActor, int mapPos, int range, bool isMy, int career);
BattleActors GetPrioritySoldierCamp(const BattleActor& actor);  // whom it attacks first of all; may be empty
BattleActors GetSoldierCampInPointsRange(int range, const Cells& points, bool isMy, bool selectYinShen);
BattleActors GetSoldiersByLine(int rawPos, int dir, bool isMy, int range);
BattleActors GetSoldierByDir(int row, int col, bool isMy, int dir);  // all that lies in front

// ---- cells
Cells GetRound(int mapPos, int range);  // the square around it, itself included
inline Cells GetRound8Way(int mapPos, int range) { return GetRound(mapPos, range); }
Cells GetColumnPos(int mapPos);
Cells FindMapGridByLine(int dir, int mapPos);                               // to the border
std::vector<engine::Object*> FindTransformByShanXing(int dir, int mapPos);  // ShanXing: a fan
Cells GetMapPosByWay(const BattleActor& target, bool isFront);
engine::Object* GetMapGirdByDir(int pos, int dir);  // the last cell that way

// ---- directions. `tarlist` gets the fighters that lie that way.
int FindMostSoldierByLine(int defaultDir, int mapPos, bool isMy, BattleActors& tarlist,
                          const std::vector<int>& expectDirs = {});  // but these; -1: none beats `tarlist`
int FindMostSoldierByShanXing(const BattleActor& soldier, int mapPos, BattleActors& tarlist);
int GetMostSoldiersDirection(const BattleActor& soldier, bool isMy);
bool FindSoldierByShiZi(const BattleActor& targeter, int range);  // ShiZi: a cross. True: the diagonal one holds more.
bool NeedShiZiAttackRotate(const BattleActor& attacker, const BattleActor& targeter);
// Those beside the line to the best eye; `info` is that cell, and stays as it is when there is none.
BattleActors FindMostSoldierByGridEyeLine(const BattleActor& actor, bool isMy, const BattleFieldGridInfo*& info);

// ---- one fighter or one cell; none or -1
BattleActor* FindFarthestSoldier(const BattleActor& soldier);
BattleActor* FindMinimumHpSoldier(const BattleActor& soldier);
BattleActor* FindNearSoldierByLine(const BattleActor& soldier);
BattleActor* GetFrontWayActor(const BattleActor& target, bool isFront);
BattleActor* GetPositionsSoldier(const BattleActor& target, const Cells& grids, bool isMy, bool isFarst);
int GetBackWayEmptyGrid(const BattleActor& target, bool isFront);
int GetFarstGridByGrids(const Cells& maps, int soldierPos, bool isFar);
int SortGridsBySoldier(Cells& maps, int soldierPos);
int GetFarstEmptyPos(const BattleActor& actor);
int GetEmptyPosition(const BattleActor& actor);  // beside it
engine::Object* GetRangeEmptyGridFarFromEnemy(const BattleActor& soldier, const BattleActor* target);
engine::Object* GetOtherCenterPoint(const BattleActor& actor, bool isMy);  // from where it reaches most of that side

// ---- orders, the likeliest target first
void SortActorList(const BattleActor& actor, BattleActors& list);
void SortActorList(int pos, int dir, BattleActors& list);

}  // namespace game::BattleFormationHelper
