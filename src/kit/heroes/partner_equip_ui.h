// A slot for equipment, with its levels and its rune.
#pragma once
#include "kit/gear/gear_looks.h"
#include "ui/tutorial_copy.h"

namespace game {

class PartnerEquipUI : public engine::ui::View, public ITutorialCleanacble {
public:
    DECLARE_VIEW(PartnerEquipUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI(Sprite, sprRune)
    UI(Node, trType)  // what belongs here, while the slot is empty
    UI(Label, labForge)
    UI(Sprite, sprUp)    // as high as its up level
    UI(Node, trCanPut)   // the slot's first equipment lies in the bag
    UI(Node, trLevelUp)  // what is worn can become the next item
    UI_ON(OnClickEquip)

    engine::ui::Callback<int> actionClickEquip;  // with the slot

    void SetEquip(const PartnerPtr& hero, const EquipPtr& equip, int initEquip, int slot);
    // Both may be none. `redRune`: a rune of quality 6 colours the frame.
    void SetDivertEquip(const EquipItemInfo* equip, const RuneItemInfo* rune, bool redRune = false);
    bool CanCombin() const, CanLevelUp() const;
    void ShowEffect() { effect_.Celebrate(&object()); }
    void CopyFrom(const engine::Component& raw) override;

private:
    bool isOwned() const;

    PartnerPtr mPartner;
    EquipPtr mEquipItemInfo;
    int mEquipPos = 0, initEquipID = 0;
    KeptEffect effect_;
};

}  // namespace game
