// A cell of the grid: who stands on it, its terrain, its bomb.
#pragma once
#include "battle/engine/hooks.h"

namespace Korvane {

// A lasting effect on a cell beside its terrain: sword and ice arrays.
struct KorMapGirdEx {
    KorMapGirdExType mType;
    KorSoldier* mCreater;
    KorMapGird* mGrid;
    ParamSet paramSet;

    void OnInit(KorBaseInfo& info, int32_t teamBuff, int32_t enemyBuff, int32_t count, int32_t atkRate);
    void EnterRound(KorBaseInfo& info);
    bool CanRemove() const { return paramSet.GetAttributeValue(countParam) < 0; }
    void OnAddBuff(KorBaseInfo& info, bool isInit);
    void OnRemoveBuff(KorSoldier* s, KorBaseInfo& info);
};

class KorMapGird {
public:
    KorMapGird(Arena& a, KorCombat& c, int32_t pos);

    int32_t mapPos;
    KorMapGirdType gridType{};
    KorMapBombGirdType bombGridType{};
    KorSoldier* soldier = nullptr;  // changed by the battle only
    List<KorMapGirdEx*> mListJIanshen;
    AttributeProtectSet propertySet;  // what the terrain gives or takes
    ParamSet paramSet;
    KorSoldier* gridCreater = nullptr;
    KorSoldier* bombGridCreater = nullptr;
    bool ProhibitCountDown = false;
    KorMapGirdType ProhibitCountDownType{};

    KorCombat& combat() const { return winCombat; }
    int32_t PosRow() const { return row; }
    int32_t PosCol() const { return col; }
    bool IsEmpty() const;  // nobody alive on it, and no delayed bomb
    int32_t GetParam(ParamType p) const { return paramSet.GetAttributeValue(p); }
    void SetParam(ParamType p, int32_t value) { paramSet.SetAttributeValue(p, value); }
    int32_t GetFlag() const;
    // No terrain, bomb or array: rounds pass it by.
    bool isBare() const {
        return gridType == KorMapGirdType::none && bombGridType == KorMapBombGirdType::none && mListJIanshen.empty();
    }

    // ---- Terrain (cell.cpp)

    bool CanSetMapType(KorMapGirdType type) const;
    // Lays or, with none, clears it. False: refused, nothing changed.
    bool SetMapGird(KorMapGirdType type, KorSoldier* creater, KorBaseInfo& info);
    int32_t GetProperty(PropertyType type, const KorTeam* side) const;
    int32_t GetAddAttackRange(const KorSoldier* s) const;
    void EyeAddBuff(KorSoldier* s, KorBaseInfo& info, bool add);
    KorDamage& getKorDamage(KorSoldier* s, KorBaseInfo& info);
    void EnterRound(KorBaseInfo& info);
    void AfterRound(KorBaseInfo& info);
    void OnIceDamage(KorSoldier* s, KorBaseInfo& info);
    void OnSoldierEnter(KorSoldier* s, KorBaseInfo& info);
    void OnSoldierLeave(KorSoldier* s, KorBaseInfo& info);
    void SoliderPassGird(KorSoldier* s, KorActionMove& move);
    void OnCauseDamage(KorDamage& wd, KorBaseInfo& info, KorSoldier* bombCreater);
    KorMapGirdEx* AddObject(KorSoldier* creater, KorMapGirdExType type, KorBaseInfo& info, int32_t teamBuff,
                            int32_t enemyBuff, int32_t count, int32_t atkRate);
    void RemoveObject(KorMapGirdEx* object, KorBaseInfo& info);

    // ---- Bombs (cell_bombs.cpp)

    bool CanSetBomb(KorMapBombGirdType type) const;
    bool SetBombMapGird(KorMapBombGirdType type, KorSoldier* creater, KorBaseInfo& info);
    void RoundChange(KorBaseInfo& info);
    void SoliderPassBombGird(KorSoldier* s, KorActionMove& move);
    void MaiFuBombBoom(KorSoldier* creater, KorSoldier* s, KorBaseInfo& info, bool causeByOil, bool causeByFire);
    void XianJingBombBoom(KorSoldier* creater, KorSoldier* s, KorBaseInfo& info, bool causeByOil);
    void YinBaoBombBoom(KorSoldier* creater, KorBaseInfo& info, bool causeByOil);

private:
    void OnGridChange(KorMapGirdType oldType, KorSoldier* oldCreater, KorBaseInfo& info);
    void takeStats(int32_t statSet);  // for those who stand on it
    void takeFog(KorBaseInfo& info);
    void bombRound(KorBaseInfo& info);
    Cells burnOil(KorSoldier* creater, int32_t range, KorBaseInfo& info);

    KorCombat& winCombat;
    int32_t row, col;
};

}  // namespace Korvane
