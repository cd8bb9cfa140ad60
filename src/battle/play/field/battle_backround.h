// The scenery of a battle, which some effects hide while they play.
#pragma once
#include "content/particle_ctrl.h"

namespace game {

struct BattleBackround : engine::Component {
    DECLARE_COMPONENT(BattleBackround)
    void onStarted() override;
};

class BattleBackroundManager {
public:
    static BattleBackroundManager& GetInst();
    void Regist(BattleBackround& backround);
    void HideDuring(ParticleCtrl& effect);
    void Update();  // once a frame: it comes back when the last of these is gone
    void Show();    // now

private:
    void SetActive(bool active);
    std::vector<engine::Handle<BattleBackround>> backroundList;
    std::vector<ParticleLoan> hiding_;
};

}  // namespace game
