// A gift on each of seven days. The server moves the day on.
#pragma once
#include "kit/offers/reward_row.h"
#include "ui/my_page.h"

namespace game {

struct SevenGiftData;

class SevenGIftUI : public engine::ui::View {
public:
    DECLARE_VIEW(SevenGIftUI)
    UI(Label, mLabTime)
    UI(Label, mLabFlag)
    UI(Node, mTrBtn)
    UI(Sprite, mSprPartnerRare)
    UI(Sprite, mSprPartnerIcon)
    UI(RewardRow, mReward)
    UI_ON(OnClickReceive)
    UI_ON(OnClickPartner)
    void SetDay(const SevenGiftData& day);

private:
    bool ShowHero();  // false: its rows are missing

    int index = 0, partner_ = 0;  // the day, and its hero
};

class SevenGiftPanel : public engine::ui::View {
public:
    DECLARE_VIEW(SevenGiftPanel)
    UI_LIST(SevenGIftUI, mListSevenGIftUI, {7})
    UI_LIST(Node, mGoRaces, {2})
    UI(ScrollView, mScroll)
    UI_VALUE(int, featuredHero, 405)
    UI_ON(OnClickPartner)
    UI_EVENT(press, OnPressRace, Node&, bool)

    void RefreshUI();
    engine::Subscription Follow();
};

class SevenGiftPage : public MyPage {
public:
    DECLARE_VIEW(SevenGiftPage)
    UI(SevenGiftPanel, mPanel)
    void OnRegisterEvent() override { whileOpen += mPanel->Follow(); }
    void OnOpenPage() override { mPanel->RefreshUI(); }
};

class SevenGiftWindow : public MyWindow {
public:
    DECLARE_VIEW(SevenGiftWindow)
    UI(SevenGiftPanel, mPanel)
    UI_ON(OnClickClose)
    void OnInitWindow() override { SetUIFlag(UIFlagType::MaskWnd); }
    void OnRegisterEvent() override { whileOpen += mPanel->Follow(); }
    void OnOpenWindow() override { mPanel->RefreshUI(); }
};

}  // namespace game
