/*
 * Writes a hero's basic stats, stat values with their unit, and its career and races into whatever
 * widgets a window passes. The lists of widgets may be shorter or longer than the data.
 */
#include "kit/heroes/hero_widgets.h"

#include "content/hero_lookups.h"
#include "engine/base/log.h"
#include "engine/ui/scroll.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "schema/tables/hero_rows.wire.h"

namespace game::GameUtils {

void ShowBasicStats(Labels labels, const PartnerInfo& hero) {
    // Stops at the shorter of the two, so a window may pass fewer labels than there are basic
    // stats.
    for (std::size_t i = 0; i < std::min(labels.size(), std::size(basicStats)); ++i)
        labels[i]->setText(hero.GetProperty(basicStats[i], PropertyPart::basics));
}

std::string GetStatValue(PropertyType kind, int value) {
    const PropertyNameData* stat = GetPropertyNameData(kind);
    return engine::join(GetProperty(kind, value), stat && stat->isRateProperty >= 1 ? "%" : "");
}

void ShowCareerRaces(Sprites icons, Labels names, const ModelInfo& hero) {
    const std::vector<int> all = hero.GetCareerRaces(true);
    for (std::size_t i = 0; i < icons.size(); ++i) {
        const bool shown = i < all.size();
        icons[i]->object().setActive(shown);
        if (shown) icons[i]->setSprite(GetCareerRaceIcon(all[i]));
        // There may be fewer names than icons; the remaining icons are still handled.
        if (i >= names.size()) continue;
        names[i]->object().setActive(shown);
        if (shown) names[i]->setText(GetCareerRaceName(all[i]));
    }
    // The grid is sought on the icons' parent and laid out last, once it is settled which icons
    // are hidden.
    const engine::Object* row = icons.empty() ? nullptr : icons[0]->object().parent();
    if (auto* grid = row ? row->get<engine::ui::Grid>() : nullptr) grid->layout();
}

}  // namespace game::GameUtils
