// The run between two rounds: its team on the grid, its level, and the ways to shop, bag and the next round.
#pragma once
#include "core/attribute_name.h"
#include "formation/grid/formation_ui_ctrl.h"
#include "modes/mercenary/run/team/lineup_columns.h"
#include "ui/my_window.h"

namespace game {

class MercenaryWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryWindow)
    struct Param {
        bool CheckOpenShop = false;  // the stage has just begun
    };
    UI(Node, mWdLeftTop)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrClose)
    UI(Sprite, mSprCloseBk)
    UI(Label, mLabName)
    UI(Label, mLabRound)
    UI(Label, mLabHard)
    UI(Label, mLabLiansheng)  // liansheng: a streak
    UI(Label, mLabLevel)
    UI(Label, mLabExp)
    UI(Bar, sliExp)
    UI(Node, trLevelUp)
    UI(Label, mLabUpGold)
    UI(Label, mLabPartner)
    UI(FormationUICtrl, mFormationUI)
    UI(LineupColumns, lineups)
    UI(Node, itemFullFlag)
    UI(Node, mTrEnd)
    UI(Node, mTrTown)
    UI(Node, mTrChat)
    UI(Node, mTrFlag)  // unread private chat
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickShop)
    UI_ON(OnClickBag)
    UI_ON(OnClickSkill)
    UI_ON(OnClickChat)
    UI_ON(OnClickBackTown)
    UI_ON(OnClickEnd)
    UI_ON(OnClickContinue)

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { CheckOpenShop = param.as<Param>().CheckOpenShop; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override { mFormationUI->Hide(); }
    void OnOpenWindow() override;

private:
    void Redraw(), RefreshTitle(), RefreshExp(), RefreshFormation(), RefreshRaces(bool effects);
    void checkBag(), startRound();
    void OnAttributeChange(AttributeName name);
    void OnPartnerMoved(const PartnerInfo& hero);

    bool CheckOpenShop = false;
    bool NoticeBagFull = false;  // once, when the player comes back from the shop
    bool canChallange = true;
    std::optional<double> mSendTime;
};

}  // namespace game
