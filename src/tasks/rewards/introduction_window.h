// The game's guide: topics and their texts, and a reward for having found it.
#pragma once
#include "ui/my_page.h"

namespace game {

struct IntroductionData;

class IntroductionGroup : public engine::ui::View {  // a topic in the list
public:
    DECLARE_VIEW(IntroductionGroup)
    UI(Label, Name)
    UI(Sprite, mSprBk)
    const IntroductionData* data = nullptr;
};

class IntroductionWindow : public MyWindow {
public:
    DECLARE_VIEW(IntroductionWindow)
    UI(Grid, mGrid)
    UI(Label, mLaTitle)
    UI(Label, mLabDes)
    UI(ScrollView, mScroll)
    UI(Node, mTrMoney)
    UI(Node, mTrRecived)
    UI(Label, mLabCount)
    UI_ON(OnClickReward)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void Select(const IntroductionData& topic);
    void RefreshReward();

    std::vector<Handle<IntroductionGroup>> mListGroup;
    const IntroductionData* mData = nullptr;
};

}  // namespace game
