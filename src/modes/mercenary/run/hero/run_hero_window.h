// What the hero windows of the run and of the run for two share: header, tabs, the page of stats, and the equipment.
// Their layouts begin with this one: {"view": "PmPartnerWindow", "like": "RunHeroWindow", "nodes": [...]}. It has room
// "into" "ability" (436 x 480), "growth" (250 x 190) and "tabs" (140 apart); the list of heroes takes the lowest 100.
// Its sources: run_hero_window (life, pages) and run_hero_equipment.
#pragma once
#include "hero/detail/partner_page_type.h"
#include "hero/detail/stat_pages.h"
#include "kit/gear/equip_text.h"
#include "kit/gear/gear_looks.h"
#include "modes/mercenary/run/gear/combine_panel.h"
#include "modes/mercenary/run/gear/mercenary_equip_ui.h"
#include "modes/mercenary/run/hero/run_hero_header.h"
#include "ui/my_page.h"

namespace game {

class RunSlotUI : public engine::ui::View {
public:
    DECLARE_VIEW(RunSlotUI)
    UI(Sprite, mSprIcon)
    UI(Button, mSprRare)
    UI(Label, mTrEmpty)   // names what belongs here
    UI(Node, mTrAdd)      // a loose piece would fit
    UI(Node, mTrLevelUp)  // the team has all that one of its recipes takes
    void Show(const EquipPtr& piece, bool canAdd, bool canCombine);
};

class RunHeroWindow : public MyWindow {
public:
    using Self = RunHeroWindow;
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(RunHeroHeader, header)
    UI_LIST(SimpleBtn, mTrPageBtns, {2})  // by PartnerPageType
    UI_LIST(Node, mTrPages, {2})
    UI(HeroAttributePage, attributePage)
    UI_ON(OnClickClose)
    // ---- the slots, and what fits the chosen one
    UI_LIST(RunSlotUI, mGoEquipBtns, {gearSlots})
    UI(Node, trSelect)
    UI(Node, mTrEquipTip)  // the two accessories are the same
    UI(Node, mTrOneKey)
    UI(Node, trEquip)
    UI(BetterScrollView, mScrollEquip, engine::ui::cell<MercenaryEquipUI>())
    UI(MercenaryEquipUI, mMercenaryEquipUI)  // out of sight: it measures texts
    UI_ON(OnClickBackEquip)
    UI_ON(OnClickOneKeyPutEquip)
    UI_ON(OnClickOneKeyUnPutEquip)
    // ---- the tip of the worn piece, or of what it can become
    UI(Node, itemTip)
    UI(Sprite, mSprTIcon)
    UI(Sprite, mSprTRare)
    UI(Label, mLabTName)
    UI(Label, mLabType)
    UI(Label, mLabOK)
    UI(Label, mLabCancel)
    UI(EquipTextUI, equipText)
    UI(CombinePanel, combinePanel)
    UI(MaterialPicker, picker)
    UI_ON(HoldItem)
    UI_ON(OnClickOk)
    UI_ON(OnClickCancel)

    const PartnerPtr& Hero() const { return mPartner; }
    PartnerPageType nowPageType() const { return mPageType; }
    int nowItemType() const { return itemtype; }  // the chosen slot; 0: none

    // An heir that overrides one of these calls it too.
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnRegisterEvent() override;  // the light, and the team's changes of equipment
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;  // calls RefreshPartnerInfo; without a hero it closes
    void OnCloseWindow() override;

protected:
    virtual TeamInfo& Team() const = 0;
    virtual std::optional<EquipRecipe> FindRecipe(int id) const = 0;
    virtual void SendPut(const EquipItemInfo& piece, int slot) = 0;
    virtual void SendOneKey(bool put) = 0;
    virtual void SendCombine(int recipe, const std::vector<std::int64_t>& pieces) = 0;
    virtual void RefreshPartnerInfo() = 0;     // all that shows the hero; the slots by RefreshSlots
    virtual bool HasFixedLineups() const = 0;  // see RunHeroHeader::Init

    // These two tell the player why not.
    virtual bool MayTouchEquipment() const { return true; }
    virtual bool MayTakeAllOff() const { return true; }
    virtual EquipTextStyle TipStyle(bool ofResult) const;
    virtual void ShowSlot(RunSlotUI& cell, int slot);
    virtual void OnSlotTapped() {}

    void SetPage(PartnerPageType page);
    void RefreshSlots();
    void RefreshEquip(bool fromStart = false);
    void ForgetEquipPanels();  // they slide out, and nothing stays chosen

    PartnerPtr mPartner;

private:
    void InitEquipment(), ParkEquipPanels(), ShowEquipPanels(), OnEquipmentChanged();
    void OnClickEquipPage(int slot), SelectSlot(int slot), OnClickEquip(const EquipPtr& piece);
    void OpenTip(const EquipPtr& piece), SetTips(), ShowLevelUp(const EquipRecipe& recipe),
        showTipOf(const EquipItemInfo& piece, bool ofResult);
    bool isInChosenSlot(const EquipItemInfo& piece) const;
    std::vector<EquipRecipe> recipesOf(const EquipItemInfo& piece) const;

    PartnerPageType mPageType = PartnerPageType::ability;
    Kept<int> itemtype{this};
    KeptEntry<std::int64_t> piece_{this};
    EquipPtr info;  // whose tip is open: the piece's
    SlidePanel list_{0, 900}, tip_{0, -900};
    std::array<KeptEffect, gearSlots> slotEffects_;
};

}  // namespace game
