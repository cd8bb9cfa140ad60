#include "hero/detail/stat_pages.h"

#include "hero/detail/hero_rules.h"
#include "kit/heroes/fill_grid.h"
#include "kit/stats/property_tips_window.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(HeroAttributePage)
DEFINE_VIEW(HeroStarPanel)

void HeroAttributePage::RefreshAttr(const PartnerInfo& hero, bool isChanged) {
    const auto total = [&](PropertyType stat) {
        const int value =
            hero.GetProperty(stat, PropertyPart::pvp, isChanged ? PropertySetType::bianshen : PropertySetType::normal);
        return value > 0 ? value + SilentBonus(stat, value) : 0;
    };
    ShowStats(hero, total, [&](PropertyType stat) { return hero.GetProperty(stat, PropertyPart::basics); });
}

void HeroAttributePage::ShowStats(const PartnerInfo& hero, const StatValue& total, const StatValue& base) {
    std::vector<PropertyType> stats = GameUtils::GetShowPropertyList();
    std::erase_if(stats, [&](PropertyType stat) { return total(stat) <= 0; });
    FillGrid(*mGirdAttr, *propertyUI, mListBasePropertyUI, stats.size(),
             [&](PropertyUI& line, std::size_t i) { line.SetProperty(stats[i], total(stats[i]), base(stats[i])); });

    const AttributeProtectSet growth(hero.GetGorwSet());
    for (std::size_t i = 0; i < mGrowPropertyList.size(); ++i) {
        const bool grows = int(i) < growth.Count();
        mGrowPropertyList[i]->object().setActive(grows);
        if (grows)
            mGrowPropertyList[i]->SetGrowProperty(PropertyType(growth.begin()[i].first),
                                                  float(growth.begin()[i].second));
    }
}

void HeroAttributePage::OnClickAttrTips() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<PropertyTipsWindow>({PropertyTipsType::property});
}

void HeroStarPanel::RefreshStarProperty(const PartnerInfo& hero) {
    const std::vector<int>& steps = hero.StarProperty();
    for (std::size_t i = 0; i < std::min(mSprFlagList.size(), mLabPropertyList.size()); ++i) {
        const bool gained = int(i) < hero.Star();
        mSprFlagList[i]->setSprite(gained ? "mx-x1" : "mx-x2");
        mLabPropertyList[i]->setText(i < steps.size() ? StarLine(steps[i], int(i) + 1, gained) : "");
    }
}

void HeroStarPanel::OnClickCloseStar() {
    GameUtils::PlaySound("page");
    actionClose();
}

}  // namespace game
