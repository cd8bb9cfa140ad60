// The figures of both kingdoms at the end of the war.
#pragma once
#include "engine/scene/clips.h"
#include "schema/kingdom_war.wire.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class KingdomWarResultGroup : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomWarResultGroup)
    UI(Label, Name)
    UI(Sprite, Icon)
    UI(Label, Wins)
    UI(Label, PlayerCount)
    UI(Label, TeamCount)
    UI(Label, KillCount)
    UI(Label, SurvivalCount)
    UI(Label, UpCount)
    UI(Label, MidCount)
    UI(Label, DownCount)

    void Show(const NFMsg::KingdomWarReport& report);
};

class KingdomWarResultWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(KingdomWarResultWindow)
    using Param = NFMsg::KingdomWarReportAck;
    UI(engine::ClipPlayer, mAnimation)
    UI(Sprite, mSprTitle1)
    UI(Sprite, mSprTitle2)
    UI(Sprite, mSprBK)
    UI(KingdomWarResultGroup, mOwn)
    UI(KingdomWarResultGroup, mEnemy)
    UI(Node, mTrWinWord)
    UI(Node, mTrLoseWord)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;

private:
    Param msg;
};

}  // namespace game
