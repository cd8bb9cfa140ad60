// Rewards for the growth of a hero, on two tab pages.
#pragma once
#include "hero/growth/grow_reward_pages.h"
#include "model/hero/partner_info.h"

namespace game {

template <> inline constexpr std::array pageNames<PartnerGrowRewardPageType>{"PartnerLvReward", "PartnerStarReward"};

class RewardPageBtnUI : public engine::ui::View {
public:
    DECLARE_VIEW(RewardPageBtnUI)
    UI(Sprite, sprBk)
    UI(Label, labName)
    UI(Node, trDot)
    void Refresh(const PartnerInfo& hero, PartnerGrowRewardPageType type, bool current);
};

class PartnerGrowRewardWindow : public MyPageWindow<PartnerGrowRewardPageType> {
public:
    DECLARE_VIEW(PartnerGrowRewardWindow)
    struct Param {
        PartnerGrowRewardPageType page{};
        std::int64_t hero = 0;
    };
    UI(Sprite, sprIcon)
    UI(Sprite, sprUpQuality)
    UI(Sprite, sprQuality)
    UI(Label, labName)
    UI_LIST(Sprite, sprRaces, {3})
    UI(RewardPageBtnUI, btn)  // the first tab; the other is a copy of it
    UI(Grid, gridBtns)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override;
    WndParam GetPageParams() override { return pinfo; }
    void OnRegisterEvent() override;
    void OnRefreshPage() override;

private:
    void RefreshBtns();
    void OnReceivePartnerGrowReward(std::int64_t hero, PartnerGrowRewardPageType type, int idx);
    PartnerPtr pinfo;
    std::vector<Handle<RewardPageBtnUI>> btns;
};

}  // namespace game
