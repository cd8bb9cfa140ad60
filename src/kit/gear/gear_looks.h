// How equipment and runes are written and drawn, wherever they show.
#pragma once
#include "engine/base/log.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/stat_texts.h"
#include "ui/view_base.h"

namespace game {

inline constexpr int gearSlots = 6;

std::string SlotLine(int slot);  // "Slot: Helmet"; below 1: any

// A line for each stat that is shown at all.
template <class Stats> std::string StatLines(const Stats& stats, std::string_view before, std::string_view between,
                                             std::string_view after = "\n") {
    std::string lines;
    for (const auto& [kind, value] : stats)
        if (const auto stat = PropertyType(kind); GameUtils::GetPropertyNameData(stat))
            lines += engine::join(before, GameUtils::GetPropertyName(stat), between,
                                  GameUtils::GetStatValue(stat, value), after);
    return lines;
}

std::string EquipStatText(const EquipItemInfo& equip);    // "Attack:   120 (100+20)", a line each
std::string EquipUpStatText(const EquipItemInfo& equip);  // what its up level adds

// The forge level's number and the up level's bar; each is hidden at level 0, and without equipment.
void ShowEquipLevels(const EquipItemInfo* equip, engine::ui::Label& forge, engine::ui::Sprite& up);
void ShowQualityName(engine::ui::Label& label, std::string name, int quality);
void ShowPrice(engine::ui::Label& label, int price, int owned);  // red when it can't be paid

IUIResHolder& HolderOf(const engine::Component& part);  // for the cells that a panel makes

// An effect that is made once and played again at the same place.
class KeptEffect {
public:
    engine::ui::Node* Play(engine::ui::Node* at, const char* name);         // a name within Prefabs/Effect/Ui
    void Celebrate(engine::ui::Node* at, const char* name = "eff_UIGrow");  // with its sound

private:
    Handle<engine::ui::Node> effect_;
};

// A button for each slot; their nodes are named by its number.
class SlotTabs : public engine::ui::View {
public:
    DECLARE_VIEW(SlotTabs)
    UI_LIST(Sprite, mSprEquipPos, {gearSlots})
    UI_ON(OnClickPage, Node&)

    engine::ui::Callback<int> chosen;
    // Those that aren't usable are grey and do nothing.
    void RefreshEquipPage(int current, std::function<bool(int slot)> usable = {});

private:
    std::function<bool(int)> usable_;
};

}  // namespace game
