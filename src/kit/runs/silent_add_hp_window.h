// The bars of heroes who were healed fill up. It takes no tap in its first second.
#pragma once
#include "kit/runs/eternal_add_hp_item_ui.h"
#include "ui/my_window.h"

namespace game {

class SilentAddHpWindow : public MyWindow {
public:
    DECLARE_VIEW(SilentAddHpWindow)
    struct Heal {
        std::int64_t hero;
        int from, to;  // ten-thousandths
    };
    using Param = std::vector<Heal>;
    UI(Grid, mGrid)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mListPartner = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param mListPartner;
    std::vector<Handle<EternalAddHpItemUI>> mListUI;
    bool canClick = false;
};

}  // namespace game
