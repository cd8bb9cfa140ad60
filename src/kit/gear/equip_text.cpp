#include "kit/gear/equip_text.h"

#include "content/language_manager.h"
#include "kit/gear/gear_looks.h"
#include "kit/heroes/buff_label_tip.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EquipTextUI)

namespace {

struct EquipTag {
    std::string name;
    const BuffLabelData* label;  // none: the ability speaks for itself
    AbilityPtr ability;          // none: of a stat

    void explain() const {
        GameUtils::PlaySound("click");
        if (label) return ability ? ShowBuffLabelTip(*label, *ability) : ShowBuffLabelTip(*label);
        if (auto* tips = UIManager::Instance()->OpenWindow<TipsWindow>()) tips->ShowTips(name, ability->Des());
    }
};

std::vector<EquipTag> tagsOf(const EquipItemInfo& equip, EquipTags which) {
    std::vector<EquipTag> tags;
    if (which == EquipTags::None) return tags;
    if (which == EquipTags::Labelled)
        for (const auto& [kind, value] : equip.GetProperty()) {
            const PropertyNameData* stat = GameUtils::GetPropertyNameData(PropertyType(kind));
            if (const auto* label = stat && stat->buffLabel > 0 ? row<BuffLabelData>(stat->buffLabel) : nullptr)
                tags.push_back({LanguageManager::GetLanguage(label->nameLID), label, nullptr});
        }
    for (const AbilityPtr& ability : equip.Abilitys()) {
        const bool labelled = which != EquipTags::PlainAbilities && !ability->BuffLabel().empty();
        if (!labelled && which == EquipTags::Labelled) continue;
        tags.push_back(
            {ability->Name(), labelled ? expectedRow<BuffLabelData>(ability->BuffLabel()[0]) : nullptr, ability});
    }
    return tags;
}

}  // namespace

std::string EquipAbilityLines(const EquipItemInfo& equip) {
    std::string lines;
    for (const AbilityPtr& ability : equip.Abilitys())
        lines += "[39e12f][" + ability->Name() + "][-][E9E9E9] " + ability->Des("[39e12f]") + "[-]\n";
    return lines;
}

void ShowEquipTags(std::span<const Handle<engine::ui::Node>> nodes, const EquipItemInfo& equip, EquipTags which) {
    const std::vector<EquipTag> tags = tagsOf(equip, which);
    for (std::size_t i = 0; i < nodes.size(); ++i) {
        nodes[i]->setActive(i < tags.size());
        if (i >= tags.size()) continue;
        GameUtils::FindChildTrans(nodes[i].get(), "name")->get<engine::ui::Label>()->setText(tags[i].name);
        engine::ui::TouchListener::of(*nodes[i]).click = [tag = tags[i]](engine::ui::Node&) { tag.explain(); };
    }
}

void EquipTextUI::Show(const EquipItemInfo& equip, const EquipTextStyle& style) {
    ShowText(StatLines(equip.GetProperty(), "", ": ") + (style.abilityLines ? EquipAbilityLines(equip) : ""),
             style.description.value_or(equip.Des()));
    ShowEquipTags(abilityList, equip, style.tags);
}

void EquipTextUI::ShowText(const std::string& lines, const std::string& description) {
    mLabEquipProperty->setText(lines);
    mLabEquipDes->setText(description);
    for (const auto& tag : abilityList) tag->setActive(false);
    arrange();
}

void EquipTextUI::arrange() {
    const bool hasLines = !mLabEquipProperty->text().empty();
    const int lines = mLabEquipProperty->height(), height = lines + mLabEquipDes->height() + 17;
    mTrLine->setActive(hasLines && !mLabEquipDes->text().empty());
    PlaceY(mTrLine, float(-lines));
    PlaceY(&mLabEquipDes->object(), hasLines ? float(-lines - 6) : -11);
    mDesBox->size = {350, height};
    mDesBox->center = {0, -height / 2};
    mEquipDesBk->setHeight(height);
    mScrollEquipDes->reset();
}

}  // namespace game
