// The tavern: the heroes on offer stand in it.
#pragma once
#include "kit/tavern/pub_actor.h"
#include "start/stage/player_stage.h"

namespace game {

class PubStage : public PlayerStage {
public:
    DECLARE_COMPONENT(PubStage)
    static LoadingWatcher GetPubLoadingProcess();
    const std::vector<PubActor>& Actors() const { return mListActor; }  // by the shop's position

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
    void OnRunUpdate() override;
    void OnResetScene() override;

private:
    void OnPubShopQuery(const std::vector<int>& posList);
    void OnPubShopBuy(int pos, bool success);

    static inline std::shared_ptr<PubLoadingWatcher> mProcess;  // until it has finished
    std::vector<PubActor> mListActor;
    engine::Subscriptions shop_;
};

}  // namespace game
