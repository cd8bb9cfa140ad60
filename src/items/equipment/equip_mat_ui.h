// A list's entry for a piece of equipment, with its stats and abilities. It is as high as they need.
#pragma once
#include "kit/stats/property_ui.h"
#include "model/fwd.h"

namespace game {

struct BuffLabelData;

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
    UI_ON(OnClickItem)
    UI_ON(OnClickAbility, Node&)

    std::function<void(const EquipPtr&)> actionClickItemInfo;
    void OnShow(const EquipPtr& equip) override;
    int GetHeight(const EquipItemInfo& equip);  // writes on its lines: ask a cell that isn't shown

private:
    struct Tag {
        std::string name;
        const BuffLabelData* label;
        AbilityPtr ability;  // none: of a stat
    };
    int RefreshProperty(const EquipItemInfo& equip);  // gives the rows
    PropertyUI& line(std::size_t index, float x, int row);
    void showTags(const EquipItemInfo& equip);

    std::vector<Handle<PropertyUI>> propertyList;
    std::vector<Tag> tags_;
};

}  // namespace game
