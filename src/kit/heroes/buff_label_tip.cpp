/*
 * Opens a tips window for a label. A label with a buff id is explained by that buff; one without
 * takes its text from the ability or skill that was passed, or from the language table for a stat.
 * The three public functions differ only in that last source.
 */
#include "kit/heroes/buff_label_tip.h"

#include "content/language_manager.h"
#include "model/skill/ability_info.h"
#include "model/skill/buff_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr std::string_view labelValueColor = "[39e12f]";

// The owner's text comes as a callable, so it is built only when the label has no buff.
template <class OwnText> void explainLabel(const BuffLabelData& label, OwnText ownText) {
    const BuffPtr buff = label.buffId >= 1 ? BuffInfo::NewBuffInfo(label.buffId) : nullptr;
    // An id without a buff ends here, before a window is opened that would have nothing to show.
    if (label.buffId >= 1 && !buff) return;
    auto* tips = UIManager::Instance()->OpenWindowByParam<TipsWindow>({.ShowBtn = true});
    if (!tips) return;
    if (buff) return tips->ShowTips(buff->Name(), buff->GetBuffLabel(label.desLID, labelValueColor));
    tips->ShowTips(LanguageManager::GetLanguage(label.nameLID), ownText());
}

}  // namespace

void ShowBuffLabelTip(const BuffLabelData& label, const AbilityInfo& of) {
    explainLabel(label, [&] { return of.GetBuffLabel(label.desLID, labelValueColor); });
}

void ShowBuffLabelTip(const BuffLabelData& label, const SkillInfo& of) {
    explainLabel(label, [&] { return of.GetBuffLabel(label.desLID, labelValueColor); });
}

void ShowBuffLabelTip(const BuffLabelData& label) {
    explainLabel(label, [&] { return LanguageManager::GetLanguage(label.desLID); });
}

}  // namespace game
