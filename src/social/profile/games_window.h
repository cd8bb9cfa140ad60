// Recommends other games, one at a time. Who plays one of them can link his account there, for a reward.
#pragma once
#include "ui/my_window.h"

namespace game {

struct RecommendData;

class GamesWindow : public MyWindow {
public:
    DECLARE_VIEW(GamesWindow)
    UI(Node, mTrOk)
    UI(Label, mLabOk)
    UI(Label, mLabInfo)
    UI(Label, mLabName)
    UI(Picture, mSprGame)
    UI(Node, trEff)  // sparks run around it until the game is linked
    UI(Node, trBindRewardBtn)
    UI(Label, labBtnBind)
    UI_ON(OnClickLeft)
    UI_ON(OnClickRight)
    UI_ON(OnClickOK)
    UI_ON(OnClickBindGame)
    UI_ON(OnClickBindReward)
    UI_ON(OnClickClose)

    bool ShowBind() const;
    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void Turn(int pages);
    void RefreshUI();
    void ShowEffect(bool show);

    Kept<int> id{this};  // index of the game that is shown
    const RecommendData* data = nullptr;
    std::vector<const RecommendData*> list;
    Handle<Node> effect_;
};

}  // namespace game
