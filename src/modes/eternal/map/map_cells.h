// The cells of the expedition's map window.
#pragma once
#include "modes/eternal/map/gird_info.h"
#include "ui/view_base.h"

namespace game {

class MapGirdUI : public engine::ui::View {
public:
    DECLARE_VIEW(MapGirdUI)
    UI(Sprite, mSprIcon)
    UI(TouchArea, mColBox)
    UI_ON(ClickGird)

    std::function<void(const GirdInfo&)> actionClickGird;
    void RefreshInfo(const GirdInfo& info);

private:
    int configId_ = 0;
};

class EternalTeamUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalTeamUI)
    UI(Sprite, mSprIcon)  // its best hero
    UI(Sprite, mSprHP)
    UI(Label, mLabPartner)
    UI_VALUE(int, index, 1)
    UI_ON(OnClickTeam)

    void RefreshUI();
};

}  // namespace game
