// The thing that a bullet moves: an effect from the pool, or a part of a fighter's body.
#pragma once
#include "battle/play/perform/bullets/bullet.h"

namespace game {

class BulletObjCtr {
public:
    static std::unique_ptr<BulletObjCtr> CreateBulletObj(const BulletLook& look);
    virtual ~BulletObjCtr() = default;  // gives back what hasn't struck

    engine::Vec3 BulletPostion() const { return _pos; }
    void SetPositoin(engine::Vec3 pos);
    void SetRotation(engine::Quat rot);
    virtual void PrepareBegin(engine::Vec3 beginPos) = 0;
    virtual void BulletEnd() = 0;
    virtual engine::Object* Flying() const = 0;

protected:
    virtual bool turns() const { return true; }

private:
    engine::Vec3 _pos{0};
};

}  // namespace game
