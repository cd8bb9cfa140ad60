// One stat of a hero or a thing, as a line. A tap explains it.
#pragma once
#include "model/hero/stat_kinds.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class PropertyUI : public BetterScrollObject {
public:
    DECLARE_VIEW(PropertyUI)
    UI(Label, labName)
    UI(Label, labValue)
    UI_ON(OnClickTips)

    void SetProperty(PropertyType type, int value);                 // "Attack: " "+12"
    void SetProperty(PropertyType type, int value, int baseValue);  // "Attack: " "150(100+50)"
    void SetGrowProperty(PropertyType type, float hundredths);      // "Attack growth: " "2.50"
    void SetProperty2(PropertyType type, int value);                // "Attack: 12"
    void SetAbilityTip(const std::string& text);                    // any text
    void ShowEffect();                                              // the line lights up

    PropertyType propertType = PropertyType::None;

private:
    void show(PropertyType type, std::string name, std::string value, float spacing = 0);
    Handle<Node> mParticleCtrl;
};

}  // namespace game
