// The buffs that act on a whole side, on a page that slides in from the right.
#pragma once
#include "battle/play/field/battle_buff_inst.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class BattleBuffItemUI : public ScrollCell<const BuffData*> {
public:
    DECLARE_VIEW(BattleBuffItemUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabBuffName)
    UI(Label, mLabBuffDes)

    float GetHeight(const BuffData& buff);  // of the row that would show it
    void OnShow(const BuffData* const& buff) override;
};

class BattleBuffShowWindow : public MyWindow {
public:
    DECLARE_VIEW(BattleBuffShowWindow)
    struct Param {
        BattleBuffs buffs;
        std::string icon, name;  // of the side
    };
    UI(Node, mTrRight)
    UI(Node, mWidgetRight)
    UI(BetterScrollView, mScrollBuff, ui::cell<BattleBuffItemUI>())
    UI(Sprite, mSprPartnerIcon)
    UI(Label, mLabPartnerName)
    UI(BattleBuffItemUI, mBattleBuffItemUI)  // hidden: it measures the rows
    UI_ON(OnClickCloseWindow)

    Node* RightWidget() const override { return mWidgetRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    Param param_;
};

}  // namespace game
