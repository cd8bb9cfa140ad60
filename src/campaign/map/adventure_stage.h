// The campaign's scene. It shows its map once the chapters have come.
#pragma once
#include "campaign/levels/adventure_info.h"
#include "start/stage/player_stage.h"

namespace game {

class AdventureLoadingWatcher;

struct AdventureStageParam : StageParam {
    AdventureMode paramMode = AdventureMode::normal;
    int config = 0;  // a level to show; 0: none
};

class AdventureStage : public PlayerStage {
public:
    DECLARE_COMPONENT(AdventureStage)
    void onUpdate() override;

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void EnterRunstartState() override;
    void OnResetScene() override;

private:
    void ShowUI();
    void stopWaiting();

    std::shared_ptr<AdventureLoadingWatcher> mWaitLoading;
    engine::Subscription untilShown_;
    bool begun_ = false;
};

// In that scene: an object for each point, named by its number.
class AdventureMapSystem : public engine::Component {
public:
    DECLARE_COMPONENT(AdventureMapSystem)
    static inline engine::Handle<AdventureMapSystem> Instance;

    struct AdventurePointGroup {
        int index = 0;  // from 1, through all chapters
        engine::Handle<engine::Object> trans;
    };

    REF_LIST(engine::Object, mListPointTrans)
    const std::vector<AdventurePointGroup>& GetPointList() const { return mListPointGroup; }

    void onCreated() override;

private:
    std::vector<AdventurePointGroup> mListPointGroup;
};

}  // namespace game
