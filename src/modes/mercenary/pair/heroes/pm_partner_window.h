// A hero of the run for two. The vanguard raises it and fills its slots; the logistics player raises the slots and
// hands it equipment.
#pragma once
#include "modes/mercenary/pair/heroes/pm_slot_cells.h"
#include "modes/mercenary/run/hero/run_hero_window.h"

namespace game {

// All about an ability or a skill that can be put into a slot.
class PmSlotTip : public engine::ui::View {
public:
    DECLARE_VIEW(PmSlotTip)
    UI(Sprite, mSprAbilityIcon)
    UI(Label, mLabAbilityName)
    UI(Label, mLabAbilityDes)
    UI(Node, mTrSkillFacts)  // around the next five
    UI(Label, mLabAbilityCost)
    UI(Label, mLabAbilityRound)
    UI(Label, mLabAbilityCD)
    UI(Label, mLabAbilityType)
    UI(Label, mLabAbilityTarget)
    void Show(const PmSlotContent& content);
};

class PmPartnerWindow : public RunHeroWindow {
public:
    DECLARE_VIEW(PmPartnerWindow)
    using Param = PartnerPtr;
    UI(Node, mTrLevelUp)  // chooses the career
    UI(Node, mTrUpgrade)
    UI(Label, mLabLevel)
    UI(Label, mLabUpgrade)
    UI_LIST(PmAbilityUI, mAbilitys, {3})
    UI_LIST(PmSkillUI, mSkills, {3})
    UI(Node, trAbility)
    UI(BetterScrollView, mScrollAbility, engine::ui::cell<PmAbilitySkillUI>())
    UI(Node, mTrAbilityTip)
    UI(PmSlotTip, slotTip)
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickBackAbility)
    UI_ON(OnClickBackAbilityTip)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

protected:
    TeamInfo& Team() const override;
    std::optional<EquipRecipe> FindRecipe(int id) const override;
    void SendPut(const EquipItemInfo& piece, int slot) override;
    void SendOneKey(bool put) override;
    void SendCombine(int recipe, const std::vector<std::int64_t>& pieces) override;
    void RefreshPartnerInfo() override;
    bool HasFixedLineups() const override { return true; }
    bool MayTouchEquipment() const override;
    EquipTextStyle TipStyle(bool ofResult) const override;
    void OnSlotTapped() override { hideChoice(); }

private:
    void wireSlots(), followSlots();
    bool isShown(std::int64_t hero) const;
    void refreshLevel(), RefreshAbility();
    void OnClickAbility(int slot, std::int64_t held), OnClickSkill(int slot, std::int64_t held);
    void showChoice(const std::vector<PmSlotContent>&entries, int slot, std::int64_t held), hideChoice();
    void replace(const PmSlotContent& content);

    int abilityskillpos = 0;  // the slot that is being filled
    std::int64_t asid = 0;    // and what it holds
    SlidePanel choice_{0, -900}, choiceTip_{0, 900};
};

}  // namespace game
