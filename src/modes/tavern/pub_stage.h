// The tavern: the heroes on offer stand in it.
#pragma once
#include "kit/tavern/pub_scene_stage.h"

namespace game {

class PubStage : public PubSceneStage {
public:
    DECLARE_COMPONENT(PubStage)

protected:
    void OnRunStart() override;

private:
    void OnPubShopQuery(const std::vector<int>& posList);
    void OnPubShopBuy(int pos, bool success);
};

}  // namespace game
