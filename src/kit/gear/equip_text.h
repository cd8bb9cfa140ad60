// What a piece of equipment gives, in words: its stats, its abilities, and tags that explain them.
//     UI(EquipTextUI, equipText)      // in layouts: {"bind": "equipText", "copy": "EquipTextUI"}, 380 x 250
//     equipText->Show(*piece);
#pragma once
#include <optional>
#include <span>

#include "model/fwd.h"
#include "ui/view_base.h"

namespace game {

std::string EquipAbilityLines(const EquipItemInfo& equip);  // "[Name] what it does", a line each

enum class EquipTags {
    None,
    Labelled,        // the stats and abilities that have a buff label, explained by it
    Abilities,       // every ability, explained by its buff label if it has one
    PlainAbilities,  // every ability, explained by its own description
};
// Each node has a label "name" below it. Those that are left over are hidden.
void ShowEquipTags(std::span<const Handle<engine::ui::Node>> nodes, const EquipItemInfo& equip, EquipTags which);

struct EquipTextStyle {
    bool abilityLines = true;
    EquipTags tags = EquipTags::Labelled;
    std::optional<std::string> description{};  // in place of the piece's own
};

class EquipTextUI : public engine::ui::View {
public:
    DECLARE_VIEW(EquipTextUI)
    UI(ScrollView, mScrollEquipDes)
    UI(Label, mLabEquipProperty)
    UI(Node, mTrLine)
    UI(Label, mLabEquipDes)
    UI(TouchArea, mDesBox)
    UI(Widget, mEquipDesBk)
    UI_LIST(Node, abilityList, {3})

    void Show(const EquipItemInfo& equip, const EquipTextStyle& style = {});
    void ShowText(const std::string& lines, const std::string& description);  // without tags

private:
    void arrange();
};

}  // namespace game
