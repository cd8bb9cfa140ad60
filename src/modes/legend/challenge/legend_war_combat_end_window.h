// How a challenge ended: its reward, and the player's points and rank before and after.
#pragma once
#include <optional>

#include "engine/scene/clips.h"
#include "modes/legend/legend_records.h"
#include "ui/my_window.h"

namespace game {

class LegendWarCombatEndWindow : public MyWindow {
public:
    DECLARE_VIEW(LegendWarCombatEndWindow)
    struct Param {
        std::optional<LegendResult> result;
        LegendPlayer opponent;
        bool showReward = false;  // as toasts, once
    };
    UI(engine::ClipPlayer, mAnimation)
    UI(Label, labTitle)
    UI(Sprite, sprBG)
    UI(Sprite, sprTitleLine)
    UI_LIST(Sprite, sprLines, {3})
    UI(Node, trWin)
    UI(Node, trLose)
    UI(Label, labGetGold)
    UI(Label, labGetPoint)
    UI(Label, labRawPoint)
    UI(Sprite, sprArrow1)
    UI(Label, labCurPoint)
    UI(Label, labRawRank)
    UI(Sprite, sprArrow2)
    UI(Label, labCurRank)
    UI_ON(OnClickRecord)
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::FullScreen; }
    void OnInitWindow() override { mAnimation->playAutomatically = false; }
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return Param{param_.result, param_.opponent}; }
    void OnOpenWindow() override;

private:
    void showReward(bool won);
    Param param_;
};

}  // namespace game
