// The main screen of a run: the level's map with the teams on it. What stands around the map, and the buttons:
// eternal_combat_window_frame.cpp.
#pragma once
#include "model/fwd.h"
#include "modes/eternal/map/map_cells.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class EternalCombatWindow : public MyWindow {
public:
    DECLARE_VIEW(EternalCombatWindow)
    // ---- the map
    UI(ScrollView, mScroll)
    UI(Node, mTraRoot)
    UI(Sprite, mSprLine)  // the pattern of the road's pieces
    UI_LIST(Sprite, mListSprTeam, {3})
    UI(Node, mTraTask)  // while a team walks
    UI(Node, mTraNextLevel)
    UI(Label, mLabNextLevel)
    UI(Label, mLabTongJi)  // checkpoints passed
    UI(Label, mLabTongJiDes)
    UI(Sprite, mSprTongJi)
    // ---- around it
    UI(Label, mLabTitleName)
    UI(Node, tipTrans)
    UI_LIST(EternalTeamUI, mTeamUIList, {3})
    UI_LIST(FinalItemUI, mFinalItemUIList, {6})
    UI(Node, mTrTuto)
    UI(Node, mTrRoomFlag)
    UI(Node, mTrFlag)  // of the chat
    UI(Node, trJumpCombatMark)
    UI_ON(OnClickRoom)
    UI_ON(OnClickArray)
    UI_ON(OnClickChat)
    UI_ON(OnClickClose)
    UI_ON(ClickShowTips)
    UI_ON(ClickCurReward)
    UI_ON(ClickEndGame)
    UI_ON(ClickNextLevel)
    UI_ON(ClickJumpCombat)

    bool IsMoving() const { return canNeedMove; }

    Shape shape() const override { return Shape::FullScreen; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;  // also after every result: the pending walk begins
    void OnUpdate() override;

private:
    void EcityStart(), drawRoads(), RefreshMap(), RefreshTeamPos();
    void OnTeamMoveStart(), scrollTo(float x), PopupPanel();
    Node* markerOf(int team) const;
    bool isLastChapter() const;

    void RefreshFrame(), RefreshTitle(), RefreshTeams(), RefreshItem(), CheckRoomUnlock();
    void OnClickItem(int item), ChangeJumpCombat(bool skip);
    void OnCurrentReward(const std::vector<ItemInfoPtr>& items);

    std::vector<Handle<MapGirdUI>> mListGirdUI;
    std::vector<Handle<Sprite>> mListGirdLine;
    int level = 0, halves = 0;  // that are drawn
    bool canNeedMove = false;   // a walk is under way, and checkpoints take no taps
};

}  // namespace game
