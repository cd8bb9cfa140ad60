// The war map: three roads, with a tower of each kingdom at their ends.
#pragma once
#include "kit/chat/chat_box.h"
#include "modes/kingdom/war/roads/road_widgets.h"
#include "ui/my_page.h"

namespace game {

class KingdomWarMainPage : public MyPage {
public:
    DECLARE_VIEW(KingdomWarMainPage)
    UI(Node, mWdLeft)
    UI(Label, mLabTime)
    UI(Node, mTrArray)  // before the start
    UI(Node, mTrRank)   // these two after it
    UI(Node, mTrVideo)
    UI(Label, mLabOwnName)
    UI(Sprite, mSprOwnIcon)
    UI(Label, mLabEnemyName)
    UI(Sprite, mSprEnemyIcon)
    UI_LIST(Sprite, mOwnCupList, {3})
    UI_LIST(Sprite, mEnemyCupList, {3})
    UI_LIST(KingdomWarTowerUI, mOwnTowers, {3})  // by road
    UI_LIST(KingdomWarTowerUI, mEnemyTowers, {3})
    UI_LIST(KingdomWarBattleUI, mBattles, {3})
    UI(ChatBox, mChat)
    UI_ON(OnClickArray)
    UI_ON(OnClickRank)
    UI_ON(OnClickVideo)
    UI_ON(ClickChat)

    Node* LeftWidget() const override { return mWdLeft; }
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnUpdate() override;

private:
    KingdomWarBattleUI& battleOn(int road) const { return *mBattles.at(std::size_t(road - 1)); }
    void ShowWar();
    void RefreshUI();
    void showButtons(bool inWar);
    void showCountdown();
    void showTowers(int road);
    void OnRefreshWar(int road);

    bool inCD = false;
};

}  // namespace game
