// A list's entry for a piece of equipment, with its stats and abilities. It is as high as they need.
#pragma once
#include "kit/stats/property_ui.h"
#include "model/fwd.h"

namespace game {

class EquipMatUI : public ScrollCell<EquipPtr> {
public:
    DECLARE_VIEW(EquipMatUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Sprite, mSprPartner)
    UI(Node, mTrLines)
    UI(Sprite, mSprBk1)
    UI(Sprite, mSprBk2)
    UI_LIST(Node, abilityList, {3})  // tags that explain a stat or an ability, each with a label "name"
    UI_VALUE(int, lineWidth, 420)
    UI_ON(OnClickItem)

    std::function<void(const EquipPtr&)> actionClickItemInfo;
    void OnShow(const EquipPtr& equip) override;
    int GetHeight(const EquipItemInfo& equip);  // writes on its lines: ask a cell that isn't shown

private:
    int RefreshProperty(const EquipItemInfo& equip);  // gives the rows
    PropertyUI& line(std::size_t index, float x, int row);

    std::vector<Handle<PropertyUI>> propertyList;
};

}  // namespace game
