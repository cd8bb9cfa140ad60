// The buildings of a city's scene that can be tapped.
#pragma once
#include "engine/scene/visuals.h"
#include "player/fun_manager.h"

namespace game {

// On the collider of each.
class CityUINode : public engine::Component {
public:
    DECLARE_COMPONENT(CityUINode)
    VALUE(CityUIType, uiType, CityUIType::None)
    REF(engine::Object, uiHead)  // its label stands here
};

class CityUICtr : public engine::Component {
public:
    DECLARE_COMPONENT(CityUICtr)
    static inline engine::Handle<CityUICtr> Instance;
    REF_LIST(CityUINode, mListUI)
    engine::Handle<engine::Camera> mainCamera;  // also while it rests under a window

    const std::vector<engine::Handle<CityUINode>>& UiList() const { return mListUI; }
    void onCreated() override { Instance = this; }
    void onStarted() override { mainCamera = engine::Camera::mainCamera(); }
};

}  // namespace game
