// What a run of the eternal expedition has gathered so far. The player goes on, or ends the run.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class RewardItemShowWindow : public MyWindow {
public:
    DECLARE_VIEW(RewardItemShowWindow)
    static constexpr int ended = 0, goesOn = 1;
    struct Param {
        std::vector<ItemInfoPtr> mListItemInfo;
        std::function<void(int choice)> actionClick;
    };
    UI(Grid, mGrid)
    UI(Node, mTraNone)
    UI_ON(OnClickClose)
    UI_ON(OnClickGiveUp)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void choose(int choice);
    Param param_;
    GameUtils::FinalItemUIs mListUI;
};

}  // namespace game
