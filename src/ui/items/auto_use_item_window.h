// Materials are missing, but the player owns packages from which they can be chosen: offers to open these.
#pragma once
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

// A package and what is chosen from it.
class UseOptionalItemGroup : public engine::ui::View {
public:
    DECLARE_VIEW(UseOptionalItemGroup)
    UI(FinalItemUI, left)
    UI(FinalItemUI, right)
    void SetItems(const ItemPtr& package, const ItemPtr& material);
};

class AutoUseItemWindow : public MyWindow {
public:
    DECLARE_VIEW(AutoUseItemWindow)
    struct Param {
        std::vector<ItemPtr> lackItems;  // each with the count that is missing
        GameNotice::Answer onOK, onCancel;
    };
    UI(UseOptionalItemGroup, group)  // the first row; the others are copies of it
    UI(Grid, grid)
    UI(Node, trOffset)
    UI(Sprite, sprBG1)
    UI(Sprite, sprBG2)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void answer(GameNotice::Answer answer);
    Param param_;
    std::vector<engine::Handle<UseOptionalItemGroup>> groups;
    int heightBG1 = 0, heightBG2 = 0;  // of the template, like the place
    float offsetPosY = 0;
};

}  // namespace game
