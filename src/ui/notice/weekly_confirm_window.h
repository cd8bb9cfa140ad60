// A question that the player can switch off until next Monday. Whoever asks looks first whether it is:
//     if (GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy)) return Buy();
//     GameNotice::ShowWeeklyConfirmWindow({.content = text, .type = WeeklyConfirmType::PubBuy,
//                                          .onOK = [this] { Buy(); }});
#pragma once
#include "core/game_setting.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

struct GameNotice::WeeklyQuestion {
    std::string content;
    WeeklyConfirmType type = WeeklyConfirmType::test;
    Answer onOK, onCancel;  // run before the window closes
    std::vector<ItemPtr> reward;
    std::string title, ok, cancel;         // empty: the usual ones
    std::string partnerIcon, partnerRare;  // of the hero that PubBuy is about
};

class WeeklyConfirmWindow : public MyWindow {
public:
    DECLARE_VIEW(WeeklyConfirmWindow)
    using Param = GameNotice::WeeklyQuestion;
    UI(Label, labTitle)
    UI(Label, labContent)
    UI(Label, labOK)
    UI(Label, labCancel)
    UI(Grid, gridItems)
    UI(Toggle, toggle)
    UI(Sprite, sprBG)
    UI(Sprite, sprBGInner)
    UI(Sprite, mSprPartnerIcon)
    UI(Sprite, mSprPartnerRare)
    UI(Node, trOffsetGroup)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)
    UI_EVENT(change, OnToggle, bool)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void answer(GameNotice::Answer answer);
    Param param_;
    GameUtils::FinalItemUIs itemUIs;
    float rawPosY = 0;  // these three as in the template
    int rawBGHeight = 0, rawBGInnerHeight = 0;
};

}  // namespace game
