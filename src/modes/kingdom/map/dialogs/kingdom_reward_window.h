// What a team has brought home.
#pragma once
#include "engine/scene/clips.h"
#include "schema/kingdom_map.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class KingdomRewardWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(KingdomRewardWindow)
    using Param = NFMsg::KingdomExpeditionBackAck;
    UI(Node, mWdRightBottom)
    UI(engine::ClipPlayer, mAnimation)
    UI(ScrollView, mScroll)
    UI(Grid, mGrid)
    UI(Node, trShareBtn)
    UI_ON(ClickCloseWindow)
    UI_ON(ClickShowShare)

    Node* RightBottomWidget() const override { return mWdRightBottom; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    Param msg;
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
