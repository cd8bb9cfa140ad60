// One battle: a pure function of its set-up, its seed and what it is told. It owns all its parts, which stay where they
// are until it ends; dead, removed and transformed are states.
#pragma once
#include <span>

#include "battle/engine/cell.h"
#include "battle/engine/core/rng.h"
#include "battle/engine/geometry.h"
#include "battle/engine/host.h"
#include "battle/engine/team.h"

namespace Korvane {

class KorCombat {
public:
    KorCombat(int64_t id, const KorHost& host, const Registry& effects);
    KorCombat(const KorCombat&) = delete;
    KorCombat& operator=(const KorCombat&) = delete;

private:
    Arena arena;    // for the battle
    Arena records;  // until the control call returns
    Arena scratch;  // what searches find: until the step ends

public:
    // ---- Set by the host before InitCombat

    int64_t combatID;
    int32_t configID = 0;
    CombatWinType winType{};
    int32_t mapRowCount = 5, mapColCount = 8;  // 1 to 16 each
    uint32_t randomSeed = 0;                   // from battleSeed()
    int32_t maxTurn = 0;
    int32_t combatFlag = 0;
    List<KorTeam*> teamList;  // two sides

    KorTeam& AddTeam(int64_t teamID, bool left);
    KorPlayer& AddPlayer(KorTeam& side, int64_t playerID, std::string_view name = {});
    KorSoldier& AddSoldier(KorPlayer& player);  // to be filled in
    KorSoldier& NewSoldier(KorPlayer& player);  // the same without a place in the player's list
    void listen(KorListener& l) { listeners.add(&l); }

    // ---- Control

    // False: no battle can be made of this set-up.
    bool InitCombat();
    void SetCombatReady(int64_t playerID);
    // Plays a card: on a fighter or on cells. A player's choice of no fighter is 0; with -1 and no cells the computer
    // chooses. False: refused.
    bool UseSkill(int64_t playerID, int64_t skillID, int64_t targetID, const List<int32_t>& positions,
                  int64_t skillRealUser = 0, bool needUseSkillStage = true, bool IgnoreMp = false);
    bool UseSkill(int64_t playerID, int64_t skillID, int64_t targetID, int32_t position, int64_t skillRealUser = 0,
                  bool needUseSkillStage = true, bool IgnoreMp = false);  // position -1: none
    bool SetUseSkillFinish(int64_t playerID);
    void SetRoundFinish(int64_t playerID);
    void SetAoto(int64_t playerID, bool on);
    void SetOffLine(int64_t playerID, bool offline);
    void GiveUp(int64_t teamID);
#ifndef NDEBUG
    // Changes a running battle by hand: buffs, and HP by percent (above 0 damage, below 0 healing), of one fighter or
    // its whole side.
    void GMTest(int64_t soldierID, int32_t buffID, int32_t hpRate, int32_t teamBuffID, int32_t teamHpRate);
#endif

    // ---- State

    int32_t combatRound = 0;
    KorCombatSatge combatStage{};
    KorResult winResult{};
    int64_t winTeamID = 0;
    bool judged = false;  // both sides live, and nobody has come, gone, died, revived or changed since that was found
    DirList mFindDir{0, 1, 2, 3, 4, 5, 6, 7};  // searches sort it, and some later ones use it as they left it
    Runaway guard;

    bool HasCombatFlag(KorCombatFlag f) const { return combatFlag & static_cast<int32_t>(f); }
    void SetCombatFlag(KorCombatFlag f) { combatFlag |= static_cast<int32_t>(f); }
    int32_t WaitCD() const { return HasCombatFlag(KorCombatFlag::pve) ? 60 : 30; }  // seconds for a card turn
    KorTeam* FindTeam(int64_t id) const;
    KorPlayer* FindPlayer(int64_t id) const;
    KorSoldier* FindSoldier(int64_t id) const;
    KorTeam* FindEnemy(int64_t teamID) const;
    const AttributeProtectSet* GetActorProperty(int64_t soldierID) const;
    void QuerySoldierInfo(int64_t teamID, int64_t soldierID);
    void QuerySoldierPropertyInfo(int64_t teamID, int64_t soldierID);
    void QueryAllSkillInfo(int64_t teamID);
    KorTeam* GetNowUseSkillTeam() const;
    KorTeam* GetNextFirstTeam() const;
    int32_t GetSkillCD(int64_t skillID, int64_t soldierID, int64_t playerID) const;

    // ---- For the parts of the battle

    const KorTables host;
    const Registry& effects;

    int32_t Random(int32_t min, int32_t max) { return draw(randomSeed, min, max); }
    int64_t GetInstance() { return --mInstance; }
    Arena& memory() { return arena; }
    // An empty list for what a search finds. It is gone when the running step ends, and must not grow after anything
    // else has begun a step of its own.
    template <class T> List<T> found() { return List<T>(scratch); }
    // What searches found within it is given back at its end.
    ArenaScope step() { return ArenaScope(scratch); }
    // A record that nobody sees.
    KorBaseInfo& offRecord() { return *records.make<KorBaseInfo>(records); }
    // No record at all, as while fighters are set up. Some effects don't act then.
    KorBaseInfo& noRecord() {
        KorBaseInfo& none = offRecord();
        none.absent = true;
        return none;
    }
    KorRoundInfo& newRound(KorSoldier* rounder, KorRoundInfoType type) {
        return *records.make<KorRoundInfo>(records, rounder, type);
    }
    template <class... Args, class... Given> void tellHost(void (KorListener::*callback)(Args...), Given&&... args) {
        for (int32_t i = 0; i < listeners.size(); ++i) (listeners[i]->*callback)(args...);
    }

    // Battle events: an effect hears those it overrides. A raise reaches, in the order they came, the effects that
    // were there when it began and still are.
    void join(KorImpact* e);
    void leave(KorImpact* e);
    template <auto event, class... Args> void raise(Args&&... args) {
        eachListener(EventName<event>::value, [&](KorImpact* e) { return (e->*event)(args...), true; });
    }
    bool actionBeforeAddBuff(BuffGate& g);  // the first refusal counts

    // Moves a fighter to a cell, or off the grid (-1). Nothing else changes where fighters stand.
    void place(KorSoldier* s, int32_t pos);
    bool isOnGrid(const KorSoldier* s) const;
    bool isTaken(int32_t pos, const KorSoldier* by) const;  // somebody else, alive, stands there
    int32_t freePlace(int32_t pos, const KorSoldier* s);    // the cell or the nearest empty one; -1: the grid is full
    // Takes a fighter off its cell. Its moves change only its position until it lands, there or as near as it can.
    void setAdrift(KorSoldier* s);
    void land(KorSoldier* s);
    // Two fighters change cells.
    void exchange(KorSoldier* a, KorSoldier* b);
    // The same in two moves: both cells are written now, and each fighter follows with its PerformBookedMove.
    void bookExchange(KorSoldier* a, KorSoldier* b);
    void OnSoldierFuHuoClearBuff(KorSoldier* s, KorBaseInfo& info);

    Soldiers GetAISkillUserSoldier(KorSkillImpact& skill);
    void JudgeCombatResult(bool report);

    // ---- Life on the grid (combat_life.cpp)

    KorSoldier* CreateKorSoldier(KorPlayer* player, int32_t config, int32_t pos);
    KorSoldier* CreateSoldier(KorSoldier* summoner, int32_t pos, int32_t mobID);  // null: refused
    KorActionCreate* OnCreateSoldier(KorSoldier* creater, Soldiers& made, CreatType type, KorBaseInfo& info,
                                     bool isFromCreate = false, bool isCreateBySoldier = true, bool isChongdan = false);
    KorSoldier* CloneSoldier(KorSoldier* creater, int32_t pos, int32_t hp);  // null: the cell is taken
    KorActionCreate* OnCreateCloneSoldier(KorSoldier* creater, Soldiers& made, CreatType type, KorBaseInfo& info,
                                          bool isFromCreate = false, bool isCreateBySoldier = true,
                                          Func<void(KorSoldier*, KorBaseInfo&)> each = {});
    KorActionCreate* CreateNotInBattleSoldier(KorSoldier* summoner, KorSoldier* s, int32_t pos, KorBaseInfo& info,
                                              int32_t propertyRate);
    // The same without a record or anybody told. False: the cell is taken.
    bool CreateInitialSoldier(KorSoldier* summoner, KorSoldier* s, int32_t pos, int32_t propertyRate);
    KorActionCreate* FuHuoSoldier(CreatType type, KorSoldier* creater, KorSoldier* s, int32_t hp, int32_t pos,
                                  int32_t dir, KorBaseInfo& info);
    KorActionCreate* ZhaoHuanDeadSoldier(CreatType type, KorSoldier* creater, KorSoldier* s, int32_t hp, int32_t pos,
                                         int32_t dir, KorBaseInfo& info);
    bool OnSoldierDie(KorSoldier* s, KorBaseInfo& info, KorDamage& wd);
    void OnSoldierHpChange(DamageStep& s);
    void OnSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo& info);
    void SortSoldier(Soldiers& list, KorSoldier* s);  // the nearest first, and its target before all
    KorActionMove* SoldierLeaveOrEnterCombat(int32_t pos, bool isLeave, KorSoldier* s, KorMoveFlag flag,
                                             KorBaseInfo& info);
    bool CanAttack(KorSoldier* attacker, KorSoldier* target, SoldierCamp camp, KorSkillImpact* skill = nullptr);
    // Takes buffs off: with a count so many at random, with 0 all. Null when there were none.
    KorDamage* ClearBuff(List<KorBuffImpact*> buffs, KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info,
                         int32_t count, KorImpact* cause);
    KorDamage* ClearNegativeBuff(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info, int32_t count,
                                 KorImpact* cause);
    KorDamage* ClearPositiveBuff(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info, int32_t count,
                                 KorImpact* cause);
    void ClearYiChangBuff(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info, int32_t count, KorImpact* cause);

    // ---- Cells (search_cells.cpp)

    const Cells& GetMapGirds() const { return cells; }  // row by row
    // Where the fighters of a camp stand, as a side sees it: a bit for each cell. A place is the number of such a bit,
    // `row << rowBits() | column`, so that all of a small grid is one word.
    using Places = std::array<uint64_t, maxCells / 64>;
    const Places& placesOf(const KorTeam* side, SoldierCamp camp) const {
        if (camp == SoldierCamp::all) return filled[2];
        return filled[(side == teamList[0]) != (camp == SoldierCamp::team)];
    }
    int32_t rowBits() const { return mapRowCount <= 8 && mapColCount <= 8 ? 3 : 4; }
    KorSoldier* fighterAt(int32_t place) const { return onCells[place]; }
    KorMapGird* GetKorMapGird(int32_t row, int32_t col) const {
        bool inside = row >= 0 && row < mapRowCount && col >= 0 && col < mapColCount;
        return inside ? cells[row * mapColCount + col] : nullptr;
    }
    KorMapGird* GetKorMapGird(int32_t pos) const {
        return pos < 0 ? nullptr : GetKorMapGird(pos % mapRowCount, pos / mapRowCount);
    }
    Cells GetMapGirdRange(int32_t row, int32_t col, int32_t range);
    Cells GetMapGirdsRange(int32_t row, int32_t col);
    Cells GetMapGirdsByType(KorMapGirdType type);
    Cells GetMapGirdsByTypeEmpty(KorMapGirdType type);
    Cells GetMapGirdRangeType(int32_t row, int32_t col, int32_t range, KorMapGirdType type);
    Cells GetMapGirdByLine(int32_t row, int32_t col, int32_t dir);
    void GetMapPosByDir(int32_t row, int32_t col, int32_t dir, List<int32_t>& list);
    Cells GetMapGridByLineRow(int32_t col);
    Cells GetMapGirdByTwoSoldier(int32_t rowStart, int32_t colStart, int32_t rowEnd, int32_t colEnd, int32_t dir);
    List<int32_t> GetMapPosByWay(const KorSoldier* target, bool isFront);
    List<int32_t> GetRoundMapps(bool needEmpty);
    int32_t FimdMostEmptyMapGird(const KorTeam* side, SkillType type);
    int32_t FimdMostEmptyMapGirdByType(const KorTeam* side, KorMapGirdType type);
    Cells FimdMostEmptyMapGird(const KorTeam* side);
    Cells FimdSortMostEmptyMapGird(const KorTeam* side);
    bool SetMapGrid(KorMapGird* grid, KorMapGirdType type, KorSoldier* creater, KorBaseInfo& info, int32_t count = 0,
                    int32_t chongDongMobID = 0);
    bool SetBombMapGrid(KorMapGird* grid, KorMapBombGirdType type, KorSoldier* creater, KorBaseInfo& info,
                        int32_t count = 0);
    void OnOilGridBoom(const Cells& grids, KorBaseInfo& info);

    // ---- Empty cells (search_empty.cpp). Map positions; -1: none.

    bool IsEmptyPosition(int32_t row, int32_t col) const;
    bool IsEmptyPosition(int32_t pos) const;
    int32_t GetEmptyMapGirdByPos(int32_t row, int32_t col, int32_t dir, bool needPosTypeNone = false);
    int32_t GetEmptyMapGirdByBackPos(int32_t row, int32_t col, int32_t dir, bool needPosTypeNone = false);
    List<int32_t> GetEmptyMapGirdByPos(int32_t row, int32_t col, int32_t dir, int32_t count, bool needPosTypeNone);
    List<int32_t> GetEmptyPosition(const KorSoldier* s, int32_t row, int32_t col, int32_t count);
    int32_t GetEmptyMapGirdByDir(int32_t row, int32_t col, int32_t dir);
    int32_t GetMapGirdByDir(int32_t row, int32_t col, int32_t dir);
    KorMapGird* GetGridEmptyOnLast(int32_t row, int32_t col, int32_t dir);
    int32_t GetJiFeiEmptyPos(const KorSoldier* s, int32_t row, int32_t col, int32_t dir);
    List<int32_t> GetEmptyPositionByRange(const KorSoldier* s, int32_t row, int32_t col, int32_t count);
    List<int32_t> GetPositionsByRange(const KorSoldier* s);
    int32_t GetEmptyGridByRange(const KorSoldier* s);
    int32_t GetBackLastGridByRange(const KorSoldier* s);
    int32_t GetRangeEmptyGridFarFromEnemy(const KorSoldier* s, const KorSoldier* target);
    int32_t GetFarstEmptyPos(const KorSoldier* s);
    KorMapGird* FindCanFenLiePos(const KorSoldier* target, int32_t range);
    Cells GetGridsNoClose(const KorSoldier* tar, int32_t count, bool ownSide, bool NeedGridTypeNone);

    // ---- Where to move (search_moves.cpp)

    int32_t GetMovePosition(KorSoldier* s, KorSoldier*& target, List<XyNode>& path);
    int32_t GetJumpPosition(KorSoldier* s, int32_t dir, KorSoldier*& target, bool exceptQiuJinSoldier);
    int32_t GetCenterPosition(KorSoldier* s, SoldierCamp camp, bool IgnoreAttackrange);
    int32_t SortGridsBySoldier(const KorSoldier* s, Cells& grids);
    int32_t FindMostCampPos(const Cells& grids, const KorSoldier* target, int32_t range, bool selfcamp);

    // ---- Fighters (search_soldiers.cpp). Invisible ones only when asked for.

    Soldiers GetSoldierCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                            bool selectYinShen = false);
    Soldiers GetSoldierCamp(const KorTeam* side, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                            bool selectYinShen = false);
    Soldiers GetSoldierCampAll(const KorTeam* side, int32_t row, int32_t col, int32_t range,
                               bool selectYinShen = false);
    Soldiers GetSoldierCampByCareer(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                    const List<CareerRace>& careers, bool iscancontainmine);
    Soldiers GetSoldierCampInPointsRange(const KorSoldier* s, int32_t range, const List<int32_t>& points,
                                         SoldierCamp camp, bool selectYinShen = false);
    Soldiers GetAttackSoldierCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                  KorSortType sort = KorSortType::normal, bool needYinShen = false);
    // The first of them in the normal order; null: nobody.
    KorSoldier* nearestAttackable(const KorSoldier* s, int32_t range, SoldierCamp camp);
    Soldiers GetHasAnyBuffSolider(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                  BuffType type);
    KorSoldier* GetRandomSoldierByCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp);
    KorSoldier* GetRandomSoldierByCampOther(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                            SoldierCamp camp, const KorSoldier* other);
    Soldiers GetRandomSoldiersByCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                     int32_t count);
    Soldiers GetRandomSoldiersByCampCareer(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                           SoldierCamp camp, int32_t count, const List<CareerRace>* careers);
    Soldiers GetRangeEnemiesCountMySoldiers(const Soldiers& list, int32_t range, SoldierCamp camp);
    KorSoldier* FindFarthestSoldier(const KorSoldier* s, SoldierCamp camp);
    Soldiers FindFarthestSoldiers(const KorSoldier* s, SoldierCamp camp);
    KorSoldier* FindFurthestSoldier(const KorSoldier* s, SoldierCamp camp);
    KorSoldier* GetFarstSoldierByGrids(const KorSoldier* s, SoldierCamp camp, const Cells& grids, bool isFar);
    KorSoldier* FindNearlySoldier(KorSoldier* s, int32_t row, int32_t col, KorSoldier* limit);
    KorSoldier* FindHpLeastSoldier(KorSoldier* s, int32_t range, bool ignoreSelf);
    KorSoldier* FindReallyHpLeastSoldier(KorSoldier* s, SoldierCamp camp, int32_t range, bool ignoreSelf);
    Soldiers GetDemonMarkMostCount(const Soldiers& list);
    Soldiers GetBestSoldierByProperty(const KorTeam* side, SoldierCamp camp, PropertyType type);
    Soldiers GetWillAttackMeSoldiers(KorSoldier* s);
    Soldiers GetSoldiersByPos(const KorSoldier* s, int32_t row, int32_t col, int32_t dir, int32_t count,
                              SoldierCamp camp);
    KorSoldier* GetSoldierByPos(int32_t row, int32_t col) const;

    // ---- Lines and shapes (search_lines.cpp). Directions; -1: none, or the fighter's facing.

    Soldiers GetSoldiersByLineRow(const KorSoldier* attacker, int32_t row, int32_t col, SoldierCamp camp);
    Soldiers GetSoldiersByLineRow(const KorSoldier* attacker, int32_t col, SoldierCamp camp);
    Soldiers GetSoldiersByLine(KorSoldier* attacker, int32_t row, int32_t col, int32_t dir, SoldierCamp camp,
                               int32_t range, bool findTargetWhenNoSoldier = false);
    Soldiers GetSoldiersByLineOnSelf(KorSoldier* attacker, int32_t row, int32_t col, int32_t dir, SoldierCamp camp,
                                     int32_t range, bool findTargetWhenNoSoldier = false);
    Soldiers GetSoldierByDir(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, int32_t dir = -1);
    int32_t CountSoldiersByDir(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, int32_t dir = -1);
    Soldiers GetFrontSoldiers(const KorSoldier* attacker, int32_t row, int32_t col, int32_t dir, SoldierCamp camp);
    int32_t GetMostSoldiersDirection(const KorSoldier* s, SoldierCamp camp);
    SoldierDirection GetDirection(const KorSoldier* s, int32_t targetPos);
    Soldiers FindSoldierByShiZi(KorSoldier* attacker, KorSoldier* target, SoldierCamp camp, int32_t range);
    KorSoldier* FindTouXiSoldier(KorSoldier* target);
    int32_t FindMostSoldierByLine(KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, Soldiers& list,
                                  const List<int32_t>& skipDirs, bool findTargetWhenNoSoldier, bool findYinShen);
    int32_t FindMostSoldierLineDir(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, bool findYinShen);
    int32_t FindMostSoldierLineDirOnSelf(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                         bool findYinShen);
    int32_t FindMostSoldierByLineEX(const KorSoldier* s, int32_t facing, int32_t row, int32_t col, SoldierCamp camp,
                                    Soldiers& list, const List<int32_t>& skipDirs, bool findYinShen);
    int32_t FindMostSoldiersLastEmpty(const KorSoldier* s, int32_t row, int32_t col, int32_t facing, int32_t& dir,
                                      SoldierCamp camp, Soldiers& list, bool findYinShen);
    KorMapGird* FindLineSoldiersLastEmpty(int32_t row, int32_t col, int32_t dir);
    KorSoldier* FindNearSoldierPosBy8Way(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                         SoldierCamp camp);
    int32_t FindNearSoldierByLine(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, KorSoldier*& target);
    Soldiers FindSoldierByShanXing(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, int32_t dir,
                                   int32_t range, bool findYinShen);
    int32_t FindMostSoldierByShanXing(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, Soldiers& list,
                                      int32_t range, bool findYinShen);
    Soldiers GetSoldiersByWay(const KorSoldier* target, bool isFront, SoldierCamp camp);
    Soldiers FindMostSoldierByGridEyeLine(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                          KorMapGird*& grid);

private:
    // One control call. What happened in it is forgotten when the outermost one returns.
    class Control {
    public:
        explicit Control(KorCombat& c);
        ~Control();
        Control(const Control&) = delete;
        Control& operator=(const Control&) = delete;

    private:
        KorCombat& combat;
        Runaway outer;
    };

    void finish(Rounds& rounds);  // drops what is empty
    bool IsAllReady() const;
    bool IsAllFinishRound() const;
    void StartCombat();
    void StartUseSkill();
    void StartTeamUseSkill();
    void OnAiUseYouHunSkill(KorPlayer& player, KorRoundInfo& info);
    void StartRound();

    void lift(KorSoldier* s);  // off its cell
    void stand(KorMapGird* cell, KorSoldier* s);
    void join(KorSoldier* s, KorSoldier* like, int32_t pos);
    bool bringIn(KorSoldier* summoner, KorSoldier* s, int32_t pos, int32_t propertyRate);
    bool revive(KorSoldier* s, int32_t hp, int32_t pos, int32_t dir);
    // Shows fighters that have come, and tells of it: the creator, themselves, the battle. `event`: how they came.
    template <auto event> KorActionCreate* announce(KorSoldier* creater, Soldiers& made, CreatType type,
                                                    KorBaseInfo& info, bool tellCreater, bool isFromCreate,
                                                    bool isCreateBySoldier,
                                                    Func<void(KorSoldier*, KorBaseInfo&)> each = {});
    template <auto hook, class Tell> void everybody(Tell tell);

    void judgeLimit();
    void judgeLiving();

    template <class Visit> bool eachListener(Event event, Visit visit) {
        List<KorImpact*>& list = events[static_cast<size_t>(event)];
        if (list.empty()) return true;
        ++raising;
        bool all = true;
        for (int32_t i = 0, n = list.size(); all && i < n && !guard.stopped; ++i) {
            if (!list[i]) continue;  // left during a raise
            guard.call();
            noteCall(list[i]);
            all = visit(list[i]);
        }
        if (--raising == 0 && !gaps.empty()) closeGaps();
        return all;
    }
    void closeGaps();

    int64_t mInstance = -101;
    Cells cells;                                  // row by row
    std::array<KorSoldier*, maxCells> onCells{};  // the fighters on them, by place
    std::array<Places, 3> filled{};               // those of the first side, the second, both
    List<KorTeam*> mSkillTeams;
    int32_t mUseSkillSeq = 0;
    List<KorListener*> listeners;
    std::array<List<KorImpact*>, static_cast<size_t>(Event::count)> events;
    int32_t controls = 0;  // control calls inside each other
    int32_t raising = 0;   // events inside events
    EventSet gaps;         // whose lists somebody has left
};

}  // namespace Korvane
