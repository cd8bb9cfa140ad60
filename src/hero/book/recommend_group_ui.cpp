/*
 * Shows the name of a guide entry and passes the entry to actionCallBackSelect on a click; a null
 * entry is neither drawn nor reported.
 */
#include "hero/book/recommend_group_ui.h"

#include "content/language_manager.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RecommendGroupUI)

void RecommendGroupUI::OnShow(const MercenaryGuideData* const& entry) {
    if (entry) mLabDes->setText(LanguageManager::GetLanguage(entry->nameLid));
}

void RecommendGroupUI::OnClickSetUI() {
    GameUtils::PlaySound("click");
    if (Data()) actionCallBackSelect(*Data());
}

}  // namespace game
