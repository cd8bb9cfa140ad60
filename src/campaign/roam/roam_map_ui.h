// The marker of one place of the roaming map.
#pragma once
#include "campaign/map/point_effect.h"
#include "campaign/roam/roam_stage.h"
#include "engine/ui/view.h"
#include "engine/ui/widgets.h"

namespace game {

// A point's effect waits for dialogs and notices, but not for the buff.
bool PointEffectMustWait();

class RoamMapUI : public engine::ui::View {
public:
    DECLARE_VIEW(RoamMapUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprFrame)
    UI(Sprite, mSprBtn)
    UI_ON(OnClickPoint)

    engine::Handle<RoamMapPointGroup> mInfo;
    std::function<void(RoamMapPointGroup&)> actionClickPoint;

    void SetInfo(RoamMapPointGroup& group);
    void RefreshIcon(bool selected);
    void UpdatePosition();
    void ShowPointEffect(std::function<void()> callback);

private:
    void showButton(const char* sprite);
    void showSign(const MapData* point);  // none: hidden

    PointEffect effect_;
};

}  // namespace game
