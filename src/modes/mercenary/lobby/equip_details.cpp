#include "modes/mercenary/lobby/equip_details.h"

#include "content/language_manager.h"
#include "kit/gear/gear_looks.h"
#include "kit/heroes/ability_rows.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"

namespace game {

DEFINE_VIEW(EquipDetails)

void ShowRunIcon(engine::ui::Sprite& icon, engine::ui::Sprite& frame, const ItemInfo& item) {
    icon.setAtlas(item.AtlasName());
    icon.setSprite(item.Icon());
    frame.setAtlas(item.AtlasName());
    frame.setSprite(item.QualityIcon());
}

void ShowRunIcon(engine::ui::Sprite& icon, engine::ui::Sprite& frame, const AbilityInfo& ability) {
    ShowAbilityIcon(icon, ability);
    frame.setAtlas("NewCommonAtlas");
    frame.setSprite(abilityFrame);
}

void EquipDetails::Show(const EquipItemInfo& piece, EquipTags tags) {
    constexpr int textType = 55;
    ShowRunIcon(*mSprIcon, *mSprRare, piece);
    ShowQualityName(*mLabName, piece.Name(), int(piece.Quality()));
    mLabType->setText(
        LanguageManager::GetLanguage(textType, LanguageManager::GetItemSubTypeName(int(piece.ItemType()))));
    equipText->Show(piece, {.tags = tags});
}

void EquipDetails::Show(const AbilityInfo& ability) {
    ShowRunIcon(*mSprIcon, *mSprRare, ability);
    ShowQualityName(*mLabName, ability.Name(), int(QualityType::None));
    mLabType->setText("");
    equipText->ShowText(ability.Des(), "");
}

void EquipDetails::ShowItem(const ItemInfo& item) {
    constexpr int textOwned = 141;
    ShowRunIcon(*mSprIcon, *mSprRare, item);
    ShowQualityName(*mLabName, item.Name(), int(item.Quality()));
    mLabType->setText(LanguageManager::GetLanguage(textOwned, item.count));
    equipText->ShowText(item.Des(), "");
}

}  // namespace game
