// What the heaven map and the window of an exploration show in small.
#pragma once
#include "kit/heroes/explore_select_ui.h"
#include "modes/silent/heaven/heaven_models.h"
#include "modes/silent/map_cell_view.h"

namespace game {

// In their order; the places beyond those that the point has are locked.
void ShowExplorers(std::span<const Handle<ExploreSelectUI>> places, const std::vector<PartnerPtr>& heroes,
                   const SilentHeavenWayPoint& point);

class SilentHeavenMapUI : public MapCellView {
public:
    DECLARE_VIEW(SilentHeavenMapUI)
    UI(Node, trDot)
    UI(Node, trExploreProcess)
    UI(Bar, barProcess)
    UI_ON(OnClickItem)

    std::function<void(const SilentHeavenWayPoint&)> actionClickItem;
    std::optional<SilentHeavenWayPoint> mInfo;

    void SetWayPoint(const HeavenGridData* point);  // none: it is hidden
    void RefreshProcess();                          // with its dot
};

// A row of the report on running explorations.
class HeavenExploreReportUI : public engine::ui::View {
public:
    DECLARE_VIEW(HeavenExploreReportUI)
    UI(Label, labMap)
    UI(Label, labType)
    UI(Label, labState)
    UI(Sprite, sprBG)
    UI_ON(OnClickedUI)

    void SetUI(const SilentHeavenWayPoint& point, bool selected, std::function<void()> tapped);

private:
    std::function<void()> onclicked;
};

// A career or a race, on a plate as wide as its name.
class AdaptableCareerRaceUI : public engine::ui::View {
public:
    DECLARE_VIEW(AdaptableCareerRaceUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprBG)
    UI(Label, labCareerRaceName)
    UI_VALUE(int, iconWidth, 37)
    UI_VALUE(int, gapToBG, 7)

    int SetUI(int careerRace);  // returns its width
};

}  // namespace game
