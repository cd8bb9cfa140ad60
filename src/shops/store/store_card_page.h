// The store's month card and season card, with the reward that each gives once a day.
#pragma once
#include "ui/my_page.h"

namespace game {

class StoreCardUI : public engine::ui::View {
public:
    DECLARE_VIEW(StoreCardUI)
    UI(Node, mTrFront)
    UI(Node, mTrBack)  // its description
    UI(Label, mLabDuration)
    UI(Label, mLabState)
    UI(Label, mLabDays)
    UI(Node, mTrBtn)
    UI(Node, mTrClaimed)
    UI_ON(OnClickCard)
    UI_ON(OnClickClaim)

    std::function<void()> actionClaim;
    void Show(int duration, int daysLeft, bool claimed);
    void ShowFront();

private:
    void ShowSide();
    bool showsBack_ = false;
};

class StoreCardPage : public MyPage {
public:
    DECLARE_VIEW(StoreCardPage)
    UI(StoreCardUI, mMonthCard)
    UI(StoreCardUI, mSeasonCard)

    std::function<void()> allClaimed;  // the last reward that waited was asked for

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshUI();
    template <class Request> void Claim(int daysLeft, bool otherWaits);
};

}  // namespace game
