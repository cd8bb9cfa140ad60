// A floor of the tower, where the run is played cell by cell.
#pragma once
#include "modes/silent/map_cell_view.h"
#include "modes/silent/tower/run_panel.h"

namespace NFMsg {
struct SilentEventAck;
}

namespace game {

class SilentMapUI : public MapCellView {
public:
    DECLARE_VIEW(SilentMapUI)
    UI_ON(OnClickItem)

    std::function<void(const SilentMapInfo&)> actionClickItem;
    std::optional<SilentMapInfo> mInfo;

    void SetMapInfo(const SilentMapInfo* cell);  // none: it is hidden
};

class SilentMapWindow : public SilentRunWindow {
public:
    DECLARE_VIEW(SilentMapWindow)
    struct Param {
        bool showBoss = false;  // its cell lights up
    };
    UI(Node, mTrMap)
    UI(SilentMapUI, mMapUI)
    UI(Sprite, mSprCost)
    UI(Label, mLabCost)
    UI(Label, mLabBtn)
    UI(Label, mLabFloor)
    UI(Node, mTrNext)  // these two show once the boss has fallen
    UI(Node, mTrNext2)
    UI(Sprite, mTogSkip)
    UI_ON(OnClickNext)
    UI_ON(OnChangeSkipSet)
    UI_ON(OnClickClose)

    const std::vector<Handle<SilentMapUI>>& Cells() const { return mListMap; }

    void OnSetWndParamList(const WndParam& param) override { showBoss = param.as<Param>().showBoss; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void RefreshUI();
    void RefreshCells();
    void OnClickMap(const SilentMapInfo& cell);
    void OnEvent(const SilentMapInfo& cell, const NFMsg::SilentEventAck& ack);
    void ShowBonus(int property);
    void OnBossOpened() override;

    std::vector<Handle<SilentMapUI>> mListMap;  // spare ones are hidden
    bool showBoss = false;
};

}  // namespace game
