// A slot for equipment, with its levels and its rune.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"

namespace game {

class PartnerEquipUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerEquipUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Sprite, sprRune)
    UI(Node, trType)  // what belongs here, while the slot is empty
    UI(Label, labForge)
    UI(Sprite, sprUp)  // as high as its up level

    // Both may be none. `redRune`: a rune of quality 6 colours the frame.
    void SetDivertEquip(const EquipItemInfo* equip, const RuneItemInfo* rune, bool redRune = false);
};

}  // namespace game
