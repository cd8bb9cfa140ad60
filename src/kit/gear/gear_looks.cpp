#include "kit/gear/gear_looks.h"

#include "content/language_manager.h"
#include "core/quality.h"
#include "model/item/equip_item_info.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SlotTabs)

std::string SlotLine(int slot) {
    constexpr int caption = 410654, any = 410663, accessories = 410652, lastNamedLikeEquipment = 4;
    const std::string name = slot < 1                        ? LanguageManager::GetLanguage(any)
                             : slot > lastNamedLikeEquipment ? LanguageManager::GetLanguage(accessories + slot)
                                                             : LanguageManager::GetItemSubTypeName(slot);
    return LanguageManager::GetLanguage(caption) + name;
}

std::string EquipStatText(const EquipItemInfo& equip) {
    std::string lines;
    for (const auto& [kind, value] : equip.GetBaseProperty()) {
        const auto stat = PropertyType(kind);
        const PropertyNameData* look = GameUtils::GetPropertyNameData(stat);
        if (!look) continue;
        const char* unit = look->isRateProperty > 0 ? "%" : "";
        const int base = GameUtils::GetProperty(stat, value);
        const int forged = GameUtils::GetProperty(stat, equip.GetForgeProperty().GetAttributeValue(kind));
        lines += engine::join(GameUtils::GetPropertyName(stat), ":   ", base + forged, unit);
        if (forged != 0) lines += engine::join(" (", base, unit, "[89FF36]+", forged, unit, "[-])");
        lines += "\n";
    }
    return lines;
}

std::string EquipUpStatText(const EquipItemInfo& equip) { return StatLines(equip.GetUpProperty(), "", ":   "); }

void ShowEquipLevels(const EquipItemInfo* equip, engine::ui::Label& forge, engine::ui::Sprite& up) {
    constexpr int heightOfLevel = 22;
    const int forgeLevel = equip ? equip->ForgeLevel() : 0, upLevel = equip ? equip->UpLevel() : 0;
    forge.object().setActive(forgeLevel >= 1);
    forge.setText(engine::join("+", forgeLevel));
    up.object().setActive(upLevel >= 1);
    up.setHeight(heightOfLevel * upLevel);
}

void ShowQualityName(engine::ui::Label& label, std::string name, int quality) {
    label.setText(std::move(name));
    label.setColor(GameUtils::GetQualityColor(QualityType(quality)));
}

void ShowPrice(engine::ui::Label& label, int price, int owned) {
    label.setText(price);
    label.setColor(owned < price ? lossColor : Color());
}

IUIResHolder& HolderOf(const engine::Component& part) {
    IUIResHolder* window = GameUtils::GetUIHolder(&part);
    return window ? *window : *UIManager::Instance();
}

engine::ui::Node* KeptEffect::Play(engine::ui::Node* at, const char* name) {
    constexpr int aboveAll = 100;
    effect_ = GameUtils::ShowUIEffect(effect_.get(), GameUtils::GetUIEffect(at, aboveAll),
                                      engine::join("Prefabs/Effect/Ui/", name));
    return effect_.get();
}

void KeptEffect::Celebrate(engine::ui::Node* at, const char* name) {
    Play(at, name);
    GameUtils::PlaySound("growsuccess");
}

void SlotTabs::RefreshEquipPage(int current, std::function<bool(int)> usable) {
    usable_ = std::move(usable);
    int slot = 0;
    for (const auto& tab : mSprEquipPos) {
        ++slot;
        tab->setSprite(slot == current ? engine::join("bwxz-0", slot, slot) : engine::join("bwxz-0", slot));
        tab->setGrey(usable_ && !usable_(slot));
    }
}

void SlotTabs::OnClickPage(Node& tab) {
    GameUtils::PlaySound("click");
    const int slot = std::atoi(tab.name().c_str());
    if (!usable_ || usable_(slot)) chosen(slot);
}

}  // namespace game
