#include "items/equipment/equip_mat_ui.h"

#include "kit/gear/equip_text.h"
#include "kit/gear/gear_looks.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "ui/widget_helpers.h"

namespace game {

namespace equip_lines {
constexpr int rowHeight = 25, statRows = 2, columnWidth = 140;
int heightFor(int rows) { return std::max(rows, statRows) * rowHeight + 58; }
}  // namespace equip_lines

DEFINE_VIEW(EquipMatUI)

void EquipMatUI::OnShow(const EquipPtr& equip) {
    mSprIcon->setSprite(equip->Icon());
    mSprRare->setSprite(equip->RawQualityIcon());
    ShowQualityName(*mLabName, equip->Name(), int(equip->Quality()));
    mSprPartner->object().setActive(bool(equip->partnerInfo));
    if (equip->partnerInfo) mSprPartner->setSprite(equip->partnerInfo->Icon());
    const int height = GetHeight(*equip);
    mSprBk1->setHeight(height);
    mSprBk2->setHeight(height - 53);
    ShowEquipTags(abilityList, *equip, EquipTags::Labelled);
}

int EquipMatUI::GetHeight(const EquipItemInfo& equip) { return equip_lines::heightFor(RefreshProperty(equip)); }

PropertyUI& EquipMatUI::line(std::size_t index, float x, int row) {
    if (index == propertyList.size()) {
        Label& text =
            *propertyList.emplace_back(GetNewUI<PropertyUI>(HolderOf(*this), mTrLines, PropertyUI::kind))->labName;
        text.setPivot(engine::ui::Pivot::TopLeft);
        text.setOverflow(Label::Overflow::GrowHeight);
        text.setMaxLines(0);
        text.setWidth(lineWidth);
    }
    PropertyUI& made = *propertyList[index];
    made.object().setActive(true);
    made.object().setLocalPosition({x, float(-row * equip_lines::rowHeight), 0});
    return made;
}

int EquipMatUI::RefreshProperty(const EquipItemInfo& equip) {
    using namespace equip_lines;
    int used = 0;
    for (const auto& [kind, value] : equip.GetProperty()) {
        PropertyUI& stat = line(std::size_t(used), float(used / statRows * columnWidth), used % statRows);
        stat.labName->setColor(engine::rgb(0x603A30));
        stat.SetProperty2(PropertyType(kind), value);
        ++used;
    }
    int rows = std::min(used, statRows);
    for (const AbilityPtr& ability : equip.Abilitys()) {
        PropertyUI& text = line(std::size_t(used++), 0, rows);
        text.labName->setColor({1, 1, 1, 1});
        text.SetAbilityTip("[0d7c6e][" + ability->Name() + "][-][603A30] " + ability->Des("[0d7c6e]") + "[-]");
        rows += std::max(1, int(text.labName->printedSize().y) / rowHeight);
    }
    for (auto i = std::size_t(used); i < propertyList.size(); ++i) propertyList[i]->object().setActive(false);
    return rows;
}

void EquipMatUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (actionClickItemInfo) actionClickItemInfo(EquipPtr(Data()));
}

}  // namespace game
