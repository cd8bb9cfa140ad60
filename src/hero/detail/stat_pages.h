// The hero window's page of all stats, and its panel of what each star adds.
#pragma once
#include "kit/stats/property_ui.h"
#include "model/fwd.h"

namespace game {

class HeroAttributePage : public engine::ui::View {
public:
    DECLARE_VIEW(HeroAttributePage)
    UI(Grid, mGirdAttr)
    UI(PropertyUI, propertyUI)  // the first line; the others are copies of it
    UI_LIST(PropertyUI, mGrowPropertyList, {4})
    UI_ON(OnClickAttrTips)
    void RefreshAttr(const PartnerInfo& hero, bool isChanged);
    using StatValue = std::function<int(PropertyType)>;
    void ShowStats(const PartnerInfo& hero, const StatValue& total, const StatValue& base);  // those above 0

private:
    std::vector<Handle<PropertyUI>> mListBasePropertyUI;
};

class HeroStarPanel : public engine::ui::View {
public:
    DECLARE_VIEW(HeroStarPanel)
    UI_LIST(Sprite, mSprFlagList, {5})
    UI_LIST(Label, mLabPropertyList, {5})
    UI_ON(OnClickCloseStar)
    engine::ui::Callback<> actionClose;
    void RefreshStarProperty(const PartnerInfo& hero);
};

}  // namespace game
