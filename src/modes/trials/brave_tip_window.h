// Which trials open on which weekday.
#pragma once
#include "ui/my_window.h"

namespace game {

struct BraveData;
struct BraveOpenDayData;

// A trial's name. A tap shows what it gives.
class BraveDayEntry : public engine::ui::View {
public:
    DECLARE_VIEW(BraveDayEntry)
    UI(Label, mLabName)
    UI_ON(OnClickTrial)
    void Show(const BraveData& trial);

private:
    const BraveData* trial_ = nullptr;
};

class BraveDayColumn : public engine::ui::View {
public:
    DECLARE_VIEW(BraveDayColumn)
    UI(Label, mLabDay)
    UI(Grid, mGridDetails)
    UI(BraveDayEntry, mSprCareerIcon)  // the pattern of its entries
    UI(Sprite, mSprIcon)               // the hero of the day's special trial
    UI(Sprite, mSprRare)
    UI_ON(OnClickPartner)
    void Show(int weekday, const BraveOpenDayData* day);  // from 0 for Sunday

private:
    void showHero(const BraveOpenDayData* day);

    std::vector<Handle<BraveDayEntry>> entries_;
    int hero_ = 0;
};

class BraveTipWindow : public MyWindow {
public:
    DECLARE_VIEW(BraveTipWindow)
    UI_LIST(BraveDayColumn, mListDay)
    UI(Node, mTrToday)
    UI_ON(OnClickTips)
    UI_ON(OnClickClose)

    void OnOpenWindow() override;
};

}  // namespace game
