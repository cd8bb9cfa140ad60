// What a healing point, a box or a rebirth has brought.
#pragma once
#include "engine/scene/clips.h"
#include "modes/eternal/results/result_rows.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EternalEventResultWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalEventResultWindow)
    struct Param {
        std::string labTitle{}, labJieSuan{};
        int water = 0;
        std::vector<ItemInfoPtr> items{};  // the one or the other
        HpChanges changes{};
    };
    UI(Label, mLabTitle)
    UI(Label, mLabJieSuan)
    UI(Label, mLabWaterCount)
    UI(Node, mTraDaoJu)  // the items
    UI(Grid, mGridItem)
    UI(Node, mTraJiaXue)  // the heroes
    UI(Grid, mGridAddHp)
    UI(engine::ClipPlayer, mAnimation)
    UI_ON(OnClickClose)

    void OnInitWindow() override { mAnimation->playAutomatically = false; }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    Param param_;
    GameUtils::FinalItemUIs itemCells_;
    HpChangeRow heroes_;
};

}  // namespace game
