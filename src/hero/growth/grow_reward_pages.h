// Rewards for the growth of a hero, for every tenth level and for every star from the second: a page each.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace game {

enum class PartnerGrowRewardPageType;

class PartnerGrowRewardUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerGrowRewardUI)
    UI(Label, labTitle)
    UI(Grid, gridReward)
    UI(Node, trAdopt)  // the button
    UI(Node, trTaken)
    UI_ON(OnClickAdopt)

    void SetInfo(const PartnerPtr& hero, int idx, PartnerGrowRewardPageType type);
    void RefreshAdoptBtn();

private:
    PartnerPtr hero;
    int idx = 0;
    PartnerGrowRewardPageType growRewardType{};
    bool activeOnClick = false;
    GameUtils::FinalItemUIs cells;
};

// Those that can be taken come first, then those still ahead.
class GrowRewardPage : public MyPage {
public:
    using Self = GrowRewardPage;
    UI(PartnerGrowRewardUI, ui)  // the first row; the others are copies of it
    UI(Grid, grid)
    UI(ScrollView, scroll)

    void OnInitPage() override { uis.assign(1, Handle<PartnerGrowRewardUI>(ui)); }
    void OnSetPageParams(const WndParam& param) override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

protected:
    GrowRewardPage() = default;
    explicit GrowRewardPage(PartnerGrowRewardPageType type) : type(type) {}
    virtual int count(const PartnerInfo& hero) const = 0;

private:
    PartnerGrowRewardPageType type{};
    PartnerPtr pinfo;
    std::vector<Handle<PartnerGrowRewardUI>> uis;
};

class PartnerLvRewardPage : public GrowRewardPage {
public:
    DECLARE_VIEW(PartnerLvRewardPage)
    PartnerLvRewardPage();

protected:
    int count(const PartnerInfo& hero) const override;
};

class PartnerStarRewardPage : public GrowRewardPage {
public:
    DECLARE_VIEW(PartnerStarRewardPage)
    PartnerStarRewardPage();

protected:
    int count(const PartnerInfo& hero) const override;
};

}  // namespace game
