// What an expedition has brought, and what its heroes have learned.
#pragma once
#include <deque>

#include "battle/play/results/settlement_partner_ui.h"
#include "engine/scene/clips.h"
#include "schema/tavern.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class ExplorePrizeWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(ExplorePrizeWindow)
    using Param = NFMsg::ExploreAwardAck;
    enum class ExploreResult { Fail = 0, Success = 1, Double = 2 };
    UI(Label, mLabWin)
    UI(Label, mLabFail)
    UI(Node, mTrFail)
    UI(Label, mTrDouble)
    UI(Grid, mGrid)
    UI(Grid, mGridPartner)
    UI(SettlementPartnerUI, mPartnerUI)
    UI(engine::ClipPlayer, mAnimation)
    UI_ON(OnClickClose)
    UI_ON(ShowChange)  // the opening clip says when: the counts double, one after the other

    const GameUtils::FinalItemUIs& Rewards() const { return mFinalItemUIList; }
    void ShowLater(const Param& next) { later_.push_back(next); }  // when this one is closed

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    ExploreResult result() const { return ExploreResult(msg.result); }
    void RefreshUI();
    void FinalItemUIUpdate(std::size_t index);

    Param msg;
    std::deque<Param> later_;
    GameUtils::FinalItemUIs mFinalItemUIList;
    std::size_t rewardCount = 0, uiIndex = 0;  // the next one to double
    Handle<Node> mUIEffect;
    CurveCtrl curves;
    float stime = 0, showTime = 0;  // seconds since it opened, and since the last count began to double
    bool showChange = false;
};

}  // namespace game
