// A piece of run equipment with its icon, name, kind and text; 380 x 350 in its own layout.
#pragma once
#include "kit/gear/equip_text.h"

namespace game {

class EquipDetails : public engine::ui::View {
public:
    DECLARE_VIEW(EquipDetails)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabType)
    UI(EquipTextUI, equipText)

    void Show(const EquipItemInfo& piece, EquipTags tags = EquipTags::None);
    void Show(const AbilityInfo& ability);  // a pair's bag holds these too,
    void ShowItem(const ItemInfo& item);    // and these
};

// Of an item or an ability.
void ShowRunIcon(engine::ui::Sprite& icon, engine::ui::Sprite& frame, const ItemInfo& item);
void ShowRunIcon(engine::ui::Sprite& icon, engine::ui::Sprite& frame, const AbilityInfo& ability);
inline constexpr const char* abilityFrame = "qiyue-kuang";

}  // namespace game
