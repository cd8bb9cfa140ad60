/*
 * Fills the small views of the heaven map from SilentHeavenWayPoint values: hero places, a map
 * cell, a report row and a career or race plate. The map cell keeps its point in mInfo, which
 * SetWayPoint renews and which RefreshProcess and the tap read, so progress can be renewed without
 * drawing the cell again. The report row keeps only what its tap calls.
 */
#include "modes/silent/heaven/heaven_cells.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

void ShowExplorers(std::span<const Handle<ExploreSelectUI>> places, const std::vector<PartnerPtr>& heroes,
                   const SilentHeavenWayPoint& point) {
    // With 3 places, a sendCount of 2 and one hero, place 1 shows the hero, place 2 is open and
    // empty, and place 3 is locked.
    for (std::size_t i = 0; i < places.size(); ++i)
        places[i]->SetPartner(int(i) + 1, i < heroes.size() ? heroes[i] : nullptr, int(i) >= point.data->sendCount);
}

// ---- SilentHeavenMapUI

DEFINE_VIEW(SilentHeavenMapUI)

void SilentHeavenMapUI::SetWayPoint(const HeavenGridData* point) {
    object().setActive(point);
    // Cleared first, so that a hidden cell keeps no old point for RefreshProcess to show or a tap
    // to report.
    mInfo.reset();
    if (!point) return;
    mInfo.emplace(*point);
    draw(mInfo->NeedShowIcon() ? mInfo->Icon() : fog, mInfo->Done(), [this](int dir) { return mInfo->HasDir(dir); });
    RefreshProcess();
}

void SilentHeavenMapUI::RefreshProcess() {
    if (!mInfo) return;
    trDot->setActive(mInfo->ExploreEnded());
    trExploreProcess->setActive(mInfo->Dispatched());
    barProcess->setValue(mInfo->ExploreProgress());
}

void SilentHeavenMapUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (actionClickItem && mInfo) actionClickItem(*mInfo);
}

// ---- HeavenExploreReportUI

DEFINE_VIEW(HeavenExploreReportUI)

void HeavenExploreReportUI::SetUI(const SilentHeavenWayPoint& point, bool selected, std::function<void()> tapped) {
    using LanguageManager::GetLanguage;
    constexpr int event = 65247, supplies = 65248, running = 139, complete = 138;
    onclicked = std::move(tapped);
    const auto map = SilentHeavenMapInfo::Of(HeavenMapOf(point.ID()));
    labMap->setText(map ? map->MapName() : "");
    // Placed from the width of the map's name, so that text has to be set first.
    PlaceX(&labType->object(), labMap->object().localPosition().x + float(labMap->width() + 10));
    // The remainder keeps the last two digits of the id: 1203 ends in 3.
    labType->setText(
        point.IsExplored() ? engine::join(GetLanguage(point.IsItem() ? supplies : event), "-", point.ID() % 100) : "");
    labState->setText(GetLanguage(point.SecondsLeft() > 0 ? running : complete));
    sprBG->setSprite(selected ? "wjcq-an02" : "wjcq-an01");
}

void HeavenExploreReportUI::OnClickedUI() {
    GameUtils::PlaySound("click");
    if (const auto tapped = onclicked) tapped();  // a copy: the tap fills this row anew
}

// ---- AdaptableCareerRaceUI

DEFINE_VIEW(AdaptableCareerRaceUI)

int AdaptableCareerRaceUI::SetUI(int careerRace) {
    const std::string icon = GameUtils::GetCareerRaceIcon(careerRace);
    const int gap = gapToBG, iconRoom = icon.empty() ? 0 : int(iconWidth), afterIcon = icon.empty() ? 0 : 2;
    sprIcon->setSprite(icon);
    PlaceX(&sprIcon->object(), float(gap));
    // With a gap of 7 and an iconWidth of 37 the name starts at 7 + 37 + 2 = 46, or at 7 when
    // there is no icon.
    PlaceX(&labCareerRaceName->object(), float(gap + iconRoom + afterIcon));
    labCareerRaceName->setText(GameUtils::GetCareerRaceName(careerRace));
    const int width = 2 * gap + iconRoom + labCareerRaceName->width();
    sprBG->setWidth(width + afterIcon);
    return width;
}

}  // namespace game
