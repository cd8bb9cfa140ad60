#include "battle/play/field/battle_field_grid_info.h"

#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/row_effects.h"
#include "content/particle_pool.h"

namespace game {

namespace {

int effectOfTerrain(BattleFieldGridInfo::Terrain terrain) {
    using enum Korvane::KorMapGirdType;
    switch (terrain) {
        case none: break;
        case duye: return BattleConst::POISON_EFFECT;
        case fire: return BattleConst::FIRE_EFFECT;
        case miwu: return BattleConst::FOG_EFFECT;
        case chongdong: return BattleConst::HOLE_EFFECT;
        case oil: return BattleConst::OIL_EFFECT;
        case eye: return BattleConst::EYE_EFFECT;
        case ice: return BattleConst::ICEMap_EFFECT;
    }
    return 0;
}

}  // namespace

BattleFieldGridInfo::~BattleFieldGridInfo() {
    Clear();
    ClearBomb();
    ClearAllFlag();
}

ParticleCtrl* BattleFieldGridInfo::show(int effectId) const {
    const std::string path = RowEffect::PoolPath(RowEffect::Row(effectId));
    return path.empty() ? nullptr : ParticlePool::Instance().Show(path, mapPosition);
}

void BattleFieldGridInfo::ChangeType(Terrain type, Bomb bombType, int flags, int rounds) {
    if (type != mapType) {
        Clear();
        mapType = type;
        effect = show(effectOfTerrain(type));
    }
    if (bombType != mapBombType) {
        ClearBomb();
        mapBombType = bombType;
        createBomb(rounds);
    } else if (bombType == Bomb::yinbaobomb && rounds >= 1) {
        leftRound = rounds;
    }
    showFlag(swords_, flags & int(Korvane::KorMapGirdExType::jianzhenshow), BattleConst::SWORD_EFFECT);
    showFlag(ice_, flags & int(Korvane::KorMapGirdExType::bingzhenshow), BattleConst::ICE_EFFECT);
}

void BattleFieldGridInfo::createBomb(int rounds) {
    switch (mapBombType) {
        case Bomb::none: break;
        case Bomb::maifubomb: bombEffect = show(BattleConst::MAIFUBOMB_EFFECT); break;
        case Bomb::xianjingbomb:
            show(BattleConst::XIANJINGBOMBSHOW_EFFECT);
            bombEffect = show(BattleConst::XIANJINGBOMB_EFFECT);
            break;
        case Bomb::yinbaobomb:
            bombEffect = show(BattleConst::YINBAOBOMB_EFFECT);
            followOBJ = &engine::create("FollowObj(Clone)");
            followOBJ->setPosition(mapPosition + engine::Vec3(0, 0.7f, 0));
            leftRound = rounds;
            break;
    }
}

void BattleFieldGridInfo::showFlag(ParticleLoan& shown, bool wanted, int effectId) {
    if (!wanted) return shown.Revert();
    if (shown) return;
    shown = show(effectId);
    if (shown) RowEffect::PlaySound(RowEffect::Row(effectId)->sound);
}

bool BattleFieldGridInfo::HasFlg(Korvane::KorMapGirdExType flag) const {
    using enum Korvane::KorMapGirdExType;
    return (flag == jianzhenshow && swords_) || (flag == bingzhenshow && ice_);
}

void BattleFieldGridInfo::Clear() {
    mapType = Terrain::none;
    effect.Revert();
}

void BattleFieldGridInfo::ClearBomb() {
    leftRound = 0;
    mapBombType = Bomb::none;
    bombEffect.Revert();
    engine::destroy(followOBJ);
}

void BattleFieldGridInfo::ClearAllFlag() {
    swords_.Revert();
    ice_.Revert();
}

}  // namespace game
