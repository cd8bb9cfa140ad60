// One hero, and every way to raise it: the frame around the overview, the pages and the panels.
//     OpenHero(hero);
#pragma once
#include "core/attribute_name.h"
#include "hero/bonds/town_partner_fate_ui.h"
#include "hero/detail/ability_page.h"
#include "hero/detail/equip_panel.h"
#include "hero/detail/gear_side_panels.h"
#include "hero/detail/hero_overview.h"
#include "hero/detail/partner_page_type.h"
#include "hero/detail/stat_pages.h"
#include "kit/heroes/partner_equip_ui.h"
#include "kit/heroes/skill_detail_panel.h"
#include "model/item/pcard_item_info.h"

namespace game {

class PartnerAwakePage;
class PartnerCardPage;

class PartnerWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerWindow)
    struct Param {
        PartnerPtr hero;
        PartnerPageType page = PartnerPageType::ability;
        int slot = 0;   // whose panel is open
        int level = 0;  // of the campaign, likewise
        int grid = -1;  // chosen on the card page
        PcardItemInfo card{};
    };
    static constexpr int cardLevel = 10, awakeLevel = 80;  // of the player
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(HeroOverview, overview)
    UI_LIST(PartnerEquipUI, mEquipUIList, {6})
    UI(Node, trSelect)
    // ---- pages
    UI_LIST(SimpleBtn, mListSimpleBtnUI, {5})  // by PartnerPageType
    UI_LIST(Node, mTrPages, {3})               // the last two bring their own
    UI(Node, mTrFlip)                          // on the attribute tab
    UI(Node, mTrFateDot)
    UI(Node, mTraPartnerCardDian)
    UI(HeroAbilityPage, abilityPage)
    UI(HeroAttributePage, attributePage)
    UI(BetterScrollView, mScrollFates, engine::ui::cell<TownPartnerFateUI>())
    UI(TownPartnerFateUI, mPartnerFateUI)  // out of sight: it measures texts
    // ---- panels
    UI(Node, trAbility)
    UI(SkillDetailPanel, skillPanel)
    UI(Node, mTrStar)
    UI(HeroStarPanel, starPanel)
    UI(Node, trEquip)
    UI(HeroEquipPanel, equipPanel)
    UI(GearSidePanels, sidePanels)
    // ---- buttons
    UI(Node, mTrToSkill)
    UI(Node, mTrPinglun)
    UI(Node, mTrBook)
    UI(Node, mTrTextureBtn)
    UI(Node, mTrPartnerFire)
    UI(Node, mTrClothBtn)
    UI(Node, mTrRuneExchangeBtn)
    UI(Node, trShareBtn)
    UI(Node, trGrowReward)
    UI(Node, trGrowRewardDot)
    UI(Grid, mGridButtons)
    UI_ON(OnClickLeftPartner)
    UI_ON(OnClickRightPartner)
    UI_ON(OnClickRecommend)
    UI_ON(OnClickRank)
    UI_ON(OnClickBook)  // its story
    UI_ON(OnClickPartnerTexture)
    UI_ON(OnClickPingJia)   // comments
    UI_ON(OnClickFenXiang)  // share
    UI_ON(OnClickGrowRewardBtn)
    UI_ON(OnClickFire)
    UI_ON(OnClickToAdventure)  // the mercenary run
    UI_ON(OnClickClothes)
    UI_ON(OnClickStar)
    UI_ON(OnClickSkillPage)
    UI_ON(OnClickFateTip)
    UI_ON(OnClickRuneExchange)
    UI_ON(OnClickClose)

    const PartnerPtr& Hero() const { return mPartner; }
    PartnerPageType nowPageType() const { return mPageType; }
    int nowItemType() const { return itemtype; }  // the chosen slot; 0: none
    void ResetWindow(const PartnerPtr& hero);
    void MarkStale() { stale_ = true; }  // all is drawn anew, once a frame
    void ChangeEquipType(int slot);
    void ShowEquipPage(bool show) { equip_.Show(show && itemtype); }
    void ShowSlotEffect(int slot);

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    // partner_window.cpp
    void OnOpenWnd(), Redraw(), RefreshForm(), RefreshSlots(), RefreshButtons();
    void OnAttributeChange(AttributeName name, int old, int now);
    // partner_window_pages.cpp
    void InitPages(), OnClickChangePage(PartnerPageType page), SetPage(PartnerPageType page), ShowPage();
    void RefreshPageBtn(), RefreshFates(bool fromStart), OnCardHolderChosen(std::int64_t hero, int card);
    template <class Page> Page* Host(Handle<Page>& page);
    void SelectSlot(int slot), OnClickEquipPage(int slot), CloseEquipPage(bool closecloth);
    void OnClickSkill(const SkillPtr&skill), CloseSkill(), CloseClothes();

    PartnerPtr mPartner;
    Param opening_;
    PartnerPageType mPageType = PartnerPageType::ability, lastPageType = PartnerPageType::ability;
    int itemtype = 0;
    SkillPtr nowInfo2;  // in the skill's panel
    SlidePanel skill_{0, -688}, stars_{-309, 500}, equip_{0, 855};
    Handle<PartnerCardPage> CardPage;  // made when they are first shown
    Handle<PartnerAwakePage> AwakePage;
    bool stale_ = false;
};

void OpenHero(const PartnerPtr& hero);

}  // namespace game
