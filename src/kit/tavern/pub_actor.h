// The heroes who stand in a tavern scene, for the stages that show one.
#pragma once
#include "content/particle_ctrl.h"
#include "core/loading_process.h"
#include "core/stage_type.h"
#include "engine/scene/component.h"

namespace game {

class Actor;
struct ModelData;
struct PartnerData;

// Stands in the scene, and knows its slots.
class PubActorCtrl : public engine::Component {
public:
    DECLARE_COMPONENT(PubActorCtrl)
    static inline engine::Handle<PubActorCtrl> Instance;
    REF(engine::Object, mLight)
    REF_LIST(engine::Object, mTrRoot)
    REF_LIST(engine::Object, mTrLookatTarget)

    int Count() const { return int(mTrRoot.size()); }
    // Its own object, for a slot that has none.
    engine::Object &GetTr(int pos) const, &GetTargetTr(int pos) const;
    void SetLight(bool /*enable*/) {}  // previews have a layer of their own: the room stays lit behind them
    void onCreated() override { Instance = this; }
};

// One slot. When a row or the model is missing, it is logged and the slot is emptied.
class PubActor {
public:
    explicit PubActor(int pos) : pos(pos) {}

    void CreatePartner(int id);  // of a tavern row; in the skin that the player's own wears
    void CreateFunGamePartner(int partnerId);
    void Revert();

    bool IsLoadEnd() const { return bLoadEnd; }
    bool IsEmpty() const { return bReverted; }
    bool IsSettled() const { return bLoadEnd || bReverted; }
    const ModelData* Model() const { return modelData; }

private:
    void place(int partnerId, bool withSkin);
    void build(const ModelData& model, int quality);

    int pos;
    const ModelData* modelData = nullptr;
    engine::Handle<Actor> actor;
    ParticleLoan effect;
    engine::Handle<engine::Object> shadowObj;
    bool bLoadEnd = false, bReverted = false;
};

// Keeps the loading window until every slot has been filled or emptied, or the server seems to say nothing of them.
class PubLoadingWatcher final : public ILoadingWatcher {
public:
    explicit PubLoadingWatcher(StageType stage) : stage(stage) {}
    void Update(const std::vector<PubActor>& actors);
    bool IsFinish() const override { return pubLoadEnd; }
    float GetProgress() const override;

private:
    StageType stage;
    bool pubLoadEnd = false;
    std::optional<double> since_;  // real time
};

}  // namespace game
