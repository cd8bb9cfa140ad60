/*
 * Shows one stat as a name and a value label on a single line. Every setter words its own text and
 * hands it to show(), which fills both labels, remembers the stat and shrinks a name that would
 * run into its value. A later tap uses the remembered stat to look up the texts for the tips
 * window.
 */
#include "kit/stats/property_ui.h"

#include <cstdio>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/stat_texts.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PropertyUI)

static std::string statCaption(PropertyType type) { return GameUtils::GetPropertyName(type) + ": "; }

void PropertyUI::show(PropertyType type, std::string name, std::string value, float spacing) {
    propertType = type;
    labName->setSpacing({spacing, labName->spacing().y});
    // The labels are reused, so an earlier Shrink must be undone before the new name's full width
    // can be measured.
    labName->setOverflow(engine::ui::Label::Overflow::GrowFreely);
    labName->setText(std::move(name));
    labValue->setText(std::move(value));
    // They stand on one line, so a long name makes room for its value.
    const float line = labValue->object().localPosition().x - labName->object().localPosition().x;
    const int room = int(line - labValue->printedSize().x) - 8;
    // With the labels 200 apart and a value 60 wide, room is 200 - 60 - 8 = 132, and a name of 150
    // is shrunk to it. Under 40 the name is left at full size.
    if (labValue->text().empty() || labName->width() <= room || room < 40) return;
    const int height = labName->height();
    labName->setOverflow(engine::ui::Label::Overflow::Shrink);
    labName->setSize(room, height);
}

void PropertyUI::SetProperty(PropertyType type, int value) {
    show(type, statCaption(type), "+" + GameUtils::GetStatValue(type, value));
}

void PropertyUI::SetProperty(PropertyType type, int value, int baseValue) {
    const auto shown = [type](int number) { return GameUtils::GetStatValue(type, number); };
    const std::string text = value == baseValue ? shown(value)
                                                : GameUtils::WithNote(shown(value), shown(baseValue), "[10b361]+",
                                                                      shown(value - baseValue), "[-]");
    show(type, statCaption(type), "[d6d6d6]" + text + "[-]");
}

// With perRate 1, 250 gives "2.50"; with perRate 10 it gives "0.25". A stat without a row, or with
// a perRate below 1, is divided by 1.
void PropertyUI::SetGrowProperty(PropertyType type, float hundredths) {
    constexpr int growth = 59;
    const PropertyNameData* stat = GameUtils::GetPropertyNameData(type);
    char number[64];
    std::snprintf(number, sizeof number, "%.2f%s", hundredths / 100 / float(stat ? std::max(1, stat->perRate) : 1),
                  stat && stat->isRateProperty >= 1 ? "%" : "");
    show(type, GameUtils::GetPropertyName(type) + LanguageManager::GetLanguage(growth) + ": ", number);
}

// The number is part of the name here, and the empty value makes show() skip the fitting.
void PropertyUI::SetProperty2(PropertyType type, int value) {
    show(type, statCaption(type) + GameUtils::GetStatValue(type, value), "");
}

void PropertyUI::SetAbilityTip(const std::string& text) { show(PropertyType::None, text, "", -1); }

void PropertyUI::ShowEffect() {
    mParticleCtrl = GameUtils::ShowUIEffect(mParticleCtrl.get(), GameUtils::GetUIEffect(&object(), 100),
                                            "Prefabs/Effect/Ui/eff_ui_forge");
}

void PropertyUI::OnClickTips() {
    GameUtils::PlaySound("click");
    const PropertyNameData* stat = GameUtils::GetPropertyNameData(propertType);
    if (!stat) return;
    if (auto* tips = UIManager::Instance()->OpenWindowByParam<TipsWindow>({.ShowBtn = true}))
        tips->ShowTips(stat->nameLid, stat->desLid);
}

}  // namespace game
