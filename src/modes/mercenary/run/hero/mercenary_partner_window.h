// One hero of the run: what it is, its level by copies of its contract, its equipment, and its dismissal.
#pragma once
#include "hero/bonds/partner_fate_ui.h"
#include "kit/heroes/hero_badges.h"
#include "kit/heroes/skill_detail_panel.h"
#include "modes/mercenary/run/hero/run_ability_page.h"
#include "modes/mercenary/run/hero/run_hero_window.h"

namespace game {

class MercenaryPartnerWindow : public RunHeroWindow {
public:
    DECLARE_VIEW(MercenaryPartnerWindow)
    struct Param {
        PartnerPtr hero;
        std::function<void()> shown{};  // another hero is shown, or none any more
        std::function<void(const PartnerInfo&)> dismissed{};
    };
    UI(Node, star)
    UI(Node, mTrStars)
    UI(Sprite, mSprChangeIcon)  // its other form
    UI(Node, mTrLevelUp)
    UI(Label, mLabContracts)
    UI(Label, mLabLevel)
    UI(Node, mTrRemove)
    UI(RunAbilityPage, abilityPage)
    UI(BetterScrollView, mScrollFates, engine::ui::cell<PartnerFateUI>())
    UI(PartnerFateUI, mPartnerFateUI)  // out of sight: it measures texts
    UI(Node, trAbility)
    UI(SkillDetailPanel, skillPanel)
    UI(Node, mTrStar)
    UI(HeroStarPanel, starPanel)
    UI_ON(OnClickChangeModel)
    UI_ON(OnClickStar)
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickRemove)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{mPartner, param_.shown, param_.dismissed}; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    TeamInfo& Team() const override;
    std::optional<EquipRecipe> FindRecipe(int id) const override;
    void SendPut(const EquipItemInfo& piece, int slot) override;
    void SendOneKey(bool put) override;
    void SendCombine(int recipe, const std::vector<std::int64_t>& pieces) override;
    void RefreshPartnerInfo() override;
    bool HasFixedLineups() const override;
    bool MayTakeAllOff() const override;
    void OnSlotTapped() override { stars_.Show(false); }

    void RefreshContracts(), ShowChange(), RefreshFates(bool fromStart), ShowAbility(const SkillPtr& skill);
    void takeHeroAnew();
    int killBonus() const;

    Param param_;
    Kept<bool> isChanged{this};  // it is shown in its second form
    SkillPtr nowInfo2;           // in the skill's panel
    StarColumn stars;
    SlidePanel skill_{0, -900}, stars_{-309, 500};
};

}  // namespace game
