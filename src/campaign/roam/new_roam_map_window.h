// The roaming map: the player chooses a marker, and acts on it with the one button.
#pragma once
#include "campaign/roam/roam_hud_window.h"
#include "campaign/roam/roam_map_ui.h"

namespace game {

class NewRoamMapWindow : public RoamHudWindow {
public:
    DECLARE_VIEW(NewRoamMapWindow)
    UI(RoamMapUI, mMapUI)
    UI(Node, mTrSelect)
    UI(Node, mTrSelect2)  // the part of it that hangs over the marker's sign
    UI(Node, mTrAnima)    // the glow of a completed point
    UI_ON(OnClickAction)
    UI_EVENT(drag, OnSSSrag)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override { RefreshUI(true); }
    void OnUpdate() override;

private:
    void RefreshUI(bool reset);
    void makeMarkers();
    void showCompletion();
    void advanceSelection();
    void RefreshSelect();
    void OnClickPoint(RoamMapPointGroup& group);
    void OnMapInfoFinish(int point) override;
    RoamMapUI* markerOf(int point) const;

    Handle<RoamMapPointGroup> mInfo;  // chosen
    std::vector<Handle<RoamMapUI>> mListUI;
};

}  // namespace game
