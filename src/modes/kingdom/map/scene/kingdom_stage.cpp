// The stages of the kingdom's map and of its copy.
#include "content/audio_source_manager.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "start/stage/player_stage.h"
#include "ui/ui_manager.h"

namespace game {

class KingdomStage : public PlayerStage {
public:
    COMPONENT(KingdomStage)

protected:
    virtual const char* Scene() const { return "sceneKingdom"; }

    void EnterStartState() override {
        LoadScene(Scene(), [this] { RunState(); });
    }
    void OnInitScene(Completion completion) override {
        PlayerStage::OnInitScene(std::move(completion));
        AudioSourceManager::Instance->PlayBGM("bgm_kingdom", true);
    }
    void OnRunStart() override {
        UIManager::Instance()->OpenWindow<KingdomMainWindow>();
        PlayerStage::OnRunStart();
    }
};

class KingdomShikongStage : public KingdomStage {  // shikong: space and time
public:
    COMPONENT(KingdomShikongStage)

protected:
    const char* Scene() const override { return "sceneKingdomShikong"; }
};

}  // namespace game
