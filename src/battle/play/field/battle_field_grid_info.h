// What lies on one cell: terrain, a bomb, arrays of swords or ice.
#pragma once
#include "battle/engine/core/ids.h"
#include "content/particle_ctrl.h"

namespace game {

class BattleFieldGridInfo {
public:
    using Terrain = Korvane::KorMapGirdType;
    using Bomb = Korvane::KorMapBombGirdType;

    BattleFieldGridInfo(int pos, engine::Vec3 position) : mapPos(pos), mapPosition(position) {}
    BattleFieldGridInfo(const BattleFieldGridInfo&) = delete;
    ~BattleFieldGridInfo();

    const int mapPos;
    const engine::Vec3 mapPosition;
    Terrain mapType = Terrain::none;
    Bomb mapBombType = Bomb::none;
    int leftRound = 0;  // until a delayed bomb goes off

    void ChangeType(Terrain type, Bomb bombType, int flags, int rounds);
    engine::Object* GetShowTrans() const { return followOBJ; }  // where the rounds are shown; none without such a bomb
    bool HasFlg(Korvane::KorMapGirdExType flag) const;          // its effect is shown
    void Clear();                                               // the terrain
    void ClearBomb();
    void ClearAllFlag();

private:
    ParticleCtrl* show(int effectId) const;
    void createBomb(int rounds);
    void showFlag(ParticleLoan& shown, bool wanted, int effectId);

    ParticleLoan effect, bombEffect, swords_, ice_;
    engine::Handle<engine::Object> followOBJ;
};

}  // namespace game
