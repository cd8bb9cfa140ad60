// A hero of the player, and every way to raise it.
//     OpenHero(hero);
#pragma once
#include "core/attribute_name.h"
#include "figures/preview_ctrl.h"
#include "hero/bonds/town_partner_fate_ui.h"
#include "model/fwd.h"
#include "ui/my_page.h"

namespace game {

class PartnerAwakePage;

enum class PartnerPageType { ability = 0, attribute = 1, fates = 2, partnercard = 3, partnerawake = 4 };

class PartnerWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerWindow)
    using Param = PartnerPtr;
    static constexpr int awakeLevel = 80;  // of the player
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Label, mLabName)
    UI(PreviewCtrl, mPreviewCtrl)
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI_LIST(Label, mLabProperties, {4})
    UI(Label, mLabScore)
    UI_LIST(Node, mTrStars, {5})
    UI(Label, mLabLevelUp)
    UI(Bar, mSliExp)
    UI(Node, mTrLevelUp)  // the buttons
    UI(Node, mTrLevelUpDot)
    UI(Node, mTrProgress)
    UI(Label, mLabStarUp)
    UI(Node, mTrPartnerFire)
    UI(Node, trGrowRewardDot)
    UI_LIST(SimpleBtn, mListSimpleBtnUI, {2})  // bonds, awakening
    UI(Node, mTrFates)                         // the page
    UI(BetterScrollView, mScrollFate, engine::ui::cell<TownPartnerFateUI>())
    UI(TownPartnerFateUI, mFateMeasure)  // hidden: it measures texts
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickProgress)
    UI_ON(OnClickStarUp)
    UI_ON(OnClickFates)
    UI_ON(OnClickAwake)
    UI_ON(OnClickDivert)
    UI_ON(OnClickFire)
    UI_ON(OnClickGrowRewardBtn)
    UI_ON(OnClickClose)

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void RefreshPartnerInfo(), RefreshFates(bool fromStart);
    void OnAttributeChange(AttributeName name, int old, int now);
    void ShowStarEffect();
    void ShowPage(PartnerPageType page);
    PartnerPtr mPartner;
    PartnerPageType mPageType = PartnerPageType::fates;
    Handle<PartnerAwakePage> AwakePage;  // made when it is first shown
    Handle<Node> starEffect_;
    bool changed_ = false;
};

void OpenHero(const PartnerPtr& hero);

}  // namespace game
