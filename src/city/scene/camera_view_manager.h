// Keeps the picture of the scenes' cameras at 16:9 on narrower screens. Its own camera fills the bars.
#pragma once
#include "engine/scene/component.h"

namespace game {

// On every camera that follows the rule.
class CameraViewCtr : public engine::Component {
public:
    DECLARE_COMPONENT(CameraViewCtr)
    void onStarted() override;
    void onDestroyed() override;
};

class CameraViewManager : public engine::Component {
public:
    DECLARE_COMPONENT(CameraViewManager)
    static CameraViewManager* GetInst() { return _inst; }

    void RregisterCamera(CameraViewCtr& camera);
    void UnRregisterCamera(CameraViewCtr& camera);
    void ResetAspect(float aspect);

    void onCreated() override;
    void onStarted() override;

private:
    static constexpr float DEFAULT_WIDTH = 1440, DEFAULT_HEIGHT = 810;
    engine::Routine LoopCheckAspect();
    void Set(CameraViewCtr& camera) const;

    static inline engine::Handle<CameraViewManager> _inst;
    float mAspect = DEFAULT_WIDTH / DEFAULT_HEIGHT;
    engine::Rect mViewRect{0, 0, 1, 1};
    std::vector<engine::Handle<CameraViewCtr>> cameraList;
};

}  // namespace game
