// The map window's widgets on the points in view, and the plate of the team that walks between them.
#pragma once
#include "modes/kingdom/map/window/map_window_part.h"
#include "modes/kingdom/map/window/point_widgets.h"

namespace game {

class MapPoints : public MapWindowPart {
public:
    DECLARE_VIEW(MapPoints)
    UI(Node, mTrPoints)
    UI(KingdomPointTeamUI, mTeamUI)
    UI(Node, trTargetArrow)

    void Follow(engine::Subscriptions& whileOpen) override;
    void Open() override;
    void Update();
    bool IsMoving() const { return mTeamUI->object().active(); }

private:
    void ShowPointUI();
    void ViewPointChange(const KingdomWayPoint& point, bool inView);
    KingdomPointUI* freeWidget();
    void OnMapTeamMove(const MapTeamPtr& team);
    void followAgent();
    void endMove();

    std::vector<Handle<KingdomPointUI>> mPointUIList;  // never shrinks
};

}  // namespace game
