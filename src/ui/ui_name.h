// The name plate over a figure of the 3D scene.
#pragma once
#include "engine/ui/view.h"

namespace game {

class UIName : public engine::ui::View {
public:
    DECLARE_VIEW(UIName)
    UI(Label, nameLab)
    UI(Label, mLabLLL)  // a title below the name
    UI(Sprite, nameBk)
    UI(TouchArea, mBox)

    void UpdateName(const std::string& name, bool takesTaps, const std::string& title);
    void SetPos(engine::Vec3 pos) { object().setPosition(pos); }  // of the widget layer: see sceneToLayer()
};

}  // namespace game
