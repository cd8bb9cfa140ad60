// One hero of another player, as the server describes it.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/heroes/hero_badges.h"
#include "schema/player.wire.h"
#include "social/profile/others/player_partner_tip.h"
#include "ui/my_window.h"

namespace game {

class PlayerPartnerWindow : public MyWindow {
public:
    DECLARE_VIEW(PlayerPartnerWindow)
    using Param = NFMsg::QueryPlayerPartnerAck;
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, labLv)
    UI(Label, labName)
    UI(Label, labScore)
    UI(Label, labTitle)                  // its place among all heroes of its kind
    UI_LIST(Label, mLabProperties, {6})  // the four basic stats, move range, attack range
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI(Node, goStar)
    UI_LIST(PlayerPartnerEquipUI, equipUIs, {6})  // by slot
    UI_LIST(PlayerPartnerPassiveUI, passiveUIs, {4})
    UI_LIST(PlayerPartnerActiveUI, activeUIs, {4})
    UI(PlayerPartnerTip, tip)
    UI(Node, trChangeModel)
    UI(Node, trShareBtn)
    UI_ON(OnClickClose)
    UI_ON(OnClickChangeModel)
    UI_ON(OnClickHp)
    UI_ON(OnClickAtk)
    UI_ON(OnClickDef)
    UI_ON(OnClickMagicDef)
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)
    UI_ON(OnClickPingJia)   // comments
    UI_ON(OnClickFenXiang)  // share
    UI_ON(OnClickRank)
    UI_ON(OnClickRecommend)
    UI_ON(OnClickTipsBack)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return msg; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { tip->Hide(); }

private:
    bool Transformed() const;
    void RefreshTitle(), RefreshEquip(), RefreshPartnerInfo(), RefreshAbility(), RefreshSkill();
    void ShowModel();

    Param msg;
    PartnerPtr mPartner;
    StarColumn stars;
    std::vector<RunePtr> runes_;
    bool isChanged = false;  // stays from one hero to the next
};

}  // namespace game
