#include "battle/play/perform/bullets/bullet_obj_ctr.h"

#include "content/particle_pool.h"
#include "engine/base/log.h"
#include "engine/render/lines.h"

namespace game {
namespace {

class ParticleBulletObjCtr final : public BulletObjCtr {
public:
    ParticleBulletObjCtr(const std::string& path, float scale) {
        if (path.empty()) return;
        particle = ParticlePool::Instance().GetObject(path);
        if (particle)
            particle->object().setLocalScale(particle->object().localScale() * scale);
        else
            engine::error("not find bullet effect :", path);
    }
    ~ParticleBulletObjCtr() override { particle.Revert(); }

    void PrepareBegin(engine::Vec3 beginPos) override {
        SetPositoin(beginPos);
        if (!particle) return;
        particle->TurnOn(true);
        std::vector<engine::Trail*> trails;
        particle->object().collect(trails);
        for (engine::Trail* trail : trails) trail->clear();
    }
    void BulletEnd() override {
        if (ParticleCtrl* struck = std::exchange(particle, {}).get()) struck->Strike();  // it returns by itself
    }
    engine::Object* Flying() const override { return particle ? &particle->object() : nullptr; }

private:
    ParticleLoan particle;
};

class BodyBulletObjCtr final : public BulletObjCtr {
public:
    explicit BodyBulletObjCtr(const BodyBulletSet& set) : bodySet(set) {
        if (!bodySet.revertPath.empty() && bodySet.RealBulletObj()) takeCopy();
    }
    ~BodyBulletObjCtr() override { BulletEnd(); }

    void PrepareBegin(engine::Vec3 beginPos) override {
        if (engine::Object* part = Flying()) {
            bodySet.TrySwitchBullet();
            part->setParent(nullptr);
        }
        SetPositoin(beginPos);
    }
    void BulletEnd() override {
        if (!std::exchange(bEnd, true)) bodySet.AutoReset();
    }
    engine::Object* Flying() const override { return bEnd ? nullptr : bodySet.RealBulletObj(); }

private:
    bool turns() const override { return !bodySet.RotReset; }
    void takeCopy() {
        engine::Object* copy = SceneObjectPool::Instance().GetObject(bodySet.revertPath, bodySet.RealBulletObj());
        (bodySet.SwitchBulletInst ? bodySet.SwitchBulletInst : bodySet.BulletInst) = copy;
    }

    BodyBulletSet bodySet;
    bool bEnd = false;
};

}  // namespace

std::unique_ptr<BulletObjCtr> BulletObjCtr::CreateBulletObj(const BulletLook& look) {
    if (look.body) return std::make_unique<BodyBulletObjCtr>(*look.body);
    return std::make_unique<ParticleBulletObjCtr>(look.path, look.scale);
}

void BulletObjCtr::SetPositoin(engine::Vec3 pos) {
    _pos = pos;
    if (engine::Object* object = Flying(); object && !std::isnan(pos.x + pos.y + pos.z)) object->setPosition(pos);
}

void BulletObjCtr::SetRotation(engine::Quat rot) {
    if (engine::Object* object = Flying(); object && turns()) object->setRotation(rot);
}

}  // namespace game
