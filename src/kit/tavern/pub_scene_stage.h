// The base of the stages that play in the tavern's scene. An heir opens its window, and fills the slots.
#pragma once
#include "kit/tavern/pub_actor.h"
#include "start/stage/player_stage.h"

namespace game {

class PubSceneStage : public PlayerStage {
public:
    static LoadingWatcher GetPubLoadingProcess(StageType stage);
    const std::vector<PubActor>& Actors() const { return mListActor; }  // by the shop's position

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
    void OnRunUpdate() override;
    void OnResetScene() override;

    std::vector<PubActor> mListActor;
    engine::Subscriptions shop_;  // until the stage is left

private:
    static inline std::shared_ptr<PubLoadingWatcher> mProcess;  // until it has finished
};

}  // namespace game
