// The map of the stronghold war.
#pragma once
#include "kit/chat/chat_box.h"
#include "modes/kingdom/stronghold/map/stronghold_map_cells.h"
#include "ui/my_window.h"

namespace game {

class StrongholdWindow : public MyWindow {
public:
    DECLARE_VIEW(StrongholdWindow)
    UI(Label, nameLabel)
    UI(Node, tipTrans)
    UI_LIST(StrongHoldTowerUI, mTowerList, {36})
    UI_LIST(StrongholdKingdomGroup, mKingdomList, {3})
    UI(StrongholdReport, mReport)
    UI(ChatBox, mChat)
    UI(Node, mLabTimeDes)
    UI(Label, mLabTime)      // of this phase
    UI(Label, mLabSignTime)  // to the next war
    UI(Node, trDotShop)
    UI_ON(OnClickTip)
    UI_ON(OnClickMember)
    UI_ON(OnClickStrongholdShop)
    UI_ON(ClickChat)
    UI_ON(OnClickClose)

    UI(Node, mWdRightBottom)
    UI(Label, mLabCombatCount)
    UI(Node, mTrDefence)
    UI(Node, mTrSign)
    UI(Label, mLabSign)
    UI(Node, mTrSignFlag)
    UI_ON(OnClickDefence)
    UI_ON(OnClickSign)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { mReport->Reset(); }
    void OnUpdate() override;

private:
    void RefreshUI();
    void refreshKingdoms();
    void refreshButtons();
    void refreshCountdown();
    bool showCountdown();  // false: the phase is over, and the server is slow to begin the next
    Vec3 GetTowerTrans(int config) const;
    void OnClickTower(int config);

    Handle<Label> countdown_;    // one of the two
    std::string des;             // stands before the time
    std::int64_t wait_time = 0;  // when it ends, and the war is asked for anew; 0: it doesn't run
    float load_time = 0;         // since the war was last asked for
};

}  // namespace game
