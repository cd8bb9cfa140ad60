// A page of the tower's floors, with the sweep and the switch of the automatic mode.
#pragma once
#include "modes/tower/jialan_info.h"
#include "ui/countdown.h"
#include "ui/my_page.h"

namespace game {

class JiaLanUI : public engine::ui::View {
public:
    DECLARE_VIEW(JiaLanUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabLevel)
    UI_ON(OnClickJiaLanUI)

    void SetInfo(const JiaLanInfo& floor);
    std::optional<JiaLanInfo> JLInfo;
    std::function<void(const JiaLanInfo&)> actionClickUI;
};

class JiaLanTowerPage : public MyPage {
public:
    DECLARE_VIEW(JiaLanTowerPage)
    UI_LIST(JiaLanUI, mListJiaLanUI)  // from the lowest
    UI(Node, mTrBtns)                 // which holds them
    UI(Node, mTraSelect)
    UI(Label, mLabReTime)
    UI(Label, mLabLayer)
    UI(Label, mLabMaxLevel)
    UI(Node, mTrSweep)
    UI(Node, mTrAuto)
    UI_ON(OnClickSweep)
    UI_ON(OnClickJiaLanAuto)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnRegisterEvent() override;
    void OnUpdate() override;

private:
    void OnQueryJialan();
    void RefreshInfo();
    void showFloors(const std::vector<JiaLanInfo>& floors);
    void OnClickJiaLanUI(const JiaLanInfo& floor);
    void OnSweep(const std::vector<int>& range);
    void turnPage();
    bool scrolls() const;

    std::vector<Handle<JiaLanUI>> newUIlist;  // the next page's floors, while they scroll in
    Countdown renewal_;
};

}  // namespace game
